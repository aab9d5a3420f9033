import { moneyAllowed } from '@/core/feature/moneyAllowed';
import { scrubMoney } from '@/core/feature/scrubMoney';
import type { TodayVariant } from '@/core/feature/todayVariant';

import { NO_PERFORMANCE, type Performance } from './performance';
import type { Need, TodayBody } from './todayData';

/** The amounts that stay, by who may see them. */
const KEPT: Partial<Record<TodayVariant, readonly string[]>> = {
  owner: ['performance.data.mtd', 'performance.data.last_year_mtd'],
  country_manager: ['performance.data.net', 'performance.data.target'],
};

function performanceFor(variant: TodayVariant, performance: Performance): Performance {
  if (performance.kind === 'owner_sales' && !moneyAllowed(variant, 'owner_sales')) return NO_PERFORMANCE;
  if (performance.kind !== 'team_status' || moneyAllowed(variant, 'team_status_money')) return performance;
  const { kind, data } = performance;
  return { kind, data: { ...data, net: null, target: null, achievement_pct: null } };
}

/** Team leaders do not decide on what costs money. */
const isForLeaders = ({ kind, entity_ref: ref }: Need): boolean =>
  kind !== 'approval' || /^(leave|design_request):/.test(ref ?? '');

/** Takes out of the day what the employee's role may not see or decide. */
export function applyTodayPolicy(body: TodayBody, variant: TodayVariant): TodayBody {
  const { needsYou, performance } = body;
  const allowed = {
    ...body,
    performance: performanceFor(variant, performance),
    needsYou: variant === 'team_leader' ? needsYou.filter(isForLeaders) : needsYou,
  };
  return scrubMoney(allowed, { keep: KEPT[variant] });
}
