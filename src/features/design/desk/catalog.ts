import { z } from 'zod';

import { day, flag, id, number, trimmed, words } from '@/core/feature/members';
import { lenient, lenientList, parserOf } from '@/core/feature/schema';
import { baghdadDay, isRealDate } from '@/core/format/days';

import { anyRecord, NamedSchema, rowsOf, texts } from './members';

export const FieldSchema = z.object({
  key: id,
  type: z.string(),
  label_ar: trimmed,
  label_en: trimmed,
  required: flag,
  required_if: anyRecord,
  required_unless: texts,
  min_length: number,
  /** Of an attachment field: the least number of files. */
  min: number,
  max: number,
  unit: trimmed,
  options: texts,
});
export type FieldSpec = z.output<typeof FieldSchema>;

export const FieldsSchema = lenient(z.object({ fields: lenientList(FieldSchema) })).transform(
  (schema) => schema ?? { fields: [] },
);

const CategorySchema = z.object({
  code: id,
  label: words,
  field_schema: FieldsSchema,
  min_lead_days: number,
  earliest: day,
});
export type DesignCategory = z.output<typeof CategorySchema>;

const CalendarSchema = z.object({
  // the weeks are counted from it
  today: z.string().refine(isRealDate),
  off_days: texts,
  full_days: texts,
  share_days: texts,
  after_cutoff: flag,
  team_earliest: day,
  share_earliest: day,
  horizon_end: day,
});
/** With `earliest` of one category. */
export type DeliveryCalendar = z.output<typeof CalendarSchema> & { readonly earliest: string | null };

export const CatalogSchema = z.object({
  categories: rowsOf(CategorySchema),
  products: lenientList(NamedSchema),
  calendar: lenient(CalendarSchema),
});
export type Catalog = z.output<typeof CatalogSchema>;
export const parseCatalog = parserOf(CatalogSchema);

export const categoryOf = (catalog: Catalog | null, code: unknown): DesignCategory | null =>
  catalog?.categories.find((each) => each.code === code) ?? null;
/** As of `now`: a stored calendar would offer days that have passed since. */
export function calendarOf(
  now: number,
  catalog: Catalog | null,
  category: DesignCategory | null,
): DeliveryCalendar | null {
  const calendar = catalog?.calendar;
  if (!calendar || !category) return null;
  const { earliest } = category;
  const today = baghdadDay(now);
  return today > calendar.today ? { ...calendar, today, after_cutoff: false, earliest } : { ...calendar, earliest };
}
