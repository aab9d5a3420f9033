/*
 * Fills the screen during the first sync with a banner, pulsing placeholder shapes and a
 * checklist. useShimmer supplies one animated opacity for the whole placeholder group, so its
 * shapes fade in step, while banner and checklist stay outside it and keep full strength. The
 * pulse waits for the launchDone signal and ends when the component unmounts.
 */
import { useEffect } from 'react';
import { ActivityIndicator, type DimensionValue, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { launchDone } from '@/core/nav/signals';
import type { LoadingChecklist, SyncBanner as SyncBannerVM } from '@/core/sync/statusLines';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { SyncBanner } from './SyncBanner';

/** From full to faint and back. */
const SHIMMER_MS = 1400;
/**
 * The lowest opacity. One way takes half of SHIMMER_MS: 700 ms from 1 down to 0.55, then 700 ms
 * back.
 */
const FAINT = 0.55;

/** Starts after the launch, which would stutter otherwise. */
function useShimmer() {
  const isStill = useReducedMotion();
  // A shared value, so the pulse runs without rendering the component again for each frame.
  const opacity = useSharedValue(1);
  useEffect(() => {
    // With reduced motion nothing is subscribed, and the opacity rests at its first value of 1.
    if (isStill) return undefined;
    // The repeat count of -1 means without end, and the last argument turns every second run
    // around, so the opacity glides back instead of jumping to 1.
    const stopWaiting = launchDone.on(() =>
      opacity.set(withRepeat(withTiming(FAINT, { duration: SHIMMER_MS / 2 }), -1, true)),
    );
    // First the subscription goes, so a late signal cannot start a new pulse, then the running one
    // is cancelled, as an endless repeat does not stop by itself.
    return () => {
      stopWaiting();
      cancelAnimation(opacity);
    };
  }, [isStill, opacity]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}

/** While the phone has nothing yet: the shape of what comes, and how far it is. */
export function LoadingFirstSync({ banner, checklist }: { banner: SyncBannerVM; checklist: LoadingChecklist }) {
  const shimmer = useShimmer();
  return (
    <View aria-busy style={styles.column}>
      <SyncBanner vm={banner} />
      <Animated.View {...hidden()} style={[styles.column, shimmer]}>
        <View style={styles.hero}>
          <GradientFill stops={HERO} angle={155} radius={28} />
          <Bar width="36%" height={12} color="rgba(227,6,19,0.14)" />
          <Bar width="72%" height={18} color="rgba(227,6,19,0.12)" />
          <Bar width="100%" height={56} color="rgba(227,6,19,0.08)" />
        </View>
        <PulseCard style={styles.card}>
          <Bar width="44%" height={12} color="rgba(23,24,27,0.07)" />
          <Bar width="88%" height={12} color="rgba(23,24,27,0.06)" />
          <Bar width="62%" height={12} color="rgba(23,24,27,0.06)" />
        </PulseCard>
      </Animated.View>
      <Checklist {...checklist} />
    </View>
  );
}

/**
 * Half the height as radius gives fully round ends: a bar 56 high gets 28.
 */
const Bar = ({ width, height, color }: { width: DimensionValue; height: number; color: string }) => (
  <View style={{ width, height, borderRadius: height / 2, backgroundColor: color }} />
);

const { primary, secondary, successInk, blueInk } = tokens.textColors;

/**
 * The state picks the sign: a spinner for 'working', a check for 'done', and the clock for
 * whatever else comes. The label turns to the primary colour at 'done' and is secondary until
 * then.
 */
function Checklist({ title, rows }: LoadingChecklist) {
  return (
    <PulseCard style={styles.list}>
      <Text variant="label" style={{ color: secondary }}>
        {title}
      </Text>
      {rows.map(({ key, label, state }) => (
        <View key={key} style={styles.row}>
          <View style={styles.mark}>
            {state === 'working' ? (
              <ActivityIndicator {...hidden()} size={16} color={blueInk} />
            ) : (
              <TodayIcon
                name={state === 'done' ? 'check' : 'clock'}
                size={18}
                color={state === 'done' ? successInk : secondary}
              />
            )}
          </View>
          <Text variant="body" style={[styles.label, { color: state === 'done' ? primary : secondary }]}>
            {label}
          </Text>
        </View>
      ))}
    </PulseCard>
  );
}

const HERO = [
  { offset: 0, color: '#FDF1F1' },
  { offset: 1, color: '#FADFE0' },
];
/**
 * The mark column is 22 wide, more than the spinner of 16 or the icon of 18, so the labels do not
 * shift sideways when a row changes its state.
 */
const styles = StyleSheet.create({
  column: { gap: 14 },
  hero: { gap: 12, padding: 20, borderRadius: 28 },
  card: { gap: 12, padding: 18 },
  list: { gap: 4, paddingVertical: 16, paddingHorizontal: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 36 },
  mark: { width: 22, alignItems: 'center' },
  label: { flex: 1 },
});
