import { counted } from '@/core/format/figures';
import { currentPeriod, periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { BiSource } from '@/features/sales/biStore';
import { biLinks, vendaroLinks } from '@/features/sales/links';
import { longMonth } from '@/features/sales/periodLabels';
import { joinA11y } from '@/ui/text/joinA11y';

/** Each source has so many stories at most. */
const STORIES = 6;

/** The row on Today that opens the month's stories; `homeInsightsSource` of sales tells whose. */
export function entryVM(ctx: ViewContext, source: BiSource | null, nowMs: number) {
  const month = periodParts(currentPeriod(nowMs))?.month;
  if (!source || !month) return null;
  const title = ctx.t('insights.entry_title', { month: longMonth(ctx, month) });
  const meta = counted(ctx, 'insights.entry_meta', STORIES);
  const href = source === 'alpha' ? biLinks.insights : vendaroLinks.insights;
  return { title, meta, href, a11y: joinA11y(title, meta) };
}
