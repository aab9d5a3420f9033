/*
 * Builds the Excel sheet of a list of visits, in the language of the context. `WIDTHS` is the one
 * list of columns: its keys give the order, the header texts and the fields that `excelRows` has
 * to fill. Each joined visit becomes one row, and a value that is missing becomes an empty cell.
 */
import { recordOf } from '@/core/feature/parse';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { XlsxSheet } from '@/ui/paper/xlsx';

import { localDateStr } from '../../base/localDays';
import { areaName } from '../../clientbook/placeNames';
import { reactionBucket } from '../../kit/reaction';
import { clientTypeOf, dayKey, isNotCounted, NO_DAY, type VisitListEntry } from './visitEntries';
import { type DateRange, timeLabel } from './visitRanges';

const COMMA = '، ';
/** In the order of the columns; the widths are in letters. */
const WIDTHS = {
  date: 14,
  start: 14,
  minutes: 14,
  client: 28,
  type: 14,
  klass: 14,
  area: 14,
  counted: 14,
  reason: 20,
  products: 30,
  samples: 26,
  reaction: 14,
  notes: 30,
  next: 14,
} as const;
/**
 * Taken from `WIDTHS`, so a column added there fails to compile until `excelRows` fills it.
 */
type Column = keyof typeof WIDTHS;

const plain = (value: unknown): string => (typeof value === 'string' ? value : JSON.stringify(value));

function sampleText(sample: unknown): string {
  const { name, product, product_name, sku, qty, quantity, count } = recordOf(sample);
  // The first field that is neither null nor undefined wins. If it is empty or not a string, the
  // whole sample is written as JSON, so nothing recorded is dropped.
  const title = name ?? product ?? product_name ?? sku;
  if (typeof title !== 'string' || !title) return plain(sample);
  // A quantity of 0 becomes the text '0' and is still shown, as 'X ×0'; only a missing one leaves
  // the bare title.
  const pieces = plain(qty ?? quantity ?? count ?? '');
  return pieces ? `${title} ×${pieces}` : title;
}

export const samplesText = (samples: unknown): string =>
  Array.isArray(samples) ? samples.map(sampleText).join(COMMA) : plain(samples ?? '');

/**
 * `||` rather than `??`, so that an empty area name also falls back to the client's province.
 */
export const areaText = ({ row, extra }: VisitListEntry, lang: string): string =>
  areaName({ ar: extra?.district_ar, en: extra?.district_en }, lang) || (row.client.province ?? '');

/**
 * Numbers stay numbers, as with 7.6 minutes rounded to 8. A type without a translation is written
 * as it came. The reason looks at `row.counted` alone, so a visit that waits for a decision says
 * no with an empty reason. The next visit is the date part of its instant, not moved to the
 * phone's time zone.
 */
function excelRows({ t, lang }: ViewContext, entries: readonly VisitListEntry[]): Record<Column, string | number>[] {
  return entries.map((entry) => {
    const { row, extra } = entry;
    const [day, type, bucket] = [dayKey(row), clientTypeOf(entry), reactionBucket(extra?.reaction)];
    return {
      date: day === NO_DAY ? '' : day,
      start: timeLabel(row.started_at, lang),
      minutes: row.duration_min === null ? '' : Math.round(row.duration_min),
      client: pick(row.client.name, lang),
      type:
        type === 'doctor' ? t('myVisits.typeDoctor') : type === 'pharmacy' ? t('myVisits.typePharmacy') : (type ?? ''),
      klass: extra?.class ?? '',
      area: areaText(entry, lang),
      counted: t(isNotCounted(row) ? 'myVisits.no' : 'myVisits.yes'),
      reason: row.counted ? '' : (row.not_counted_rule ?? ''),
      products: extra?.products.join(COMMA) ?? '',
      samples: samplesText(extra?.samples),
      reaction: bucket ? t(`call.reaction.${bucket}`) : (extra?.reaction ?? ''),
      notes: extra?.notes ?? '',
      next: extra?.next_visit_at?.slice(0, 10) ?? '',
    };
  });
}

export const excelFilename = ({ from, to }: DateRange): string =>
  `my-visits-${localDateStr(from)}_${localDateStr(to)}.xlsx`;

export const visitsSheet = (ctx: ViewContext, entries: readonly VisitListEntry[]): XlsxSheet => ({
  name: ctx.t('myVisits.sheet'),
  columns: (Object.keys(WIDTHS) as Column[]).map((key) => ({
    key,
    width: WIDTHS[key],
    header: ctx.t(`myVisits.xl.${key}`),
  })),
  rows: excelRows(ctx, entries),
});
