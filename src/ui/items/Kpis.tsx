import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { Rows } from '@/ui/chart/Rows';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

export interface KpiTile {
  readonly key: string;
  readonly figure: string;
  readonly unit?: string | null;
  readonly label: string;
  readonly delta?: { readonly text: string; readonly tone: 'up' | 'down' | 'neutral' } | null;
}

/** Figures side by side, none wider than its column. */
export const Kpis = memo(function Kpis({ tiles, cols }: { tiles: readonly KpiTile[]; cols: number }) {
  return (
    <Rows items={tiles} cols={cols} gap={8}>
      {(tile) => <Tile k={tile} />}
    </Rows>
  );
});

function Tile({ k: { figure, unit, label, delta } }: { k: KpiTile }) {
  const { flat } = useFinish();
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(figure, unit, label, delta?.text)}
      style={flat ? styles.flat : styles.raised}
    >
      <View style={styles.figure}>
        <Figure size={24} color={textColors.primary}>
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

const { textColors, surfaces, flatShadow, line } = tokens;
const DELTA_INK = { up: textColors.successInk, neutral: textColors.secondary, down: textColors.redInk } as const;
const tile = { flexGrow: 1, gap: 2, paddingVertical: 12, paddingHorizontal: 10, borderRadius: 18 } as const;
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
