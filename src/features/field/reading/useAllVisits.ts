import { useLayoutEffect, useReducer, useState, useSyncExternalStore } from 'react';

import { useJoinPage } from '@/core/feature/pageReads';
import { useIsLookedAt, useWhileInView } from '@/core/feature/useInView';
import { usePathContext } from '@/core/feature/usePathRead';

import { useFieldSource } from './fieldSource';
import { type AllVisits, LOADING, walkVisits } from './walkVisits';

export interface AllVisitsState extends AllVisits {
  refresh(): void;
}

/** Somebody's visits from one day to another, without an id one's own. They are read again after a change. */
export function useAllVisits(from: string, to: string, employeeId: string | null = null): AllVisitsState {
  const source = useFieldSource();
  const context = usePathContext(source);
  const [pulls, refresh] = useReducer((count: number) => count + 1, 0);
  const generation = useSyncExternalStore(source.subscribe, source.generation, source.generation);
  const turn = useWhileInView(`${pulls}|${generation}`);
  const subject = context.gated ? null : [context.owner, context.served.visits, from, to, employeeId].join('|');

  const [shown, show] = useState({ subject, turn, visits: LOADING });
  // before the first frame, which then has the stored rows already
  useLayoutEffect(
    () =>
      subject === null
        ? undefined
        : walkVisits(
            source,
            from,
            to,
            (visits) =>
              show((last) => {
                const isRetry = visits === LOADING && last.subject === subject && last.visits.status === 'error';
                return { subject, turn, visits: isRetry ? { ...last.visits, refreshing: true } : visits };
              }),
            employeeId,
          ),
    [source, subject, from, to, employeeId, turn],
  );
  const visits = shown.subject === subject ? shown.visits : LOADING;
  const hasFailed = visits.status === 'error' || visits.incomplete;
  useJoinPage({
    at: null, // the page tells by itself that they may be old
    hasFailed,
    isDue: hasFailed,
    isBusy: visits.refreshing || visits.status === 'loading',
    isRefreshing: visits.refreshing && visits.status === 'ready',
    mayAsk: useIsLookedAt() && !context.gated,
    recover: async () => refresh(),
    refresh,
  });
  return { ...visits, refresh };
}
