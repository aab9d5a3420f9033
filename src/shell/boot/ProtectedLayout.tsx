import { useGlobalSearchParams, useRouter, useSegments } from 'expo-router';
import { type PropsWithChildren, useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { useRoutedIntoApp } from '@/core/launch/useRoutedIntoApp';
import { useAppLocked } from '@/core/lock/lockStore';
import { useBootDecision } from '@/core/nav/useBootDecision';
import { ViewAsLayer } from '@/features/access/ViewAsLayer';
import { appState } from '@/platform/app-state/appState';
import { SheetsHidden } from '@/ui/sheet/SheetsHidden';
import { hidden } from '@/ui/theme/hidden';

import { BootBarrier } from './BootBarrier';
import { useGateInputs, useRequiredGate } from './gateInputs';
import { decideRoute } from './gateRoute';
import { protectedMayMount, watchBarrier } from './watchBarrier';

/** Around every group of signed-in screens: they are there only while nothing stands before them. */
export function ProtectedLayout({ children }: PropsWithChildren) {
  const decision = useBootDecision();
  const gate = useRequiredGate();
  const routedIntoApp = useRoutedIntoApp();
  const mayMount = protectedMayMount({ decision, gate, routedIntoApp });
  const isAtGate = useIsAtGate();
  const router = useRouter();

  useEffect(() => {
    if (mayMount || isAtGate) return undefined;
    return watchBarrier({ decision, gate, routedIntoApp, reroute: (target) => router.replace(target) });
  }, [mayMount, isAtGate, decision, gate, routedIntoApp, router]);

  const appLocked = useAppLocked();
  const isInUse = useSyncExternalStore(appState.subscribe, appState.current) === 'active';
  if (!mayMount) return <BootBarrier />;
  return (
    <SheetsHidden value={appLocked || !isInUse}>
      {/* forms stay mounted behind the lock, whose screen slides in a moment later */}
      <View {...hidden(appLocked)} style={{ flex: 1, opacity: appLocked ? 0 : 1 }}>
        <ViewAsLayer>{children}</ViewAsLayer>
      </View>
    </SheetsHidden>
  );
}

/** These screens may lie below the gate screen: leading there again would empty what somebody types into it. */
function useIsAtGate(): boolean {
  const segments: readonly string[] = useSegments();
  const { mode } = useGlobalSearchParams();
  const inputs = useGateInputs();
  return decideRoute({ ...inputs, segments, mode: typeof mode === 'string' ? mode : null }) === null;
}
