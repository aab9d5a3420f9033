import type { BiRange } from '../../blocks';
import type { FigureContext } from '../../figureContext';
import type { BiPeriod } from '../../period';
import { endedSince } from '../../periodLabels';

/** What should be reached by today; a period that is over has no pace. */
export const paceOf = (ctx: FigureContext, period: BiPeriod, range: BiRange | null): number | null =>
  range?.closed || endedSince(ctx, period) ? null : (range?.expected_pct ?? null);
