import { useEffect, useState, useSyncExternalStore } from 'react';

import { mayPass } from './failureOf';
import { lastValue } from './lastValue';
import { useJoinPage } from './pageReads';
import { useEmployeeTurn } from './perOwner';
import { createScreenRead, type ScreenLoad, type ScreenReadState } from './screenRead';
import { useIsLookedAt } from './useInView';
import { useIsLocked } from './useIsLocked';

interface Options {
  readonly enabled?: boolean;
  /** Reads again whenever the screen comes back into view. */
  readonly onFocus?: boolean;
}

export type ScreenRead<Data> = ScreenReadState<Data> &
  Pick<ReturnType<typeof createScreenRead<Data>>, 'refresh' | 'reload' | 'put'>;

/**
 * A read of which nothing is stored. **`load` names what is read**: make it with `useCallback`, since another function
 * is another matter and starts at "loading".
 */
export function useScreenRead<Data>(
  load: ScreenLoad<Data>,
  { enabled = true, onFocus = false }: Options = {},
): ScreenRead<Data> {
  const [readOf] = useState(() => lastValue((of: ScreenLoad<Data>, _turn: object) => createScreenRead(of)));
  const { subscribe, state, resume, refresh, reload, recover, put } = readOf(load, useEmployeeTurn());
  const isLocked = useIsLocked();
  const mayAsk = useIsLookedAt() && enabled && !isLocked;
  useEffect(() => {
    if (mayAsk) resume(onFocus);
  }, [resume, mayAsk, onFocus]);

  const shown = useSyncExternalStore(subscribe, state, state);
  const { phase, failure, receivedAt, refreshing } = shown;
  const hasFailed = failure !== null && mayPass(failure);
  useJoinPage({
    at: receivedAt,
    hasFailed,
    isDue: hasFailed,
    isBusy: phase === 'loading' || refreshing,
    isRefreshing: phase === 'ready' && refreshing,
    mayAsk,
    recover,
    refresh,
  });
  return { ...shown, refresh, reload, put };
}
