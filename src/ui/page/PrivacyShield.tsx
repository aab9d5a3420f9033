import { useSegments } from 'expo-router';
import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useRoutedIntoApp } from '@/core/launch/useRoutedIntoApp';
import { useAppLocked } from '@/core/lock/lockStore';
import { shieldVisible } from '@/core/lock/shieldVisible';
import { useAuthStore } from '@/core/session/sessionStore';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { appState } from '@/platform/app-state/appState';
import { BrandLogo } from '@/ui/icon/BrandLogo';
import { tokens } from '@/ui/theme/tokens';

/** Covers everything while the signed-in app is out of use or locked. Drawn once, after all screens. */
export function PrivacyShield() {
  const [group]: readonly string[] = useSegments();
  const isAuthenticated = useAuthStore((session) => session.isAuthenticated);
  const isSignedOut = useVaultStatus(({ signedOut }) => signedOut !== null);
  const isVisible = shieldVisible({
    signedIn: isAuthenticated && !isSignedOut,
    appState: useSyncExternalStore(appState.subscribe, appState.current),
    appLocked: useAppLocked(),
    routedIntoApp: useRoutedIntoApp(),
    onLockModal: group === 'lock',
    onAuthScreen: group === '(auth)',
  });
  if (!isVisible) return null;
  return (
    <View aria-modal importantForAccessibility="yes" style={[StyleSheet.absoluteFill, styles.cover]}>
      <BrandLogo height={64} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.surfaces.canvas,
  },
});
