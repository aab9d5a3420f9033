import { StyleSheet, View } from 'react-native';

import { fitSize } from '@/ui/chart/labelRoom';
import { Rows } from '@/ui/chart/Rows';
import { useCellWidth } from '@/ui/chart/useWidth';
import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RepKpi } from '../model/repSummaryVMs';
import { Delta } from './Delta';

const [COLS, GAP, PADDING, LARGEST] = [3, 8, 14, 17];

export function KpiGrid({ kpis, note }: { kpis: readonly RepKpi[]; note: string | null }) {
  const room = useCellWidth(COLS, GAP) - (2 * PADDING) / COLS;
  // an amount is never broken in two, and none looks larger than its neighbour
  const size = Math.min(...kpis.map(({ value }) => fitSize(value, room, LARGEST)));
  return (
    <PulseCard style={styles.card}>
      <Rows items={kpis} cols={COLS} gap={GAP}>
        {({ value, label, delta }) => (
          <View accessible accessibilityLabel={joinA11y(label, value, delta?.text)} style={styles.tile}>
            <Text fixed variant="label" weight="bold" style={[styles.value, { fontSize: size }]}>
              {value}
            </Text>
            <Text variant="micro" narrow style={styles.quiet}>
              {label}
            </Text>
            <Delta d={delta} />
          </View>
        )}
      </Rows>
      {note ? (
        <Text variant="micro" style={styles.quiet}>
          {note}
        </Text>
      ) : null}
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 12, padding: PADDING },
  tile: { alignItems: 'flex-start' },
  value: { lineHeight: 26, color: textColors.primary },
  quiet: { color: textColors.secondary },
});
