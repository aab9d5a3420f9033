import { Pressable } from 'react-native';

import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  tone: 'red' | 'primary';
}

/** A button of words, for a row of buttons. */
export const TextButton = ({ label, onPress, tone }: Props) => (
  <Pressable accessibilityRole="button" accessibilityLabel={label} hitSlop={6} onPress={onPress} style={style}>
    <Text variant="label" weight="semibold" style={{ color: tokens.textColors[tone === 'red' ? 'redInk' : 'primary'] }}>
      {label}
    </Text>
  </Pressable>
);

const style = pressDim(0.6, { minHeight: 44, justifyContent: 'center', paddingHorizontal: 6 });
