import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Chevron } from '@/ui/list/Chevron';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { BAND } from './kpi/band';
import { KpiBar } from './kpi/KpiBar';
import type { KpiCardView } from './kpiCardVM';

/** The month's score, and the way to what it is made of. */
export const KpiCard = ({ vm, onOpen }: { vm: KpiCardView; onOpen: () => void }) => (
  <PulseCard>
    <Press accessibilityLabel={joinA11y(vm.a11y, vm.meta)} dim={0.7} onPress={onOpen} style={styles.card}>
      <View style={styles.line}>
        <Text variant="bodyLarge" weight="bold" style={styles.title}>
          {vm.title}
        </Text>
        <Chevron />
      </View>
      <View style={styles.score}>
        <Figure size={36} color={BAND[vm.tone].ink}>
          {vm.score}
        </Figure>
        <Text variant="label" style={styles.quiet}>
          {vm.outOf}
        </Text>
      </View>
      {vm.meta && (
        <Text variant="meta" style={styles.quiet}>
          {vm.meta}
        </Text>
      )}
      {vm.bars.length > 0 && (
        <View style={styles.bars}>
          {vm.bars.map(({ key, label, pctText, ...bar }) => (
            <View key={key} style={styles.bar}>
              <Text variant="caption" numberOfLines={1} style={styles.quiet}>
                {`${label} ${pctText}`}
              </Text>
              <KpiBar {...bar} />
            </View>
          ))}
        </View>
      )}
      {vm.tasksLine && (
        <Text variant="meta" style={styles.quiet}>
          {vm.tasksLine}
        </Text>
      )}
      {vm.rank && (
        <View style={[styles.line, styles.rank]}>
          <Text variant="meta" style={[styles.title, styles.quiet]}>
            {vm.rank.label}
          </Text>
          <Text variant="label" weight="bold" style={styles.ink}>
            {vm.rank.value}
          </Text>
        </View>
      )}
    </Press>
  </PulseCard>
);

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  card: { gap: 6, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  title: { flexShrink: 1, color: textColors.primary },
  score: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  quiet: { color: textColors.secondary },
  ink: { color: textColors.primary },
  bars: { flexDirection: 'row', gap: 14, marginTop: 4 },
  bar: { flex: 1, minWidth: 0 },
  rank: { marginTop: 6, paddingTop: 10, borderTopWidth: 1, borderTopColor: line.hair },
});
