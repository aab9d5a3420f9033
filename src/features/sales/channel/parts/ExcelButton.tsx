import { ActivityIndicator, StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { headerPill } from '@/ui/read/headerPill';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  busy: boolean;
  disabled: boolean;
  onPress: () => void;
}

export const ExcelButton = ({ label, busy, disabled, onPress }: Props) => (
  <Press
    accessibilityLabel={label}
    aria-busy={busy}
    disabled={busy || disabled}
    hitSlop={6}
    dim={0.7}
    onPress={onPress}
    style={[styles.pill, (busy || disabled) && styles.off]}
  >
    {busy ? (
      <ActivityIndicator {...hidden()} size="small" color={textColors.primary} />
    ) : (
      <PulseIcon name="down" size={15} color={textColors.primary} />
    )}
    <Text variant="label" weight="semibold" style={styles.label}>
      {label}
    </Text>
  </Press>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  pill: { ...headerPill, minHeight: 34, borderWidth: 1, borderColor: tokens.line.hair2, boxShadow: undefined },
  off: { opacity: 0.6 },
  label: { fontSize: 13, color: textColors.primary },
});
