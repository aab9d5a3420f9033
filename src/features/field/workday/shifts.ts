import { useMutation } from '@tanstack/react-query';

import { orElse } from '@/core/async/quietly';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { queryClient } from '@/core/storage/queryCache';

import { demandSignedInId, useFieldUser } from '../base/fieldUser';
import { usePolling } from '../base/usePolling';
import { cachedShift, currentShiftKey, fetchCurrentShift, localShiftToday } from './day/currentShift';
import { endDayCore } from './day/endDay';
import { getOpenLocalShiftToday } from './day/localShifts';
import { startDay } from './day/startDay';

/** Whether a work day of today is open, by the phone's own store. */
export const hasDayToday = (): boolean => getOpenLocalShiftToday() !== null;

/** The day that is open today, or null. */
export function useCurrentShift() {
  const { id } = useFieldUser();
  return useQueryRead({
    queryKey: currentShiftKey(id),
    queryFn: () => fetchCurrentShift(id),
    placeholderData: () => orElse(() => localShiftToday(id), null) ?? undefined,
    enabled: id !== '',
    staleTime: 30_000,
    ...usePolling(60_000),
  });
}

/** It does not ask whether the phone is ready; `WorkDayBar` does. */
export const useStartShift = () => useMutation({ mutationFn: startDay }, queryClient);

function endDay({ shiftId }: { shiftId: string }) {
  const repId = demandSignedInId();
  return endDayCore({ repId, shiftId, cachedShift: cachedShift(repId) });
}

export const useEndShift = () => useMutation({ mutationFn: endDay }, queryClient);
