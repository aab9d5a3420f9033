import { useEffect, useEffectEvent } from 'react';

import { perOwner } from '@/core/feature/perOwner';
import { clock } from '@/platform/clock/clock';

import type { PlanRow } from '../../workday/dayPlan';
import type { OrderedPlan } from './useOrderedPlan';

const renewedDays = perOwner(() => new Set<string>());

/** A sign-out cancels the reminders, and the times outlast it. The first look at a day's times sets those ahead anew. */
export function useRenewedReminders(
  { day, rows, times }: Pick<OrderedPlan, 'day' | 'rows' | 'times'>,
  setTime: (row: PlanRow, at: number) => void,
): void {
  const renew = useEffectEvent(() => {
    if (renewedDays().has(day)) return;
    renewedDays().add(day);
    for (const row of rows ?? []) {
      const at = times[row.client_id]?.at ?? 0;
      if (at > clock.now()) setTime(row, at);
    }
  });
  const shown = rows && day;
  useEffect(() => {
    if (shown) renew();
  }, [shown]);
}
