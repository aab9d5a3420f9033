import { use } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { useT } from '@/core/lang/useT';
import { useDockTopEdge } from '@/ui/dock/useDockTopEdge';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

/** Above the dock, wherever that is. */
const GAP = 10;

/** What has just changed, and the way back. */
export function UndoToast({ text, onUndo }: { text: string; onUndo: () => void }) {
  const t = useT();
  const undo = t('inbox.undo');
  const edge = useDockTopEdge();
  // a dock that has slid away is below the screen
  const floor = use(SafeAreaInsetsContext)?.bottom ?? 0;
  const place = useAnimatedStyle(() => ({ bottom: Math.max(edge.get(), floor) + GAP }));
  return (
    <Animated.View style={[styles.place, place]}>
      <View role="status" accessibilityLiveRegion="polite" style={styles.bar}>
        <Text variant="label" style={styles.text}>
          {text}
        </Text>
        <Pressable accessibilityRole="button" accessibilityLabel={undo} hitSlop={6} onPress={onUndo} style={undoStyle}>
          <Text variant="label" weight="semibold" style={styles.undoText}>
            {undo}
          </Text>
        </Pressable>
      </View>
    </Animated.View>
  );
}

const { textColors, surfaces, shadow } = tokens;
const styles = StyleSheet.create({
  place: { position: 'absolute', start: 16, end: 16 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    paddingStart: 18,
    paddingEnd: 8,
    borderRadius: 20,
    backgroundColor: surfaces.card,
    boxShadow: `${shadow.rim}, ${shadow.lift2}`,
  },
  text: { flex: 1, color: textColors.primary },
  undo: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 10 },
  undoText: { color: textColors.redInk },
});
const undoStyle = pressDim(0.6, styles.undo);
