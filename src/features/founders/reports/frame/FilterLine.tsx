/*
 * Draws one pressable line with a label, its present value and a chevron that follows the reading
 * direction; screen readers get both texts as one label.
 */
import { StyleSheet } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';

interface Props {
  label: string;
  value: string;
  onPress: () => void;
}

/** One thing to choose in a sheet of filters, and what is chosen. */
export const FilterLine = ({ label, value, onPress }: Props) => (
  <Press accessibilityLabel={`${label}: ${value}`} dim={0.8} onPress={onPress} style={styles.line}>
    <Text variant="caption" style={styles.label}>
      {label}
    </Text>
    <Text variant="label" numberOfLines={1} style={styles.value}>
      {value}
    </Text>
    <Icon name={mirrorChevron<IconName>('chevronRight', 'chevronLeft')} size={14} color={tokens.textColors.tertiary} />
  </Press>
);

/**
 * The label takes the free width. The value may shrink and is cut to one line, so a long choice
 * does not push the chevron out.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48 },
  label: { flex: 1, color: tokens.textColors.tertiary },
  value: { flexShrink: 1, color: tokens.textColors.primary },
});
