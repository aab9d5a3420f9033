/*
 * Draws a small pill button whose ink and fill come from its tone. While busy it shows a spinner
 * beside the label and takes no presses.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/tones';

interface Props {
  label: string;
  /** What is spoken, when the label is too short for it. */
  a11y?: string;
  tone: 'ok' | 'bad';
  onPress: () => void;
  busy?: boolean;
  disabled?: boolean;
}

/**
 * The label is also what is spoken unless a11y is given. Busy blocks the button just as disabled
 * does, but only a button that is disabled and not busy is faded, so the spinner keeps its full
 * color.
 */
export function SmallButton({ label, a11y = label, tone, onPress, busy = false, disabled = false }: Props) {
  const { ink, fill } = TONES[tone];
  return (
    <Press
      accessibilityLabel={a11y}
      aria-busy={busy}
      disabled={disabled || busy}
      hitSlop={8}
      dim={0.8}
      onPress={onPress}
      style={[styles.button, { backgroundColor: fill }, disabled && !busy && styles.off]}
    >
      {busy && <ActivityIndicator size="small" color={ink} />}
      <Text variant="caption" weight="bold" style={{ color: ink }}>
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 14,
    borderRadius: 99,
  },
  off: { opacity: 0.55 },
});
