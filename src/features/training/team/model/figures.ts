/*
 * Shared steps that turn figures, names and topics into display text and list items. Missing input
 * stays null through the text helpers, while the helpers that build items return an empty array,
 * so a caller can spread the result and nothing appears for absent data. Tones are judged on the
 * number itself, never on its rounded text.
 */
import { counted, num, pct } from '@/core/format/figures';
import { type BilingualName, initials } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { WeakTopic } from '../../data/team';
import { type ScoreTone, scoreTone, text } from '../../kit/words';
import type { KpiTile, Score, TeamItem, TeamItems } from './teamItem';

/**
 * Drops null and empty parts before joining, so no stray separator is left: 'a', null, 'b' gives
 * 'a · b'. With no part left it gives null, not an empty string.
 */
export const joined = (...parts: readonly (string | null)[]): string | null =>
  parts.filter(Boolean).join(' · ') || null;

/**
 * Gives one tile or none, ready to spread into kpisItem; without a figure the label is not shown
 * either.
 */
export const kpi = (key: string, label: string, figure: string | null, red = false): KpiTile[] =>
  figure ? [{ key, label, figure, red }] : [];
export const kpisItem = (...tiles: readonly KpiTile[]): TeamItem[] =>
  tiles.length > 0 ? [{ type: 'kpis', key: 'kpis', tiles }] : [];

export function scoreVM(ctx: ViewContext, value: number | null): Score | null {
  const shown = pct(ctx, value);
  // by the exact figure: 79.6 reads 80%, and is not good yet
  return shown === null ? null : { text: shown, tone: scoreTone(value as number) };
}

/** Of a share that is done. A score has a stricter scale. */
export function completionTone(percent: number): ScoreTone {
  // The limits are inclusive and the value is not rounded: 75 is good, 74.9 is mid, 59.9 is low.
  if (percent >= 75) return 'good';
  return percent >= 60 ? 'mid' : 'low';
}

/** "3 of 8 finished" */
export function doneOf(ctx: ViewContext, done: number | null, total: number | null): string | null {
  // Both figures are needed; with either missing there is no phrase at all.
  const [part, all] = [num(ctx, done), num(ctx, total)];
  return part && all && `${part} ${ctx.t('training.done_of_total', { total: all })}`;
}

export const overdueText = (ctx: ViewContext, count: number | null): string | null =>
  (count ?? 0) > 0 ? counted(ctx, 'training.n_overdue', count) : null;

interface Named {
  readonly name: BilingualName | null;
  readonly first_name: BilingualName | null;
}

export function personName(ctx: ViewContext, { name, first_name: first }: Named) {
  // One choice serves both the name and the initials, so they cannot come from different fields.
  const words = text(ctx, name) ? name : first;
  return { name: text(ctx, words), initials: initials(words, ctx.lang) };
}

/** The topics that are answered worst, under their heading. */
export function weakItems(ctx: ViewContext, titleKey: TextKey, topics: readonly WeakTopic[]): TeamItem[] {
  const shown = topics.flatMap(({ tag, label, correct_pct: correct }) => {
    // A topic without a label is dropped, but one without a score stays.
    const name = text(ctx, label);
    return name ? [{ key: tag, label: name, score: pct(ctx, correct) }] : [];
  });
  if (shown.length === 0) return [];
  return [
    { type: 'section', key: 'weak', title: ctx.t(titleKey) },
    { type: 'weak', key: 'weak:chips', topics: shown },
  ];
}

/** The rows, or that there are none. */
export const rowsOr = (rows: TeamItems, key: string, emptyTitle: string): TeamItems =>
  rows.length > 0 ? rows : [{ type: 'empty', key: `${key}:empty`, title: emptyTitle, icon: 'person' }];
