import { useState } from 'react';
import { View } from 'react-native';

import { recordOf } from '@/core/feature/parse';
import { useFirst } from '@/core/feature/useFirst';
import { useHeld } from '@/core/feature/useHeld';
import { useWrite } from '@/core/feature/useWrite';
import { pick } from '@/core/format/names';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { TimeField } from '@/ui/form/TimeField';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { BRANDS_READ, collectionRead } from '../data/apiPaths';
import { isHidden } from '../data/isHidden';
import { brandPlatforms, composerBrands, parseBrands } from '../data/socialBrand';
import { useSocialRead } from '../data/useSocialRead';
import { BrandPicker } from '../kit/BrandPicker';
import { look } from '../kit/look';
import { PlatformSwitches } from '../kit/PlatformSwitches';
import { SocialGate } from '../kit/SocialGate';
import { useSocialBase } from '../kit/useSocialBase';
import { Waiting, waitOf } from '../kit/Waiting';
import { socialCollectionPath, socialTabPath } from '../links';
import { collectionRefusal } from './collectionRefusal';
import { parseCollection, parseCollectionDetail } from './data/collection';
import { collectionWrites } from './data/collectionWrites';
import {
  type CollectionForm,
  createCollectionBody,
  emptyForm,
  formErrors,
  formOf,
  formProblems,
  patchCollectionBody,
  problemTexts,
  toggleFormPlatform,
} from './model/collectionForm';
import { DayChips } from './parts/DayChips';

/** With `id` it edits that collection, else it makes a new one. */
export function CollectionFormScreen({ id, brandId = null }: { id?: string; brandId?: string | null }) {
  const { ctx, nav, source } = useSocialBase(socialTabPath('collections'));
  const { t } = ctx;
  const isEditing = id !== undefined;
  const brandsRead = useSocialRead(BRANDS_READ, parseBrands);
  const read = useSocialRead(isEditing ? collectionRead(id) : null, parseCollectionDetail);
  const brands = useHeld(brandsRead.data);
  const collection = useFirst(() => read.data?.collection ?? null);
  const [typed, setTyped] = useState<CollectionForm | null>(null);
  const [tried, setTried] = useState(false);
  const [refused, setRefused] = useState<ReturnType<typeof formErrors>>({});
  const write = useWrite({ refusal: (failure) => collectionRefusal(ctx, failure) });

  const form = typed ?? (collection ? formOf(collection) : emptyForm(brandId));
  const offered = isEditing ? (brands?.brands ?? []) : composerBrands(brands);
  const brand = offered.find((each) => each.brand_id === form.brandId);
  const problems = formProblems(form, brand, isEditing);
  const errors = { ...refused, ...(tried && problemTexts(ctx, problems)) };
  const missing = isEditing && !collection ? read : brands ? null : brandsRead;
  function change(next: Partial<CollectionForm>): void {
    setTyped({ ...form, ...next });
    if (Object.keys(refused).length === 0) return;
    setRefused({});
    write.refuse(null);
  }

  async function save(): Promise<void> {
    setTried(true);
    if (problems.length > 0) return;
    const patch = collection && patchCollectionBody(collection, form);
    if (collection && !patch) return nav.back();
    setRefused({});
    const end = await write.send(
      collection && patch
        ? collectionWrites.edit(source, collection.id, patch)
        : collectionWrites.create(source, createCollectionBody(form)),
    );
    if (!end) return;
    const made = end.kind === 'done' && !collection ? parseCollection(recordOf(end.answer)['collection']) : null;
    if (made) nav.replace(socialCollectionPath(made.id));
    else if (end.kind === 'done' || isHidden(end)) nav.back();
    else if (end.kind === 'refused') setRefused(formErrors(ctx, end.failure.fields));
  }

  return (
    <SocialGate read={brandsRead}>
      <TaskFrame
        title={t(isEditing ? 'social.edit_collection' : 'social.new_collection')}
        onBack={nav.back}
        backLabel={t('common.back')}
        top={write.notice ? <ErrorBanner text={write.notice} /> : null}
        bar={
          !missing && <StickyBar bottom={0} label={t('social.save')} busy={write.busy} onPress={() => void save()} />
        }
      >
        {missing ? (
          <Waiting
            state={waitOf(missing) ?? 'loading'}
            gone={t('social.collection_unavailable')}
            onRetry={missing.refresh}
          />
        ) : (
          <View style={look.form}>
            {!isEditing && (
              <FormField label={t('design.brand')}>
                <BrandPicker
                  ctx={ctx}
                  brands={offered}
                  value={form.brandId}
                  invalid={Boolean(errors.brand) && !brand}
                  onPick={(picked) => change({ brandId: picked.brand_id, platforms: brandPlatforms(picked) })}
                />
              </FormField>
            )}
            <FormField
              label={isEditing && brand ? pick(brand.name, ctx.lang) : t('social.platform')}
              error={errors.brand}
            >
              <PlatformSwitches
                ctx={ctx}
                brand={brand}
                chosen={form.platforms}
                onToggle={(platform) => change(toggleFormPlatform(form, brand, platform))}
              />
            </FormField>
            <FormField label={t('social.collection_name')} error={errors.name}>
              <TextLine
                label={t('social.collection_name')}
                maxLength={120}
                value={form.name}
                invalid={Boolean(errors.name)}
                onChange={(name) => change({ name })}
              />
            </FormField>
            <FormField label={t('social.days')} error={errors.days}>
              <DayChips ctx={ctx} days={form.days} onChange={(days) => change({ days })} />
            </FormField>
            <FormField error={errors.time}>
              <TimeField
                label={t('social.time')}
                value={form.time}
                invalid={Boolean(errors.time)}
                onChange={(time) => change({ time })}
              />
            </FormField>
          </View>
        )}
      </TaskFrame>
    </SocialGate>
  );
}
