/*
 * Lays the leave balances side by side as cards, with an optional note and request button below.
 * LeaveFull maps the view model to BalTile, which builds its content once and puts it in a
 * Pressable or a plain View, depending on whether there is a breakdown. Each BalTile holds its own
 * open state, so opening one leaves the others as they are. The button needs both the cta text and
 * an onRequest handler.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { PulseCta } from '@/ui/button/PulseCta';
import { ArcMeter } from '@/ui/chart/ArcMeter';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { BreakdownRow, LeaveFullVM, LeaveTile } from '../model/leaveVM';

/** What is left of the year's leave, and the way to ask for some. */
export const LeaveFull = ({ vm: { tiles, note, cta }, onRequest }: { vm: LeaveFullVM; onRequest?: () => void }) => (
  <View style={styles.column}>
    <View style={styles.tiles}>
      {tiles.map((tile) => (
        <BalTile key={tile.key} tile={tile} />
      ))}
    </View>
    {note && (
      <Text variant="meta" style={styles.quiet}>
        {note}
      </Text>
    )}
    {cta && onRequest && <PulseCta label={cta} onPress={onRequest} />}
  </View>
);

/**
 * Ring and stone tile share this size, and it is also the least height of the head, so the figures
 * below start level whichever sign a tile has.
 */
const SIGN = 34;

/**
 * The meter counts in percent, so a fraction of 0.25 becomes 25.
 */
const Ring = ({ fraction, color }: { fraction: number; color: string }) => (
  <View {...hidden()}>
    <ArcMeter size={SIGN} stroke={4} pct={100 * fraction} color={color} />
  </View>
);

/** One balance. A tap tells how it came about, where the server has said. */
function BalTile({ tile }: { tile: LeaveTile }) {
  // Starts closed. The flag outlives a breakdown that goes away, which is why the content below
  // tests both before it draws the rows.
  const [expanded, setExpanded] = useState(false);
  const { label, number, unit, sub } = tile;
  // A stone tile has no breakdown to read, and the kind check narrows the type for the other
  // branch. Null here also decides that the tile cannot be tapped.
  const breakdown = tile.kind === 'stone' ? null : tile.breakdown;
  // The number becomes text before the filter: a numeric 0 is falsy and would drop out, while '0'
  // stays and an empty unit or sub is left out.
  const spoken = [label, String(number), unit, sub].filter(Boolean).join(' ');
  const content = (
    <>
      <View style={styles.head}>
        <Text variant="label" style={styles.label}>
          {label}
        </Text>
        {tile.kind === 'ring' && <Ring fraction={tile.fraction} color={brand.trust} />}
        {tile.kind === 'stone' && <Tile tone="stone" icon="cal" size={SIGN} />}
      </View>
      <View style={styles.figure}>
        <Text variant="figureSm" style={styles.ink}>
          {number}
        </Text>
        <Text variant="meta" style={styles.quiet}>
          {unit}
        </Text>
      </View>
      {sub && (
        <Text variant="caption" weight="regular" style={styles.quiet}>
          {sub}
        </Text>
      )}
      {expanded && breakdown && <Breakdown rows={breakdown} />}
    </>
  );
  // Both branches carry the same spoken label and the inside style, so a tile that can be tapped
  // is laid out like one that cannot.
  return (
    <PulseCard style={styles.tile}>
      {breakdown ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={spoken}
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={pressed}
        >
          {content}
        </Pressable>
      ) : (
        <View accessible accessibilityLabel={spoken} style={styles.inside}>
          {content}
        </View>
      )}
    </PulseCard>
  );
}

const Breakdown = ({ rows }: { rows: readonly BreakdownRow[] }) => (
  <View style={styles.breakdown}>
    {rows.map(({ key, label, value }) => (
      <View key={key} style={styles.figure}>
        <Text variant="caption" weight="regular" style={styles.label}>
          {label}
        </Text>
        <Text variant="caption" weight="semibold" style={styles.ink}>
          {value}
        </Text>
      </View>
    ))}
  </View>
);

/**
 * The components above read these constants when they render, after the module has loaded. The
 * style sheet reads them at once, so this line has to stay above it.
 */
const { textColors, brand, line } = tokens;
const styles = StyleSheet.create({
  column: { gap: 12 },
  tiles: { flexDirection: 'row', gap: 10 },
  tile: { flex: 1, minWidth: 0 },
  inside: { flexGrow: 1, padding: 14 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: SIGN },
  label: { flex: 1, color: textColors.secondary },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  breakdown: { gap: 4, marginTop: 10, paddingTop: 10, borderTopWidth: 1, borderTopColor: line.hair },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
});
/**
 * Made once for all tiles. It reads styles.inside while the module loads, so it must follow the
 * style sheet.
 */
const pressed = pressDim(0.7, styles.inside);
