import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useT } from '@/core/lang/useT';
import type { FieldRole } from '@/features/field/useFieldRole';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { useFocusRing } from './useFocusRing';

interface Props {
  role: FieldRole | null;
  selected: boolean;
  onPress: () => void;
}

const SIZE = 52;
const PULSE_MS = 1400;
const RED = [
  { offset: 0, color: tokens.brand.red },
  { offset: 1, color: tokens.brand.redPressed },
];

/** The way to the day's work outside. It calls until the day has been looked at once: an endless call costs battery. */
export function MyDayButton({ role, selected, onPress }: Props) {
  const t = useT();
  const { ring, ...focus } = useFocusRing();
  const [wasOpened, setWasOpened] = useState(selected);
  if (selected && !wasOpened) setWasOpened(true);
  return (
    <Pressable
      {...focus}
      accessibilityRole="tab"
      accessibilityLabel={t('common.my_day')}
      aria-selected={selected}
      onPress={onPress}
      style={[styles.button, selected && styles.selected, ring]}
    >
      {role?.is_field && !wasOpened ? <Halo /> : null}
      <GradientFill stops={RED} radius={SIZE / 2} />
      <LeaveIcon name="pin" size={24} color={tokens.textColors.onFill} strokeWidth={2} />
    </Pressable>
  );
}

function Halo() {
  const p = useSharedValue(0);
  useEffect(() => {
    const once = withTiming(1, {
      duration: PULSE_MS,
      easing: Easing.out(Easing.quad),
      reduceMotion: ReduceMotion.System,
    });
    p.set(withRepeat(once, -1, false, undefined, ReduceMotion.System));
    return () => cancelAnimation(p);
  }, [p]);
  const look = useAnimatedStyle(() => ({ opacity: 0.55 * (1 - p.get()), transform: [{ scale: 1 + 0.45 * p.get() }] }));
  return <Animated.View {...hidden()} style={[StyleSheet.absoluteFill, styles.halo, look]} />;
}

const styles = StyleSheet.create({
  button: {
    width: SIZE,
    height: SIZE,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: 4,
    borderRadius: SIZE / 2,
    boxShadow: tokens.shadow.cta,
  },
  selected: { boxShadow: `0 0 0 3px ${tokens.surfaces.card}, 0 0 0 5px ${tokens.brand.red}` },
  halo: { borderRadius: SIZE / 2, backgroundColor: tokens.brand.red, pointerEvents: 'none' },
});
