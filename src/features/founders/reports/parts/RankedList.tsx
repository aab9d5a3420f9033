/*
 * Draws a card of rows, each with a name, a figure and, if given, a rank, a bar, a change and a
 * chevron. It neither sorts nor cuts: the rank is simply the position in the list, so the caller
 * must pass the rows in order and shorten a long list itself, with ShowAll as the button to reveal
 * the rest. A row turns into a button when it has a handler, and is plain content otherwise.
 */
import { StyleSheet, View } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Meter } from '../../charts/Meter';
import type { DeltaVM } from '../../copy/figures';
import { Card } from '../../kit/Card';
import { hairline } from '../../kit/FoundersList';
import { Icon } from '../../kit/Icon';
import { REPORT_COLORS } from '../../kit/palette';
import { deltaColor } from '../../kit/tones';

export interface RankedRow {
  /**
   * Must be unique within the list, as it is the React key; the title may repeat.
   */
  readonly key: string;
  readonly title: string;
  readonly sub?: string | null;
  /**
   * Finished text. The bar is not derived from it, so value and pct have to be kept in step by the
   * caller.
   */
  readonly value: string;
  readonly delta?: DeltaVM | null;
  /** Of its bar; none without. */
  readonly pct?: number | null;
  /** Any tone but these two colours the value green. */
  readonly tone?: string | null;
  /** It leads on: a chevron says so. */
  readonly opens?: boolean;
  /**
   * Either handler is enough to make the row pressable. The chevron depends on opens alone, so the
   * two are set separately.
   */
  readonly onPress?: () => void;
  readonly onLongPress?: () => void;
}

interface Props {
  rows: readonly RankedRow[];
  /**
   * One colour for all the bars of the list.
   */
  barColor?: string;
  /**
   * Set to false where the order says nothing about place; the column for the number then
   * disappears.
   */
  ranked?: boolean;
}

/** Names by their figure, with a bar for each. It draws all that it is given. */
export const RankedList = ({ rows, barColor = REPORT_COLORS.ink, ranked = true }: Props) => (
  <Card style={styles.card}>
    {rows.map((row, at) => (
      <View key={row.key} style={at > 0 && hairline}>
        <Ranked row={row} rank={ranked ? at + 1 : null} barColor={barColor} />
      </View>
    ))}
  </Card>
);

/**
 * The same hold as in InfoPress, so a long press feels alike across the report.
 */
const HOLD_MS = 350;

function Ranked({ row, rank, barColor }: { row: RankedRow; rank: number | null; barColor: string }) {
  const t = useT();
  const { title, sub, value, delta, pct, tone, opens, onPress, onLongPress } = row;
  // Built once and used by both forms of the row below. The bar is tested by type and not by
  // truth, so a pct of 0 still draws its empty track while null draws none.
  const content = (
    <>
      {rank !== null && (
        <Text {...hidden()} variant="caption" weight="regular" style={styles.rank}>
          {rank}
        </Text>
      )}
      <View style={styles.words}>
        <Text variant="label" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {sub ? (
          <Text variant="caption" weight="regular" numberOfLines={1} style={styles.sub}>
            {sub}
          </Text>
        ) : null}
        {typeof pct === 'number' && <Meter fill={pct} color={barColor} height={4} />}
      </View>
      <View style={styles.end}>
        <Text variant="label" numberOfLines={1} style={[styles.value, { color: inkOf(tone) }]}>
          {value}
        </Text>
        {delta && (
          <Text variant="caption" weight="bold" style={[styles.delta, { color: deltaColor(delta) }]}>
            {delta.text}
          </Text>
        )}
      </View>
      {opens && (
        <Icon name={mirrorChevron<IconName>('chevronRight', 'chevronLeft')} size={14} color={textColors.tertiary} />
      )}
    </>
  );
  // Without a handler there is no Press, so the row is not announced as something to act on.
  if (!onPress && !onLongPress) return <View style={styles.row}>{content}</View>;
  // The spoken label repeats the title, sub, value and change but leaves out the rank. The hint
  // about holding is given only where a long press does something.
  return (
    <Press
      accessibilityLabel={joinA11y(title, sub, value, delta?.text)}
      accessibilityHint={onLongPress ? t('founders.lp_hint') : undefined}
      dim={0.7}
      delayLongPress={HOLD_MS}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.row}
    >
      {content}
    </Press>
  );
}

const { textColors } = tokens;

/**
 * No tone, or an empty one, keeps the normal ink. Down is red and warn is amber; anything else
 * falls through to green, so even a tone of flat would turn the value green.
 */
function inkOf(tone: RankedRow['tone']): string {
  if (!tone) return textColors.primary;
  if (tone === 'down') return textColors.dangerInk;
  return tone === 'warn' ? textColors.warningInk : textColors.successInk;
}

/** Under the first rows of a long list. */
export const ShowAll = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Press accessibilityLabel={label} dim={0.8} onPress={onPress} style={styles.all}>
    <Text variant="caption" style={styles.allLabel}>
      {label}
    </Text>
  </Press>
);

/**
 * The name column shrinks first, and the figures are held to 42% of the row, so a long value is
 * cut before it can crowd out the name. Tabular digits keep the figures of neighbouring rows
 * aligned.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 4 },
  // a browser would select the words that are held
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48, paddingVertical: 8, userSelect: 'none' },
  rank: { width: 20, textAlign: 'center', fontSize: 12, fontVariant: ['tabular-nums'], color: textColors.tertiary },
  words: { flex: 1, minWidth: 0, gap: 3 },
  title: { fontSize: 13.5, color: textColors.primary },
  sub: { fontSize: 12, color: textColors.secondary },
  end: { maxWidth: '42%', alignItems: 'flex-end' },
  value: { fontSize: 13.5, fontVariant: ['tabular-nums'] },
  delta: { fontSize: 11.5, fontVariant: ['tabular-nums'] },
  all: { ...hairline, minHeight: 44, justifyContent: 'center' },
  allLabel: { textAlign: 'center', color: textColors.redInk },
});
