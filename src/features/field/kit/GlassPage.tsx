import type { PropsWithChildren, ReactNode } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboardBehavior } from '@/ui/form/KeyboardAvoid';
import { Wallpaper } from '@/ui/page/Wallpaper';

interface Props {
  /** Stays below the keyboard: above it there would be no room left for the field. */
  footer?: ReactNode;
}

export const GlassPage = ({ footer, children }: PropsWithChildren<Props>) => (
  <View style={{ flex: 1, paddingTop: useSafeAreaInsets().top }}>
    <Wallpaper />
    <KeyboardAvoidingView behavior={keyboardBehavior()} style={{ flex: 1 }}>
      {children}
    </KeyboardAvoidingView>
    {footer}
  </View>
);
