import { leaveCompactVM } from '../model/leaveVM';
import { CalmCard } from '../parts/CalmCard';
import { LeaveCompact } from '../parts/LeaveCompact';
import { NewsSection } from './NewsSection';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** The day on which the phone was set up, when nothing waits yet. */
export function FirstToday({ view }: SectionProps) {
  const { ctx, data, links, act } = view;
  const leave = leaveCompactVM(ctx, data.leave, { target: links.leave });
  return (
    <>
      <SectionFrame>
        <CalmCard tone="mint" title={ctx.t('today.first_day_title')} body={ctx.t('today.first_day_body')} />
      </SectionFrame>
      <NewsSection view={view} />
      {leave && (
        <SectionFrame title={leave.header}>
          <LeaveCompact vm={leave} target={links.leave} onOpen={act.open} />
        </SectionFrame>
      )}
    </>
  );
}
