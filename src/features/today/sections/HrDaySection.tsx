import { hrTodayVM } from '../model/hrDayVM';
import { HrDay } from '../parts/HrDay';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function HrDaySection({ view: { ctx, data, act } }: SectionProps) {
  const vm = data.performance.kind === 'hr_queue' ? hrTodayVM(ctx, data.performance.data.company) : null;
  return (
    vm && (
      <SectionFrame title={vm.header}>
        <HrDay vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
