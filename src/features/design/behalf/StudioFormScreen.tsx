import { useState } from 'react';

import { recordOf, textOf } from '@/core/feature/parse';
import { useWrite } from '@/core/feature/useWrite';
import { Segmented } from '@/ui/form/Segmented';

import { hiddenOrGated } from '../desk/hiddenOrGated';
import { Unread } from '../desk/Unread';
import { useDesignRead, useStudioBase } from '../desk/useBase';
import { DayField } from '../form/DayField';
import { FieldInputs } from '../form/FieldInputs';
import { present } from '../form/fieldRules';
import { FormPage } from '../form/FormPage';
import { NamedChips } from '../form/NamedChips';
import { ProductPicker } from '../form/ProductPicker';
import { TextField } from '../form/TextField';
import { TypeField } from '../form/TypeField';
import { STUDIO_PATH, studioRequestPath } from '../links';
import { parseFilingTypes, parseRequesters, PRINT_TYPES_READ, REQUESTERS_READ } from './filingSchemas';
import { filingWrite } from './filingWrite';
import {
  EMPTY_POST,
  JOB_KINDS,
  localErrors,
  mergeErrors,
  NO_BRAND,
  NOTES_MAX,
  postBody,
  postErrors,
  type PostFormErrors,
  reconcile,
  type StudioPostForm,
} from './postForm';

/** The studio's own way to file for somebody, and the only one for a print job. */
export function StudioFormScreen() {
  const base = useStudioBase();
  const { ctx, nav, source } = base;
  const { t } = ctx;
  const people = useDesignRead(base, REQUESTERS_READ, parseRequesters);
  const types = useDesignRead(base, PRINT_TYPES_READ, parseFilingTypes);
  const [typed, setForm] = useState(EMPTY_POST);
  const [tried, setTried] = useState(false);
  const [refused, setRefused] = useState<PostFormErrors>({});
  const { busy, notice, refuse, send } = useWrite({ refusal: (failure) => postErrors(ctx, failure).banner ?? null });

  const requesters = people.data?.items ?? [];
  const form = reconcile(typed, requesters);
  const brands = requesters.find((each) => each.id === form.requesterId)?.brands;
  const brand = brands?.find((each) => each.id === form.brandId);
  const offered = types.data?.[form.kind] ?? [];
  const type = offered.find(({ code }) => code === form.type);
  const problems = localErrors(ctx, form, type);
  const errors = mergeErrors(tried ? problems : {}, refused);
  const isPrint = form.kind === 'print';
  function change(part: Partial<StudioPostForm>): void {
    setForm({ ...form, ...part });
    setRefused({});
    refuse(null);
  }

  async function submit(): Promise<void> {
    setTried(true);
    if (!type || present(problems)) return;
    const end = await send(filingWrite(source, postBody(form, type)));
    if (end?.kind === 'done') {
      const made = textOf(recordOf(recordOf(end.answer)['request'])['id']);
      return nav.replace(made ? studioRequestPath(made) : STUDIO_PATH);
    }
    if (end?.kind !== 'refused') return;
    setRefused(postErrors(ctx, end.failure));
    if (end.failure.kind === 'invalid') source.touch(); // who and what is offered may have changed
  }

  const unread = [people, types].find(({ data }) => !data);
  return (
    hiddenOrGated(base, people, types) ?? (
      <FormPage
        title={t('design.post_a_design')}
        onBack={nav.back}
        banner={notice}
        action={unread ? null : { label: t('design.send_request'), busy, onPress: () => void submit() }}
      >
        {unread ? (
          <Unread ctx={ctx} read={unread} />
        ) : (
          <>
            <NamedChips
              ctx={ctx}
              label={t('design.for_whom')}
              choices={requesters}
              value={form.requesterId}
              error={errors.requester}
              onChange={(requesterId) => change({ ...NO_BRAND, requesterId })}
            />
            {brands && (
              <NamedChips
                ctx={ctx}
                label={t('design.brand')}
                choices={brands}
                value={form.brandId}
                error={errors.brand}
                onChange={(brandId) => change({ ...NO_BRAND, brandId })}
              />
            )}
            {brand && (
              <ProductPicker
                ctx={ctx}
                products={brand.products}
                value={form}
                error={errors.products ?? null}
                onChange={change}
              />
            )}
            <Segmented
              onSelect={(kind) => change({ kind, type: null, values: {} })}
              segments={JOB_KINDS.map((value) => ({
                value,
                label: t(`design.job_${value}`),
                selected: value === form.kind,
              }))}
            />
            <TypeField
              ctx={ctx}
              title={t(isPrint ? 'design.print_type' : 'design.design_type')}
              placeholder={t(isPrint ? 'design.choose_a_print_type' : 'design.choose_a_category')}
              types={offered}
              selected={form.type}
              error={errors.type ?? null}
              onPick={(code) => code !== form.type && change({ type: code, values: {} })}
            />
            <FieldInputs
              ctx={ctx}
              specs={type?.fields ?? []}
              values={form.values}
              errors={errors.fields ?? {}}
              onChange={(values) => change({ values })}
            />
            <TextField
              label={t('design.description')}
              value={form.notes}
              max={NOTES_MAX}
              error={errors.notes}
              onChange={(notes) => change({ notes })}
            />
            <DayField
              ctx={ctx}
              label={t('design.needed_by')}
              value={form.date}
              error={errors.date}
              onChange={(date) => change({ date })}
            />
          </>
        )}
      </FormPage>
    )
  );
}
