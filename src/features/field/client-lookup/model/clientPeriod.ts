import { baghdadDay } from '@/core/format/days';
import { shiftPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import type { ClientPeriod } from '../data/clientReports';

const CLIENT_PERIODS = ['all', 'year', 'months3', 'month'] as const;
export type ClientPeriodKey = (typeof CLIENT_PERIODS)[number];

/** Up to today. Three months are this one and the two before it. */
export function periodRange(period: ClientPeriodKey, now: number): ClientPeriod {
  const to = baghdadDay(now);
  const month = to.slice(0, 7);
  if (period === 'all') return { from: null, to: null };
  if (period === 'year') return { from: `${to.slice(0, 4)}-01-01`, to };
  return { from: `${period === 'month' ? month : shiftPeriod(month, -2)}-01`, to };
}

export const periodChips = (ctx: ViewContext, selected: ClientPeriodKey) =>
  CLIENT_PERIODS.map((key) => ({ key, label: ctx.t(`field.client_period_${key}`), selected: key === selected }));
