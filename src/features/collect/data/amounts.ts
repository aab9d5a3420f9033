import { toLatinDigits } from '@/core/format/bidi';
import { readWhole } from '@/core/format/typed';

const LEADING_ZEROS = /^0+(?=\d)/;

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

/** Something stands in the field, and it is no whole number: a form with such a text is not sent. */
export const isUnreadable = (text: string): boolean => text.trim() !== '' && readWhole(text) === null;
