import type { PropsWithChildren } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Card } from '@/ui/list/Card';
import { pressDim } from '@/ui/theme/pressDim';

interface Props {
  onPress?: () => void;
  /** What a pressable card is called. */
  label?: string;
}

/** One entry of a collection list. */
export function CardRow({ onPress, label, children }: PropsWithChildren<Props>) {
  return (
    <Card>
      {onPress ? (
        <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPress} style={pressable}>
          {children}
        </Pressable>
      ) : (
        <View style={styles.content}>{children}</View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ content: { gap: 6, padding: 14 } });
const pressable = pressDim(0.7, styles.content);
