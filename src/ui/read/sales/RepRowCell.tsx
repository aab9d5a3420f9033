/*
 * Draws one representative as a list row: a disc, the title and amount on one line, a second line
 * with text, chip and percent, and a target bar below. Optional parts without data are left out.
 * The colours of percent and bar both come from toneOf, so they agree. Amount is exported because
 * group heads show their total in the same form.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { TargetBar } from '@/ui/chart/TargetBar';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Disc } from '../cells/Disc';
import { RowSlice } from '../cells/RowSlice';
import { SmallPill } from '../cells/SmallPill';

export interface RepRow {
  readonly key: string;
  readonly initial: string;
  readonly title: string;
  readonly meta: string | null;
  readonly value: string | null;
  readonly unit: string | null;
  /**
   * A finished text, apart from fill, so a row may show a percent without a bar.
   */
  readonly pct: string | null;
  /** In percent. */
  readonly fill: number | null;
  /** The expected percent by now. */
  readonly mark: number | null;
  readonly onPace: boolean | null;
  readonly target: string;
  readonly a11y: string;
  /** The short form for targets that a team shares. */
  readonly compact?: boolean;
  /**
   * Takes the place of meta, but just when compact is set.
   */
  readonly line2?: string | null;
  readonly chip?: { readonly text: string; readonly tone: 'up' | 'down' } | null;
}

interface Props {
  row: RepRow;
  first: boolean;
  last: boolean;
  /** Under the group that it belongs to. */
  indent?: number;
  /**
   * Should keep its identity between renders, as the cell is memoised.
   */
  onPress: (target: string) => void;
}

/** One representative of a list, on the way to the target. */
export const RepRowCell = memo(function RepRowCell({ row, first, last, indent = 0, onPress }: Props) {
  const { initial, title, chip, fill, mark, onPace, target, a11y } = row;
  // There is no fallback: a compact row without line2 does not show its meta instead. The second
  // line appears for a text, a percent or a chip, and its Text is drawn even when empty, because
  // its flex: 1 pushes chip and percent to the end.
  const under = row.compact ? row.line2 : row.meta;
  // The fill is compared with null because 0 is a real value: a representative at 0 percent still
  // gets a bar.
  return (
    <RowSlice first={first} last={last} target={target} onOpen={onPress} label={a11y}>
      {(pressed) => (
        <View style={[styles.row, { paddingStart: 14 + indent }, pressed && styles.pressed]}>
          <Disc text={initial} size={38} fill={tokens.tone.stone.bg} ink={tokens.tone.stone.ink} />
          <View style={styles.texts}>
            <View style={styles.line}>
              <Text variant="label" weight="semibold" numberOfLines={1} style={styles.title}>
                {title}
              </Text>
              <Amount value={row.value} unit={row.unit} />
            </View>
            {under || row.pct || chip ? (
              <View style={styles.line}>
                <Text variant="caption" numberOfLines={row.compact ? 3 : 1} style={styles.meta}>
                  {under ?? ''}
                </Text>
                {chip && <SmallPill text={chip.text} tone={chip.tone === 'up' ? 'green' : 'red'} />}
                {row.pct ? (
                  <Figure size={13} weight="bold" color={inkOf(onPace)}>
                    {row.pct}
                  </Figure>
                ) : null}
              </View>
            ) : null}
            {fill !== null && <TargetBar bar={{ fill, mark, tone: toneOf(onPace) }} marginTop={7} />}
          </View>
        </View>
      )}
    </RowSlice>
  );
});

/** A figure with its unit at the end of a line. */
export function Amount({ value, unit }: { value: string | null; unit: string | null }) {
  if (!value) return null;
  return (
    <View style={styles.amount}>
      <Figure size={15} color={textColors.primary}>
        {value}
      </Figure>
      {unit ? (
        <Text variant="micro" weight="medium" style={styles.unit}>
          {unit}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Has to stand above INK, which reads it while the module loads; the components above read it
 * later, when they draw.
 */
const { textColors } = tokens;

/**
 * Null is tested first, because it would otherwise count as false and show as 'down'.
 */
function toneOf(onPace: boolean | null) {
  if (onPace === null) return 'blue';
  return onPace ? 'up' : 'down';
}
/**
 * Keyed by the results of toneOf: an onPace of null becomes 'blue', whose ink is the primary text
 * colour.
 */
const INK = { up: textColors.successInk, down: textColors.redInk, blue: textColors.primary } as const;
const inkOf = (onPace: boolean | null) => INK[toneOf(onPace)];

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingVertical: 11, paddingEnd: 14 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, color: textColors.primary },
  meta: { flex: 1, color: textColors.secondary },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  unit: { color: textColors.tertiary },
});
