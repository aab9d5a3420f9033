/*
 * Draws one line with a check mark, a title and a smaller text below it, pressable as a whole. It
 * keeps no state: a tap calls onPress, and the mark changes once the caller passes a new
 * `checked`.
 */
import { StyleSheet, View } from 'react-native';

import { CheckBox } from '@/ui/form/CheckBox';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /**
   * Joined with `meta` into one accessibility label for the row.
   */
  title: string;
  meta: string;
  /**
   * While locked, a lock icon takes the place of the box, and this shows only through the row's
   * selected state.
   */
  checked: boolean;
  /** It cannot be left out. */
  locked?: boolean;
  onPress: () => void;
}

/** One sheet of the workbook. */
export const CheckLine = ({ title, meta, checked, locked = false, onPress }: Props) => (
  <PressRow
    accessibilityRole="checkbox"
    accessibilityLabel={joinA11y(title, meta)}
    selected={checked}
    disabled={locked}
    onPress={onPress}
    style={styles.row}
  >
    {locked ? <LeaveIcon name="lock" size={20} color={tokens.textColors.tertiary} /> : <CheckBox on={checked} />}
    <View style={styles.words}>
      <Text variant="body" style={styles.title}>
        {title}
      </Text>
      <Text variant="caption" weight="regular" style={styles.meta}>
        {meta}
      </Text>
    </View>
  </PressRow>
);

const { primary, secondary } = tokens.textColors;
/**
 * A minimum height and not a fixed one, so the row can grow with its text.
 */
const styles = StyleSheet.create({
  row: { minHeight: 56, paddingHorizontal: 16, paddingVertical: 8 },
  words: { flex: 1, gap: 1 },
  title: { color: primary },
  meta: { color: secondary },
});
