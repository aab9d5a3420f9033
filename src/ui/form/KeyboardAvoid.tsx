import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, type StyleProp, View, type ViewStyle } from 'react-native';

import { FormScope } from './FormScope';

/** The same on every platform: the covered part becomes padding. */
export const keyboardBehavior = (_platform?: string) => 'padding' as const;

/** Fills its parent and makes room for the keyboard at its own bottom. What is in it counts as one form. */
export function KeyboardAvoid({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
  return (
    <KeyboardAvoidingView behavior={keyboardBehavior()} style={{ flex: 1 }}>
      {/* on the phone the view around this one overwrites its own bottom padding */}
      <View style={[{ flex: 1 }, style]}>
        <FormScope>{children}</FormScope>
      </View>
    </KeyboardAvoidingView>
  );
}
