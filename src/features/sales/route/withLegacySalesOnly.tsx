import type { ComponentType } from 'react';

import { useAuthStore } from '@/core/session/sessionStore';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';

import { isLegacySession, SALES_FALLBACK } from './salesRouteDecision';

/** For a page that only sessions of the older sign-in have. It decides anew at every draw. */
export function withLegacySalesOnly<Props extends object>(Screen: ComponentType<Props>) {
  function Guarded(props: Props) {
    const kind = useAuthStore((state) => state.sessionKind);
    return isLegacySession(kind) ? <Screen {...props} /> : <LeaveHome to={SALES_FALLBACK} />;
  }
  Guarded.displayName = `withLegacySalesOnly(${Screen.displayName || Screen.name || 'Screen'})`;
  return Guarded;
}
