import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';

import { SOFT_INK } from './ink';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** It is gone: the moment for a second sheet, a question or the camera. */
  onClosed?: () => void;
  title: string;
  sub?: string | null;
  /** Stays below what scrolls. */
  footer?: ReactNode;
  /** Mounted only while the sheet shows, so their state is new at every opening. */
  children?: ReactNode;
}

/** The sheet of the field screens. */
export function Sheet({ title, sub, children, ...sheet }: Props) {
  return (
    <PulseSheet {...sheet} scroll persistTaps accessibilityLabel={title}>
      <View style={styles.body}>
        <View>
          <Text variant="heading" weight="bold" accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          {sub ? (
            <Text variant="caption" style={styles.sub}>
              {sub}
            </Text>
          ) : null}
        </View>
        {children}
      </View>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12, paddingHorizontal: 20, paddingBottom: 12 },
  title: { fontSize: 18, color: GX.label },
  sub: { color: SOFT_INK },
});
