/*
 * Offers a press on bare words, without a button's frame; the touch area reaches 10 beyond them on
 * each side.
 */
import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Changes only what assistive technology is told, not the look.
   */
  role?: 'button' | 'link';
}

/** Red words to press, in or under a line of text. */
export const WordButton = ({ label, onPress, disabled = false, role = 'button' }: Props) => (
  <Press
    accessibilityRole={role}
    accessibilityLabel={label}
    disabled={disabled}
    hitSlop={10}
    dim={0.8}
    onPress={onPress}
    style={[styles.button, disabled && styles.off]}
  >
    <Text variant="label" weight="semibold" style={styles.label}>
      {label}
    </Text>
  </Press>
);

/**
 * `alignSelf` keeps the button from stretching across a column, and `flexShrink` keeps a long text
 * beside it from squeezing it.
 */
const styles = StyleSheet.create({
  button: { alignSelf: 'flex-start', flexShrink: 0, paddingVertical: 4 },
  off: { opacity: 0.55 },
  label: { fontSize: 13, color: tokens.textColors.redInk },
});
