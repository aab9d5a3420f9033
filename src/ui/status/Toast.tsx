import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { clock } from '@/platform/clock/clock';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const SHOWN_MS = 2500;

interface Props {
  text?: string | null;
  /** The time is over: take the text away. Another function starts the time anew. */
  onDone: () => void;
  /** From the lower edge of the screen. */
  bottom?: number;
}

/** A short message that needs no answer. */
export function Toast({ text, onDone, bottom = 110 }: Props) {
  useEffect(() => (text ? clock.after(SHOWN_MS, onDone) : undefined), [text, onDone]);
  if (!text) return null;
  return (
    <View style={[styles.place, { bottom }]}>
      <View accessibilityRole="alert" accessibilityLiveRegion="assertive" style={styles.pill}>
        <Text variant="label" style={styles.text}>
          {text}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', start: 16, end: 16, alignItems: 'center', pointerEvents: 'none' },
  pill: { paddingVertical: 10, paddingHorizontal: 18, borderRadius: 999, backgroundColor: tokens.textColors.primary },
  text: { color: tokens.textColors.onFill, textAlign: 'center' },
});
