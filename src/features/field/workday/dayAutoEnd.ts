import { orElse, quietly } from '@/core/async/quietly';
import { baghdadDay, clock as baghdadClock } from '@/core/format/days';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { clock } from '@/platform/clock/clock';

import { signedInId } from '../base/fieldUser';
import { endDayCore } from './day/endDay';
import { getOpenLocalShift, type LocalShiftRow } from './day/localShifts';
import { getOpenLocalVisit } from './localVisits';
import { resumeShiftTracking, stopTrackingTaskOnly } from './route/tracking';

const LAST_MINUTE = '23:59';

/** By Baghdad's clock, whatever zone the phone is set to. */
export function shouldAutoEndDay(day: { shiftStartedAt: string; now: number; hasOpenVisit: boolean }): boolean {
  const start = Date.parse(day.shiftStartedAt);
  if (day.hasOpenVisit || Number.isNaN(start)) return false;
  return baghdadDay(start) === baghdadDay(day.now) ? baghdadClock(day.now) === LAST_MINUTE : day.now > start;
}

const isDue = ({ data }: LocalShiftRow): boolean =>
  shouldAutoEndDay({ shiftStartedAt: data.started_at, now: clock.now(), hasOpenVisit: getOpenLocalVisit() !== null });

/** Also while a check is still busy ending it. False when the phone cannot tell. */
export const isDayOver = (): boolean =>
  orElse(() => {
    const open = getOpenLocalShift();
    return !open || isDue(open);
  }, false);

let isChecking = false;

/** Ends a day that was forgotten, and answers whether it did. Never rejects, and never waits for another check. */
export async function maybeAutoEndDay(): Promise<boolean> {
  if (isChecking) return false;
  isChecking = true;
  try {
    const repId = signedInId();
    const open = repId && !isViewingAs() ? getOpenLocalShift() : null;
    if (!repId || !open || !isDue(open)) return false;
    await endDayCore({ repId, shiftId: open.id, useNullEndCoords: true });
    return true;
  } catch (error) {
    console.warn('[day-auto-end]', error);
    return false;
  } finally {
    isChecking = false;
  }
}

/** Ends a day that was left open, or the recording of one that is over. The recording of one that goes on is taken up. */
export const reconcileDayOnBoot = (): Promise<void> =>
  quietly(async () => {
    if (!getOpenLocalShift()) return stopTrackingTaskOnly();
    if (!(await maybeAutoEndDay()) && !isDayOver()) await resumeShiftTracking();
  });
