import { Image, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { GuideItem } from './guideVM';

const TRIANGLE = 'M8 5.5v13l10.5-6.5z';

/** The mark of what can be played. It points the same way in every language. */
function PlayBadge({ size }: { size: number }) {
  const glyph = Math.round(size * 0.42);
  return (
    <View style={[styles.badge, { width: size, height: size, borderRadius: size / 2 }]}>
      <Svg width={glyph} height={glyph} viewBox="0 0 24 24">
        <Path d={TRIANGLE} fill="#FFFFFF" />
      </Svg>
    </View>
  );
}

/** The upright picture of a video. The phone keeps it in memory and on disk. */
export function Poster({ item, width }: { item: GuideItem; width: number }) {
  return (
    <View {...hidden()} style={[styles.frame, { width, height: Math.round((width * 16) / 9) }]}>
      <Image source={{ uri: item.poster }} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <PlayBadge size={Math.round(Math.min(44, width * 0.42))} />
    </View>
  );
}

const middle = { alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  badge: { ...middle, backgroundColor: 'rgba(23,24,27,0.55)' },
  frame: {
    ...middle,
    overflow: 'hidden',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.sunken,
  },
});
