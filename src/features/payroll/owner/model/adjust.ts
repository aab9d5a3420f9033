/*
 * Checks the owner's typed adjustment and works out the net that it would lead to, reporting the
 * faults of both fields at once.
 */
import { readWhole } from '@/core/format/typed';

import type { AdjustKind, PayrollRow } from '../data/payrollPage';

export const REASON_MAX = 140;

interface AdjustErrors {
  amount?: 'amount_required' | 'amount_too_big';
  reason?: 'reason_required' | 'reason_too_long';
}

/** A deduction is from the net before any adjustment: a second one replaces the first. `after` is the new net. */
export function checkAdjust(
  { netBefore }: Pick<PayrollRow, 'netBefore'>,
  kind: AdjustKind | null,
  amountText: string,
  reasonText: string,
) {
  const amount = readWhole(amountText);
  const errors: AdjustErrors = {};
  // Until a kind is chosen no errors are shown, though the form is not ok.
  if (!kind) return { ok: false, amount, after: null, errors };

  let after: number | null = null;
  // Zero is refused as a deduction but allowed as a new net. With 500000 before, deducting 50000
  // gives 450000, and `set_net` with 50000 gives 50000.
  if (amount === null || (kind === 'deduct' && amount === 0)) errors.amount = 'amount_required';
  else if (kind === 'deduct' && amount > netBefore) errors.amount = 'amount_too_big';
  else after = kind === 'deduct' ? netBefore - amount : amount;

  const { length } = reasonText.trim();
  if (length === 0) errors.reason = 'reason_required';
  else if (length > REASON_MAX) errors.reason = 'reason_too_long';
  return { ok: !errors.amount && !errors.reason, amount, after, errors };
}
