import { toLatinDigits } from './bidi';
import { groupThousands } from './numbers';

// What stands in a number field while somebody types, and the number that it means.

export const western = toLatinDigits;

const digitsOf = (text: string): string => western(text).replace(/[^0-9]/g, '');
const withoutZeros = (digits: string): string => digits.replace(/^0+(?=\d)/, '');

export function wholeInput(text: string, { max = 13, group = false } = {}): string {
  const digits = withoutZeros(digitsOf(text)).slice(0, max);
  return group && digits ? groupThousands(digits) : digits;
}

export function parseWhole(text: string): number | null {
  const digits = digitsOf(text);
  const number = Number(digits);
  return digits && Number.isSafeInteger(number) ? number : null;
}

/** A point at the end stays, or no fraction could be typed. */
export function decimalInput(text: string, places: number): string {
  const [whole = '', ...rest] = western(text)
    .replace(/[٫,]/g, '.')
    .replace(/[^0-9.]/g, '')
    .split('.');
  const start = withoutZeros(whole).slice(0, 3);
  return rest.length ? `${start || '0'}.${rest.join('').slice(0, places)}` : start;
}

export function parseDecimal(text: string, places: number): number | null {
  const input = decimalInput(text, places);
  // a lone point is written 0., and is no number yet
  return /[0-9]/.test(western(text)) ? Number(input) : null;
}
