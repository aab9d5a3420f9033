import { useEffect, useRef } from 'react';

import { useDockContext } from '@/ui/dock/DockProvider';

import { type DockPlacement, focusedLeafKey, type NavState, routeTransition } from './focusedRoute';

/** Takes the dock away on screens that want the whole height, and brings it back with every screen that does not. */
export function useDockRoute(state: NavState, { mode, visible }: DockPlacement): void {
  const dock = useDockContext();
  const leaf = focusedLeafKey(state);
  const before = useRef<{ mode?: string; leaf?: string }>({});
  useEffect(() => {
    const transition = routeTransition(before.current.mode, mode);
    before.current = { mode, leaf };
    dock?.routeHidden.set(!visible);
    if (transition || visible) dock?.dispatch({ type: 'popBack' });
  }, [dock, leaf, mode, visible]);
}
