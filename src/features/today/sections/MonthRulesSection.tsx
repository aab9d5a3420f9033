import { KPI_MONTH_RULES_SCREEN } from '@/features/targets/links';
import { MonthRulesCard } from '@/features/targets/MonthRulesCard';
import { useMonthRulesCard } from '@/features/targets/useMonthRulesCard';

import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** Below the day's own sections: it is read apart from them. */
export function MonthRulesSection({ view: { ctx, act } }: SectionProps) {
  const vm = useMonthRulesCard(ctx);
  return (
    vm && (
      <SectionFrame>
        <MonthRulesCard vm={vm} onOpen={() => act.open(KPI_MONTH_RULES_SCREEN)} />
      </SectionFrame>
    )
  );
}
