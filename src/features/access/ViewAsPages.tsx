import { useNavigationContainerRef } from 'expo-router';
import { useLayoutEffect } from 'react';

import { useViewAs } from '@/core/session/view-as/viewAs';

/** The groups of screens that stand before the app: what is typed there stays. */
const GATES: ReadonlySet<string> = new Set(['(auth)', 'lock', 'setup']);

/**
 * What the screens hold of one employee must not stay for the next, nor the pages on which the router has left each tab.
 * So after a switch the app begins anew. Draws nothing.
 */
export function ViewAsPages(): null {
  const epoch = useViewAs((state) => state.epoch);
  const router = useNavigationContainerRef();
  useLayoutEffect(() => {
    const groups = router.isReady() ? router.getRootState().routes[0]?.state : undefined;
    if (epoch === 0 || !groups) return;
    const gates = groups.routes.filter(({ name }) => GATES.has(name));
    router.dispatch({ type: 'RESET', payload: { routes: [{ name: '(app)' }, ...gates] }, target: groups.key });
  }, [epoch, router]);
  return null;
}
