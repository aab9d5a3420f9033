import { useMemo } from 'react';

import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { cmProgressVM, overviewState, parseTargetsOverview, type TeamProgressCard } from '@/features/targets/overview';

/** The teams' pieces by brand. Null while there is nothing to show, for whatever reason. */
export function useTeamProgress(ctx: ViewContext, enabled: boolean): TeamProgressCard | null {
  const { served } = useSalesContext();
  const month = currentPeriod(ctx.now);
  const path = enabled && served['targets.team_progress'] ? salesPaths.teamProgress(month) : null;
  const state = overviewState(useSalesRead(path, { parse: parseTargetsOverview }), month);
  const data = path && state.kind === 'ready' ? state.data : null;
  return useMemo(() => cmProgressVM(ctx, data), [ctx, data]);
}
