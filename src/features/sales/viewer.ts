import { moneyAllowed } from '@/core/feature/moneyAllowed';
import { type TodayVariant, todayVariant } from '@/core/feature/todayVariant';

import type { SalesBoot } from './salesBoot';
import type { Summary } from './summary';

export interface SalesViewer {
  readonly variant: TodayVariant;
  /** May see dinars. */
  readonly money: boolean;
  readonly employeeId: string | null;
}

export function viewerOf(boot: SalesBoot | null): SalesViewer {
  const variant = boot ? todayVariant(boot.employee) : 'none';
  return { variant, money: moneyAllowed(variant, 'sales'), employeeId: boot?.employee.employee_id ?? null };
}

export const orgLevel = (boot: SalesBoot | null, orgTiersServed: boolean): string | null =>
  orgTiersServed && boot ? boot.employee.level : null;

export type SummaryLayout = 'owner' | 'cm' | 'team_lead' | 'rep' | 'none';

export function summaryLayout(summary: Summary | null, viewer: SalesViewer): SummaryLayout {
  if (!summary) return 'none';
  const { vendaro, role, team, me } = summary;
  if (vendaro && viewer.money) return viewer.variant === 'owner' ? 'owner' : 'cm';
  if (role === 'mgr' || team?.kind === 'mgr' || team?.members.length) return 'team_lead';
  return me ? 'rep' : 'none';
}
