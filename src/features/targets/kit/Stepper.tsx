/*
 * Takes a number of pieces by key or by steps of one. While somebody types, the raw text is kept
 * here and shown in place of `value`, and each key reports a figure to the owner at once.
 * `atFocus` holds the figure that counts when the text cannot be read. The notes to `endTyping`
 * let a button outside hold back until that figure has been seen.
 */
import { useEffect, useRef, useState } from 'react';
import { type AccessibilityActionEvent, Platform, StyleSheet, TextInput, View, type ViewProps } from 'react-native';

import { MINUS } from '@/core/format/numbers';
import { Press } from '@/ui/button/Press';
import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { stepperA11y } from '@/ui/read/controlA11y';
import { resolveTextStyle } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { clampPieces, parsePieces, type Pieces } from '../pieces';
import { noteTyped, noteTypingEnded } from './endTyping';

interface Props {
  /** What the pieces are of. */
  label: string;
  value: Pieces;
  onChange: (value: Pieces) => void;
  /** How a typed text is read. */
  parse?: (text: string) => Pieces | 'invalid';
  disabled?: boolean;
}

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/**
 * Pieces to type, or to change by one. Every key counts at once: on a phone, a tap on "Save" does not end the typing.
 * A text that is no number puts back what the field held before (see `endTyping`).
 */
export function Stepper({ label, value, onChange, parse = parsePieces, disabled = false }: Props) {
  // Null means that nobody is typing and `value` is shown.
  const [typed, setTyped] = useState<string | null>(null);
  const atFocus = useRef(value);
  const accessory = useDoneAccessory(false, 'number-pad');
  // `??` and not `||`: a field emptied by hand is '' and must stay empty, not jump back to the old
  // figure.
  const shown = typed ?? (value === null ? '' : String(value));

  function step(delta: 1 | -1): void {
    setTyped(null);
    // An empty field steps from 0, so with `value` null "+" hands 1 to `clampPieces`.
    const next = clampPieces((value ?? 0) + delta);
    // Unreadable text typed after a step goes back to the stepped figure, not to the one from
    // before it.
    atFocus.current = next;
    onChange(next);
  }
  function type(text: string): void {
    setTyped(text);
    const pieces = parse(text);
    noteTyped(pieces !== 'invalid');
    // With 176 at focus, typing "12" reports 12. If the text then becomes unreadable, 176 is
    // reported, not 12.
    onChange(pieces === 'invalid' ? atFocus.current : pieces);
  }
  function ended(): void {
    // With the text gone the field shows `value` again, which is where a figure put back becomes
    // visible.
    setTyped(null);
    noteTypingEnded();
  }
  // Runs as the cleanup. A field that goes away while unreadable would otherwise leave the note
  // open without end, and hold up a later press elsewhere.
  useEffect(() => noteTypingEnded, []);
  // a browser's slider may hold no buttons; there the three parts speak for themselves
  const whole: ViewProps =
    Platform.OS === 'web' || disabled
      ? {}
      : {
          ...stepperA11y(label, value),
          accessibilityActions: ACTIONS,
          // `ACTIONS` offers two names, so what is not an increment is a decrement.
          onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
            step(nativeEvent.actionName === 'increment' ? 1 : -1),
        };
  // With 5 more on each side, the 36 wide button takes taps over 46.
  const button = (sign: string, delta: 1 | -1) => (
    <Press
      accessibilityLabel={`${label} ${sign}`}
      disabled={disabled}
      hitSlop={5}
      dim={0.6}
      onPress={() => step(delta)}
      style={styles.button}
    >
      <Text fixed variant="heading" style={disabled ? styles.off : styles.ink}>
        {sign}
      </Text>
    </Press>
  );
  return (
    <View {...whole} style={styles.line}>
      {button(MINUS, -1)}
      <TextInput
        {...accessory}
        accessibilityLabel={label}
        keyboardType="number-pad"
        editable={!disabled}
        value={shown}
        onFocus={() => void (atFocus.current = value)}
        onChangeText={type}
        onBlur={ended}
        selectTextOnFocus
        maxFontSizeMultiplier={1.2}
        style={[styles.field, FIGURE, disabled && styles.off]}
      />
      {button('+', 1)}
    </View>
  );
}

const { surfaces, textColors, line, control } = tokens;
/**
 * A `TextInput` does not pass through `Text`, so the style of the figures is resolved by hand,
 * once for all fields.
 */
const { fontFamily, fontSize } = resolveTextStyle({ variant: 'fieldFigure', children: '0' }) ?? {};
const FIGURE = { fontFamily, fontSize };
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  button: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: surfaces.sunken,
  },
  field: {
    width: 66,
    height: 42,
    padding: 0,
    textAlign: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: line.hair,
    color: textColors.primary,
  },
  ink: { color: textColors.primary },
  off: { color: control.disabledInk },
});
