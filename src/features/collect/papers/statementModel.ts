/*
 * Builds the data of an account's statement of open invoices, ready to be drawn. statementModel
 * picks the invoices of the period, sorts and groups them, lineOf shapes each one, and totalsOf
 * adds lines into group totals and those into the grand total. Dates leave here as text and
 * amounts as numbers.
 */
import { dayDiff, dmy } from '@/core/format/days';
import { sumOf } from '@/core/format/sumOf';

import type { AccountData, Invoice } from '../data/accountReads';
import { byDateAndNo } from '../data/money';
import type { Days } from '../data/ranges';
import { balancesAsOf, groupsOf, ledgerHead, splitSalesman, voucherType } from './ledgerPage';

type Listed = Pick<
  Invoice,
  | 'no'
  | 'date'
  | 'year'
  | 'type'
  | 'due_date'
  | 'end_date'
  | 'amount_iqd'
  | 'paid_iqd'
  | 'remaining_iqd'
  | 'salesman'
  | 'salesman_no'
>;

export interface StatementTotals {
  readonly amount: number;
  readonly paid: number;
  readonly remaining: number;
}

/**
 * Lines and group totals both have these three amounts, so one function sums either.
 */
const totalsOf = (all: readonly StatementTotals[]): StatementTotals => ({
  amount: sumOf(all, ({ amount }) => amount),
  paid: sumOf(all, ({ paid }) => paid),
  remaining: sumOf(all, ({ remaining }) => remaining),
});

function lineOf(invoice: Listed, today: string) {
  // The due date wins over the end date. On 2026-04-10 an invoice due on 2026-04-01 is 9 days
  // late; one that is due later, or whose difference is not a number, counts as 0.
  const due = (invoice.due_date ?? invoice.end_date ?? '').slice(0, 10);
  return {
    type: voucherType(invoice.type),
    year: invoice.year ?? invoice.date.slice(0, 4),
    no: invoice.no,
    date: dmy(invoice.date),
    due: dmy(due),
    amount: invoice.amount_iqd,
    paid: invoice.paid_iqd,
    remaining: invoice.remaining_iqd,
    late: Math.max(0, dayDiff(due, today) || 0),
  };
}
export type StatementLine = ReturnType<typeof lineOf>;

interface Source {
  readonly account: Pick<AccountData['account'], 'cust_acc' | 'name' | 'salesman'>;
  readonly invoices: readonly Listed[];
}

/** An account's open invoices by salesman. `now` is Baghdad's wall time; `asOf` is the day on which the server gave them. */
export function statementModel(
  { account, invoices }: Source,
  now: string,
  user: string,
  range: Days | null = null,
  asOf: string | null = null,
) {
  const today = now.slice(0, 10);
  // The two days may come in either order, as sorting puts the earlier first; YYYY-MM-DD text
  // sorts like the dates.
  const [from = '', to = ''] = range ? [range.from, range.to].toSorted() : [];
  // Both ends belong to the period. Only the first ten characters are compared, so a time after
  // the date cannot push an invoice out of the last day. Without a range everything passes.
  const listed = invoices.filter(({ date }) => !from || (date.slice(0, 10) >= from && date.slice(0, 10) <= to));
  // Sorting comes before grouping, because groupsOf keeps the order of what it is given and so
  // each group's lines stay in order.
  const groups = groupsOf(listed.toSorted(byDateAndNo), ({ salesman_no }) => String(salesman_no ?? ''))
    .toSorted(([a], [b]) => Number(a) - Number(b))
    .map(([salesmanNo, own]) => {
      // The name comes from the group's first invoice, or from the account if that has none.
      const { name, phone } = splitSalesman(own[0]?.salesman ?? account.salesman ?? '');
      const lines = own.map((invoice) => lineOf(invoice, today));
      return { salesmanNo, salesman: name, salesmanPhone: phone, lines, total: totalsOf(lines) };
    });
  // Groups without a salesman number are skipped. The rest are in ascending order, so the first
  // and last give the span shown in the head.
  const numbers = groups.map(({ salesmanNo }) => salesmanNo).filter(Boolean);
  return {
    ...ledgerHead('تقرير الفواتير الغير مسددة حسب العميل', now, user),
    salesmanFrom: numbers[0] ?? '',
    salesmanTo: numbers.at(-1) ?? '',
    custAcc: account.cust_acc,
    customer: account.name,
    until: dmy(today),
    balances: balancesAsOf(asOf, today),
    period: from ? { from: dmy(from), to: dmy(to) } : null,
    groups,
    total: totalsOf(groups.map(({ total }) => total)),
  };
}
export type StatementModel = ReturnType<typeof statementModel>;
export type StatementGroup = StatementModel['groups'][number];
