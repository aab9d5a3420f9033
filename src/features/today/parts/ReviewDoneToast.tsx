// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { useT } from '@/core/lang/useT';
import { claimWhileFocused } from '@/core/sync/offlineClaim';
import { takeReviewDone } from '@/features/team/reviewDone';
import { clock } from '@/platform/clock/clock';
import { useDockTopEdge } from '@/ui/dock/useDockTopEdge';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const TOAST_MS = 4000;
/** Above the dock, wherever that is. */
const GAP = 10;

/** Thanks for a review, once the employee is back on Today. */
export function ReviewDoneToast({ onDone }: { onDone: () => void }) {
  const t = useT();
  const screen = use(NavigationContext);
  /** Another number for each review, so that the time starts anew. */
  const [shown, show] = useState(0);
  const onFocus = useEffectEvent(() => {
    if (takeReviewDone()) {
      show((count) => count + 1);
      onDone();
    }
    return () => undefined;
  });
  useEffect(() => claimWhileFocused(screen, () => onFocus()), [screen]);
  useEffect(() => (shown > 0 ? clock.after(TOAST_MS, () => show(0)) : undefined), [shown]);

  const edge = useDockTopEdge();
  const place = useAnimatedStyle(() => ({ bottom: edge.get() + GAP }));
  if (shown === 0) return null;
  return (
    <Animated.View style={[styles.place, place]}>
      <View role="status" accessibilityLiveRegion="polite" style={styles.bar}>
        <TodayIcon name="check" color={onFill} />
        <Text variant="label" style={styles.text}>
          {t('review360.done_toast')}
        </Text>
      </View>
    </Animated.View>
  );
}

const { onFill, primary } = tokens.textColors;
const styles = StyleSheet.create({
  place: { position: 'absolute', start: 16, end: 16, pointerEvents: 'none' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderRadius: 26,
    backgroundColor: primary,
  },
  text: { flex: 1, color: onFill },
});
