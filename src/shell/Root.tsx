import '@/global.css'; // the class names
import { Stack } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useSyncExternalStore } from 'react';

import { directionReady } from '@/core/lang/language';
import { useFonts } from '@/ui/text/useFonts';
import { tokens } from '@/ui/theme/tokens';

import { DirectionRoot } from './DirectionRoot';

/** Nothing is drawn before the letters are there and the layout has its direction: it would only jump. */
export function Root() {
  const fonts = useFonts();
  const ready = useSyncExternalStore(directionReady.on, directionReady.fired);
  if (!ready || fonts === 'loading') return null;
  return (
    <DirectionRoot>
      <StatusBar style="dark" />
      <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: tokens.surfaces.canvas } }} />
    </DirectionRoot>
  );
}
