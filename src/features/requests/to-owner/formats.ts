import { isolateNumber } from '@/core/format/bidi';
import { monthName } from '@/core/format/dates';
import { MINUS, percentOf, plain } from '@/core/format/numbers';
import { periodParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { KeyAfter, Language } from '@/core/lang/i18n';
import type { CollectTone } from '@/ui/looks/collect/collectColors';

import type { RqStatus } from '../data/readers';

/** Sets the direction of a text that has only figures. */
const RLM = '\u200F';

export const RQ_TONE: Readonly<Record<RqStatus, CollectTone>> = {
  pending: 'amber',
  approved: 'green',
  rejected: 'red',
  withdrawn: 'quiet',
};

export type RqKey = KeyAfter<'requests.'>;
export type RqText = (key: RqKey, values?: Record<string, unknown>) => string;

/** The texts of the family's pages; an element without a text stays empty. */
export const rt =
  (ctx: ViewContext): RqText =>
  (key, values) =>
    tx(ctx, `requests.${key}`, values) ?? '';

export const pctLabel = (value: number | null, digits = 2): string =>
  value === null ? '' : `${Number(value.toFixed(digits))}%`;

/** The first seven characters of a day or a moment. */
const monthParam = (text: string): string => text.slice(0, 7);

export const monthParts = (text: string): { year: number; month: number } | null => periodParts(monthParam(text));

export function monthLabel(lang: Language, period: string, withYear = false): string {
  const parts = monthParts(period);
  if (!parts) return '';
  return monthName(parts.month, lang) + (withYear ? ` ${parts.year}` : '');
}

export const quarterName = (t: RqText, quarter: number): string => t(`quarter_${quarter as 1 | 2 | 3 | 4}`);

/** A quarter with its year. */
export const quarterLabel = (
  t: RqText,
  { quarter, year }: { readonly quarter: number; readonly year: number },
): string => t('quarter_of_year', { quarter: quarterName(t, quarter), year });

export const brandName = (
  lang: Language,
  brand: { readonly name: string; readonly arabic_name: string | null },
): string => (lang === 'ar' && brand.arabic_name) || brand.name;

/** "5% to 7.5%" with an arrow, in the direction in which the language is read. */
export const changeText = (lang: Language, from: string, to: string): string =>
  lang === 'ar' ? `${RLM}${from} ← ${to}` : `${from} → ${to}`;

const backwards = (day: string | null): string[] => (day ? day.slice(0, 10).split('-').toReversed() : []);

/** 07/03/2026, as written: no time zone is applied. */
export const dmyText = (day: string | null): string => backwards(day).join('/');

/** The month in which a batch expires: 11/2026. */
export function expText(day: string | null): string {
  const [, year, month] = /^(\d{4})-(\d{2})/.exec(day ?? '') ?? [];
  return year && month ? `${month}/${year}` : '';
}

function figure(value: number, digits: number, signed: boolean): string {
  const sign = !signed || value === 0 ? '' : value > 0 ? '+' : MINUS;
  return sign + plain(Math.abs(value), digits);
}

const MILLION = 1_000_000;

// The figures of the impact sheet show their size; which way it goes only where `signed` asks for it.

export function money(amount: number, lang: Language, signed = false): string {
  if (Math.abs(amount) < MILLION) return `${isolateNumber(figure(amount, 0, signed))} ${lang === 'en' ? 'IQD' : 'د.ع'}`;
  const millions = figure(amount / MILLION, 1, signed);
  return lang === 'en' ? isolateNumber(`${millions}M`) : `${isolateNumber(millions)} مليون`;
}

export const percent = (value: number, signed = false, digits = 1): string =>
  isolateNumber(`${figure(value, digits, signed)}%`);
export const count = (value: number, signed = false): string => isolateNumber(figure(value, 0, signed));
export const points = (value: number): string => isolateNumber(figure(value, 1, true));

export const share = percentOf;
export const margin = percentOf;
