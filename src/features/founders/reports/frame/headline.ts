import { formatIQD } from '@/core/format/numbers';

import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { compactCopy, type DeltaVM, deltaVM } from '../../copy/figures';
import { periodCopy } from '../../copy/period';
import { type PeriodEcho, type PrevCompare, prevTotal, type ReportEnvelope } from '../../report-wire/envelope';
import { vsRangeCopy } from './periods';

/** The figure that a report opens with. */
export interface HeadlineVM {
  readonly label: FoundersCopy;
  readonly value: FoundersCopy;
  /** The exact amount, which a tap on the short one shows. */
  readonly full?: string | null;
  readonly delta?: DeltaVM | null;
  /** What the change compares with. */
  readonly vs?: FoundersCopy | null;
  readonly sub?: FoundersCopy | null;
  /** At least two values, or none. */
  readonly trend?: readonly number[] | null;
  /** Three at most. */
  readonly tiles: readonly HeadlineTile[];
}

export interface HeadlineTile {
  readonly label: FoundersCopy;
  readonly value: FoundersCopy;
  readonly full?: string | null;
  readonly sub?: FoundersCopy | null;
  readonly tone?: 'up' | 'down' | 'warn' | null;
}

export const MISSING = text('—');

/** For a report whose leading figure is missing. */
export const blank = (label: FoundersCopy): HeadlineVM => ({ label, value: MISSING, tiles: [] });

/** An amount in short, and in full for a tap. */
export const money = (lang: string, amount: number | null): { value: FoundersCopy; full: string | null } =>
  amount === null
    ? { value: MISSING, full: null }
    : { value: compactCopy(lang, amount), full: formatIQD(amount, lang) };

const labelIn = (of: { label_en?: string | null; label_ar?: string | null } | null, lang: string) =>
  (lang === 'ar' ? of?.label_ar : of?.label_en) ?? null;

/** The period that the server has used, in its own words first. */
export function periodWords(echo: PeriodEcho | null, lang: string): FoundersCopy | null {
  const label = labelIn(echo, lang);
  return label ? text(label) : periodCopy(echo, lang);
}

export const withPeriod = (caption: FoundersCopy, { period }: ReportEnvelope, lang: string): FoundersCopy =>
  joinCopy([caption, periodWords(period, lang)]) ?? caption;

/** Null where the figure before is missing or 0. */
function changePct(current: number | null, previous: number | null): number | null {
  if (current === null || !previous) return null;
  const change = ((current - previous) / Math.abs(previous)) * 100;
  return Number.isFinite(change) ? change : null;
}

function vsCopy(prev: PrevCompare | null, lang: string): FoundersCopy | null {
  const label = labelIn(prev, lang);
  if (label) return msg('vs_label', { label });
  return prev?.from && prev.to ? vsRangeCopy(prev.from, prev.to, lang) : null;
}

/** `keys`: where the figure stands among the totals of the period before, the first that is there. */
export function prevDelta(
  { prev }: ReportEnvelope,
  current: number | null,
  keys: readonly string[],
  lang: string,
  fallback?: { readonly pct: number | null; readonly vs: FoundersCopy | null } | null,
): { readonly delta: DeltaVM | null; readonly vs: FoundersCopy | null } {
  const change = changePct(current, prevTotal(prev, keys));
  if (change !== null) return { delta: deltaVM(change, lang), vs: vsCopy(prev, lang) };
  return { delta: deltaVM(fallback?.pct, lang), vs: fallback?.vs ?? null };
}
