/*
 * Draws a rounded button that shows the current choice, with an optional icon before it and a
 * chevron after it. It holds neither the choice nor the list: the caller passes the finished label
 * and opens the list in `onPress`. `active` turns the colours round and is also passed on as
 * `selected`.
 */
import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from './Icon';

export interface ChoiceChipProps {
  readonly icon?: IconName;
  readonly label: string;
  /** Something else than the usual is chosen. */
  readonly active: boolean;
  readonly onPress: () => void;
}

/** Says what is chosen, and opens the choice. */
export function ChoiceChip({ icon, label, active, onPress }: ChoiceChipProps) {
  // One colour for the icon, the label and the chevron, so that all three stay readable when
  // `active` swaps the background.
  const color = active ? textColors.onFill : textColors.primary;
  return (
    <Press
      accessibilityLabel={label}
      selected={active}
      hitSlop={4}
      dim={0.8}
      onPress={onPress}
      style={[styles.chip, active && styles.active]}
    >
      {icon && <Icon name={icon} size={14} color={color} />}
      <Text variant="caption" numberOfLines={1} style={[styles.label, { color }]}>
        {label}
      </Text>
      <Icon name="chevd" size={12} color={color} />
    </Press>
  );
}

const { textColors, surfaces, line } = tokens;
/**
 * The label stops at 190 points and is cut to one line, so a long choice does not make the chip
 * ever wider.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: line.hair,
    borderRadius: 99,
    backgroundColor: surfaces.card,
  },
  active: { borderColor: textColors.primary, backgroundColor: textColors.primary },
  label: { flexShrink: 1, maxWidth: 190 },
});
