/*
 * Switches between the day's plan and the client list. The plan side puts the order strip, the
 * counts, the plan itself and the month goal above a link to the visits page. Plan and goal are
 * read here rather than in the tab, so they stay in use while the clients are shown.
 */
import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { CountStrip } from '../../kit/CountStrip';
import { TabBar } from '../../kit/TabBar';
import { MY_VISITS_PATH } from '../../links';
import { useMonthGoal } from '../data/useMonthGoal';
import { useOrderedPlan } from '../data/useOrderedPlan';
import { Banner } from './Banner';
import { ClientList } from './clients/ClientList';
import { EasyOrdersStrip } from './day/EasyOrdersStrip';
import { PlanList } from './day/PlanList';
import { MonthGoalCard } from './MonthGoalCard';

/** A representative's own day. */
export function MineView({ ctx }: { ctx: ViewContext }) {
  const { t } = ctx;
  const [tab, setTab] = useState<'plan' | 'clients'>('plan');
  // Read once and passed on to `PlanList`, so the counts above and the list below come from the
  // same rows.
  const plan = useOrderedPlan();
  // One period serves both the goal that is read and the month named on its card.
  const period = currentPeriod(ctx.now);
  const goal = useMonthGoal(period);
  const nav = useNav();
  const openVisits = () => nav.open(MY_VISITS_PATH);
  // Rows that are not there yet count as 0, which hides the count strip just as an empty plan
  // does. With 8 planned and 3 done the strip shows 8, 3 and 5.
  const planned = plan.rows?.length ?? 0;
  const done = plan.rows?.filter((row) => row.done).length ?? 0;
  const tabs = [
    ['plan', t('myDay.plan.title')],
    ['clients', t('myDay.clients.title')],
  ] as const;
  return (
    <>
      <TabBar tabs={tabs} value={tab} onChange={setTab} />
      {tab === 'clients' ? (
        <ClientList ctx={ctx} />
      ) : (
        <>
          <EasyOrdersStrip ctx={ctx} />
          {planned > 0 && (
            <CountStrip
              counts={[
                { label: t('myDay.plan.planned'), value: planned },
                { label: t('myDay.plan.visited'), value: done },
                { label: t('myDay.plan.left'), value: planned - done },
              ]}
            />
          )}
          <PlanList ctx={ctx} plan={plan} />
          {goal && <MonthGoalCard ctx={ctx} goal={goal} period={period} onPress={openVisits} />}
          <Banner icon="list-outline" title={t('myVisits.title')} onPress={openVisits} />
        </>
      )}
    </>
  );
}
