import { isolateNumber, toLatinDigits } from '@/core/format/bidi';
import { formatInt, formatIqd } from '@/ui/looks/glass/figures';

import type { Lines } from '../data/hrParse';

const cents = (amount: number): number => Math.round(amount * 100) / 100;

/** Dinars are short here, as 1.25M. */
export function fmtMoney(amount: number | null | undefined, currency: string): string {
  if (!Number.isFinite(amount)) return '—';
  return currency === 'USD'
    ? exactMoney(Number(amount), currency)
    : isolateNumber(formatIqd(amount, { withSuffix: false }));
}

/** What somebody is paid is read to the last dinar. */
export const exactMoney = (amount: number, currency: string): string =>
  isolateNumber(currency === 'USD' ? `$${formatInt(cents(amount))}` : formatInt(cents(amount)));

/** Whatever stands between and around the digits is passed over; without a single digit it is no number. */
function readAmount(text: string): number {
  const figure = toLatinDigits(text)
    .replaceAll('٫', '.')
    .replaceAll(/[^\d.]/g, '');
  return /\d/.test(figure) ? Number(figure) : NaN;
}

/** An empty field clears the salary. */
export const readSalary = (text: string): number | null => (text.trim() ? readAmount(text) : null);

/** A line of the payslip form, as it was typed. */
export interface FormLine {
  readonly key: string;
  readonly label: string;
  readonly amount: string;
}

let lines = 0;
export const newRow = (label = '', amount = ''): FormLine => ({ key: `r${lines++}`, label, amount });

export const rowsOf = (saved: Lines = {}): FormLine[] =>
  Object.entries(saved).map(([label, amount]) => newRow(label, String(amount)));

/** What is saved of the lines: those with a name and an amount, and of two with one name the later. */
export const savedLines = (rows: readonly FormLine[]): Lines =>
  Object.fromEntries(
    rows
      .map(({ label, amount }) => [label.trim(), readAmount(amount)] as const)
      .filter(([label, amount]) => label && Number.isFinite(amount) && amount !== 0),
  );

/** Of what is saved: a total over the typed lines would promise more. */
export const totalOf = (saved: Lines): number => Object.values(saved).reduce((sum, amount) => sum + amount, 0);
