/*
 * A small chevron and a label that together form one press target. Where it leads is decided by
 * `onPress`, as no navigation happens here. `mirrorChevron` is handed both chevrons and picks one,
 * so the arrow is not fixed to the left.
 */
import { StyleSheet } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from './Icon';

/** The way back, at the start of a screen. */
export const BackRow = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Press accessibilityLabel={label} hitSlop={10} dim={0.8} onPress={onPress} style={styles.row}>
    <Icon
      name={mirrorChevron<IconName>('chevronLeft', 'chevronRight')}
      size={16}
      stroke={2.2}
      color={tokens.textColors.redInk}
    />
    <Text variant="caption" style={styles.label}>
      {label}
    </Text>
  </Press>
);

/**
 * `flex-start` keeps the target as wide as its content. With a `hitSlop` of 10 on each side, the
 * 28 points of height take touches over 48.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 3, minHeight: 28 },
  label: { fontSize: 13, color: tokens.textColors.redInk },
});
