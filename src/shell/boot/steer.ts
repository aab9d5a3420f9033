import type { Href } from 'expo-router';

import { decideRoute, type GateInputs, type GateRoute, isGateTarget, type Place, requiredGate } from './gateRoute';
import type { RouteBreaker } from './routeBreaker';

/** The unlock screen over a living app: what the employee was doing is still there afterwards. */
export const LOCK_MODAL_OPTIONS = {
  presentation: 'fullScreenModal',
  animation: 'none',
  gestureEnabled: false,
} as const;

export const isWarmLock = (target: string, routedIntoApp: boolean, [group]: readonly string[]): boolean =>
  target === '/(auth)/unlock' && routedIntoApp && group !== '(auth)' && group !== 'lock';

interface Ports {
  router: { push(to: Href): void; replace(to: Href): void; back(): void; canGoBack(): boolean };
  breaker: Pick<RouteBreaker, 'allow'>;
  hasRoutedIntoApp(): boolean;
  /** The group of a screen that may stay. */
  noteRouteGroup(group: string): void;
  abortLaunch(): void;
  record(event: string, data: Readonly<Record<string, string>>): void;
}

/** A link may open a page above the tabs first: what is typed there must outlive a lock as well. */
function groupShown(inputs: GateInputs, [group = '']: readonly string[]): string {
  return requiredGate(inputs) === null && group !== '(auth)' ? '(app)' : group;
}

/** Gives the router one command at most. Answers false when the breaker has refused it: then ask again later. */
export function steer(inputs: GateInputs, place: Place, ports: Ports): boolean {
  const { router, breaker, record } = ports;
  const { segments } = place;
  const target = decideRoute({ ...inputs, ...place });
  if (target === null) {
    ports.noteRouteGroup(groupShown(inputs, segments));
    return true;
  }
  if (isGateTarget(target)) ports.abortLaunch();
  if (!breaker.allow(target)) return false;
  if (target === 'dismiss-lock') {
    record('route.cmd', { target });
    if (router.canGoBack()) router.back();
    else router.replace('/');
    return true;
  }
  const at = segments.join('/') || '-';
  if (isWarmLock(target, ports.hasRoutedIntoApp(), segments)) {
    record('route.cmd', { target: '/lock(push)', at });
    router.push('/lock');
  } else {
    record('route.cmd', { target, at });
    router.replace(target satisfies GateRoute | '/');
  }
  return true;
}
