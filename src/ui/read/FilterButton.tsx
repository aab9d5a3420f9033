import { StyleSheet, View } from 'react-native';

import { Chip } from '@/ui/form/Chip';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Figure } from '@/ui/text/Figure';
import { tokens } from '@/ui/theme/tokens';

import { HEADER_CHIP } from './headerPill';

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
    <Chip
      accessibilityRole="button"
      accessibilityLabel={a11y || label}
      label={label}
      skin={HEADER_CHIP}
      dim={0.7}
      onPress={onPress}
      before={<LeaveIcon name="search" size={16} color={textColors.primary} />}
      after={
        count > 0 && (
          <View style={styles.badge}>
            <Figure fixed size={12} color={textColors.onFill}>
              {count}
            </Figure>
          </View>
        )
      }
    />
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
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
