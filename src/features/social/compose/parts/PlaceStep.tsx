import { View } from 'react-native';

import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { KindCards } from '@/ui/form/KindCards';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { Card } from '@/ui/list/Card';

import type { SocialBrand } from '../../data/socialBrand';
import { POST_TYPES } from '../../data/socialPost';
import { BrandPicker, RadioRow } from '../../kit/BrandPicker';
import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import { PlatformSwitches } from '../../kit/PlatformSwitches';
import { dataText } from '../../kit/words';
import { useCollections } from '../../stories/useCollections';
import { pickBrand, pickDestination, pickType, toCollection, togglePlatform } from '../model/draft';
import type { StepProps } from './stepProps';

const TYPES = {
  feed: { icon: 'image', title: 'design.post', about: 'social.type_feed_desc' },
  story: { icon: 'clock', title: 'social.type_story', about: 'social.type_story_desc' },
  video: { icon: 'play', title: 'design.video', about: 'social.type_video_desc' },
} as const;

/** What is made, for which brand, and where it goes. */
export function PlaceStep({
  brands,
  brand,
  ...step
}: StepProps & { brands: readonly SocialBrand[]; brand: SocialBrand | undefined }) {
  const {
    base: { ctx },
    draft,
    errors,
    change,
  } = step;
  const kinds = POST_TYPES.map((value) => ({
    value,
    icon: TYPES[value].icon,
    label: ctx.t(TYPES[value].title),
    selected: value === draft.type,
  }));
  return (
    <View style={look.form}>
      <View>
        <KindCards kinds={kinds} onSelect={(type) => change((old) => pickType(old, type))} />
        <Hint text={ctx.t(TYPES[draft.type].about)} />
      </View>
      <FormField label={ctx.t('design.brand')} error={brand ? null : errors.brand}>
        <BrandPicker
          ctx={ctx}
          brands={brands}
          value={draft.brandId}
          invalid={Boolean(errors.brand) && !brand}
          onPick={(picked) => change((old) => pickBrand(old, picked))}
        />
      </FormField>
      {draft.type === 'story' && <Destination {...step} brandId={brand?.brand_id ?? null} />}
      {brand && !toCollection(draft) && (
        <FormField label={ctx.t('social.platform')} error={errors.brand}>
          <PlatformSwitches
            ctx={ctx}
            brand={brand}
            chosen={draft.platforms}
            onToggle={(platform) => change((old) => togglePlatform(old, brand, platform))}
          />
        </FormField>
      )}
    </View>
  );
}

function Destination({ base: { ctx }, draft, errors, change, brandId }: StepProps & { brandId: string | null }) {
  const { t } = ctx;
  const active = useCollections(brandId).data?.filter((collection) => collection.is_active);
  const ids = active?.map(({ id }) => id) ?? [];
  const option = (destination: 'once' | 'collection') => ({
    selected: draft.destination === destination,
    onPress: () => change((old) => pickDestination(old, destination, ids)),
  });
  return (
    <FormField label={t('social.destination')} error={errors.collection}>
      <View style={look.stack}>
        <RadioGroup accessibilityLabel={t('social.destination')}>
          <Card>
            <RadioRow first label={t('social.post_once')} {...option('once')} />
            <RadioRow
              first={false}
              label={t('social.add_to_collection')}
              note={active?.length === 0 ? t('social.no_active_collection') : null}
              disabled={ids.length === 0}
              {...option('collection')}
            />
          </Card>
        </RadioGroup>
        {toCollection(draft) && active && (
          <Chips
            a11yLabel={t('social.add_to_collection')}
            onSelect={(collectionId) => change(() => ({ collectionId }))}
            chips={active.map(({ id, name }) => ({
              value: id,
              label: dataText(ctx, name),
              selected: id === draft.collectionId,
            }))}
          />
        )}
      </View>
    </FormField>
  );
}
