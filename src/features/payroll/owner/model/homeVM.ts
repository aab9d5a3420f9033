/*
 * Builds the texts of the home card that asks the owner to approve a month, or null when there is
 * nothing to approve. Days are counted by the Baghdad calendar from the first day after the month.
 * The amounts and counts come from the parsed page, and the spoken text is put together from the
 * same strings that the card shows.
 */
import { baghdadDay, dayDiff, periodMonth } from '@/core/format/days';
import { grouped } from '@/core/format/numbers';
import { nextPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import { payrollPath } from '../../links';
import type { Cashbox } from '../../useCashbox';
import type { PayrollPage } from '../data/payrollPage';

/**
 * The index is the day number plus the seed, modulo the length. The second modulo keeps a negative
 * sum in range: -1 gives 6 and so the last line.
 */
const LINES = [1, 2, 3, 4, 5, 6, 7] as const;

/** A month begins to wait when it is over. */
export const payrollWaitingDays = (month: string, today: string): number =>
  Math.max(0, dayDiff(`${nextPeriod(month)}-01`, today) || 0);

/** Another line every day. */
const payrollHomeLineIndex = (today: string, seed: number): number =>
  ((((dayDiff('1970-01-01', today) || 0) + seed) % LINES.length) + LINES.length) % LINES.length;

/** Null when nothing waits for the owner. */
export function payrollHomeVM(
  { t, now }: ViewContext,
  page: PayrollPage | null,
  cashbox: Cashbox | null,
  seed: number,
) {
  // A month with the status `changed` still waits, just as `waiting` does.
  if (!page || page.status === 'approved' || page.groups.length === 0) return null;
  const { month, net, headcount: count, groups } = page;
  const today = baghdadDay(now);
  // For 2026-03 the count starts on 2026-04-01, which gives 0 and the text for today; 2026-04-03
  // gives 2. A month that is not over also gives 0.
  const days = payrollWaitingDays(month, today);
  const currency = t('owner.payroll_currency');
  // A group without an approval entry counts as unsigned.
  const done = groups.filter(({ id }) => page.groupApprovals.get(id)?.status === 'approved').length;
  // An exact match covers the month. Without a cashbox this is false, but then `cash` is null and
  // no badge appears.
  const covers = cashbox !== null && cashbox.amount >= net;
  const vm = {
    waiting: t('owner.payroll_home_waiting'),
    since: days > 0 ? t('owner.payroll_home_since', { count: days }) : t('owner.payroll_home_since_today'),
    title: t('owner.payroll_home_title', { month: periodMonth(t, month, now) }),
    amount: grouped(net),
    currency,
    people: t('owner.payroll_home_people', { count, groups: groups.length }),
    signed: t('owner.payroll_home_signed', { done, total: groups.length }),
    line: t(`owner.payroll_home_line_${LINES[payrollHomeLineIndex(today, seed)] ?? 1}`, { count }),
    cash: cashbox && {
      label: t('owner.payroll_home_cash'),
      amount: `${grouped(cashbox.amount)} ${currency}`,
      covers,
      badge: t(covers ? 'owner.payroll_home_cash_covers' : 'owner.payroll_home_cash_short'),
    },
    cta: t('owner.payroll_home_cta'),
    target: payrollPath(month),
  };
  // Read back from the finished model, so what is spoken cannot drift from what is seen.
  const { waiting, title, since, amount, people, signed, line, cash, cta } = vm;
  const cashText = cash && joinA11y(`${cash.label} ${cash.amount}`, cash.badge);
  return { ...vm, a11y: joinA11y(title, waiting, since, `${amount} ${currency}`, people, signed, line, cashText, cta) };
}

export type PayrollHomeVM = NonNullable<ReturnType<typeof payrollHomeVM>>;
