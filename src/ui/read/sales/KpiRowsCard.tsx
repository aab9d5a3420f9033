/*
 * Draws a card of figure rows, each with a badge looked up by the row's key and, where the data
 * allows, a change pill and small bars. Texts arrive ready to show, so nothing is formatted here.
 * BADGE ties a key to its icon and tone, and the type of the key is taken from it.
 */
import { StyleSheet, View } from 'react-native';

import type { TileToneName } from '@/ui/chart/chartColors';
import { DeltaPill, type ChangeFigure } from '@/ui/chart/DeltaPill';
import { GradientBadge } from '@/ui/chart/GradientBadge';
import { MiniBars, type MiniBar } from '@/ui/chart/MiniBars';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface KpiRow {
  /**
   * Serves both as the React key and as the index into BADGE, so a card can hold each key just
   * once.
   */
  readonly key: keyof typeof BADGE;
  readonly label: string;
  readonly value: string;
  readonly delta: ChangeFigure | null;
  /**
   * Drawn from two bars up; with none or one, MiniBars is left out.
   */
  readonly bars: readonly MiniBar[];
  /**
   * Read out for the whole row, which is one accessible element, so it has to carry all that the
   * row shows.
   */
  readonly a11y: string;
}

/**
 * A key added here widens KpiRow's key by itself; satisfies checks the icon and tone names, yet
 * keeps the literal keys that keyof needs.
 */
const BADGE = {
  pharmacies: { icon: 'users', tone: 'blue' },
  orders: { icon: 'receipt', tone: 'green' },
  avg: { icon: 'chart', tone: 'amber' },
} as const satisfies Readonly<Record<string, { icon: IconName; tone: TileToneName }>>;

/** A few figures, each with its way through the last months. */
export function KpiRowsCard({ rows }: { rows: readonly KpiRow[] }) {
  if (rows.length === 0) return null;
  return (
    <PulseCard style={styles.card}>
      {rows.map(({ key, label, value, delta, bars, a11y }, i) => (
        <View key={key} accessible accessibilityLabel={a11y} style={[styles.row, i > 0 && styles.next]}>
          <View style={styles.texts}>
            <View style={styles.head}>
              <GradientBadge size={26} radius={9} iconSize={15} {...BADGE[key]} />
              <Text variant="caption" numberOfLines={1} style={styles.label}>
                {label}
              </Text>
            </View>
            <Figure size={26} color={tokens.textColors.primary}>
              {value}
            </Figure>
            {delta && (
              <View style={styles.delta}>
                <DeltaPill d={delta} size="sm" />
              </View>
            )}
          </View>
          {bars.length > 1 && <MiniBars bars={bars} />}
        </View>
      ))}
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 14 },
  next: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
  texts: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flexShrink: 1, color: tokens.textColors.secondary },
  delta: { flexDirection: 'row' },
});
