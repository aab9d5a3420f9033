/*
 * Supplies the shared look of these pages: coloured text, a line with a start, middle and end,
 * statistic cards, and the page frame. Content travels as BiRow values, each a key with a function
 * that draws it; listRows makes them, LegacyPage passes them to LongList, and the list calls the
 * function when it renders a row. LegacyPage also decides when a loading or error row stands in
 * for the content.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { CachedRead } from '@/core/feature/useCachedRead';
import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardSlice } from '@/ui/list/CardSlice';
import { LongList } from '@/ui/list/LongList';
import { PressRow } from '@/ui/list/PressRow';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { Hair } from '@/ui/read/cells/Hair';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { Loading } from '@/ui/read/Loading';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type BiRow, cardRow, errorRow, titleRow } from '../../bi/biRows';
import { useSalesBase } from '../../useSalesBase';

// These pages word their texts in place, most of them in English only.

export const pickText =
  ({ lang }: ViewContext) =>
  (english: string, arabic: string) =>
    lang === 'ar' ? arabic : english;

/**
 * Callers name a meaning and not a colour, so a change here reaches every text drawn through
 * Words.
 */
export const INK = {
  good: GX.tint.green.fg,
  warning: GX.tint.amber.fg,
  danger: GX.redDeep,
  plain: GX.label,
  muted: tokens.textColors.secondary,
} as const;
export type Ink = keyof typeof INK;

/** Isolated, so that an English line keeps its order on an Arabic page. */
export const Words = ({
  text,
  ink = 'muted',
  bold = false,
}: {
  /**
   * Anything falsy, an empty text included, draws nothing, which lets callers pass the result of a
   * condition directly.
   */
  text: string | null | undefined | false;
  ink?: Ink;
  bold?: boolean;
}) =>
  text ? (
    <Text variant={bold ? 'label' : 'caption'} weight={bold ? 'semibold' : undefined} style={{ color: INK[ink] }}>
      {isolate(text)}
    </Text>
  ) : null;

export const Eyebrow = ({ children, color = INK.muted }: { children: string; color?: string }) => (
  <Text variant="micro" weight="bold" style={[styles.eyebrow, { color }]}>
    {children}
  </Text>
);

interface LineProps {
  start?: ReactNode;
  title: string;
  sub?: string | null;
  end?: ReactNode;
  /** What `end` and `children` say. */
  spoken?: string;
  /**
   * Its presence alone makes the line pressable.
   */
  onPress?: () => void;
  /** Under the texts. */
  children?: ReactNode;
}

export function Line({ start, title, sub, end, spoken, onPress, children }: LineProps) {
  // Built once, so that the pressable and the plain line hold the same content.
  const content = (
    <>
      {start ? <View style={styles.start}>{start}</View> : null}
      <View style={styles.texts}>
        <Words bold ink="plain" text={title} />
        <Words text={sub} />
        {children}
      </View>
      <View style={styles.end}>{end}</View>
    </>
  );
  // Only the pressable line takes a combined label from title, sub and spoken; without onPress,
  // spoken has no effect. Give spoken whenever end or children of a pressable line carry figures
  // that should be read out.
  return onPress ? (
    <PressRow accessibilityLabel={joinA11y(title, sub, spoken)} onPress={onPress} style={styles.line}>
      {content}
    </PressRow>
  ) : (
    <View style={styles.line}>{content}</View>
  );
}

/** A heading and its card, as rows of a long list. */
export const listRows = <Item,>(
  title: string,
  list: readonly Item[],
  draw: (item: Item, at: number) => ReactNode,
): BiRow[] =>
  list.length === 0
    ? []
    : [
        titleRow(title, title),
        ...list.map((item, at): BiRow => {
          // Keys come from heading and position, such as "Orders:0". Two lists with the same
          // heading on one page would therefore clash, and a key stays with the position, not the
          // item, when the order changes.
          const [key, last] = [`${title}:${at}`, at === list.length - 1];
          // Nothing is drawn until the function is called. The first and last flags tell the slice
          // where the card begins and ends, and the hairline is skipped above the first item.
          const node = () => (
            <CardSlice first={at === 0} last={last}>
              <Hair show={at > 0} />
              {draw(item, at)}
            </CardSlice>
          );
          // Only the closing row of a card goes through cardRow; the rows before it stay bare so
          // that the slices read as one card.
          return last ? cardRow(key, node) : { key, node };
        }),
      ];

interface Statistic {
  /**
   * Doubles as the React key, so labels within one card must differ.
   */
  readonly label: string;
  readonly value: string;
  readonly sub?: string;
}

/** Figures side by side, with a rule between them. */
export const Stats = ({ stats, big = false }: { stats: readonly Statistic[]; big?: boolean }) => (
  <GlassCard style={styles.stats}>
    {stats.map(({ label, value, sub }, at) => (
      <View key={label} style={[styles.stat, at > 0 && styles.ruled]}>
        <Words text={label} />
        <Figure size={big ? 26 : 18} color={GX.label}>
          {value}
        </Figure>
        <Words text={sub} />
      </View>
    ))}
  </GlassCard>
);

interface PageProps<Data> {
  title: string;
  /**
   * Narrowed to three fields, so a screen can pass a read whose data it has already replaced with
   * something else.
   */
  read: Pick<CachedRead<Data>, 'data' | 'isError' | 'refetch'>;
  /**
   * Called only once data is defined, so it needs no loading case of its own.
   */
  rows: (data: Data) => readonly BiRow[];
  trailing?: ReactNode;
  children?: ReactNode;
}

export function LegacyPage<Data>({
  title,
  read: { data, isError, refetch },
  rows,
  trailing,
  children,
}: PageProps<Data>) {
  const { ctx, nav } = useSalesBase();
  // Used only while data is undefined. A refetch that fails after data has arrived leaves the
  // existing rows in place, and an error before that offers a retry.
  const waiting = isError ? errorRow(ctx, 'failed', () => void refetch()) : cardRow('loading', () => <Loading />);
  return (
    <Frame>
      <Header ctx={ctx} title={title} onBack={nav.back} trailing={trailing}>
        {children}
      </Header>
      <LongList data={data === undefined ? [waiting] : rows(data)} renderItem={draw} />
    </Frame>
  );
}

/**
 * Kept at module level so that the list receives the same function on every render.
 */
const draw = ({ item }: { item: BiRow }) => item.node();

/**
 * Padding and border of a ruled statistic use start instead of left, so the rule changes sides
 * with the layout direction.
 */
const styles = StyleSheet.create({
  eyebrow: { textTransform: 'uppercase' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 11, paddingHorizontal: 14 },
  start: { minWidth: 24, maxWidth: 84, alignItems: 'flex-start' },
  texts: { flex: 1, alignItems: 'flex-start', gap: 2 },
  end: { alignItems: 'flex-end' },
  stats: { flexDirection: 'row', gap: 12, padding: 14 },
  stat: { flex: 1, alignItems: 'flex-start', gap: 4 },
  ruled: { paddingStart: 12, borderStartWidth: 1, borderStartColor: GX.sep },
});
