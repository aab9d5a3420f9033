import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import type { TextVariant, TextWeight } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import type { Tint } from '@/ui/theme/tones';

interface Props extends Tint {
  text: string;
  height?: number;
  /** A note may take more lines than one. */
  lines?: number;
  variant?: TextVariant;
  weight?: TextWeight;
  /** Such as an icon. */
  before?: ReactNode;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The one pill: a line on a rounded ground. In a column it needs a row around it, or it grows as wide as the column. */
export function TextPill({ text, fill, ink, height = 26, variant = 'caption', weight = 'bold', ...rest }: Props) {
  const { lines = 1 } = rest;
  return (
    <View style={[styles.pill, lines > 1 && styles.note, { minHeight: height, backgroundColor: fill }, rest.style]}>
      {rest.before}
      <Text
        variant={variant}
        weight={weight}
        numberOfLines={lines}
        style={[styles.text, { color: ink }, rest.textStyle]}
      >
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexShrink: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    maxWidth: '100%',
    paddingHorizontal: 10,
    borderRadius: 13,
  },
  note: { paddingVertical: 4 },
  text: { flexShrink: 1, fontVariant: ['tabular-nums'] },
});
