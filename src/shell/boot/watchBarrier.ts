import type { BootDecision } from '@/core/nav/useBootDecision';
import { reportStall } from '@/core/report/stalls';

import { type ActiveClockPorts, activeClockPorts, createActiveClock } from './activeClock';
import type { GateRoute } from './gateRoute';

export const BARRIER_ESCAPE_ACTIVE_MS = 3000;

export interface Barrier {
  readonly decision: BootDecision;
  /** The gate that is due. */
  readonly gate: GateRoute | null;
  readonly routedIntoApp: boolean;
}

/** Whether the screens of the signed-in app may be there. Behind an unlock screen they stay as the employee left them. */
export function protectedMayMount({ decision, gate, routedIntoApp }: Barrier): boolean {
  if (decision !== 'decided') return false;
  return gate === null || (gate === '/(auth)/unlock' && routedIntoApp);
}

export const barrierEscape = ({
  shownActiveMs,
  rerouted,
  ...barrier
}: Barrier & { readonly shownActiveMs: number; readonly rerouted: boolean }): 'reroute' | 'wait' => {
  const isStuck = barrier.decision === 'decided' && !protectedMayMount(barrier);
  return isStuck && !rerouted && shownActiveMs >= BARRIER_ESCAPE_ACTIVE_MS ? 'reroute' : 'wait';
};

interface Ports {
  clock: ActiveClockPorts;
  report(data: Readonly<Record<string, unknown>>): void;
}

/** Leads to the gate screen when nobody else has, and once at most: a second time it would be part of a loop. */
export function createBarrierWatch({ clock: ports, report }: Ports) {
  let rerouted = false;

  return function watchBarrier({ reroute, ...barrier }: Barrier & { reroute(target: GateRoute): void }): () => void {
    const { decision, gate } = barrier;
    if (rerouted || decision !== 'decided' || gate === null) return () => undefined;
    const clock = createActiveClock(ports, (activeMs) => {
      if (barrierEscape({ ...barrier, shownActiveMs: activeMs, rerouted }) === 'wait') return;
      rerouted = true;
      clock.stop();
      report({ decision, gate, activeMs });
      reroute(gate);
    });
    clock.start();
    return clock.stop;
  };
}

export const watchBarrier = createBarrierWatch({
  clock: activeClockPorts,
  report: (data) => reportStall('barrier.stuck', data),
});
