import { Pressable } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** The red line of words that leads to help. */
export function HelpLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => ({ minHeight: 44, padding: 6, justifyContent: 'center', opacity: pressed ? 0.6 : 1 })}
    >
      <Text variant="label" style={{ color: tokens.textColors.redInk, textAlign: 'center' }}>
        {label}
      </Text>
    </Pressable>
  );
}
