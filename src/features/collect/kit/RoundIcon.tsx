import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  label: string;
  onPress: () => void;
  tint?: string;
  disabled?: boolean;
}

export const RoundIcon = ({ icon, label, onPress, tint = tokens.textColors.primary, disabled }: Props) => (
  <Press
    accessibilityLabel={label}
    onPress={onPress}
    disabled={disabled}
    hitSlop={6}
    dim={0.6}
    style={[styles.round, disabled && styles.off]}
  >
    <PulseIcon name={icon} size={19} color={tint} />
  </Press>
);

const styles = StyleSheet.create({
  round: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(0,0,0,0.1)',
    backgroundColor: '#FFFFFF',
  },
  off: { opacity: 0.4 },
});
