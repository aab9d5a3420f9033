import '@/global.css'; // the class names
import { Stack } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useSyncExternalStore } from 'react';

import { directionReady } from '@/core/lang/language';
import { GROUP_ENTRY_OPTIONS } from '@/core/launch/launchMarks';
import { ViewAsPages } from '@/features/access/ViewAsPages';
import { PhotoWatermarker } from '@/features/field/PhotoWatermarker';
import { PrivacyShield } from '@/ui/page/PrivacyShield';
import { AskHost } from '@/ui/sheet/AskHost';
import { useFonts } from '@/ui/text/useFonts';
import { tokens } from '@/ui/theme/tokens';

import { AuthGate } from './boot/AuthGate';
import { ErrorBoundary } from './boot/ErrorBoundary';
import { setTreeRendered } from './boot/foregroundHide';
import { LaunchLayer } from './boot/LaunchLayer';
import { rootMayRender, splashFailsafe } from './boot/splashFailsafe';
import { startApp } from './boot/startApp';
import { LOCK_MODAL_OPTIONS } from './boot/steer';
import { DirectionRoot } from './DirectionRoot';
import { FoundersLanding } from './founders/FoundersLanding';
import { PushTapLayer } from './PushTapLayer';
import { UpdateGate } from './updates/UpdateGate';

/** Nothing is drawn before the letters are there and the layout has its direction: it would only jump. */
export function Root() {
  useEffect(startApp, []);
  return useMayRender() ? <App /> : null;
}

function useMayRender(): boolean {
  const fonts = useFonts();
  const rtlReady = useSyncExternalStore(directionReady.on, directionReady.fired);
  const forced = useSyncExternalStore(splashFailsafe.subscribe, splashFailsafe.forced);
  const fontsLoaded = fonts === 'loaded';
  const fontError = fonts === 'failed';
  const mayRender = rootMayRender({ rtlReady, fontsLoaded, fontError, forced });
  useEffect(() => {
    splashFailsafe.setFacts({ rtlReady, fontsLoaded, fontError });
    if (!mayRender) return;
    splashFailsafe.markReady();
    setTreeRendered(true);
  }, [rtlReady, fontsLoaded, fontError, mayRender]);
  return mayRender;
}

function App() {
  return (
    <ErrorBoundary>
      <DirectionRoot>
        <StatusBar style="dark" />
        <Stack
          screenOptions={{
            ...GROUP_ENTRY_OPTIONS,
            headerShown: false,
            contentStyle: { backgroundColor: tokens.surfaces.canvas },
          }}
        >
          {/* one only: a link out of a screen above the tabs would put a second set of them on top */}
          <Stack.Screen name="(app)" dangerouslySingular />
          <Stack.Screen name="founders" dangerouslySingular />
          <Stack.Screen name="lock" options={LOCK_MODAL_OPTIONS} />
        </Stack>
        <AskHost />
        <PhotoWatermarker />
        <AuthGate />
        <ViewAsPages />
        <PushTapLayer />
        <FoundersLanding />
        <UpdateGate />
        <LaunchLayer />
        <PrivacyShield />
      </DirectionRoot>
    </ErrorBoundary>
  );
}
