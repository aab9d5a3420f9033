import { useMemo, useState } from 'react';

import { nextPeriod, previousPeriod } from '@/core/format/periods';
import { salesPaths } from '@/features/sales/apiPaths';
import { SalesPage } from '@/features/sales/SalesPage';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import type { ReadFace } from '@/ui/read/ReadBody';

import { type OverviewState, overviewState, parseTargetsOverview } from '../../overview';
import { noDataItems, overviewMonthLabel, targetsOverviewVM } from '../model/overviewVM';

const STATUS = {
  gated: 'gated',
  hidden: 'hidden',
  no_data: 'not_found',
  loading: 'loading',
  offline: 'offline_empty',
  error: 'error',
  ready: 'ready',
} as const satisfies Record<OverviewState['kind'], ReadFace['status']>;

/** What all brands in view have sold of a month's targets. */
export function TargetsOverviewScreen() {
  const base = useSalesBase();
  const { ctx, current } = base;
  const [month, setMonth] = useState(current);
  const read = useSalesRead(salesPaths.targetsOverview(month), { parse: parseTargetsOverview });
  const state = overviewState(read, month);
  const data = state.kind === 'ready' ? state.data : null;
  const items = useMemo(() => data && targetsOverviewVM(ctx, data), [ctx, data]);
  return (
    <SalesPage
      base={base}
      title={ctx.t('services.my_targets')}
      read={{ ...read, status: STATUS[state.kind] }}
      items={items}
      notFound={noDataItems(ctx, month)}
    >
      <MonthStepper
        label={overviewMonthLabel(ctx, month)}
        prevLabel={ctx.t('team_leave.prev_month_a11y')}
        nextLabel={ctx.t('team_leave.next_month_a11y')}
        onPrev={() => setMonth(previousPeriod(month))}
        onNext={month < current ? () => setMonth(nextPeriod(month)) : undefined}
      />
    </SalesPage>
  );
}
