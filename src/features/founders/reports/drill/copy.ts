/*
 * Holds the shapes that the drill view models fill and the small helpers they fill them with.
 * Values stay as copy, not rendered strings, so the language's texts are applied only when the
 * screen draws them. The helpers mostly turn a missing value into a dash or into null; null parts
 * drop out when copy is joined.
 */
import { isolateRuns } from '@/core/format/bidi';
import { writtenDay } from '@/core/format/days';

import { type FoundersCopy, type FoundersWord, msg, text } from '../../copy/copy';
import { shortDate } from '../../copy/dates';
import { barPcts, compactCopy, numText } from '../../copy/figures';
import type { PeriodEcho, SourceFreshness } from '../../report-wire/envelope';

// What the four drills say alike.

export type DrillTone = 'warn' | 'down';

export interface DrillFigure {
  readonly label: FoundersCopy;
  readonly value: FoundersCopy;
  readonly tone?: DrillTone | null;
}

/**
 * The title is a plain string here, unlike a row's, and is shown without rendering.
 */
export interface DrillLine {
  readonly key: string;
  readonly title: string;
  readonly value: FoundersCopy;
}

/**
 * The key must be unique within its section, since it serves both as React key and as the mark of
 * the open row.
 */
export interface DrillRow {
  readonly key: string;
  readonly title: FoundersCopy | null;
  readonly sub: FoundersCopy | null;
  readonly value: FoundersCopy;
  readonly tone?: DrillTone | null;
  /** Of its bar. */
  readonly pct?: number;
  /** What it opens to. */
  readonly lines?: readonly DrillLine[];
}

export interface DrillSection {
  readonly title: FoundersCopy;
  readonly rows: readonly DrillRow[];
  /** The server has more rows than it sent. */
  readonly more: FoundersCopy | null;
}

export interface DrillView {
  readonly title: string | null;
  readonly sub: FoundersCopy | null;
  readonly period: PeriodEcho | null;
  readonly figures: readonly DrillFigure[];
  readonly sections: readonly DrillSection[];
  readonly freshness: SourceFreshness;
}

/**
 * Stands where a value must show something; optional parts use null instead and vanish.
 */
const MISSING = text('—');

/**
 * Null alone gives the dash. Zero is a real amount and is formatted like any other.
 */
export const moneyOr = (iqd: number | null, lang: string): FoundersCopy =>
  iqd === null ? MISSING : compactCopy(lang, iqd);

export const numberOr = (value: number | null, lang: string): FoundersCopy => text(numText(value, lang));

/**
 * Null and the empty string both give null, so a blank name leaves no stray separator in a joined
 * line. The words pass through isolateRuns, for text that mixes writing directions.
 */
export const plain = (words: string | null, lang: string): FoundersCopy | null =>
  words ? text(isolateRuns(words, lang)) : null;

/** The day of a moment is Baghdad's: what was ordered at one in the morning stands on that day. */
export function dayCopy(at: string | null, lang: string): FoundersCopy | null {
  // The moment 2026-03-04T22:30:00Z is 01:30 on 5 March in Baghdad, so it reads 5 Mar. Should
  // shortDate give nothing, the written day itself is shown.
  const day = at && writtenDay(at);
  return day ? text(shortDate(lang, day) ?? day) : null;
}

export const unitsCopy = (units: number | null, lang: string): FoundersCopy | null =>
  units === null ? null : msg('drill_units_n', { n: numText(units, lang) });

/**
 * Returns one entry per amount in the same order, as callers pick by index. A missing amount
 * counts as 0.
 */
export const bars = (amounts: readonly (number | null)[]): number[] => barPcts(amounts.map((amount) => amount ?? 0));

export function section(
  title: FoundersWord,
  rows: readonly DrillRow[],
  lang: string,
  total: number | null = null,
): DrillSection {
  // The total is compared with the rows that survived parsing, not with those sent. With 2 rows
  // kept and a total of 120 the note says 2 of 120; a null total, or one no larger than the rows,
  // gives no note.
  const isCut = total !== null && total > rows.length;
  const more = isCut ? msg('drill_more', { shown: numText(rows.length, lang), total: numText(total, lang) }) : null;
  return { title: msg(title), rows, more };
}
