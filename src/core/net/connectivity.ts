import { createEmitter } from '@/core/async/emitter';
import { useSyncStore } from '@/core/sync/syncStore';
import type { AppStatus } from '@/platform/app-state/port';
import { clock, type Clock } from '@/platform/clock/clock';

import type { NetSnapshot } from './networkStatus';

/** After a return to the app the phone still reports the network that it left. */
export const RESUME_GRACE_MS = 3000;
export const FAILURES_TO_OFFLINE = 2;

interface ConnectivityPorts {
  /** Keeps the verdict. */
  read(): boolean;
  write(isOnline: boolean): void;
  /** Null when nothing can look. */
  refresh(): Promise<NetSnapshot> | null;
  time: Pick<Clock, 'after'>;
}

/** Decides for the whole app whether it is online. One bad report is not enough to say no. */
export function createConnectivity({ read, write, refresh, time }: ConnectivityPorts) {
  const changes = createEmitter<[now: boolean, before: boolean]>();
  let wasBackgrounded = false;
  let failures = 0;
  let cancelGrace: (() => void) | null = null;
  let probe: { inGrace: boolean; done: Promise<void> } | null = null;
  let waiting: (() => void)[] = [];

  const inGrace = () => cancelGrace !== null;

  function decide(isOnline: boolean): void {
    if (isOnline) failures = 0;
    const before = read();
    if (isOnline === before) return;
    write(isOnline);
    changes.emit(isOnline, before);
  }

  function release(): void {
    if (inGrace() || probe) return;
    const released = waiting;
    waiting = [];
    for (const go of released) go();
  }

  function endGrace(): void {
    cancelGrace?.();
    cancelGrace = null;
  }

  async function judge(look: Promise<NetSnapshot>, startedInGrace: boolean): Promise<void> {
    const { isConnected, isInternetReachable } = await look;
    if (isConnected && isInternetReachable) decide(true);
    else if (startedInGrace || inGrace()) return;
    else if (!isConnected || isInternetReachable === false) decide(false);
  }

  function runProbe(): Promise<void> {
    const startedInGrace = inGrace();
    if (probe?.inGrace === startedInGrace) return probe.done;
    const look = refresh();
    if (!look) return Promise.resolve();
    const own = {
      inGrace: startedInGrace,
      done: judge(look, startedInGrace)
        .catch(() => undefined)
        .finally(() => {
          if (probe === own) probe = null;
          release();
        }),
    };
    probe = own;
    return own.done;
  }

  function noteNetworkError(): void {
    if (inGrace() || !read()) return;
    failures++;
    if (failures >= FAILURES_TO_OFFLINE) decide(false);
    else void runProbe();
  }

  return {
    isOnline: read,
    inGrace,
    noteNetworkError,
    onNetSnapshot({ isConnected, isInternetReachable }: NetSnapshot): void {
      if (isConnected && isInternetReachable) decide(true);
      else if (inGrace()) return;
      else if (!isConnected) decide(false);
      else if (isInternetReachable === false) noteNetworkError();
    },
    onAppState(status: AppStatus): void {
      if (status === 'background') {
        wasBackgrounded = true;
        endGrace();
        release();
      } else if (status === 'active' && wasBackgrounded) {
        wasBackgrounded = false;
        endGrace();
        cancelGrace = time.after(RESUME_GRACE_MS, () => {
          cancelGrace = null;
          void runProbe();
          release();
        });
      }
    },
    /** A server has answered. */
    noteRequestOk(): void {
      failures = 0;
      if (read()) return;
      decide(true);
      void runProbe();
    },
    /** Looks again, and gives the verdict. */
    async recheck(): Promise<boolean> {
      await runProbe();
      return read();
    },
    /** Resolves when no better verdict is under way. */
    settled(): Promise<void> {
      return new Promise((resolve) => {
        waiting.push(resolve);
        release();
      });
    },
    /** The listener gets the new verdict and the one before. */
    subscribe: changes.on,
    dispose(): void {
      endGrace();
      release();
    },
  };
}

export type Connectivity = ReturnType<typeof createConnectivity>;

let look: (() => Promise<NetSnapshot>) | null = null;

export function setConnectivityProbe(probe: (() => Promise<NetSnapshot>) | null): void {
  look = probe;
}
/** Whether somebody feeds the model. Without, its verdict is only the first guess. */
export const connectivityWired = (): boolean => look !== null;

export const connectivity = createConnectivity({
  read: () => useSyncStore.getState().isOnline,
  write: (isOnline) => useSyncStore.setState({ isOnline }),
  refresh: () => look?.() ?? null,
  time: clock,
});

export const onlineNow = async (fallback: () => boolean | Promise<boolean>): Promise<boolean> =>
  connectivityWired() ? connectivity.isOnline() : fallback();

/** Before a refresh: offline it waits for a second look, online it goes on at once. */
export async function recheckForRefresh(model: Pick<Connectivity, 'isOnline' | 'recheck'> = connectivity) {
  const verdict = model.recheck().catch(() => false);
  return model.isOnline() || verdict;
}
