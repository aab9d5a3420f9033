/*
 * Derives from parsed blocks what a reader sees: bar lengths, isolated labels, a footer of sources
 * and the text of a running step. `compareView` and `rankRows` work alike: they take the largest
 * size among the values as the scale, then measure each bar against it with `barPct`. Most texts
 * leave as copies still to be rendered, but `sourcesFooter` renders its own because it has to
 * compare names. Labels are wrapped in isolates here, so callers that want plain text must strip
 * them.
 */
import { lookUp } from '@/core/feature/lookUp';
import { isolateText, stripIsolates } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import type { Translate } from '@/core/lang/i18n';

import { type FoundersCopy, joinCopy, msg, renderCopy, text } from '../../copy/copy';
import { shortDate } from '../../copy/dates';
import { clock, type DeltaVM } from '../../copy/figures';
import type { BlockOf, SourceItem } from '../data/answer';
import type { AskQuestion } from '../data/question';
import { type LabelledValue, labelIn } from '../wire';
import { askText } from './askText';
import { deltaChip, valueCopy } from './figures';

// What blocks say, for the screen and for paper alike.

interface CompareSide {
  readonly label: string;
  /**
   * Not rendered yet; the caller does that with its own translator.
   */
  readonly value: FoundersCopy;
  /** The length of its bar, in percent. */
  readonly pct: number;
}
export interface CompareView {
  readonly title: string;
  readonly a: CompareSide;
  readonly b: CompareSide;
  readonly delta: DeltaVM | null;
}

/**
 * In percent. A value of 0 beside a larger one still gets a bar of 2, but when all values are 0
 * the scale is 0 and no bar is drawn.
 */
const MIN_BAR = 2;

/** A bar measures the size of its value, also of a negative one. */
const barPct = (value: number, scale: number): number =>
  scale > 0 ? Math.max(MIN_BAR, (Math.abs(value) / scale) * 100) : 0;

export function compareView(block: BlockOf<'compare'>, lang: string): CompareView {
  // Sizes are compared without their signs: for -50 and 200 the scale is 200, and the bars are 25
  // and 100.
  const scale = Math.max(Math.abs(block.a.value), Math.abs(block.b.value));
  const side = ({ label, value }: LabelledValue): CompareSide => ({
    label: isolateText(labelIn(label, lang)),
    value: valueCopy(value, block.unit, lang),
    pct: barPct(value, scale),
  });
  const [a, b] = [side(block.a), side(block.b)];
  // The fallback uses labels that are isolated already, so each keeps its own direction inside the
  // sentence.
  const title = block.title ? isolateText(block.title) : `${a.label} ${askText('versus', lang)} ${b.label}`;
  return { title, a, b, delta: deltaChip(block.delta_pct, lang) };
}

/** The first cell of a total row: an answer may leave it out, or send the sign for a missing value. */
export const totalName = (first: string | null | undefined, lang: string): string =>
  first && /[^\s—]/.test(stripIsolates(first)) ? first : askText('total', lang);

/**
 * `pct` has lost the sign of the value, so `negative` carries it separately.
 */
export interface RankRow {
  readonly rank: number;
  readonly label: string;
  readonly sub: string | null;
  readonly value: FoundersCopy;
  readonly pct: number;
  readonly negative: boolean;
  readonly delta: DeltaVM | null;
}

export function rankRows({ items, unit }: BlockOf<'ranking'>, lang: string): RankRow[] {
  const scale = Math.max(...items.map(({ value }) => Math.abs(value)));
  // Nothing is sorted: the rank is the place in the list, and equal values still get different
  // ranks.
  return items.map(({ label, value, sub, delta_pct: pct }, at) => ({
    rank: at + 1,
    label: isolateText(labelIn(label, lang)),
    sub: sub && isolateText(sub),
    value: valueCopy(value, unit, lang),
    pct: barPct(value, scale),
    negative: value < 0,
    delta: deltaChip(pct, lang),
  }));
}

/**
 * Two sources share one word on purpose of display: as the footer compares rendered names, an
 * answer from both shows that word once.
 */
const SOURCE_WORDS = {
  alpha: 'src_alpha',
  vendaro: 'src_vendaro',
  vendaro_reps: 'src_vendaro',
  repzo: 'src_repzo_app',
  ams: 'src_ams',
  hr: 'src_hr',
  stock: 'src_stock',
} as const;

const sourceCopy = (source: string): FoundersCopy => msg(lookUp(SOURCE_WORDS, source) ?? 'ask_source_other');

const sourceChipCopy = ({ source, label }: SourceItem, lang: string): FoundersCopy =>
  label ? text(isolateText(labelIn(label, lang))) : sourceCopy(source);

/** An answer is as old as the oldest of its sources. */
function updatedWhen(items: readonly SourceItem[], lang: string, now: number): string | null {
  // Sources without a time are skipped and do not make the answer look older. A text that is no
  // date would end in `toISOString` throwing, so `freshness` has to be a readable date or null.
  const times = items.flatMap(({ freshness }) => (freshness ? Date.parse(freshness) : []));
  if (times.length === 0) return null;
  const oldest = new Date(Math.min(...times)).toISOString();
  // Both days are taken in Baghdad, not in the zone of the device. Data of the same day shows its
  // hour, older data its date.
  return baghdadDay(oldest) === baghdadDay(now) ? clock(oldest, lang) : shortDate(lang, oldest);
}

export function sourcesFooter(
  block: BlockOf<'sources'> | null,
  lang: string,
  t: Translate,
  now: number,
): string | null {
  if (!block) return null;
  // Rendered before they go into the set: a set compares strings by content, but objects by
  // identity.
  const names = new Set(block.items.map((item) => renderCopy(t, sourceChipCopy(item, lang))));
  const when = updatedWhen(block.items, lang, now);
  const copy = joinCopy([...[...names].map(text), when ? text(askText('updated', lang, { when })) : null]);
  // An empty text also becomes null, so callers have only one case of "no footer" to handle.
  return (copy && renderCopy(t, copy)) || null;
}

/** What is being done for a question. */
export function stepCopy({ step, progress }: AskQuestion, lang: string): FoundersCopy {
  // A step with words of its own wins. A missing one gives an empty label, and the sources read so
  // far speak instead.
  const own = labelIn(step, lang);
  return own ? text(isolateText(own)) : progressCopy(progress);
}

function progressCopy(sources: readonly string[]): FoundersCopy {
  const names = [...new Set(sources.map(sourceCopy))];
  return names.length > 0 ? msg('ask_reading', { sources: { join: names, sep: ' · ' } }) : msg('ask_working');
}
