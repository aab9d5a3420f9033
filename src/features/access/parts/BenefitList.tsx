import { StyleSheet, View } from 'react-native';

import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { StatusBadge } from './StatusBadge';

/** Why one need not worry. Without keys it is the empty card that they are about to fill. */
export function BenefitList({ keys }: { keys: readonly TextKey[] }) {
  const t = useT();
  return (
    <PulseCard style={styles.card}>
      {keys.map((key) => (
        <View key={key} style={styles.row}>
          <StatusBadge state="done" />
          <Text variant="body" style={styles.text}>
            {t(key)}
          </Text>
        </View>
      ))}
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, minHeight: 104, padding: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1, color: tokens.textColors.secondary },
});
