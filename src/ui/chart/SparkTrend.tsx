import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

export interface TrendMonth {
  /** The month's short name, each once. */
  readonly m: string;
  readonly v: number;
  /** The month that is running. */
  readonly now?: boolean;
}

interface Props {
  months: readonly TrendMonth[];
  height?: number;
  showLabels?: boolean;
  /** Of the running month's bar. */
  accent?: string;
}

const { brand, textColors } = tokens;
/** An empty month still shows where it stands. */
const LEAST = { share: 0.06, height: 4 };

/** A bar a month, without figures: those stand beside it. */
export function SparkTrend({ months, height = 64, showLabels = true, accent = brand.red }: Props) {
  const max = Math.max(1, ...months.map(({ v }) => v));
  const barOf = ({ v, now }: TrendMonth) => ({
    height: Math.max(LEAST.height, height * Math.max(LEAST.share, v / max)),
    backgroundColor: now ? accent : brand.trust,
  });
  return (
    <View {...hidden()} style={styles.row}>
      {months.map((month) => (
        <View key={month.m} style={styles.column}>
          <View style={[styles.room, { height }]}>
            <View style={[styles.bar, barOf(month)]} />
          </View>
          {showLabels && (
            <Text
              variant="micro"
              weight={month.now ? 'bold' : 'regular'}
              numberOfLines={1}
              adjustsFontSizeToFit
              style={month.now ? styles.now : styles.label}
            >
              {month.m}
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}

const label = { fontSize: 10, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  column: { flex: 1, gap: 4 },
  room: { justifyContent: 'flex-end' },
  bar: { borderTopStartRadius: 4, borderTopEndRadius: 4 },
  label: { ...label, color: textColors.tertiary },
  now: { ...label, color: brand.red },
});
