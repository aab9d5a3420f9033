import type { Failure } from '@/core/feature/failureOf';
import { type JsonRecord, numberOf, textOf } from '@/core/feature/parse';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import type { InvalidField } from '@/core/sync/pull/readState';

import { codePoints } from '../desk/requestTexts';
import { checkFields, cleanValues, type FormValues, inputFields, present } from '../form/fieldRules';
import { type FieldErrors, fieldErrorTexts, refusalText } from '../form/fieldTexts';
import type { ProductChoice } from '../form/ProductPicker';
import type { FilingType, Requester } from './filingSchemas';

const NOTES_MIN = 10;
export const NOTES_MAX = 4000;
export const JOB_KINDS = ['print', 'design'] as const;

export interface StudioPostForm extends ProductChoice {
  readonly requesterId: string | null;
  readonly brandId: string | null;
  readonly kind: (typeof JOB_KINDS)[number];
  readonly type: string | null;
  readonly values: FormValues;
  readonly notes: string;
  readonly date: string | null;
}

export const NO_BRAND = { brandId: null, productIds: [], brandLevel: false } as const;
export const EMPTY_POST: StudioPostForm = {
  ...NO_BRAND,
  requesterId: null,
  kind: 'print',
  type: null,
  values: {},
  notes: '',
  date: null,
};

/** The form without what the newest list of requesters no longer holds. */
export function reconcile(form: StudioPostForm, requesters: readonly Requester[]): StudioPostForm {
  const requester = requesters.find((each) => each.id === form.requesterId);
  const brand = requester?.brands.find((each) => each.id === form.brandId);
  if (!brand) return { ...form, ...NO_BRAND, requesterId: requester?.id ?? null };
  return brand.products.length === 0 ? { ...form, brandLevel: true, productIds: [] } : form;
}

export const postBody = (form: StudioPostForm, type: FilingType) => ({
  on_behalf_of: form.requesterId,
  brand_id: form.brandId,
  kind: form.kind,
  type: type.code,
  notes: form.notes.trim(),
  due_date: form.date,
  // last, so that no field of the same name takes their place
  details: {
    ...cleanValues(type.fields, form.values),
    product_ids: form.brandLevel ? [] : form.productIds,
    brand_level: form.brandLevel,
  },
});

export interface PostFormErrors extends Partial<
  Record<'banner' | 'requester' | 'brand' | 'type' | 'products' | 'notes' | 'date', string>
> {
  readonly fields?: FieldErrors;
}

export function localErrors(ctx: ViewContext, form: StudioPostForm, type: FilingType | undefined): PostFormErrors {
  const required = ctx.t('services.error_required');
  const fields = fieldErrorTexts(ctx, checkFields(inputFields(type?.fields ?? []), form.values));
  return {
    ...(!form.requesterId && { requester: required }),
    ...(!form.brandId && { brand: required }),
    ...(!type && { type: required }),
    ...(!form.brandLevel && form.productIds.length === 0 && { products: required }),
    ...(codePoints(form.notes.trim()) < NOTES_MIN && { notes: ctx.t('design.min_chars', { min: NOTES_MIN }) }),
    ...(form.notes.length > NOTES_MAX && { notes: ctx.t('services.error_too_long', { max: NOTES_MAX }) }),
    ...(!form.date && { date: required }),
    ...(present(fields) && { fields }),
  };
}

function placed(ctx: ViewContext, { field, code }: InvalidField, details: JsonRecord): PostFormErrors {
  const { t } = ctx;
  const invalid = t('services.error_invalid');
  const date = dateShort(ctx, textOf(details['earliest']));
  if (field === 'due_date')
    return { date: code === 'date_before_earliest' && date ? t('design.error_too_soon', { date }) : invalid };
  if (field === 'notes' && code === 'too_short')
    return { notes: t('design.min_chars', { min: numberOf(details['min']) ?? NOTES_MIN }) };
  if (field === 'notes')
    return {
      notes:
        code === 'too_long' ? t('services.error_too_long', { max: numberOf(details['max']) ?? NOTES_MAX }) : invalid,
    };
  if (field === 'type' || field === 'kind')
    return { type: code === 'not_served' || code === 'unknown' ? t('design.error_type_not_offered') : invalid };
  if (field === 'details.product_ids') return { products: t('services.error_required') };
  return field.startsWith('details.')
    ? { fields: { [field.slice('details.'.length)]: refusalText(ctx, code) } }
    : { banner: t('services.couldnt_send') };
}

export const mergeErrors = (older: PostFormErrors, newer: PostFormErrors): PostFormErrors => ({
  ...older,
  ...newer,
  fields: { ...older.fields, ...newer.fields },
});

export function postErrors(ctx: ViewContext, failure: Failure): PostFormErrors {
  const { t } = ctx;
  const { code, fields, details } = failure;
  if (code === 'not_a_requester') return { banner: t('design.error_not_a_requester') };
  if (code === 'capacity_full') {
    const date = dateShort(ctx, textOf(details['earliest_free']));
    return { date: date ? t('design.reason_team_full_earliest', { date }) : t('design.reason_team_full') };
  }
  return fields.map((field) => placed(ctx, field, details)).reduce(mergeErrors, {});
}
