import { useMemo } from 'react';

import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import {
  type MyTargetsCard,
  myTargetsCardVM,
  type OverviewState,
  overviewState,
  parseTargetsOverview,
} from '@/features/targets/overview';

export interface MyTargetsState {
  readonly state: OverviewState;
  readonly vm: MyTargetsCard | null;
  retry(): void;
}

/** The employee's brands against their targets of this month. */
export function useMyTargetsCard(ctx: ViewContext, enabled: boolean): MyTargetsState {
  const { served } = useSalesContext();
  const month = currentPeriod(ctx.now);
  const isWanted = enabled && served['targets.company_view'];
  const read = useSalesRead(isWanted ? salesPaths.targetsOverview(month) : null, { parse: parseTargetsOverview });
  const state: OverviewState = isWanted ? overviewState(read, month) : { kind: 'gated' };
  const data = state.kind === 'ready' ? state.data : null;
  const vm = useMemo(() => data && myTargetsCardVM(ctx, data), [ctx, data]);
  return { state, vm, retry: read.refresh };
}

/** Whether there is anything to show, be it that the figures could not be had. */
export const myTargetsHolds = ({ state: { kind }, vm }: MyTargetsState): boolean =>
  kind === 'ready' ? vm !== null : kind === 'loading' || kind === 'offline' || kind === 'error';
