/*
 * Draws a pressable line with a chat icon and a ready-made label, and hands the link's own
 * `target` back to the caller when it is pressed.
 */
import { StyleSheet } from 'react-native';

import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface CommentsTarget {
  readonly label: string;
  readonly target: string;
  /**
   * Compared with zero and not printed: above zero the line is blue and semibold, at zero it is
   * grey and regular. A number for the reader has to be in `label` already.
   */
  readonly n: number;
}

/** Under a visit's row and never inside it: a button holds no second one. */
export function CommentsLink({ link, onOpen }: { link: CommentsTarget; onOpen: (target: string) => void }) {
  const color = link.n > 0 ? tokens.textColors.blueInk : tokens.textColors.secondary;
  return (
    <PressRow
      accessibilityLabel={link.label}
      hitSlop={4}
      dim={0.6}
      onPress={() => onOpen(link.target)}
      style={styles.row}
    >
      <PulseIcon name="chat" size={16} color={color} />
      <Text variant="caption" weight={link.n > 0 ? 'semibold' : 'regular'} style={{ color }}>
        {link.label}
      </Text>
    </PressRow>
  );
}

const styles = StyleSheet.create({
  row: { gap: 8, minHeight: 40, paddingHorizontal: 14, borderTopWidth: 1, borderTopColor: tokens.line.hair },
});
