import { StyleSheet, View } from 'react-native';

import { pairWidth } from '@/ui/chart/barGeometry';
import { PAIR } from '@/ui/chart/chartColors';
import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { CardHead } from './CardHead';
import type { ToneText } from './readItem';
import { SmallPill } from './SmallPill';

export interface SplitCard {
  readonly title: string;
  readonly chip: ToneText | null;
  /** Both in percent of what was ordered. */
  readonly delivered: number;
  readonly cancelled: number;
  readonly legend: readonly [string | null, string | null];
}

/** What became of the orders. */
export function SplitView({ card: { title, chip, delivered, cancelled, legend } }: { card: SplitCard }) {
  const parts = [
    { key: 'delivered', width: pairWidth(delivered), color: PAIR.now, text: legend[0] },
    { key: 'cancelled', width: pairWidth(cancelled), color: PAIR.cancelled, text: legend[1] },
  ];
  return (
    <PulseCard>
      <View accessible accessibilityLabel={joinA11y(title, chip?.text, ...legend)} style={styles.card}>
        <CardHead title={title} aside={chip && <SmallPill {...chip} />} />
        <View {...hidden()} style={styles.bar}>
          {parts.map(({ key, width, color }) => (
            <View key={key} style={[styles.part, { width: `${width}%`, backgroundColor: color }]} />
          ))}
        </View>
        <View style={styles.legend}>
          {parts.map(({ key, color, text }) =>
            text ? (
              <View key={key} style={styles.entry}>
                <View style={[styles.swatch, { backgroundColor: color }]} />
                <Text variant="caption" style={styles.text}>
                  {text}
                </Text>
              </View>
            ) : null,
          )}
        </View>
      </View>
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16 },
  bar: { flexDirection: 'row', height: 10, borderRadius: 5, overflow: 'hidden', backgroundColor: tokens.tint.track },
  part: { flexShrink: 0 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 6 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 10, height: 10, borderRadius: 3 },
  text: { flexShrink: 1, color: tokens.textColors.secondary },
});
