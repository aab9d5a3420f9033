import { quietly } from '@/core/async/quietly';
import { isEntitled } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { kvMode } from '@/core/storage/storage';
import { restoreHeadlessSession } from '@/core/sync/backgroundSync';
import type { LocationWake } from '@/platform/location/port';

import { onReorderFix, showNearby } from '../../clientbook/reorderPack';
import { onFix, showCloseCallReminder } from '../callWatch';
import { isDayOver, maybeAutoEndDay } from '../dayAutoEnd';
import { gpsPointOf } from '../positions';
import { recordFixes } from '../route/pings';
import { getTrackedRep } from '../route/trackedRep';
import { stopTrackingTaskOnly } from '../route/tracking';

/** One wake of the route recording, often in a process without screens. It sends no points itself. */
export async function onLocationWake({ positions, error }: LocationWake): Promise<void> {
  // between a restart and the first unlock nothing can be read, and that is no loss of the right to field work
  if (kvMode() === 'memory') return;
  // the rights on show are those of the person viewed; the route is still the viewer's
  if (!isViewingAs()) {
    if (!isEntitled('crm')) return stopTrackingTaskOnly();
    if (!useAuthStore.getState().refreshToken) await quietly(restoreHeadlessSession);
    // bringing the session back starts a check of its own, which may be the one that ends the day
    if ((await maybeAutoEndDay()) || isDayOver()) return;
  }
  if (error) return console.warn('[location-task]', error);
  const repId = getTrackedRep();
  if (!repId || positions.length === 0) return;

  recordFixes(repId, positions);
  const fixes = positions.map(gpsPointOf);
  for (const fix of fixes) {
    const left = onFix(repId, fix);
    if (left) await showCloseCallReminder(left);
  }
  const newest = fixes.at(-1);
  const due = newest && onReorderFix(repId, newest);
  if (due) await showNearby(due);
}
