import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { headerPill } from './headerPill';

interface Props {
  label: string;
  /** How many filters are on. */
  count: number;
  /** Read in place of `label`. */
  a11y?: string | null;
  onPress: () => void;
}

/** Opens the filters of a screen. */
export function FilterButton({ label, count, a11y, onPress }: Props) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={a11y || label} onPress={onPress} style={buttonStyle}>
      <LeaveIcon name="search" size={16} color={textColors.primary} />
      <Text variant="label" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      {count > 0 && (
        <View style={styles.badge}>
          <Figure size={12} color={textColors.onFill}>
            {count}
          </Figure>
        </View>
      )}
    </Pressable>
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  label: { fontSize: 13, color: textColors.primary },
  badge: {
    minWidth: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: surfaces.trust,
  },
});
const buttonStyle = pressDim(0.7, headerPill);
