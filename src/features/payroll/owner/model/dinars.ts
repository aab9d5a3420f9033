/*
 * Writes an amount with its currency; the sign stays inside the isolated number, and the no-break
 * space prevents a line break.
 */
import { isolateNumber } from '@/core/format/bidi';
import { grouped, MINUS, NBSP } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

export const dinars = ({ t }: ViewContext, amount: number, sign: '' | '+' | typeof MINUS = ''): string =>
  `${isolateNumber(sign + grouped(amount))}${NBSP}${t('owner.payroll_currency')}`;
