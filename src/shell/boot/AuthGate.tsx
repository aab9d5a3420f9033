import { useGlobalSearchParams, useRootNavigationState, useRouter, useSegments } from 'expo-router';
import { useEffect } from 'react';

import { launchMachine } from '@/core/launch/launch';
import { hasRoutedIntoApp, noteRouteGroup } from '@/core/launch/launchMarks';
import { launchMetrics } from '@/core/launch/launchMetrics';
import { useBootDecision } from '@/core/nav/useBootDecision';
import { boxRecord } from '@/core/report/blackbox';
import { reportStall, setReporterScreen } from '@/core/report/stalls';
import { clock } from '@/platform/clock/clock';

import { useGateInputs } from './gateInputs';
import { COOLDOWN_MS, createRouteBreaker } from './routeBreaker';
import { steer } from './steer';

const breaker = createRouteBreaker({
  onTrip(trip) {
    boxRecord('route.loop_breaker', trip);
    reportStall('route.loop_breaker', trip);
  },
});

/** Nobody has to sign in for them. A release has none. */
const DEV_PAGES = 'dev';

type RootState = ReturnType<typeof useRootNavigationState>;

/** Whether the router shows a screen already: before, it takes no command. */
export const rootHasChild = (root: RootState | undefined): boolean => Boolean(root?.key && root.routes.length > 0);

/** Leads people to the screen that they have to pass, and from there into the app. Draws nothing. */
export function AuthGate(): null {
  const router = useRouter();
  const segments: readonly string[] = useSegments();
  const { mode } = useGlobalSearchParams();
  const hasChild = rootHasChild(useRootNavigationState());
  const inputs = useGateInputs();
  const decision = useBootDecision();

  const isFree = segments[0] === DEV_PAGES && !inputs.signedIn;
  const isReady = decision === 'decided' && !isFree;
  const place = typeof mode === 'string' ? mode : null;

  useEffect(() => setReporterScreen(segments.join('/')), [segments]);
  useEffect(() => {
    if (!isReady) return undefined;
    if (!hasChild) {
      boxRecord('route.wait_child');
      return undefined;
    }
    launchMetrics.mark('route_decided');
    const abortLaunch = launchMachine.abort;
    const ports = { router, breaker, hasRoutedIntoApp, noteRouteGroup, abortLaunch, record: boxRecord };
    let cancelRetry = () => {};
    function go(): void {
      if (!steer(inputs, { segments, mode: place }, ports)) cancelRetry = clock.after(COOLDOWN_MS, go);
    }
    go();
    return () => cancelRetry();
  }, [isReady, hasChild, inputs, segments, place, router]);

  return null;
}
