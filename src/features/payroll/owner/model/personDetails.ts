/*
 * Lists what lies behind one person's net: the steps of the pay, and the figures of the work.
 * `payLines` takes its sums from the breakdown helpers, so the unpaid leave and the total
 * deductions agree with those in the group's summary. Steps that change nothing and figures that
 * are missing give no line.
 */
import { isolateNumber, isolateText } from '@/core/format/bidi';
import { pick } from '@/core/format/names';
import { MINUS } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { PayrollDetail, PayrollRow } from '../data/payrollPage';
import { basePay, deductedTotal, unpaidLeaveCost } from './breakdown';
import { dinars } from './dinars';

/**
 * `sub` holds a reason or a note below the line, and `tone` is set only on lines that change the
 * pay.
 */
export interface DetailLine {
  readonly label: string;
  readonly value: string;
  readonly sub?: string | null;
  readonly tone?: 'minus' | 'plus';
  /** A total. */
  readonly strong?: boolean;
}

export interface DetailSection {
  readonly title: string;
  readonly lines: readonly DetailLine[];
}

/** From the base pay down to the net. The owner's part is the difference that it makes, so the lines add up. */
function payLines(ctx: ViewContext, row: PayrollRow): DetailLine[] {
  const { t, lang } = ctx;
  // Example: base 1000000, listed deductions 50000, two unpaid days, no bonus and 900000 before
  // the adjustment. Unpaid leave explains 1000000 - 50000 - 900000 = 50000. If the owner sets the
  // net to 880000, the last change is -20000, and the lines end at 880000.
  const { detail, adjustment, net, netBefore } = row;
  // `by` is signed and decides both the sign and the tone, while the amount itself is written
  // without one. Zero gives an empty list, which the spread or `flatMap` makes vanish.
  const change = (label: string, by: number, sub?: string | null): DetailLine[] =>
    by === 0
      ? []
      : [
          {
            label,
            value: dinars(ctx, Math.abs(by), by < 0 ? MINUS : '+'),
            sub: sub && isolateText(sub),
            tone: by < 0 ? 'minus' : 'plus',
          },
        ];
  // Splits the lines by who made them. The owner's are listed only without an adjustment; with
  // one, the difference between the two nets already contains them, and listing both would count
  // them twice. A row without detail has no lines, so `payLines` shows its deductions as one
  // total.
  const listed = (isOwners: boolean) =>
    (detail?.deductions ?? [])
      .filter(({ owner }) => owner === isOwners)
      .flatMap(({ label, amount, reason }) => change(pick(label, lang) || t('payroll.deductions'), -amount, reason));
  return [
    { label: t('payroll.owner.salary'), value: dinars(ctx, basePay(row)) },
    ...change(t('payroll.owner.bonus'), detail?.finalBonus ?? 0),
    ...(detail ? listed(false) : change(t('payroll.deductions'), -deductedTotal(row))),
    ...change(t('payroll.owner.unpaid_leave'), -unpaidLeaveCost(row)),
    ...(adjustment ? change(t('payroll.owner.your_adjustment'), net - netBefore, adjustment.reason) : listed(true)),
    { label: t('payroll.owner.net'), value: dinars(ctx, net), strong: true },
  ];
}

/**
 * Zero is kept and shown as 0. Where none should give no line, the caller turns 0 into null first.
 */
const count = (n: number | null) => (n === null ? null : isolateNumber(String(n)));
/**
 * Rounds to one decimal: 87.456 becomes 87.5%, and 90 stays 90%.
 */
const percent = (n: number | null) => (n === null ? null : isolateNumber(`${Math.round(n * 10) / 10}%`));

function workLines(ctx: ViewContext, detail: PayrollDetail): DetailLine[] {
  const money = (amount: number | null) => (amount === null ? null : dinars(ctx, amount));
  // Both numbers are needed for the text with done and required. With only `done` known it stands
  // alone, and without it the line is left out.
  const { visitsDone: done, visitsRequired: required } = detail;
  const values = [
    ['province', detail.province && isolateText(detail.province)],
    ['working_days', count(detail.workingDays)],
    ['paid_leave_days', count(detail.paidLeaveDays || null)],
    ['unpaid_leave_days', count(detail.unpaidLeaveDays || null)],
    ['activity_days', count(detail.activityDays || null)],
    ['visits', done === null || required === null ? count(done) : ctx.t('payroll.owner.done_of', { done, required })],
    ['visits_pct', percent(detail.visitsPct)],
    ['target_pct', percent(detail.targetPct)],
    ['kpi', percent(detail.kpi)],
    ['sales_channel', money(detail.salesVendaro)],
    ['sales_erp', money(detail.salesAlpha)],
    ['collections', money(detail.collections)],
    ['pay_pct', percent(detail.payPct)],
    ['warnings', count(detail.warnings || null)],
    ['notices', count(detail.notices || null)],
  ] as const;
  // Drops the null values. A zero that was formatted is a text by now, so a `kpi` of 0 keeps its
  // line.
  const lines = values.flatMap(([name, value]) => (value ? [{ label: ctx.t(`payroll.owner.${name}`), value }] : []));
  // Notes come last and use `sub`, as they are free text and not a value beside a label.
  return detail.notes
    ? [...lines, { label: ctx.t('payroll.owner.notes'), value: '', sub: isolateText(detail.notes) }]
    : lines;
}

/**
 * Without detail the work section keeps its title but has no lines, while the pay section can
 * still be built from the row alone.
 */
export const personDetails = (ctx: ViewContext, row: PayrollRow) => ({
  pay: { title: ctx.t('payroll.owner.pay'), lines: payLines(ctx, row) },
  work: { title: ctx.t('payroll.owner.work'), lines: row.detail ? workLines(ctx, row.detail) : [] },
});
