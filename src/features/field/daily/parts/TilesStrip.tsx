import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { TeamTile } from '../model/dayRows';
import { Caption } from './Caption';

export function TilesStrip({ tiles }: { tiles: readonly TeamTile[] }) {
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(...tiles.map(({ value, label }) => `${value} ${label}`))}
      style={styles.strip}
    >
      {tiles.map(({ key, value, label, tone }, at) => (
        <View key={key} style={[styles.tile, at > 0 && styles.divided]}>
          <View style={styles.figure}>
            {tone === 'live' && <View style={styles.dot} />}
            <Text narrow variant="title" weight="semibold" style={{ color: INKS[tone] }}>
              {value}
            </Text>
          </View>
          <Caption narrow numberOfLines={1}>
            {label}
          </Caption>
        </View>
      ))}
    </View>
  );
}

const { textColors, surfaces, line, brand } = tokens;
const INKS = { plain: textColors.primary, live: textColors.successInk, warn: textColors.dangerInk };
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', overflow: 'hidden', borderRadius: 16, backgroundColor: surfaces.card },
  tile: { flex: 1, alignItems: 'center', paddingVertical: 10, paddingHorizontal: 4 },
  divided: { borderStartWidth: 1, borderStartColor: line.hair },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: brand.onlineDot },
});
