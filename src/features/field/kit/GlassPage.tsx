import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Wallpaper } from '@/ui/page/Wallpaper';

export const GlassPage = ({ children }: PropsWithChildren) => (
  <View style={{ flex: 1, paddingTop: useSafeAreaInsets().top }}>
    <Wallpaper />
    {children}
  </View>
);
