import { Pressable, StyleSheet } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { ghostRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/** One of several ways to add a file. */
export function SmallButton({ icon, label, disabled, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={pressDim(0.7, [styles.button, disabled && styles.off])}
    >
      <LeaveIcon name={icon} size={18} color={tokens.textColors.blueInk} />
      <Text variant="label" style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    borderRadius: 22,
    backgroundColor: tokens.surfaces.card,
    ...ghostRing({ x: 14, y: 0 }),
  },
  off: { opacity: 0.5 },
  label: { color: tokens.textColors.primary },
});
