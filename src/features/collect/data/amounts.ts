import { toLatinDigits } from '@/core/format/bidi';
import { groupThousands } from '@/core/format/numbers';

const MAX_DIGITS = 13;
const LEADING_ZEROS = /^0+(?=\d)/;

const digitsOf = (text: string): string => toLatinDigits(text).replace(/\D/g, '');

/** What an amount field shows for what was typed. */
export function amountInput(text: string): string {
  const digits = digitsOf(text).replace(LEADING_ZEROS, '').slice(0, MAX_DIGITS);
  return digits && groupThousands(digits);
}

/** Whole dinars above zero, or null. */
export function parseAmount(text: string): number | null {
  const amount = Number(digitsOf(text));
  return amount > 0 && Number.isSafeInteger(amount) ? amount : null;
}

/** What a percent field shows for what was typed: at most 99.99. */
export function percentInput(text: string): string {
  const plain = toLatinDigits(text)
    .replace(/[٫,]/g, '.')
    .replace(/[^\d.]/g, '');
  const [first = '', ...rest] = plain.split('.');
  const whole = first.replace(LEADING_ZEROS, '').slice(0, 2);
  return rest.length > 0 ? `${whole || '0'}.${rest.join('').slice(0, 2)}` : whole;
}

export function parsePercent(text: string): number | null {
  const percent = percentInput(text);
  return percent ? Number(percent) : null;
}

/** Without zeros at the end: "12.5%". */
export const pctText = (percent: number | null | undefined): string =>
  Number.isFinite(percent) ? `${Math.round((percent as number) * 100) / 100}%` : '';
