/*
 * Turns reads, empty answers, notes and lists of shares into keyed rows, each with a function that
 * draws it on demand. `sectionRows` decides between skeleton, error and data; the other builders
 * make the rows that stand in those places. Most spacing comes from `cardRow`, which puts the
 * margin below what it wraps, so a row built without it touches the next one.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';
import { NoteBox } from '@/ui/read/cells/NoteBox';
import { ReadError } from '@/ui/read/ReadError';

import { type ActionList, notAvailableText } from '../actionList';
import { type FigureContext, figureContext } from '../figureContext';
import { baghdadMonth, yearPeriod } from '../period';
import { BiSectionTitle } from './BiSectionTitle';
import { EmptyCard } from './EmptyCard';
import { emptyVM } from './emptyVM';
import type { ShareRow } from './shareRow';
import { ShareRowCell } from './ShareRowCell';
import { Skeleton, type SkeletonShape } from './Skeleton';
import type { BiBase } from './useBiBase';

/** One entry of a BI list. It is drawn only when the list asks for it. */
export interface BiRow {
  /**
   * Must be unique in the whole list, which is why the builders for sections take a prefix.
   */
  readonly key: string;
  readonly node: () => ReactElement | null;
}

/** A card, with the space that parts it from the next. */
export const cardRow = (key: string, node: () => ReactElement | null): BiRow => ({
  key,
  node: () => <View style={styles.apart}>{node()}</View>,
});

/**
 * Both states count as failed, so being offline with nothing stored also leads to the retry.
 */
export const hasFailed = ({ status }: Pick<ReadState, 'status'>): boolean =>
  status === 'error' || status === 'offline_empty';

export const errorRow = (ctx: ViewContext, key: string, onRetry: () => void): BiRow =>
  cardRow(key, () => (
    <View role="alert">
      <ReadError title={ctx.t('sales.bi_section_failed')} onRetry={onRetry} />
    </View>
  ));

/** One read as rows: its skeleton, its own retry, or what `build` makes of its data. */
export function sectionRows<Data>(
  ctx: ViewContext,
  prefix: string,
  read: Pick<ReadState<Data>, 'status' | 'data' | 'dimmed' | 'refresh' | 'receivedAt'>,
  shape: SkeletonShape,
  build: (data: Data, ctx: FigureContext) => readonly BiRow[],
): readonly BiRow[] {
  // The order matters: loading and failure are settled first, so null data after them means there
  // is nothing to show, and the section disappears.
  if (read.status === 'loading') return [cardRow(`${prefix}:sk`, () => <Skeleton shape={shape} />)];
  if (hasFailed(read)) return [errorRow(ctx, `${prefix}:err`, read.refresh)];
  if (read.data === null) return [];
  // the same view in both states, so that a card keeps its own
  const style = read.dimmed ? styles.dimmed : null;
  // `build` gets a context made from this read, its `receivedAt` included, and not the plain
  // `ctx`. Keys pass through unchanged, so a row keeps its identity when the read is dimmed.
  return build(read.data, figureContext(ctx, read)).map(({ key, node }) => ({
    key,
    node: () => <View style={style}>{node()}</View>,
  }));
}

/**
 * The card's button works without the caller's help, since the action goes straight to the store's
 * `dispatch`.
 */
export function emptyRows(
  { ctx, s, dispatch }: BiBase,
  prefix: string,
  reason: string | null,
  scope?: string | null,
): BiRow[] {
  const vm = emptyVM(ctx, reason, { scope, period: s.period });
  // The id comes from `emptyVM`: 'clear' removes the filters, and the other one, 'ytd', asks for
  // the current year by the Baghdad calendar, whatever year the period was in.
  const act = (id: string) =>
    dispatch(
      id === 'clear' ? { type: 'clear_all' } : { type: 'period', period: yearPeriod(baghdadMonth(ctx.now).year) },
    );
  return [cardRow(`${prefix}:empty`, () => <EmptyCard vm={vm} onAction={act} />)];
}

/**
 * Not wrapped by `cardRow`, so it adds no margin of its own below the title.
 */
export const titleRow = (
  key: string,
  title: string,
  sub?: string | null,
  link?: { label: string; onPress: () => void } | null,
): BiRow => ({
  key,
  node: () => <BiSectionTitle title={title} sub={sub} link={link?.label} onLink={link?.onPress} />,
});

/**
 * The rows are separate list entries that join into one card: `first` and `last` tell a cell its
 * place, and a single row is both.
 */
export const shareRows = (
  prefix: string,
  rows: readonly ShareRow[],
  onPress: ((row: ShareRow) => void) | null = null,
): BiRow[] =>
  rows.map((row, at) => {
    const [key, last] = [`${prefix}:${row.key}`, at === rows.length - 1];
    const node = () => <ShareRowCell row={row} first={at === 0} last={last} onPress={onPress} />;
    // Only the last row takes the margin. Of three rows, the first two touch their neighbours and
    // the third keeps the next card away.
    return last ? cardRow(key, node) : { key, node };
  });

export const noteRow = (key: string, text: string, icon: 'lock' | 'info' = 'info'): BiRow =>
  cardRow(key, () => <NoteBox icon={icon} text={text} />);

export const notAvailableRows = (ctx: ViewContext, prefix: string): BiRow[] => [
  noteRow(`${prefix}:na`, notAvailableText(ctx), 'lock'),
];

/**
 * The key is fixed, so a list can hold this row once. A null list gives no row, and callers can
 * spread the result without a check.
 */
export const actionListRows = (list: ActionList | null): BiRow[] =>
  list ? [cardRow('action-list', () => <NoteBox icon="scope" text={list.lines.join('\n')} sub={list.rule} />)] : [];

const styles = StyleSheet.create({
  apart: { marginBottom: 12 },
  // they answer the question before: nothing is opened from them
  dimmed: { opacity: 0.55, pointerEvents: 'none' },
});
