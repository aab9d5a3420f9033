import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, type StyleProp, type ViewStyle } from 'react-native';

/** The same on every platform: the covered part becomes padding. */
export const keyboardBehavior = (_platform?: string) => 'padding' as const;

/** Fills its parent and makes room for the keyboard at its own bottom. */
export function KeyboardAvoid({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
  return (
    <KeyboardAvoidingView behavior={keyboardBehavior()} style={[{ flex: 1 }, style]}>
      {children}
    </KeyboardAvoidingView>
  );
}
