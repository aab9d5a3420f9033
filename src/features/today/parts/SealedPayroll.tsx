import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { Tile } from '@/ui/shared/Tile';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PayrollCard } from '../model/payrollVM';

interface Props {
  vm: PayrollCard;
  onView?: () => void;
}

/** Tells of a payslip and never what is in it. */
export const SealedPayroll = ({ vm: { title, meta, hidden, view }, onView }: Props) => (
  <PulseCard style={styles.card}>
    <View style={styles.line}>
      <Tile tone="stone" icon="lock" />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        <Text variant="meta" style={styles.meta}>
          {meta}
        </Text>
        {hidden && (
          <Text variant="caption" weight="regular" style={styles.hidden}>
            {hidden}
          </Text>
        )}
      </View>
    </View>
    {view && onView && <GhostButton label={view} onPress={onView} />}
  </PulseCard>
);

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  title: { color: tokens.textColors.primary },
  meta: { color: tokens.textColors.secondary },
  hidden: { color: tokens.textColors.tertiary },
});
