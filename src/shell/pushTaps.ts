import { router } from 'expo-router';

import { openPage } from '@/core/feature/useNav';
import { pushRoute } from '@/core/nav/links';
import { oneShot } from '@/core/nav/oneShot';
import { launchDone } from '@/core/nav/signals';
import { currentTapper } from '@/core/nav/tapper';
import { createTapRouter } from '@/core/nav/tapRouter';
import { isViewingAs, requestExitViewAs } from '@/core/session/view-as/viewAs';
import { frames } from '@/platform/frames/frames';

let inFront = oneShot();

/** Whether the app's own screens are in view: behind a gate, a tap waits for them. */
export function setAppInFront(now: boolean): void {
  if (now) inFront.fire();
  else if (inFront.fired()) inFront = oneShot();
}

/** A notification is the owner's own: in the app that they look at it would open with that person's rights. */
function inOwnApp(open: () => void): void {
  if (!isViewingAs()) return open();
  // the way back also clears the pages, in the next frame
  void requestExitViewAs().then(() => frames.next(open));
}

/** One for the process: the phone tells a tap again to whoever listens anew. */
export const pushTaps = createTapRouter({
  launchDone: { on: (open) => launchDone.on(() => inFront.on(() => inOwnApp(open))) },
  route: (data) => pushRoute(data, currentTapper()),
  navigate: (path) => openPage(router, path),
});
