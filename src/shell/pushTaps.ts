import { router } from 'expo-router';

import { manifestResolves, pushRoute } from '@/core/nav/links';
import { oneShot } from '@/core/nav/oneShot';
import { originHref } from '@/core/nav/originTab';
import { resolveUrl } from '@/core/nav/resolveUrl';
import { launchDone } from '@/core/nav/signals';
import { createTapRouter } from '@/core/nav/tapRouter';
import { isEntitled } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { readCachedBootstrap } from '@/core/storage/storedBootstrap';

interface BootstrapPart {
  readonly served_capabilities?: readonly unknown[];
  readonly employee?: { readonly is_founder?: unknown };
}

/** The screen behind a notification, for the employee who taps it. */
function routeOf(data: unknown): string | null {
  const { served_capabilities: capabilities, employee } = (readCachedBootstrap().body ?? {}) as BootstrapPart;
  const crmActive = isEntitled('crm');
  return pushRoute(data, {
    crmActive,
    isFounder: employee?.is_founder === true,
    sessionKind: useAuthStore.getState().sessionKind === 'card' ? 'card' : 'legacy',
    serves: (name) => capabilities?.includes(name) ?? false,
    // with this right, every guard of the app lets people in
    resolves: (path) => manifestResolves(path, crmActive, resolveUrl),
  });
}

let inFront = oneShot();

/** Whether the app's own screens are in view: behind a gate, a tap waits for them. */
export function setAppInFront(now: boolean): void {
  if (now) inFront.fire();
  else if (inFront.fired()) inFront = oneShot();
}

/** One for the process: the phone tells a tap again to whoever listens anew. */
export const pushTaps = createTapRouter({
  launchDone: { on: (open) => launchDone.on(() => inFront.on(open)) },
  route: routeOf,
  navigate: (path) => router.push(originHref(path)),
});
