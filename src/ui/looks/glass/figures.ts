import { isolateNumber, toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate } from '@/core/format/dates';
import { groupThousands } from '@/core/format/numbers';
import { currentPeriod as periodOf } from '@/core/format/periods';
import { i18n } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';

export { toLatinDigits } from '@/core/format/bidi';
/** Keeps a figure from being turned around by the Arabic beside it. */
export const bidiLTR = isolateNumber;

/** A text is no number, not even "500": it has not been through a parser. */
const numberOf = (value: unknown): number => (typeof value === 'number' && Number.isFinite(value) ? value : 0);

/** Rounds the stored value itself, with halves away from zero: 1.25 is 1.3, but 1.95 is stored below the half. */
const fixed = (value: number, digits: number): string => value.toFixed(digits);
const trimmed = (text: string): string => (text.includes('.') ? text.replace(/\.?0+$/, '') : text);

const UNITS = [
  { from: 1e9, digits: 2, name: 'B' },
  { from: 1e6, digits: 2, name: 'M' },
  { from: 1e3, digits: 1, name: 'K' },
] as const;

/** A short amount for tight places, the same in both languages: 1.5M IQD. */
export function formatIqd(value: unknown, { withSuffix = true }: { withSuffix?: boolean } = {}): string {
  const amount = numberOf(value);
  const unit = UNITS.find(({ from }) => Math.abs(amount) >= from);
  // adding 0 takes the sign off a zero
  const text = unit ? trimmed(fixed(amount / unit.from, unit.digits)) + unit.name : String(Math.round(amount) + 0);
  return withSuffix ? `${text} IQD` : text;
}

export function formatInt(value: unknown): string {
  const amount = numberOf(value);
  const [whole = '', part] = trimmed(fixed(Math.abs(amount), 3)).split('.');
  const text = groupThousands(whole) + (part ? `.${part}` : '');
  return amount < 0 ? `-${text}` : text;
}

export const formatPercent = (value: unknown, digits = 0): string => `${fixed(numberOf(value), digits)}%`;

/** "March 2025". */
export const formatPeriod = (period: unknown, lang?: string): string =>
  periodText(period, lang, { month: 'long', year: 'numeric' });

/** "Mar". */
export const formatPeriodShort = (period: unknown, lang?: string): string =>
  periodText(period, lang, { month: 'short' });

function periodText(period: unknown, lang: string = i18n.language, options: Intl.DateTimeFormatOptions): string {
  if (typeof period !== 'string') return '';
  const [year, month] = period.split('-');
  if (!year || !month) return period;
  // made and read by the phone's own clock, so no time zone can move it into another month
  const first = new Date(Number(year), Number(month) - 1, 1);
  return toLatinDigits(formatLocalDate(first, lang === 'ar' ? 'ar-IQ' : 'en-US', options));
}

/** The month that it is in Baghdad. */
export const currentPeriod = (): string => periodOf(clock.now());
