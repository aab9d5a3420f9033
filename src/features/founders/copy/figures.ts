import { lookUp } from '@/core/feature/lookUp';
import { isolateFigure, isolateRuns } from '@/core/format/bidi';
import { baghdadParts, type Instant, monthName } from '@/core/format/dates';
import { baghdadDay, clock as clockText, dayDiff } from '@/core/format/days';
import { formatNumber, formatPercent } from '@/core/format/numbers';

import { figureCopy, MILLION, millionsText, whole } from './amounts';
import { type FoundersCopy, msg, text } from './copy';
import { daySpan } from './dates';
import { type PeriodRule, periodCopy } from './period';

// Figures, changes and moments of the reports: each is said in one way on screens, in texts and on paper.

type MaybeNumber = number | null | undefined;

/** A change with its sign. One that is missing is null, never an empty text. */
export interface DeltaVM {
  readonly text: string;
  readonly tone: 'up' | 'down' | 'flat';
}

/** What a figure means, for the sheet that a tap on it opens. */
export interface ReportInfo {
  readonly title: FoundersCopy;
  readonly lines: readonly InfoLine[];
}
export interface InfoLine {
  readonly label: FoundersCopy | null;
  readonly value: FoundersCopy | null;
  readonly text: FoundersCopy;
}

export const infoOf = (title: FoundersCopy, lines: readonly (InfoLine | null)[]): ReportInfo => ({
  title,
  lines: lines.filter((line) => line !== null),
});

const MISSING = '—';
const THOUSAND = 1000;
const BILLION = 1_000_000_000;

function toneOf(change: number): DeltaVM['tone'] {
  if (change === 0) return 'flat';
  return change > 0 ? 'up' : 'down';
}

/** In whole percent. */
export function deltaVM(pct: MaybeNumber, lang: string): DeltaVM | null {
  const change = whole(pct);
  return change === null ? null : { text: formatPercent(change, lang, { sign: 'always' }), tone: toneOf(change) };
}

/** In points of a share, with one decimal at most. */
export function pointsVM(points: MaybeNumber, lang: string): DeltaVM | null {
  const tenths = whole((points ?? NaN) * 10);
  if (tenths === null) return null;
  const fractionDigits = tenths % 10 === 0 ? 0 : 1;
  return { text: formatNumber(tenths / 10, lang, { sign: 'always', fractionDigits }), tone: toneOf(tenths) };
}

export function pctText(value: MaybeNumber, lang: string): string {
  const shown = whole(value);
  return shown === null ? MISSING : formatPercent(shown, lang);
}

export function numText(value: MaybeNumber, lang: string): string {
  const shown = whole(value);
  return shown === null ? MISSING : formatNumber(shown, lang);
}

/** How long a visit took. The figure as it is written picks the form. */
export const minutesCopy = (minutes: number, lang: string, fractionDigits = 0): FoundersCopy =>
  msg('min_short', { n: formatNumber(minutes, lang, { fractionDigits }) }, Number(minutes.toFixed(fractionDigits)));

const billionsText = (lang: string, amount: number): string =>
  formatNumber(Math.round(amount / (BILLION / 100)) / 100, lang, { fractionDigits: 2 });

const thousandsText = (lang: string, amount: number): string => formatNumber(Math.round(amount / THOUSAND), lang);

/** An amount as short as it can be, without its currency. */
export function compactCopy(lang: string, amount: number): FoundersCopy {
  const size = Math.abs(amount);
  if (size >= BILLION) return msg('amount_b', { amount: billionsText(lang, amount) });
  if (size >= MILLION || size < THOUSAND) return figureCopy(lang, amount);
  return msg('amount_k', { amount: thousandsText(lang, amount) });
}

/** The same in dinars. */
export function compactIqdCopy(lang: string, amount: number): FoundersCopy {
  const size = Math.abs(amount);
  if (size >= BILLION) return msg('iqd_b', { amount: billionsText(lang, amount) });
  if (size >= MILLION) return msg('iqd_m', { amount: millionsText(lang, amount) });
  if (size >= THOUSAND) return msg('iqd_k', { amount: thousandsText(lang, amount) });
  return msg('iqd_plain', { amount: formatNumber(amount, lang) });
}

/** For charts and tables that say "millions" themselves. */
export const millions = (iqd: number): number => Math.round(iqd / MILLION);

/** Each as a percentage of the largest. */
export function barPcts(values: readonly number[]): number[] {
  const largest = Math.max(0, ...values);
  return values.map((value) => (largest > 0 ? Math.min(100, Math.max(0, (value / largest) * 100)) : 0));
}

/** Each as a percentage of all together. */
export function sharePcts(values: readonly MaybeNumber[]): number[] {
  const parts = values.map((value) => (Number.isFinite(value) ? Math.max(0, value as number) : 0));
  const total = parts.reduce((sum, part) => sum + part, 0);
  return parts.map((part) => (total > 0 ? (part / total) * 100 : 0));
}

/** "14:05" in Baghdad */
export function clock(at: Instant, lang: string): string | null {
  const time = clockText(at);
  return time ? isolateFigure(time, lang) : null;
}

/** "Today 14:05", "yesterday 14:05" or "5 Mar 14:05" */
export function whenCopy(at: Instant, lang: string, now: Instant): FoundersCopy | null {
  const [parts, time] = [baghdadParts(at), clock(at, lang)];
  if (!parts || !time || !baghdadParts(now)) return null;
  const days = dayDiff(baghdadDay(at), baghdadDay(now));
  if (days === 0) return msg('when_today', { time });
  if (days === 1) return msg('when_yesterday', { time });
  return text(isolateRuns(`${parts.day} ${monthName(parts.month, lang, 'short')} ${clockText(at)}`, lang));
}

/** Of a month as 2026-03, or a text that begins with one. */
const monthLabel = (month: string, lang: string): string => monthName(Number(month.slice(5, 7)), lang, 'short');

/** The labels and values of a line over months; null for a single month, which is no line. */
export function monthSeries(
  points: readonly { readonly m: string; readonly v: number }[],
  lang: string,
  valueOf: (value: number) => number = millions,
): { readonly labels: string[]; readonly values: number[] } | null {
  if (points.length < 2) return null;
  const sorted = points.toSorted((a, b) => Number(a.m > b.m) - Number(a.m < b.m));
  return { labels: sorted.map(({ m }) => monthLabel(m, lang)), values: sorted.map(({ v }) => valueOf(v)) };
}

/** What a report is compared with. */
export function compareSpan(
  { from, to }: { readonly from: string; readonly to: string },
  rule: string | null,
  lang: string,
): FoundersCopy {
  const isNamed = rule === 'last_month' || rule === 'last_quarter';
  return (isNamed && periodCopy({ rule, from, to }, lang)) || text(daySpan(lang, from, to));
}

const BEFORE = {
  this_month: 'month',
  last_month: 'month',
  this_quarter: 'quarter',
  last_quarter: 'quarter',
  this_year: 'year',
} as const satisfies Partial<Record<PeriodRule, string>>;

/** "+12% on last month" */
export const vsCopy = (delta: DeltaVM, rule: string | null): FoundersCopy =>
  msg(`vs_last_${lookUp(BEFORE, rule) ?? 'before'}`, { delta: delta.text });
