import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/port';
import { clock } from '@/platform/clock/clock';

export const ACTIVE_TICK_MS = 250;

export interface ActiveClockPorts {
  appState(): AppStatus;
  /** Returns the function that ends it. */
  every(ms: number, tick: () => void): () => void;
}

export const activeClockPorts: ActiveClockPorts = { appState: appState.current, every: clock.every };

/** Counts the time that somebody has looked at the app: a start that is left in the background does not hang. */
export function createActiveClock({ appState: status, every }: ActiveClockPorts, onTick: (activeMs: number) => void) {
  let activeMs = 0;
  let end: (() => void) | null = null;

  function tick(): void {
    if (status() !== 'active') return;
    activeMs += ACTIVE_TICK_MS;
    onTick(activeMs);
  }

  return {
    start(): void {
      end ??= every(ACTIVE_TICK_MS, tick);
    },
    /** A later start goes on from here. */
    stop(): void {
      end?.();
      end = null;
    },
    activeMs: () => activeMs,
  };
}
