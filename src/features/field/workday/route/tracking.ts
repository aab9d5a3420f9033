import { quietly } from '@/core/async/quietly';
import { translate } from '@/core/lang/i18n';
import { isEntitled } from '@/core/session/entitlements';
import { appFacts } from '@/platform/app-facts/appFacts';
import { location } from '@/platform/location/location';

import { allowLocation } from '../positions';
import { getTrackedRep, setCurrentShiftIds, setTrackedRep } from './trackedRep';

/** A phone keeps waking the name that it has registered. */
export const LOCATION_TASK = `${appFacts.id}.background.location`;

/** Twelve hours are then 720 points at most, and they lie in one stored value. */
const ROUTE = { accuracy: 'high', everyMs: 60_000, everyMetres: 50 } as const;

type Started =
  | { readonly ok: true }
  | { readonly ok: false; readonly reason: 'not-entitled' | 'foreground-denied' | 'tracking-unavailable' };

function record(): Promise<void> {
  const notice = { title: translate('workDay.notice.title'), body: translate('workDay.notice.body') };
  return location.startUpdates(LOCATION_TASK, { ...ROUTE, notice });
}

/**
 * After the phone has ended the app during the day. By itself the recording only goes on while the app is in view, and
 * forgets its pace. Never rejects.
 */
export const resumeShiftTracking = (): Promise<void> =>
  quietly(async () => {
    if (await location.hasUpdates(LOCATION_TASK)) await record();
  });

/** The day and its ids stay as they are. Never rejects. */
export const stopTrackingTaskOnly = (): Promise<void> =>
  quietly(async () => {
    if (await location.hasUpdates(LOCATION_TASK)) await location.stopUpdates(LOCATION_TASK);
  });

/** The end of the phone's day clears its ids. */
export const stopShiftTracking = stopTrackingTaskOnly;

export async function startShiftTracking(day: {
  readonly shiftId: string | null;
  readonly shiftClientUuid: string | null;
  readonly repId: string;
}): Promise<Started> {
  if (!isEntitled('crm')) return { ok: false, reason: 'not-entitled' };
  const { shiftId, shiftClientUuid, repId } = day;
  setCurrentShiftIds(repId, { shiftId: shiftId || null, ...(shiftClientUuid ? { shiftUuid: shiftClientUuid } : {}) });
  setTrackedRep(repId);
  try {
    if (!(await allowLocation())) return { ok: false, reason: 'foreground-denied' };
    await stopTrackingTaskOnly();
    await record();
    if (getTrackedRep() === repId) return { ok: true };
    await stopTrackingTaskOnly(); // signed out meanwhile, when there was nothing to stop yet
  } catch (error) {
    console.warn('[shift] route recording unavailable on this build:', error);
  }
  return { ok: false, reason: 'tracking-unavailable' };
}
