import type { PropsWithChildren } from 'react';
import { type AccessibilityRole, StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Card } from '@/ui/list/Card';

interface Props {
  onPress?: () => void;
  /** What a pressable card is called; without it, all that it shows is read out. */
  label?: string;
  /** Whether a card that unfolds shows its details. */
  open?: boolean;
  /** Of a pressable card that is no button. */
  role?: AccessibilityRole;
}

/** One entry of a collection list. */
export function CardRow({ onPress, label, open, role, children }: PropsWithChildren<Props>) {
  return (
    <Card>
      {onPress ? (
        <Press
          accessibilityRole={role}
          accessibilityLabel={label}
          aria-expanded={open}
          onPress={onPress}
          dim={0.7}
          style={styles.content}
        >
          {children}
        </Press>
      ) : (
        <View style={styles.content}>{children}</View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ content: { gap: 6, padding: 14 } });
