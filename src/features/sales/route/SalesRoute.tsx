import { useLocalSearchParams } from 'expo-router';
import type { ComponentType, ReactNode } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { useAuthStore } from '@/core/session/sessionStore';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';

import type { Capability } from '../capabilities';
import { useSalesContext } from '../useSalesContext';
import { SALES_FALLBACK, salesRouteDecision } from './salesRouteDecision';

interface Props {
  /** Of a list, any one is enough. */
  cap: Capability | readonly Capability[];
  legacy?: ComponentType | null;
  /** It stays behind the lock with all that was typed, and reads its context and record through `useHeld`. */
  isForm?: boolean;
  children?: ReactNode;
}

/** Around every screen that sales rights govern. The lock unmounts all but a form: what must outlast that belongs in a store. */
export function SalesRoute({ cap, legacy: Legacy, isForm = false, children }: Props): ReactNode {
  const kind = useAuthStore((state) => state.sessionKind);
  const context = useSalesContext();
  const held = useHeld(context);
  const { gated, served } = isForm ? held : context;
  const allowed = [cap].flat().some((name) => served[name]);
  const decision = salesRouteDecision(kind, allowed, children !== undefined);
  if (decision === 'legacy') return Legacy ? <Legacy /> : <LeaveHome to={SALES_FALLBACK} />;
  if (gated) return null;
  return decision === 'bff' ? children : <LeaveHome to={SALES_FALLBACK} />;
}

/** A parameter of the route. Null when it is absent, or was given twice. */
type Param = (name: string) => string | null;

/** All that a route file needs: `salesRoute('sales.alpha', (param) => <Screen tab={param('tab')} />)`. */
export const salesRoute = (
  cap: Props['cap'],
  screen: (param: Param) => ReactNode,
  legacy?: ComponentType,
  isForm = false,
) =>
  function Route() {
    const params: Readonly<Record<string, unknown>> = useLocalSearchParams();
    return (
      <SalesRoute cap={cap} legacy={legacy} isForm={isForm}>
        {screen((name) => (typeof params[name] === 'string' ? params[name] : null))}
      </SalesRoute>
    );
  };

export const salesFormRoute = (cap: Props['cap'], screen: (param: Param) => ReactNode) =>
  salesRoute(cap, screen, undefined, true);
