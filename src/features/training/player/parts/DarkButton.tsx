/*
 * Draws a button that is ready, busy or blocked, and nothing at all without a label. While busy it
 * shows a spinner and takes no presses. While blocked it is grey, and a press goes to `onBlocked`;
 * if there is no such handler, it is truly disabled.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string | null;
  onPress: () => void;
  enabled?: boolean;
  busy?: boolean;
  color?: string;
  ink?: string;
  /** Hears of a tap on the button while it is not enabled. */
  onBlocked?: () => void;
}

const { textColors, flat } = tokens;

/** The player's main button. */
export function DarkButton(props: Props) {
  const { label, onPress, enabled = true, busy = false, onBlocked } = props;
  const { color = flat.charcoal, ink = textColors.onFill } = props;
  if (!label) return null;
  // Undefined when the button is blocked and nobody listens, which is what disables it below.
  const press = enabled ? onPress : onBlocked;
  // Being busy wins over not being enabled: the button keeps its colour, so the light spinner
  // stays visible on it.
  const isGrey = !enabled && !busy;
  return (
    <Press
      dim={0.8}
      accessibilityLabel={label}
      aria-busy={busy}
      // a blocked button stays pressable, and says what it waits for
      {...(busy || !press ? { disabled: true } : { 'aria-disabled': !enabled, onPress: press })}
      style={[styles.button, { backgroundColor: isGrey ? '#E4E4DF' : color }]}
    >
      {busy ? (
        <ActivityIndicator color={textColors.onFill} />
      ) : (
        <Text variant="bodyLarge" weight="bold" style={[styles.label, { color: isGrey ? textColors.tertiary : ink }]}>
          {label}
        </Text>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 54,
    borderRadius: 17,
    paddingHorizontal: 18,
    paddingVertical: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { textAlign: 'center' },
});
