import { isStillOf } from '@/core/feature/isStillOf';

import { leaveFullVM } from '../model/leaveVM';
import { firstPayslipVM } from '../model/payrollVM';
import { CalmCard } from '../parts/CalmCard';
import { LeaveFull } from '../parts/LeaveFull';
import { SealedPayroll } from '../parts/SealedPayroll';
import { NewsSection } from './NewsSection';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** Stands in for the sections while none of them has anything to ask. */
export const CalmSection = ({ view: { ctx } }: SectionProps) => (
  <SectionFrame>
    <CalmCard title={ctx.t('today.calm_title')} body={ctx.t('today.calm_body')} />
  </SectionFrame>
);

/** A day with nothing in it has room for what the employee would otherwise look up. */
export function EmptyToday({ view }: SectionProps) {
  const { ctx, data, receivedAt, state, links, act } = view;
  const { requestLeave } = links;
  const payroll = firstPayslipVM(ctx);
  const balances = isStillOf('year', receivedAt, ctx.now) ? data.leave : [];
  const leave = leaveFullVM(ctx, balances, state.queuedLeave, {
    emptyNote: balances.some(({ remaining_days: days }) => days === 0),
    requestLeave: requestLeave !== null,
  });
  return (
    <>
      <CalmSection view={view} />
      <SectionFrame title={payroll.header}>
        <SealedPayroll vm={payroll} size="full" />
      </SectionFrame>
      {leave && (
        <SectionFrame title={leave.header}>
          <LeaveFull vm={leave} onRequest={requestLeave ? () => act.open(requestLeave) : undefined} />
        </SectionFrame>
      )}
      <NewsSection view={view} />
    </>
  );
}
