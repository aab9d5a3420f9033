import { isolate } from '@/core/format/bidi';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { FieldSpec } from '../desk/catalog';
import type { FieldCheck } from './fieldRules';

export const fieldLabel = ({ key, label_ar: ar, label_en: en }: FieldSpec, lang: string): string =>
  (lang === 'ar' ? (ar ?? en) : (en ?? ar)) ?? key;

/** A ratio, or an option that this build has no word for, stands as it is. */
export const optionLabel = (ctx: ViewContext, code: string): string =>
  (/^[a-z_]+$/.test(code) ? serverText(ctx, `design.option_${code}`) : null) ?? isolate(code);

function fieldErrorText({ t }: ViewContext, { error, min, max }: FieldCheck): string {
  if (error === 'required') return t('services.error_required');
  if (error === 'too_short') return t('design.min_chars', { min });
  if (error === 'below_min') return t('design.error_below_min', { min });
  if (error === 'above_max') return t('design.error_above_max', { max });
  return t(error === 'not_integer' ? 'design.error_not_integer' : 'services.error_invalid');
}

export type FieldErrors = Readonly<Record<string, string>>;

export const fieldErrorTexts = (ctx: ViewContext, checks: readonly FieldCheck[]): FieldErrors =>
  Object.fromEntries(checks.map((check) => [check.key, fieldErrorText(ctx, check)]));

export const refusalText = ({ t }: ViewContext, code: string): string =>
  t(code === 'required' ? 'services.error_required' : 'services.error_invalid');

/** What the server has refused of a request's second step, by the form's own keys. */
export const fieldRefusals = (ctx: ViewContext, fields: readonly InvalidField[]): FieldErrors =>
  Object.fromEntries(
    fields.flatMap(({ field, code }) => {
      const key = field === 'description' ? field : /^(?:field_values|attachments)\.(.+)/.exec(field)?.[1];
      return key ? [[key, refusalText(ctx, code)]] : [];
    }),
  );

export const unitLabel = ({ t }: ViewContext, unit: string): string => (unit === 'cm' ? t('design.unit_cm') : unit);
