import { useState } from 'react';

import { usePathRead } from '@/core/feature/usePathRead';
import { monthYear } from '@/core/format/figures';
import { currentPeriod, shiftPeriod } from '@/core/format/periods';
import { withQuery } from '@/core/net/paths';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';

import { blocked } from '../../kit/blocked';
import { ReadPage } from '../../kit/ReadPage';
import { useEventsBase } from '../../kit/useBase';
import { parseCompliance } from '../data/event';
import { complianceVM } from '../model/complianceVM';
import { ComplianceBody } from '../parts/ComplianceBody';

/** Who has posted in a month, and who has not. */
export function ComplianceScreen() {
  const base = useEventsBase();
  const { ctx, served } = base;
  const current = currentPeriod(ctx.now);
  const [month, setMonth] = useState(current);
  const path = served?.compliance ? withQuery('/events/compliance', { month }) : null;
  const read = usePathRead(base.source, path, null, { parse: parseCompliance });
  return (
    blocked(served?.compliance, [read]) || (
      <ReadPage
        base={base}
        title={ctx.t('events.compliance_title')}
        read={read}
        top={
          <MonthStepper
            label={monthYear(ctx, month) ?? month}
            prevLabel={ctx.t('shared.date_previous_month')}
            nextLabel={ctx.t('shared.date_next_month')}
            onPrev={() => setMonth(shiftPeriod(month, -1))}
            onNext={month < current ? () => setMonth(shiftPeriod(month, 1)) : undefined}
          />
        }
      >
        {read.data && <ComplianceBody vm={complianceVM(ctx, read.data)} />}
      </ReadPage>
    )
  );
}
