/*
 * Builds the wording for months, pay dates and payslip lines from raw periods, days and codes.
 * Input that cannot be read leads to an empty text, null or a general name instead of an error, so
 * callers can leave a line out. Dates are split into parts first, and the translated text decides
 * their order.
 */
import { lookUp } from '@/core/feature/lookUp';
import { addDays, isRealDate, monthName, weekdayName, weekdayOf } from '@/core/format/days';
import { pick } from '@/core/format/names';
import { dayParts, nextPeriod, periodParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { PayslipLine } from '../data/payslip';

/**
 * Fixes the text key once and returns the function that fills it, so the three labels below differ
 * in their key alone. A period that cannot be split gives an empty string.
 */
const ofMonth =
  (key: 'payroll.month_year' | 'payroll.month_payslip' | 'payroll.month_net_pay') =>
  ({ t }: ViewContext, period: string): string => {
    const parts = periodParts(period);
    return parts ? t(key, { month: monthName(t, parts.month), year: String(parts.year) }) : '';
  };

export const monthYear = ofMonth('payroll.month_year');
export const monthPayslip = ofMonth('payroll.month_payslip');
export const monthNetPay = ofMonth('payroll.month_net_pay');

const METHOD_KEYS = { bank_transfer: 'payroll.method_bank_transfer', cash: 'payroll.method_cash' } as const;

const realDate = (day: string | null) => (isRealDate(day) ? dayParts(day) : null);

export function paidLine(ctx: ViewContext, payDate: string | null, code: string | null): string | null {
  const { t } = ctx;
  const date = realDate(payDate);
  if (!date || !payDate) return null;
  // An unknown or missing code leaves this empty, and the text without a method is used.
  const method = tx(ctx, lookUp(METHOD_KEYS, code));
  const values = {
    weekday: weekdayName(t, weekdayOf(payDate)),
    day: date.day,
    month: monthName(t, date.month),
    method,
  };
  return t(method ? 'payroll.paid_date_method' : 'payroll.paid_date', values);
}

export function periodPaid({ t }: ViewContext, period: string, payDate: string | null): string | null {
  // The last day of the month is found by going one day back from the first of the next: 2024-02
  // leads to 2024-03-01 and so to 29 February, with no table of month lengths.
  const [last, paid] = [dayParts(addDays(`${nextPeriod(period)}-01`, -1)), realDate(payDate)];
  if (!last || !paid) return null;
  const [month, paid_month] = [monthName(t, last.month), monthName(t, paid.month)];
  return t('payroll.period_paid', { from: '1', to: last.day, month, day: paid.day, paid_month });
}

/**
 * Two spellings of a code can share one name, as `basic` and `basic_salary` do.
 */
const LINE_KEYS = {
  basic: 'payroll.basic_salary',
  basic_salary: 'payroll.basic_salary',
  transport: 'payroll.transport_allowance',
  transport_allowance: 'payroll.transport_allowance',
  performance: 'payroll.performance_bonus',
  performance_bonus: 'payroll.performance_bonus',
  social_security: 'payroll.social_security',
} as const;

/** A line that has no name is shown all the same, or the lines would not add up. */
export const lineLabel = ({ t, lang }: ViewContext, { label, code }: Pick<PayslipLine, 'label' | 'code'>): string =>
  pick(label, lang) || t(lookUp(LINE_KEYS, code) ?? 'payroll.other');
