import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

interface Props {
  text: string;
  /** From the foot of the column. */
  bottom: number;
  color: string;
  bold?: boolean;
}

export const LABEL_SIZE = 11;

/** A word over or under a bar. It may be wider than its column: the chart has seen to it that there is room. */
export function ColumnLabel({ text, bottom, color, bold = false }: Props) {
  return (
    <View style={[styles.box, { bottom }]}>
      <Text fixed variant="micro" weight={bold ? 'bold' : 'regular'} numberOfLines={1} style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { position: 'absolute', start: -30, end: -30, alignItems: 'center', pointerEvents: 'none' },
  text: { fontSize: LABEL_SIZE, lineHeight: 16, letterSpacing: 0, fontVariant: ['tabular-nums'] },
});
