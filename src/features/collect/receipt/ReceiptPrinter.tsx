/*
 * Draws a printer and slides its children out from under it as a sheet of paper, once per
 * `orderKey`. Storage decides at mount whether the animation plays; if not, the three shared
 * values start at 1 and the finished picture shows as soon as the paper is measured. If it plays,
 * the measured height starts three timelines: the lamp, the paper feed, and the fade-in of
 * `after`.
 */
import { type PropsWithChildren, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { storage } from '@/core/storage/storage';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import { BRAND_RED } from '../kit/RedBox';

const markOf = (orderKey: string) => `tarvo-receipt-printed:${orderKey}`;

/**
 * Storage that can't be read counts as shown, so the receipt appears finished instead of animating
 * on each visit.
 */
function wasShown(orderKey: string): boolean {
  try {
    return storage.getString(markOf(orderKey)) === '1';
  } catch {
    return true;
  }
}

function markShown(orderKey: string): void {
  try {
    storage.set(markOf(orderKey), '1');
  } catch {
    // it only plays once more
  }
}

const to = (value: number, duration: number) => withTiming(value, { duration });
const pull = (value: number, duration: number) =>
  withTiming(value, { duration, easing: Easing.bezier(0.25, 1, 0.5, 1) });

/** A paper that comes out of a drawn printer, the first time that it is shown on this phone. Key it by `orderKey`. */
export function ReceiptPrinter({
  orderKey,
  children,
  after,
}: PropsWithChildren<{ orderKey: string; after?: ReactNode }>) {
  // With reduced motion on, nothing plays, yet the receipt is still marked as shown.
  const isCalm = useReducedMotion();
  // decided once: the mark is written at once, so a second look would find it
  const [plays] = useState(() => !isCalm && !wasShown(orderKey));
  // Zero until the first layout, and the paper stays invisible until then. A later layout that
  // reports zero keeps the last height, so the paper doesn't vanish.
  const [height, setHeight] = useState(0);
  const feed = useSharedValue(plays ? 0 : 1);
  const led = useSharedValue(plays ? 0 : 1);
  const rest = useSharedValue(plays ? 0 : 1);
  const isMeasured = height > 0;
  // Written at mount, not at the end of the animation, so leaving halfway doesn't bring a replay.
  useEffect(() => markShown(orderKey), [orderKey]);
  useEffect(() => {
    // The feed moves by a share of the height, so it can't start before the height is known.
    // `isMeasured` is a dependency in place of `height`, so a later change of size doesn't restart
    // the timelines.
    if (!plays || !isMeasured) return;
    // Lights up after 400 ms, then blinks in six steps of 200 ms and ends fully lit at 1720 ms.
    led.set(withDelay(400, withSequence(to(1, 120), ...[0.55, 1, 0.55, 1, 0.55, 1].map((value) => to(value, 200)))));
    // Two pulls with slow creeps between them, then a long last pull. The parts add up to 1900 ms,
    // so after the 500 ms delay the paper is fully out at 2400 ms.
    feed.set(withDelay(500, withSequence(pull(0.26, 420), to(0.28, 150), pull(0.58, 420), to(0.6, 150), pull(1, 760))));
    // Starts at 2200 ms, just before the paper stops, and ends at 2550 ms.
    rest.set(withDelay(2200, to(1, 350)));
  }, [plays, isMeasured, feed, led, rest]);

  // At feed 0 the paper sits one full height up, where the window clips it, and at 1 it is in
  // place. With a height of 600, a feed of 0.26 gives an offset of -444, so 156 shows.
  const paper = useAnimatedStyle(() => ({
    opacity: height > 0 ? 1 : 0,
    transform: [{ translateY: (feed.get() - 1) * height }],
  }));
  const light = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(led.get(), [0, 1], ['#4b5563', '#a3e635']),
  }));
  const later = useAnimatedStyle(() => ({ opacity: rest.get() }));
  return (
    <View style={styles.all}>
      <View {...hidden()} style={styles.body}>
        <View style={styles.panel}>
          <Animated.View style={[styles.light, light]} />
          <Text fixed variant="label" weight="bold" style={styles.name}>
            TARVO
          </Text>
        </View>
        <View style={styles.slot} />
      </View>
      <View style={styles.window}>
        <Animated.View
          testID="receipt-paper"
          style={[styles.paper, paper]}
          onLayout={({ nativeEvent }) => setHeight(Math.round(nativeEvent.layout.height) || height)}
        >
          {children}
        </Animated.View>
      </View>
      <Animated.View style={later}>{after}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { alignSelf: 'center', width: '100%', maxWidth: 380 },
  body: {
    gap: 12,
    padding: 14,
    borderRadius: 22,
    backgroundColor: BRAND_RED,
    boxShadow: '0 6px 18px rgba(227,6,19,0.3)',
  },
  panel: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  light: { width: 10, height: 10, borderRadius: 5 },
  name: { color: '#FFFFFF', letterSpacing: 3 },
  slot: { height: 8, borderRadius: 4, backgroundColor: '#2B0A0C' },
  window: { alignItems: 'center', marginTop: -18, paddingBottom: 24, overflow: 'hidden' },
  paper: { boxShadow: '0 4px 12px rgba(0,0,0,0.14)' },
});
