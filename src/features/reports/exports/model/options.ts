/*
 * Makes the options of a filter sheet out of server data that comes in one of two shapes. rowsOf
 * parses the source and lines up the rows for one list, and listOptions reduces them to one key
 * and label each. The order of the rows matters, because the first row with a given key supplies
 * its label.
 */
import { parseWith } from '@/core/feature/schema';
import { isolateRuns } from '@/core/format/bidi';
import { type BilingualName, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { parseVendaroTab } from '@/features/sales/channelTabs';
import { FiltersSchema, SummarySchema } from '@/features/sales/summary';

import type { OptionList, OptionSource } from '../data/useReportOptions';

/**
 * The common shape of rows from different schemas. Each names its key differently, so all three
 * are optional.
 */
interface Named {
  readonly key?: string | null;
  readonly employee_id?: string | null;
  readonly sku_code?: string | null;
  readonly name: BilingualName | null;
}

const BI_TABS = { reps: 'reps', products: 'products', areas: 'regions' } as const;

function rowsOf(list: OptionList, source: OptionSource): readonly Named[] {
  // Data that cannot be parsed gives an empty list and not an error.
  if ('bi' in source) return parseVendaroTab(BI_TABS[list], source.bi)?.rows ?? [];
  const dimensions = parseWith(FiltersSchema, source.filters)?.dimensions;
  const summary = parseWith(SummarySchema, source.summary);
  // A summary that does not parse leaves both undefined, and the lists then rest on the dimensions
  // alone.
  const { team, vendaro } = summary ?? {};
  // Rows from the dimensions stand before those from the summary, so their names win. Products
  // have no dimension here and come from the summary only.
  return {
    reps: [...(dimensions?.delegate ?? []), ...(team?.members ?? []), ...(vendaro?.top_delegates ?? [])],
    areas: [...(dimensions?.province ?? []), ...(vendaro?.top_regions ?? [])],
    products: [...(team?.skus ?? []), ...(vendaro?.top_products ?? [])],
  }[list];
}

const KEYS = { reps: 'employee_id', products: 'sku_code', areas: 'key' } as const;

/** Each thing once, by its first name. */
export function listOptions(ctx: ViewContext, list: OptionList, source: OptionSource) {
  const labels = new Map<string, string>();
  for (const row of rowsOf(list, source)) {
    // The list's own key field goes first, and `key` steps in only when that is null or absent.
    const key = row[KEYS[list]] ?? row.key;
    // Rows without a key are skipped. A representative listed in both dimensions and summary
    // becomes one option, and one without a name is labelled by its key.
    if (key && !labels.has(key)) labels.set(key, run(row.name, ctx.lang) || isolateRuns(key, ctx.lang));
  }
  return Array.from(labels, ([key, label]) => ({ key, label }));
}
