import { useLayoutEffect, useReducer, useState, useSyncExternalStore } from 'react';

import { useWhileInView } from '@/core/feature/useInView';
import { usePathContext } from '@/core/feature/usePathRead';
import { useIsOnline } from '@/core/sync/syncStore';

import { useFieldSource } from './fieldSource';
import { type AllVisits, LOADING, walkVisits } from './walkVisits';

export interface AllVisitsState extends AllVisits {
  refresh(): void;
}

/** Somebody's visits from one day to another, without an id one's own. They are read again after a change, and when the signal returns. */
export function useAllVisits(from: string, to: string, employeeId: string | null = null): AllVisitsState {
  const source = useFieldSource();
  const context = usePathContext(source);
  const [pulls, refresh] = useReducer((count: number) => count + 1, 0);
  const generation = useSyncExternalStore(source.subscribe, source.generation, source.generation);
  const turn = useWhileInView(`${pulls}|${generation}|${useIsOnline()}`);
  const subject = context.gated ? null : [context.owner, context.served.visits, from, to, employeeId].join('|');

  const [shown, show] = useState({ subject, turn, visits: LOADING });
  // before the first frame, which then has the stored rows already
  useLayoutEffect(
    () =>
      subject === null
        ? undefined
        : walkVisits(source, from, to, (visits) => show({ subject, turn, visits }), employeeId),
    [source, subject, from, to, employeeId, turn],
  );
  return { ...(shown.subject === subject ? shown.visits : LOADING), refresh };
}
