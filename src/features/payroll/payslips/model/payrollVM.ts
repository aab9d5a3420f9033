/*
 * Shapes the payslip list and the basic salary above it for display. The rows come from the synced
 * payslips, so they stand even without a history; the history only adds the net amounts, matched
 * by payslip id. Order is kept as given.
 */
import { moneyText } from '@/core/format/money';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';

import { payslipPath } from '../../links';
import { type PayslipHistory, toAmount } from '../data/payslip';
import type { PayslipItem } from '../data/payslipsSource';
import { monthYear } from './labels';

interface Input {
  readonly payslips: readonly PayslipItem[];
  /** Null offline: the list then stands without amounts. */
  readonly history: PayslipHistory | null;
  /** Of a payslip that the phone holds. */
  readonly currencyOf: (id: string) => string | undefined;
}

export function payrollVM(ctx: ViewContext, { payslips, history, currencyOf }: Input) {
  const { t, lang } = ctx;
  // the history names no currency, and dinars must not be assumed
  const bare = (amount: number) => formatNumber(amount, lang, { fractionDigits: Number.isInteger(amount) ? 0 : 2 });

  function netOf(id: string): string | null {
    const net = history?.months.find(({ payslipId }) => payslipId === id)?.net ?? null;
    if (net === null) return null;
    // `toAmount` gives null for a currency it does not know. Where no money text results, the bare
    // figure stands in: 1250 without decimals, 1250.5 with two.
    return t('payroll.net_amount', { amount: moneyText(ctx, toAmount(net, null, currencyOf(id) ?? '')) ?? bare(net) });
  }

  // A withdrawal comes before a receipt, so a payslip that has both shows as withdrawn.
  function pillOf({ isVoid, receivedAt }: PayslipItem): PillRecord | null {
    if (isVoid) return { tone: 'stone', label: t('payroll.withdrawn'), icon: 'undo' };
    return receivedAt ? { tone: 'green', label: t('payroll.received'), icon: 'check' } : null;
  }

  // Only null hides the salary; a base of 0 is still shown.
  const base = history?.baseSalary ?? null;
  return {
    hero:
      base === null ? null : { label: t('payroll.basic_salary'), big: bare(base), sub: t('payroll.before_allowances') },
    rows: payslips.map((payslip) => ({
      key: payslip.id,
      title: monthYear(ctx, payslip.period),
      meta: payslip.isVoid ? null : netOf(payslip.id),
      pill: pillOf(payslip),
      target: payslipPath(payslip.id),
    })),
  };
}
