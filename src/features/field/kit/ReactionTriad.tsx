import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { REACTION_BUCKETS, REACTION_STORE, type ReactionBucket, reactionBucket } from './reaction';

export const REACTION_META = {
  negative: { icon: 'thumbs-down', ...GX.tint.red },
  neutral: { icon: 'remove-circle', ...GX.tint.gray },
  positive: { icon: 'thumbs-up', ...GX.tint.green },
} as const;

interface Props {
  value: number | null;
  onChange: (score: number) => void;
}

/** How the doctor took the call. A choice can be changed, not cleared. */
export function ReactionTriad({ value, onChange }: Props) {
  const chosen = reactionBucket(value);
  return (
    <View role="radiogroup" style={styles.row}>
      {REACTION_BUCKETS.map((bucket) => (
        <Choice key={bucket} bucket={bucket} on={bucket === chosen} onChange={onChange} />
      ))}
    </View>
  );
}

function Choice({ bucket, on, onChange }: Pick<Props, 'onChange'> & { bucket: ReactionBucket; on: boolean }) {
  const label = useT()(`call.reaction.${bucket}`);
  const { icon, fg, bg } = REACTION_META[bucket];
  const toValue = on ? 1.04 : 1;
  const [scale] = useState(() => new Animated.Value(toValue));
  useEffect(() => {
    Animated.spring(scale, { toValue, friction: 6, tension: 160, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [scale, toValue]);
  function choose(): void {
    haptics.play('selection');
    onChange(REACTION_STORE[bucket]);
  }
  return (
    <Animated.View style={[styles.share, { transform: [{ scale }] }]}>
      <Press
        accessibilityRole="radio"
        accessibilityLabel={label}
        selected={on}
        onPress={choose}
        style={[styles.card, on && { borderWidth: 1.5, borderColor: fg, backgroundColor: bg }]}
      >
        <GlassIcon name={on ? icon : `${icon}-outline`} size={26} color={on ? fg : GX.label2} />
        <Text narrow weight="semibold" numberOfLines={1} style={[styles.label, on && { color: fg }]}>
          {label}
        </Text>
      </Press>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  share: { flex: 1 },
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 84,
    padding: 8,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: GX.sep,
    backgroundColor: '#FFFFFF',
  },
  label: { fontSize: 12.5, textAlign: 'center', color: GX.label },
});
