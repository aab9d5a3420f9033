import { useEffect } from 'react';
import type { StoreApi } from 'zustand';

import { useInView } from './useInView';

/** What the employee has chosen, and what outlasts the screen: the server may refuse it tomorrow. */
export interface Choice {
  /** Something other than what everybody begins with. */
  isMade(): boolean;
  reset(): void;
}

/** Of a store as `perOwner(() => createStore(…))` keeps one. */
export const choiceIn = <State>({ getState, getInitialState, setState }: StoreApi<State>): Choice => ({
  isMade: () => getState() !== getInitialState(),
  reset: () => setState(getInitialState(), true),
});

/**
 * A read was refused under a choice: drops it. (That a record is not there says nothing against one.) True until the read
 * is about something else, so that the page waits for that answer before it leads home.
 */
export function useDropRefused(choice: Choice | undefined, isRefused: boolean): boolean {
  // a page below this one must not take back what is chosen here
  const isInView = useInView();
  const drops = choice !== undefined && isRefused && isInView && choice.isMade();
  useEffect(() => {
    if (drops) choice?.reset();
  }, [drops, choice]);
  return drops;
}
