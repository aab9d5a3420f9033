import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { TextVariant, TextWeight } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import type { Tint } from '@/ui/theme/tones';

interface Props extends Tint {
  text: string;
  height?: number;
  variant?: TextVariant;
  weight?: TextWeight;
  style?: StyleProp<ViewStyle>;
}

/**
 * One line on a rounded ground. The pills of the charts differ in height and colours only. In a column it needs a row
 * around it, or it grows as wide as the column.
 */
export function TextPill({ text, fill, ink, height = 26, variant = 'caption', weight = 'bold', style }: Props) {
  return (
    <View style={[styles.pill, { minHeight: height, backgroundColor: fill }, style]}>
      <Text variant={variant} weight={weight} numberOfLines={1} style={[styles.text, { color: ink }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexShrink: 0,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 13,
  },
  text: { fontVariant: ['tabular-nums'] },
});
