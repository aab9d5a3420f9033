import { orElse } from '@/core/async/quietly';
import { recordOf, textOf } from '@/core/feature/parse';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { storage } from '@/core/storage/storage';

import { generalJson } from '../store/generalJson';

const TRACKED_KEY = 'tarvo-tracked-rep';

/** The id of the employee whose route is being recorded. */
export const getTrackedRep = (): string | null => orElse(() => storage.getString(TRACKED_KEY) || null, null);
export const setTrackedRep = (employeeId: string): void => storage.set(TRACKED_KEY, employeeId);
export const clearTrackedRep = (): void => void storage.remove(TRACKED_KEY);

export interface ShiftIds {
  /** The server's. */
  readonly shiftId: string | null;
  readonly shiftUuid: string | null;
}

const idsOf = (value: unknown): ShiftIds => {
  const { shiftId, shiftUuid } = recordOf(value);
  return { shiftId: textOf(shiftId), shiftUuid: textOf(shiftUuid) };
};
const stored = (repId: string | null) => generalJson('tarvo-current-shift', repId, idsOf);

export const getCurrentShiftIds = (repId = getTrackedRep()): ShiftIds => (repId && stored(repId).get()) || idsOf(null);

export const setCurrentShiftIds = (repId: string, ids: Partial<ShiftIds>): void =>
  void stored(repId).set({ ...getCurrentShiftIds(repId), ...ids });

/** A new day, which the server does not know yet. */
export const setCurrentShiftUuid = (shiftUuid: string): void =>
  void stored(getOfflineOwner()).set({ shiftId: null, shiftUuid });

export const setCurrentShiftServerId = (shiftId: string, ownerId: string): void =>
  setCurrentShiftIds(ownerId, { shiftId });

export const clearCurrentShift = (): void => stored(getOfflineOwner()).remove();
