import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/port';
import { clock, type Clock } from '@/platform/clock/clock';
import { connections } from '@/platform/connections/connections';
import { network } from '@/platform/network/network';
import type { NetworkState } from '@/platform/network/port';

export const TIMEOUTS_TO_HARD_RESET = 2;
export const HARD_RESET_MIN_GAP_MS = 60_000;
export const BACKGROUND_RESET_MS = 300_000;

interface NetResetPorts extends Pick<Clock, 'now'> {
  reset(hard: boolean): void;
}

/**
 * Decides when the connections that the phone keeps open are better given up: after a change of network they may lead
 * nowhere, and every request on them waits until it times out.
 */
export function createNetReset({ now, reset }: NetResetPorts) {
  let timeouts = 0;
  let lastHardAt = Number.NEGATIVE_INFINITY;
  let leftAt: number | null = null;
  let lastNetwork: string | null = null;

  return {
    noteOk(): void {
      timeouts = 0;
    },
    noteTimeout(): void {
      timeouts++;
      if (timeouts < TIMEOUTS_TO_HARD_RESET || now() - lastHardAt < HARD_RESET_MIN_GAP_MS) return;
      lastHardAt = now();
      timeouts = 0;
      reset(true);
    },
    onAppState(status: AppStatus): void {
      if (status === 'background') leftAt = now();
      if (status !== 'active' || leftAt === null) return;
      const away = now() - leftAt;
      leftAt = null;
      if (away >= BACKGROUND_RESET_MS) reset(false);
    },
    onNet({ connected, type }: Pick<NetworkState, 'connected' | 'type'>): void {
      const next = connected ? type : 'none';
      const isOther = lastNetwork !== null && next !== lastNetwork && next !== 'none';
      lastNetwork = next;
      if (isOther) reset(false);
    },
  };
}

let watcher: ReturnType<typeof createNetReset> | null = null;

function running() {
  if (watcher || !connections.available) return watcher;
  watcher = createNetReset({ now: clock.now, reset: connections.reset });
  appState.subscribe(watcher.onAppState);
  network.subscribe(watcher.onNet);
  return watcher;
}

export const installNetReset = (): void => void running();
/** A request got an answer, whatever it says. */
export const noteNetOk = (): void => running()?.noteOk();
export const noteNetTimeout = (): void => running()?.noteTimeout();
