import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { fitSize } from '@/ui/chart/labelRoom';
import { Rows } from '@/ui/chart/Rows';
import { useCellWidth } from '@/ui/chart/useWidth';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

export interface KpiFigure {
  readonly key: string;
  readonly figure: string;
  readonly unit?: string | null;
  readonly label: string;
  readonly delta?: { readonly text: string; readonly tone: 'up' | 'down' | 'neutral' } | null;
}

/** Figures side by side, none wider than its column. */
export const Kpis = memo(function Kpis({ tiles, cols }: { tiles: readonly KpiFigure[]; cols: number }) {
  const room = useCellWidth(cols, GAP) - 2 * PADDING;
  // a number is never broken in two; the longest sets the size, so that none looks larger than its neighbour
  const size = Math.min(24, ...tiles.flatMap(({ figure }) => figure.split(' ').map((word) => fitSize(word, room, 24))));
  return (
    <Rows items={tiles} cols={cols} gap={GAP}>
      {(tile) => <KpiTile k={tile} size={size} />}
    </Rows>
  );
});

function KpiTile({ k: { figure, unit, label, delta }, size }: { k: KpiFigure; size: number }) {
  const { flat } = useFinish();
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(figure, unit, label, delta?.text)}
      style={flat ? styles.flat : styles.raised}
    >
      <View style={styles.figure}>
        <Figure fixed size={size} color={textColors.primary}>
          {figure}
        </Figure>
        {unit ? (
          <Text variant="caption" style={styles.quiet}>
            {unit}
          </Text>
        ) : null}
      </View>
      <Text variant="caption" numberOfLines={2} style={styles.quiet}>
        {label}
      </Text>
      {delta ? (
        <Text variant="caption" weight="bold" style={{ color: DELTA_INK[delta.tone] }}>
          {delta.text}
        </Text>
      ) : null}
    </View>
  );
}

const GAP = 8;
const PADDING = 10;
const { textColors, surfaces, flatShadow, line } = tokens;
const DELTA_INK = { up: textColors.successInk, neutral: textColors.secondary, down: textColors.redInk } as const;
const tile = { flexGrow: 1, gap: 2, paddingVertical: 12, paddingHorizontal: PADDING, borderRadius: 18 } as const;
const styles = StyleSheet.create({
  flat: { ...tile, backgroundColor: surfaces.card, boxShadow: flatShadow.hair },
  raised: {
    ...tile,
    borderWidth: 1,
    borderColor: line.hair,
    backgroundColor: surfaces.card,
    ...gradient(`linear-gradient(180deg, ${surfaces.card}, ${surfaces.canvas})`),
  },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 5 },
  quiet: { flexShrink: 1, color: textColors.secondary },
});
