import { lookUp } from '@/core/feature/lookUp';
import { type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import type { ViewContext } from '@/core/format/viewContext';

import { calendarOf, type Catalog, categoryOf } from '../desk/catalog';
import type { LocalDesignRow } from '../desk/designOutbox';
import type { RequestDetail } from '../desk/requestSchemas';
import { codePoints } from '../desk/requestTexts';
import { dateRefusal, pickable } from '../form/dayReason';
import { checkFields, type FormValues } from '../form/fieldRules';
import { type FieldErrors, fieldErrorTexts } from '../form/fieldTexts';
import type { ProductChoice } from '../form/ProductPicker';
import { ar } from '../texts.ar';
import { en } from '../texts.en';
import type { FieldFiles } from './requestWrites';

const DESCRIPTION_MIN = 10;
export const DESCRIPTION_MAX = 4000;

export interface RequestForm extends ProductChoice {
  /** The form's three steps: what is asked for, its details, its day. */
  readonly step: number;
  readonly brandId: string | null;
  readonly category: string | null;
  readonly description: string;
  readonly date: string | null;
  readonly values: FormValues;
  readonly files: FieldFiles;
}

const VOICE_LINES = [ar, en].map((texts) => texts['design.description_in_voice_note'] ?? '');
/** The note that the line speaks of stays with the earlier request. */
const withoutVoiceLine = (description: string): string =>
  VOICE_LINES.reduce((text, line) => (text.includes(line) ? text.replace(line, '').trim() : text), description);

/** From the body of a queued request, or of none. */
export const formOf = (body: JsonRecord = {}): RequestForm => ({
  step: 0,
  brandId: textOf(body['brand_id']),
  category: textOf(body['category']),
  description: withoutVoiceLine(textOf(body['description']) ?? ''),
  date: null,
  productIds: listOf(body['product_ids'], textOf),
  brandLevel: body['brand_level'] === true,
  values: recordOf(body['field_values']),
  files: {},
});

/** Opens on the step that the server has found fault with. */
export function formOfRow({ payload, fields }: LocalDesignRow): RequestForm {
  if (dateRefusal(fields)) return { ...formOf(payload), step: 2 };
  return { ...formOf(payload), date: textOf(payload['requested_by_date']) };
}

export const formFrom = ({ request }: RequestDetail): RequestForm =>
  formOf({ ...request, brand_id: request.brand?.id, category: request.category?.code });

export function descriptionError({ t }: ViewContext, description: string): string | null {
  if (codePoints(description.trim()) < DESCRIPTION_MIN) return t('design.min_chars', { min: DESCRIPTION_MIN });
  return description.length > DESCRIPTION_MAX ? t('services.error_too_long', { max: DESCRIPTION_MAX }) : null;
}

/** Points the designer at the note, where there is room for the line. */
export function descriptionWithVoice(description: string, line: string): string {
  const both = `${description.trim()}\n\n${line}`;
  return description.includes(line) || both.length > DESCRIPTION_MAX ? description : both;
}

interface Surroundings {
  readonly catalog: Catalog | null;
  /** Of a request that is sent again: the files that travel with it. */
  readonly stored: readonly { readonly field: string }[];
}

/** What keeps each of the three steps from going on, by field. */
export function stepErrors(
  ctx: ViewContext,
  form: RequestForm,
  { catalog, stored }: Surroundings,
): readonly FieldErrors[] {
  const category = categoryOf(catalog, form.category);
  const specs = category?.field_schema.fields ?? [];
  const required = ctx.t('services.error_required');
  const counts = Object.fromEntries(
    specs.map(({ key }) => [
      key,
      (lookUp(form.files, key)?.length ?? 0) + stored.filter(({ field }) => field === key).length,
    ]),
  );
  const description = descriptionError(ctx, form.description);
  return [
    {
      ...(!form.brandId && { brand: required }),
      ...(!category && { category: required }),
      ...(!form.brandLevel && form.productIds.length === 0 && { products: ctx.t('design.pick_one_or_more') }),
    },
    { ...fieldErrorTexts(ctx, checkFields(specs, form.values, counts)), ...(description && { description }) },
    pickable(calendarOf(ctx.now, catalog, category), form.date) ? {} : { date: ctx.t('design.pick_a_day') },
  ];
}
