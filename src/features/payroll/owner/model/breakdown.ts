import { sumOf } from '@/core/format/sumOf';

import type { PayrollRow } from '../data/payrollPage';

const totalOf = (lines: readonly { readonly amount: number }[]) => sumOf(lines, ({ amount }) => amount);

export const basePay = ({ detail, salary }: PayrollRow): number => detail?.finalSalary ?? detail?.halfSalary ?? salary;

/** The server has no line for it: it is the part of the base pay that neither the deductions nor the net explain. */
export function unpaidLeaveCost(row: PayrollRow): number {
  const { detail, netBefore } = row;
  if (!detail || detail.finalSalary !== null || detail.unpaidLeaveDays <= 0) return 0;
  const listed = totalOf(detail.deductions.filter(({ owner }) => !owner));
  return Math.max(0, basePay(row) - listed - netBefore + (detail.finalBonus ?? 0));
}

export const deductedTotal = (row: PayrollRow): number =>
  row.detail ? totalOf(row.detail.deductions) + unpaidLeaveCost(row) : Math.max(0, row.deductions);

export function groupDeductions(rows: readonly PayrollRow[]): { count: number; total: number } {
  const deducted = rows.map((row) => ({ amount: deductedTotal(row) })).filter(({ amount }) => amount > 0);
  return { count: deducted.length, total: totalOf(deducted) };
}
