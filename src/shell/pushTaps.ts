import { router } from 'expo-router';

import { openPage } from '@/core/feature/useNav';
import { pushRoute } from '@/core/nav/links';
import { oneShot } from '@/core/nav/oneShot';
import { launchDone } from '@/core/nav/signals';
import { currentTapper } from '@/core/nav/tapper';
import { createTapRouter } from '@/core/nav/tapRouter';

let inFront = oneShot();

/** Whether the app's own screens are in view: behind a gate, a tap waits for them. */
export function setAppInFront(now: boolean): void {
  if (now) inFront.fire();
  else if (inFront.fired()) inFront = oneShot();
}

/** One for the process: the phone tells a tap again to whoever listens anew. */
export const pushTaps = createTapRouter({
  launchDone: { on: (open) => launchDone.on(() => inFront.on(open)) },
  route: (data) => pushRoute(data, currentTapper()),
  navigate: (path) => openPage(router, path),
});
