import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RepKpi } from '../model/repSummaryVMs';
import { Delta } from './Delta';

export const KpiGrid = ({ kpis, note }: { kpis: readonly RepKpi[]; note: string | null }) => (
  <PulseCard style={styles.card}>
    <View style={styles.grid}>
      {kpis.map(({ key, value, label, delta }) => (
        <View key={key} accessible accessibilityLabel={joinA11y(label, value, delta?.text)} style={styles.tile}>
          <Text variant="label" weight="bold" narrow style={styles.value}>
            {value}
          </Text>
          <Text variant="micro" narrow style={styles.quiet}>
            {label}
          </Text>
          <Delta d={delta} />
        </View>
      ))}
    </View>
    {note ? (
      <Text variant="micro" style={styles.quiet}>
        {note}
      </Text>
    ) : null}
  </PulseCard>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 12, padding: 14 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 14 },
  tile: { minWidth: '30%', flexGrow: 1, alignItems: 'flex-start' },
  value: { fontSize: 17, lineHeight: 26, color: textColors.primary },
  quiet: { color: textColors.secondary },
});
