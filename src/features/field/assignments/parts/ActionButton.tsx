import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  kind?: 'primary' | 'danger' | 'plain';
  disabled?: boolean;
  icon?: IconName;
}

const { textColors, flat, line } = tokens;
const INKS = { primary: textColors.onFill, danger: textColors.redInk, plain: textColors.primary };

/** What can be done with the list below it. */
export function ActionButton({ label, onPress, kind = 'plain', disabled = false, icon }: Props) {
  const color = INKS[kind];
  return (
    <Press
      disabled={disabled}
      dim={0.7}
      hitSlop={4}
      onPress={onPress}
      style={[styles.button, kind === 'primary' && styles.primary, disabled && styles.off]}
    >
      {icon && <LeaveIcon name={icon} size={18} color={color} />}
      <Text variant="label" weight="semibold" numberOfLines={2} style={[styles.label, { color }]}>
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: line.hair2,
  },
  primary: { borderColor: flat.charcoal, backgroundColor: flat.charcoal },
  off: { opacity: 0.4 },
  label: { flexShrink: 1, textAlign: 'center' },
});
