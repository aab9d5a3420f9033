import { toLatinDigits } from './bidi';
import { groupThousands } from './numbers';

// What stands in a number field while somebody types, and the number that it means. A separator is never just dropped:
// 85.5 would become 855. It stays in the field, and what cannot be read is null.

/** What comes along with a pasted amount. */
const AROUND = /د\.ع\.?|دينار|IQD|[\s\u061C\u200B-\u200F\u202A-\u202E\u2066-\u2069]/gi;
const GROUPED = /^[1-9]\d{0,2}(,\d{3})+(\.\d*)?$/;

const latin = (text: string): string =>
  toLatinDigits(text).replace(AROUND, '').replace(/٫/g, '.').replace(/[٬،]/g, ',');
const ungrouped = (text: string): string => (GROUPED.test(text) ? text.replace(/,/g, '') : text);
const withoutZeros = (digits: string): string => digits.replace(/^0+(?=\d)/, '');

/** For counts. `group` moves the commas, and the caret with them: an amount is typed in `ui/form/AmountField`. */
export function wholeInput(text: string, { max = 13, group = false } = {}): string {
  const typed = latin(text).replace(/[^\d.,]/g, '');
  if (typed.includes('.')) return typed;
  const bare = group ? typed.replace(/,/g, '') : ungrouped(typed);
  if (bare.includes(',')) return bare;
  const digits = withoutZeros(bare).slice(0, max);
  return group && digits ? groupThousands(digits) : digits;
}

/** "85,000" and "85,000.00" are 85000. "85.000" is null: it is 85 to some and 85000 to others. */
export function readWhole(text: string): number | null {
  const number = Number(/^(\d+)(\.0{0,2})?$/.exec(ungrouped(latin(text)))?.[1]);
  return Number.isSafeInteger(number) ? number : null;
}

/** `max` counts the digits before the point. A point at the end stays, or no fraction could be typed. */
export function decimalInput(text: string, { places, max = 13 }: { places: number; max?: number }): string {
  const [whole = '', ...rest] = ungrouped(latin(text).replace(/[^\d.,]/g, '')).split(/[.,]/);
  const start = withoutZeros(whole).slice(0, max);
  return rest.length ? `${start || '0'}.${rest.join('').slice(0, places)}` : start;
}

/** A comma that groups no thousands is the point. More decimals than `places` are null, not rounded. */
export function readDecimal(text: string, places: number): number | null {
  const [, whole, fraction = ''] = /^(\d*)(?:[.,](\d*))?$/.exec(ungrouped(latin(text))) ?? [];
  if (!(whole || fraction) || /[1-9]/.test(fraction.slice(places))) return null;
  const number = Number(`${whole || 0}.${fraction || 0}`);
  return number <= Number.MAX_SAFE_INTEGER ? number : null;
}
