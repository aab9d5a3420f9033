/*
 * Draws a row of equally wide tiles, one for each act, with an icon over a one-line label. It
 * keeps no state: a press goes straight to the act's own `onPress`. `disabled` blocks and fades
 * the whole row at once, as an act has no such flag of its own.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from './Icon';

export interface Act {
  /**
   * React's key for the tile, so it has to be unique within one row.
   */
  readonly key: string;
  readonly icon: IconName;
  readonly label: string;
  readonly onPress: () => void;
}

/** What can be done, side by side. */
export const ActsRow = ({ acts, disabled = false }: { acts: readonly Act[]; disabled?: boolean }) => (
  <View style={styles.row}>
    {acts.map(({ key, icon, label, onPress }) => (
      <Press
        key={key}
        accessibilityLabel={label}
        disabled={disabled}
        dim={0.8}
        onPress={onPress}
        style={[styles.act, disabled && styles.off]}
      >
        <Icon name={icon} size={17} color={tokens.textColors.primary} />
        <Text variant="caption" numberOfLines={1} narrow style={styles.label}>
          {label}
        </Text>
      </Press>
    ))}
  </View>
);

/**
 * `flex: 1` splits the width whatever the labels are: four acts in 335 points get (335 - 3 × 5) /
 * 4 = 80 each.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 5 },
  act: {
    flex: 1,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    paddingVertical: 7,
    paddingHorizontal: 1,
    borderRadius: 13,
    backgroundColor: tokens.surfaces.sunken,
  },
  off: { opacity: 0.55 },
  label: { fontSize: 11, textAlign: 'center', color: tokens.textColors.primary },
});
