import { ActivityIndicator, Pressable } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  busy?: boolean;
  disabled?: boolean;
}

/** One of a row of equal buttons below a paper. */
export function ShareButton({ label, onPress, busy = false, disabled = false }: Props) {
  const rest = disabled && !busy ? 0.55 : 1;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled}
      onPress={busy ? undefined : onPress}
      style={({ pressed }) => ({
        flex: 1,
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: 8,
        minHeight: 48,
        paddingHorizontal: 14,
        borderRadius: 24,
        borderWidth: 1,
        borderColor: tokens.line.hair2,
        backgroundColor: tokens.surfaces.card,
        opacity: pressed && !busy ? 0.8 : rest,
      })}
    >
      {busy && <ActivityIndicator size="small" color={tokens.textColors.primary} />}
      <Text variant="label" numberOfLines={1} style={{ color: tokens.textColors.primary, flexShrink: 1 }}>
        {label}
      </Text>
    </Pressable>
  );
}
