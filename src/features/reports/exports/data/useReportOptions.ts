import { periodParts } from '@/core/format/periods';
import { salesPaths } from '@/features/sales/apiPaths';
import { vendaroOptionsPath } from '@/features/sales/biPaths';
import type { SalesServed } from '@/features/sales/capabilities';
import { useSalesRead } from '@/features/sales/useSalesRead';

import type { ReportConfig } from './reportConfig';

export type OptionList = 'reps' | 'products' | 'areas';

/** The answers that name what there is to choose: a tab of the channel's BI, or the plain pages' two. */
export type OptionSource = { readonly bi: unknown } | { readonly filters?: unknown; readonly summary?: unknown };

const BI_TABS = { reps: 'reps', products: 'products', areas: 'regions' } as const;
const READ = { cache: false, optional: true, dim: false } as const;

/** Reads what a filter can be set to, as it was in the last month of the report. */
export function useReportOptions(list: OptionList, served: SalesServed, { to, brands }: ReportConfig) {
  const hasBi = served['sales.vendaro.bi'];
  const { year, month } = periodParts(to) ?? { year: 0, month: 1 };
  const bi = useSalesRead(hasBi ? vendaroOptionsPath(BI_TABS[list], year, month, brands) : null, READ);
  const filters = useSalesRead(!hasBi && served['sales.vendaro.filters'] ? salesPaths.filters() : null, READ);
  const summary = useSalesRead(hasBi ? null : salesPaths.summary({ period: to }), READ);
  const main = hasBi ? bi : summary;
  const source: OptionSource = hasBi ? { bi: bi.body } : { filters: filters.body, summary: summary.body };
  return {
    source,
    loading: main.status === 'loading',
    failed: main.status !== 'loading' && main.status !== 'ready',
    refresh: main.refresh,
  };
}
