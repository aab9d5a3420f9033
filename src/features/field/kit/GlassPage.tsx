import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboardBehavior } from '@/ui/form/KeyboardAvoid';
import { Wallpaper } from '@/ui/page/Wallpaper';

export const GlassPage = ({ children }: PropsWithChildren) => (
  <View style={{ flex: 1, paddingTop: useSafeAreaInsets().top }}>
    <Wallpaper />
    <KeyboardAvoidingView behavior={keyboardBehavior()} style={{ flex: 1 }}>
      {children}
    </KeyboardAvoidingView>
  </View>
);
