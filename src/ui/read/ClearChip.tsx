import { Pressable, StyleSheet } from 'react-native';

import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { headerPill } from './headerPill';

interface Props {
  label: string;
  /** Read in place of `label`. */
  a11y?: string | null;
  onPress: () => void;
}

/** A filter that is on. A press takes it away. */
export function ClearChip({ label, a11y, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={a11y || label}
      hitSlop={4}
      onPress={onPress}
      style={chipStyle}
    >
      <Text variant="label" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <PulseIcon name="cross" size={12} strokeWidth={2.4} color={tokens.textColors.onFill} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: { ...headerPill, backgroundColor: tokens.flat.charcoal, boxShadow: undefined },
  label: { flexShrink: 1, fontSize: 13, color: tokens.textColors.onFill },
});
const chipStyle = pressDim(0.8, styles.chip);
