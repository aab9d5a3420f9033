import type { PathSource } from '@/core/feature/pathSource';
import { useCtx } from '@/core/feature/useCtx';
import { useHeld } from '@/core/feature/useHeld';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { usePathContext } from '@/core/feature/usePathRead';

import type { EventsBootstrap } from '../rights';
import { realEventsSources } from './sources';

function useBase<Served>(source: PathSource<EventsBootstrap, Served>) {
  // held, so that a form is still there after a long time in the camera
  const context = useHeld(usePathContext(source));
  return {
    source,
    ctx: useCtx(useNow()),
    nav: useNav(false, '/services'),
    /** Null until the app was unlocked once. */
    served: context.gated ? null : context.served,
    boot: context.gated ? null : context.boot,
  };
}

export const useEventsBase = () => useBase(realEventsSources().events);
export const useActivitiesBase = () => useBase(realEventsSources().activities);

export type EventsBase = ReturnType<typeof useEventsBase>;
export type ActivitiesBase = ReturnType<typeof useActivitiesBase>;
