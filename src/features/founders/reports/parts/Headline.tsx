/*
 * Draws the leading card of a report: a label, one large figure with its change and trend, and a
 * strip of smaller figures below. It holds no state and formats nothing, so the values arrive as
 * finished text. The main figure and the tiles share TapFigure, which is given a short form and,
 * where there is one, a full form. Parts that are missing are left out, down to the tile strip
 * with its dividing line.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Spark } from '../../charts/Spark';
import type { DeltaVM } from '../../copy/figures';
import { Card } from '../../kit/Card';
import { REPORT_COLORS } from '../../kit/palette';
import { DeltaChip } from './DeltaChip';
import { TapFigure } from './TapFigure';

/**
 * The label also serves as the React key, so two tiles of one headline must not share it.
 */
interface Tile {
  readonly label: string;
  readonly value: string;
  readonly full?: string | null;
  readonly sub?: string | null;
  /**
   * Limited to the keys of INK, which has none for a flat change. Without a tone no colour is
   * passed, and TapFigure uses its own.
   */
  readonly tone?: keyof typeof INK | null;
}

interface Props {
  label: string;
  value: string;
  full?: string | null;
  delta?: DeltaVM | null;
  /**
   * Shown beside the change, so it has no effect without a delta.
   */
  vs?: string | null;
  sub?: string | null;
  /**
   * Only null or undefined hides the line; an empty list is still handed to Spark.
   */
  trend?: readonly number[] | null;
  /**
   * Every tile given is drawn in one row of equal widths, with no limit here, so the caller has to
   * keep them few.
   */
  tiles?: readonly Tile[];
  /** Under it all. */
  note?: ReactNode;
}

/** The figure that matters most, and up to three beside it. */
export const Headline = ({ label, value, full, delta, vs, sub, trend, tiles, note }: Props) => (
  <Card style={styles.card}>
    <Text variant="caption" weight="regular" numberOfLines={2} style={styles.small}>
      {label}
    </Text>
    <View style={styles.lead}>
      <View style={styles.words}>
        <TapFigure short={value} full={full} />
        {delta && <DeltaChip delta={delta} vs={vs} />}
        {sub ? (
          <Text variant="caption" weight="regular" numberOfLines={2} style={styles.small}>
            {sub}
          </Text>
        ) : null}
      </View>
      {trend && <Spark values={trend} color={REPORT_COLORS.ink} />}
    </View>
    {tiles && tiles.length > 0 && (
      <View style={styles.tiles}>
        {tiles.map((tile, at) => (
          <View key={tile.label} style={[styles.tile, at > 0 && styles.next]}>
            <Text variant="caption" weight="regular" numberOfLines={1} narrow style={styles.tileLabel}>
              {tile.label}
            </Text>
            <TapFigure short={tile.value} full={tile.full} size="mid" color={tile.tone ? INK[tile.tone] : undefined} />
            {tile.sub ? (
              <Text variant="caption" weight="regular" numberOfLines={1} narrow style={styles.small}>
                {tile.sub}
              </Text>
            ) : null}
          </View>
        ))}
      </View>
    )}
    {note}
  </Card>
);

const { textColors, line } = tokens;
/**
 * The Tile type takes its allowed tones from these keys, so a new tone is added here first.
 */
const INK = { up: textColors.successInk, down: textColors.dangerInk, warn: textColors.warningInk } as const;
/**
 * The divider between tiles uses start and not left, so it stays on the correct side in
 * right-to-left layouts. It is given to all tiles but the first.
 */
const styles = StyleSheet.create({
  card: { gap: 6 },
  small: { fontSize: 12, color: textColors.secondary },
  lead: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  words: { flex: 1, minWidth: 0, gap: 4 },
  tiles: { flexDirection: 'row', marginTop: 6, paddingTop: 10, borderTopWidth: 1, borderTopColor: line.hair },
  tile: { flex: 1, minWidth: 0, gap: 1 },
  next: { marginStart: 10, paddingStart: 10, borderStartWidth: 1, borderStartColor: line.hair },
  tileLabel: { fontSize: 11, color: textColors.tertiary },
});
