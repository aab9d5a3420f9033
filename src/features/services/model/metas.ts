import { monthOf } from '@/core/format/figures';
import { signed } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

/** How many there are; null for none. */
export const counted = (ctx: ViewContext, key: TextKey, count: number): string | null =>
  count > 0 ? tx(ctx, key, { count }) : null;

export function payslipReadyMeta(ctx: ViewContext, data: ServicesBootstrap): string | null {
  const month = monthOf(ctx, data.today.payslip_ready?.period);
  return month && tx(ctx, 'services.month_is_ready', { month });
}

export const withManagerMeta = (ctx: ViewContext, count: number): string | null =>
  counted(ctx, 'services.with_your_manager_count', count);

export const waitingMeta = (ctx: ViewContext, n: number): string | null =>
  n > 0 ? tx(ctx, 'requests.waiting_count', { n }) : null;

export const overdueLine = (ctx: ViewContext, queue: ServicesBootstrap['today']['hr_queue']): string | null =>
  counted(ctx, 'services.overdue_count', queue.overdue_2d);

/** The year's leave in days; null until HR has said what is left. */
export function annualLeave({ today }: ServicesBootstrap) {
  const { remaining_days: left = null, total_days: total = null } =
    today.leave_balance.find(({ type }) => type === 'annual') ?? {};
  return left === null ? null : { left, total };
}

export function daysLeftMeta(ctx: ViewContext, data: ServicesBootstrap): string | null {
  const annual = annualLeave(data);
  if (!annual?.total) return null;
  const words = tx(ctx, 'services.days_left_of_total', { count: Math.abs(annual.left), total: annual.total });
  return words && `${signed(annual.left, ctx.lang)} ${words}`;
}
