import { Pressable } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  /** When the label alone does not say what for. */
  a11yLabel?: string;
  onPress: () => void;
  tone?: 'primary' | 'secondary';
  small?: boolean;
  disabled?: boolean;
}

/** A button of words alone. */
export function LinkButton({
  label,
  a11yLabel = label,
  onPress,
  tone = 'primary',
  small = false,
  disabled = false,
}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={a11yLabel}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => ({
        minHeight: 44,
        paddingVertical: 12,
        paddingHorizontal: 6,
        justifyContent: 'center',
        opacity: pressed ? 0.6 : 1,
      })}
    >
      <Text
        variant={small ? 'label' : 'body'}
        weight="semibold"
        style={{ color: tokens.textColors[tone], textAlign: 'center' }}
      >
        {label}
      </Text>
    </Pressable>
  );
}
