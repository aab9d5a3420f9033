import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { SOFT_INK } from './ink';
import { look } from './look';

interface Tile {
  readonly value: string;
  readonly label: string;
  readonly icon?: GlassIconName;
  /** Of the icon. */
  readonly ink?: string;
}

/** A figure that is read first. */
export const StatBig = ({ children }: PropsWithChildren) => (
  <Text narrow variant="heading" weight="bold" style={[look.ink, styles.figure]}>
    {children}
  </Text>
);

/** Two or three figures inside a card. */
export const FigureTiles = ({ tiles }: { tiles: readonly Tile[] }) => (
  <View style={styles.row}>
    {tiles.map(({ value, label, icon, ink = SOFT_INK }) => (
      <View key={label} accessible accessibilityLabel={joinA11y(value, label)} style={styles.tile}>
        {icon && <GlassIcon name={icon} size={16} color={ink} />}
        <StatBig>{isolate(value)}</StatBig>
        <Text narrow variant="micro" style={[look.soft, styles.figure]}>
          {label}
        </Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  tile: { flex: 1, alignItems: 'center', padding: 8, borderRadius: 14, backgroundColor: 'rgba(120,120,128,0.08)' },
  figure: { textAlign: 'center', fontVariant: ['tabular-nums'] },
});
