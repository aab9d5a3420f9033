import { formatIQD, formatNumber } from '@/core/format/numbers';
import type { KeyAfter } from '@/core/lang/i18n';

import type { Store } from '../data/readers';
import { type FoundersCopy, type FoundersWord, msg, text } from './copy';

export const MILLION = 1_000_000;

export const whole = (value: unknown): number | null => (Number.isFinite(value) ? Math.round(value as number) : null);

/** A plural text: the number picks the form, and shows as a figure. */
export const counted = (
  lang: string,
  name: FoundersWord & KeyAfter<'founders.'>,
  n: number,
  params: Readonly<Record<string, string | FoundersCopy>> = {},
): FoundersCopy => msg(name, { ...params, count: formatNumber(n, lang) }, n);

/** A figure with one decimal at most: "2.3", "2" or "149". */
export function shortText(lang: string, value: number): string {
  const isWhole = Math.abs(value) >= 100 || Number.isInteger(Math.round(value * 10) / 10);
  return formatNumber(value, lang, { fractionDigits: isWhole ? 0 : 1 });
}

/** An amount in millions, without the word. */
export const millionsText = (lang: string, amount: number): string => shortText(lang, amount / MILLION);

/** Dinars, in millions from one million on. */
export const moneyCopy = (lang: string, n: number): FoundersCopy =>
  Math.abs(n) >= MILLION ? msg('iqd_m', { amount: millionsText(lang, n) }) : text(formatIQD(n, lang));

/** The same without the currency. */
export const figureCopy = (lang: string, n: number): FoundersCopy =>
  Math.abs(n) >= MILLION ? msg('amount_m', { amount: millionsText(lang, n) }) : text(formatNumber(n, lang));

export const storeCopy = (store: Store): FoundersCopy => msg(`store_${store}`);
