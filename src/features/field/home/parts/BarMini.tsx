import { StyleSheet, View } from 'react-native';

import { formatInt } from '@/ui/looks/glass/figures';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';
import { VIOLET } from './violet';

const TALLEST = 150;

export interface MiniBar {
  readonly label: string;
  readonly value: number;
}

/** The first of the largest; null when all are 0. */
const bestOf = (bars: readonly MiniBar[]): MiniBar | null =>
  bars.reduce<MiniBar | null>((best, bar) => (bar.value > (best?.value ?? 0) ? bar : best), null);

/** The best bar has the accent. */
export function BarMini({ data }: { data: readonly MiniBar[] }) {
  const best = bestOf(data);
  return (
    <View style={styles.chart}>
      {data.map((bar) => (
        <View key={bar.label} style={styles.slot}>
          <Text fixed variant="caption" weight="bold" style={look.ink}>
            {formatInt(bar.value)}
          </Text>
          <View
            style={[
              styles.bar,
              {
                height: (bar.value / (best?.value ?? 1)) * TALLEST,
                backgroundColor: bar === best ? VIOLET.accent : VIOLET.deep,
              },
            ]}
          />
          <Text fixed variant="caption" numberOfLines={1} style={look.soft}>
            {bar.label}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { flexDirection: 'row', alignItems: 'flex-end' },
  slot: { flex: 1, alignItems: 'center', gap: 2 },
  bar: { width: '55%', borderRadius: 6 },
});
