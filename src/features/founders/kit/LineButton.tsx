/*
 * Draws an outlined button with an icon over its label, made to stand in a row with others of its
 * kind. While `busy`, a spinner takes the icon's place and presses are blocked, but the label
 * stays. The caller owns both flags; nothing here waits for the work that `onPress` starts.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from './Icon';

interface Props {
  icon: IconName;
  /**
   * Drawn on one line. It is also what is spoken when `a11y` is left out.
   */
  label: string;
  /** What is spoken, when the label is too short for it. */
  a11y?: string;
  onPress: () => void;
  busy?: boolean;
  /**
   * Fades the button, unless it is busy too: with both flags set it keeps its full strength, so
   * the one at work stands out from its blocked neighbours.
   */
  disabled?: boolean;
}

/** One of a row of equal, outlined buttons. */
export const LineButton = ({ icon, label, a11y = label, onPress, busy = false, disabled = false }: Props) => (
  <Press
    accessibilityLabel={a11y}
    aria-busy={busy}
    disabled={disabled || busy}
    dim={0.8}
    onPress={onPress}
    style={[styles.button, disabled && !busy && styles.off]}
  >
    {busy ? (
      <ActivityIndicator size="small" color={tokens.textColors.primary} style={styles.spinner} />
    ) : (
      <Icon name={icon} size={16} color={tokens.textColors.primary} />
    )}
    <Text variant="caption" numberOfLines={1} narrow style={styles.label}>
      {label}
    </Text>
  </Press>
);

/**
 * A basis of 0 with equal growth gives each button the same width however long its label is: three
 * in 320 points with gaps of 10 get (320 - 2 × 10) / 3 = 100.
 */
const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    minWidth: 0,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    paddingVertical: 7,
    paddingHorizontal: 4,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.card,
  },
  off: { opacity: 0.55 },
  // as large as the icon, so that the label keeps its place
  spinner: { height: 16, transform: [{ scale: 0.8 }] },
  label: { textAlign: 'center', color: tokens.textColors.primary },
});
