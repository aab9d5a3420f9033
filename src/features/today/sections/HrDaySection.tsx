import { isStillOf } from '@/core/feature/isStillOf';

import { hrTodayVM } from '../model/hrDayVM';
import { HrDay } from '../parts/HrDay';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** On leave today, asked since this morning: yesterday's figures would speak of this day. */
export function HrDaySection({ view: { ctx, data, receivedAt, act } }: SectionProps) {
  const isToday = isStillOf('day', receivedAt, ctx.now);
  const vm = isToday && data.performance.kind === 'hr_queue' ? hrTodayVM(ctx, data.performance.data.company) : null;
  return (
    vm && (
      <SectionFrame title={vm.header}>
        <HrDay vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
