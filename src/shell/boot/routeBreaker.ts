import { clock } from '@/platform/clock/clock';

export const BURST = 3;
export const WINDOW_MS = 2000;
export const COOLDOWN_MS = 1500;

interface Ports {
  now?(): number;
  onTrip?(trip: { target: string; inWindow: number }): void;
}

export interface RouteBreaker {
  /** Whether the router may be sent there now. */
  allow(target: string): boolean;
  tripped(): boolean;
}

/**
 * Two screens that send the user to each other would keep the phone busy for ever. After a burst of commands the breaker
 * lets one through now and then, for the rest of the process.
 */
export function createRouteBreaker({ now = clock.now, onTrip }: Ports = {}): RouteBreaker {
  let stamps: readonly number[] = [];
  let hasTripped = false;
  let lastAllowed = Number.NEGATIVE_INFINITY;
  return {
    allow(target) {
      const at = now();
      // a phone's clock may be set back: nothing would open until it has caught up
      stamps = stamps.filter((stamp) => Math.abs(at - stamp) < WINDOW_MS);
      if (!hasTripped && stamps.length >= BURST) {
        hasTripped = true;
        onTrip?.({ target, inWindow: stamps.length + 1 });
      }
      if (hasTripped && Math.abs(at - lastAllowed) < COOLDOWN_MS) return false;
      stamps = [...stamps, at];
      lastAllowed = at;
      return true;
    },
    tripped: () => hasTripped,
  };
}
