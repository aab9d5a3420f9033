/*
 * Writes the payslip card of the Today screen in a compact and a full size, and a substitute for
 * the time before a payslip is there. Only the full size tells when the payslip was issued and
 * that the amount stays hidden.
 */
import { baghdadParts } from '@/core/format/dates';
import { baghdadDay, dayDiff, monthName, periodMonth } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';

import type { PayslipNotice } from './todayData';

/** Never has an amount: a phone lies on tables. */
export interface PayrollCard {
  readonly header: string;
  readonly title: string;
  readonly meta: string;
  readonly hidden: string | null;
  readonly view: string | null;
}

function issuedMeta({ t, now }: ViewContext, issuedAt: string | null): string {
  const parts = baghdadParts(issuedAt);
  if (!parts) return t('today.opens_after_you_confirm_its_you');
  // Compares calendar days in Baghdad: issued at 23:50 and read at 00:10 is already yesterday. A
  // day ahead of the phone's clock gives a negative number and reads as today.
  const days = dayDiff(baghdadDay(issuedAt), baghdadDay(now));
  if (days <= 0) return t('today.issued_today_opens_after_you_confirm');
  if (days === 1) return t('today.issued_yesterday_opens_after_confirm');
  return t('today.issued_date_opens_after_confirm', { day: parts.day, month: monthName(t, parts.month) });
}

export function payrollVM(
  ctx: ViewContext,
  { period, issued_at: issuedAt }: PayslipNotice,
  size: 'compact' | 'full',
  route: string | null,
): PayrollCard {
  // `route` is not passed on; it only decides whether the card offers to view the payslip.
  const { t, now } = ctx;
  const isFull = size === 'full';
  return {
    header: t('today.payroll'),
    title: t('today.your_month_payslip_is_ready', { month: periodMonth(t, period, now) }),
    meta: isFull ? issuedMeta(ctx, issuedAt) : t('today.opens_after_you_confirm_its_you'),
    hidden: isFull ? t('today.the_amount_never_shows_on_this') : null,
    view: route ? t('today.view_payslip') : null,
  };
}

/** For the time between two payslips. */
export const firstPayslipVM = ({ t }: ViewContext): PayrollCard => ({
  header: t('today.payroll'),
  title: t('today.your_first_payslip_arrives_at_month'),
  meta: t('today.well_tell_you_when_its_ready'),
  hidden: null,
  view: null,
});
