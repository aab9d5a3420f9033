import type { Href } from 'expo-router';
import type { ComponentType } from 'react';

import { useCrmRedirect, useFieldRedirect } from '@/core/nav/routeGuards';

import { LeaveHome } from './LeaveHome';

/** Decides while it draws, so that a screen never mounts for somebody whom it is not for. */
export const guardWith =
  (name: string, useRedirect: () => Href | null) =>
  <Props extends object>(Screen: ComponentType<Props>) => {
    function Guarded(props: Props) {
      const target = useRedirect();
      return target ? <LeaveHome to={target} /> : <Screen {...props} />;
    }
    Guarded.displayName = `${name}(${Screen.displayName || Screen.name || 'Screen'})`;
    return Guarded;
  };

/** For screens of field work. */
export const withFieldRouteGuard = guardWith('withFieldRouteGuard', useFieldRedirect);
/** For screens that need the "crm" entitlement. */
export const withCrmGuard = guardWith('withCrmGuard', useCrmRedirect);
