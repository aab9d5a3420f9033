import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Press, type PressProps } from '@/ui/button/Press';

interface Props extends Omit<PressProps, 'style' | 'children'> {
  /** What the row says as a whole: its visible texts, through `joinA11y`. */
  accessibilityLabel: string;
  /** Insets, height and ground. */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The one row: its parts side by side, read as a whole. Without `onPress` it is no button, and only tells. */
export function PressRow({ style, dim = 0.7, ...press }: Props) {
  if (press.onPress) return <Press {...press} dim={dim} style={[styles.row, style]} />;
  return (
    <View accessible accessibilityLabel={press.accessibilityLabel} style={[styles.row, style]}>
      {press.children}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 12 } });
