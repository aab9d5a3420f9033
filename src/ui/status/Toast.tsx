import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { clock } from '@/platform/clock/clock';
import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const SHOWN_MS = 2500;
/** Time to read it and to reach the button. */
const WITH_ACTION_MS = 6000;

interface Props {
  text?: string | null;
  /** The time is over: take the text away. Another function starts the time anew. */
  onDone: () => void;
  /** From the lower edge of the screen. */
  bottom?: number;
  /** A way back, such as "Undo". */
  action?: { readonly label: string; readonly onPress: () => void };
  shownMs?: number;
  /** It tells of a success: with a check, and read out after what is being read. */
  calm?: boolean;
}

/** A short message that needs no answer. */
export function Toast({
  text,
  onDone,
  bottom = 110,
  action,
  calm = false,
  shownMs = action ? WITH_ACTION_MS : SHOWN_MS,
}: Props) {
  useEffect(() => (text ? clock.after(shownMs, onDone) : undefined), [text, onDone, shownMs]);
  if (!text) return null;
  return (
    <View style={[styles.place, { bottom }]}>
      <View
        accessibilityRole="alert"
        accessibilityLiveRegion={calm ? 'polite' : 'assertive'}
        style={[styles.pill, action && styles.bar, calm && styles.calm]}
      >
        {calm && <PulseIcon name="check" size={18} color={tokens.textColors.onFill} />}
        <Text variant="label" style={action ? styles.barText : styles.text}>
          {text}
        </Text>
        {action && (
          <Press accessibilityLabel={action.label} dim={0.6} onPress={action.onPress} style={styles.action}>
            <Text variant="label" weight="semibold" style={styles.actionText}>
              {action.label}
            </Text>
          </Press>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', start: 16, end: 16, alignItems: 'center', pointerEvents: 'box-none' },
  pill: {
    paddingVertical: 10,
    paddingHorizontal: 18,
    borderRadius: 999,
    pointerEvents: 'none',
    backgroundColor: tokens.textColors.primary,
  },
  bar: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 4,
    paddingEnd: 6,
    borderRadius: 18,
    pointerEvents: 'auto',
  },
  calm: { flexDirection: 'row', alignItems: 'center', gap: 8, borderRadius: 22 },
  barText: { flex: 1, color: tokens.textColors.onFill },
  action: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  actionText: { color: '#9BD3B8' },
  text: { flexShrink: 1, color: tokens.textColors.onFill, textAlign: 'center' },
});
