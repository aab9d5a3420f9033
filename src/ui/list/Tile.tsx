/*
 * Draws one icon in a rounded square, where the finish decides both the colour table and the look:
 * `FLAT_TILE` at a fixed 42 points, or `TILE` at the caller's size with an inset ring.
 */
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { useFinish } from '@/ui/theme/finish';
import { FLAT_TILE, TILE, type TileTone } from '@/ui/theme/tones';

interface Props {
  tone: TileTone;
  icon: IconName;
  /** The flat finish has one size only. */
  size?: number;
}

/** The square icon at the start of a row. */
export function Tile({ tone, icon, size = 38 }: Props) {
  const { flat } = useFinish();
  if (flat) {
    const { bg, fg } = FLAT_TILE[tone];
    return (
      <View style={[styles.flat, { backgroundColor: bg }]}>
        <LeaveIcon name={icon} color={fg} strokeWidth={2} />
      </View>
    );
  }
  const { fill, ink } = TILE[tone];
  return (
    <View style={[styles.raised, { width: size, height: size, backgroundColor: fill }]}>
      <LeaveIcon name={icon} color={ink} />
    </View>
  );
}

/**
 * `as const` keeps 'center' a literal type. As a plain string it would not fit the style types
 * once it is spread below.
 */
const square = { flexShrink: 0, alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  flat: { ...square, width: 42, height: 42, borderRadius: 14 },
  raised: { ...square, borderRadius: 13, boxShadow: 'inset 0 0 0 1px rgba(255,255,255,0.6)' },
});
