import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { Press } from '@/ui/button/Press';
import { useDockTopEdge } from '@/ui/dock/useDockTopEdge';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { textColors, brand, flatShadow } = tokens;

/** Floats above the dock, wherever that is. */
export function ComposeFab({ label, onPress }: { label: string; onPress: () => void }) {
  const edge = useDockTopEdge();
  const lift = useAnimatedStyle(() => ({ transform: [{ translateY: -edge.get() }] }));
  return (
    <Animated.View style={[styles.place, lift]}>
      <Press accessibilityLabel={label} dim={0.85} onPress={onPress} style={styles.pill}>
        <LeaveIcon name="plus" size={18} color={textColors.onFill} />
        <Text narrow variant="label" weight="semibold" style={styles.ink}>
          {label}
        </Text>
      </Press>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', end: 16, bottom: 12 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 50,
    paddingHorizontal: 18,
    borderRadius: 25,
    backgroundColor: brand.red,
    boxShadow: flatShadow.primary,
  },
  ink: { color: textColors.onFill },
});
