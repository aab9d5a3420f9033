import { clock, type Clock } from '@/platform/clock/clock';
import { network as phoneNetwork } from '@/platform/network/network';
import type { Network, NetworkState } from '@/platform/network/port';

export interface NetSnapshot {
  readonly isConnected: boolean;
  /** Null before the phone has found out. */
  readonly isInternetReachable: boolean | null;
}

export interface NetworkStatus {
  readonly isOnline: boolean;
  readonly isInternetReachable: boolean | null;
  readonly type: NetworkState['type'];
}

/** Until the phone has told. */
const UNKNOWN_STATUS: NetworkStatus = { isOnline: true, isInternetReachable: null, type: 'unknown' };
export const PROBE_VERDICT_TIMEOUT_MS = 6000;

const toStatus = ({ connected, reachable, type }: NetworkState): NetworkStatus => ({
  isOnline: connected && reachable !== false,
  isInternetReachable: reachable,
  type,
});
const toSnapshot = ({ connected, reachable }: NetworkState): NetSnapshot => ({
  isConnected: connected,
  isInternetReachable: reachable,
});

export const getNetworkStatus = (network: Network = phoneNetwork): Promise<NetworkStatus> =>
  network.refresh().then(toStatus, () => UNKNOWN_STATUS);

export const subscribeNetworkChanges = (listener: (status: NetworkStatus) => void): (() => void) =>
  phoneNetwork.subscribe((state) => listener(toStatus(state)));

export const subscribeNetSnapshots = (listener: (snapshot: NetSnapshot) => void): (() => void) =>
  phoneNetwork.subscribe((state) => listener(toSnapshot(state)));

/**
 * Looks at the network now. A phone that has just joined one needs some seconds to find out whether it leads anywhere:
 * when it says so within `timeoutMs`, that is the answer.
 */
export async function refreshNetSnapshot(
  timeoutMs = PROBE_VERDICT_TIMEOUT_MS,
  { network = phoneNetwork, time = clock }: { network?: Network; time?: Pick<Clock, 'after'> } = {},
): Promise<NetSnapshot> {
  const now = await network.refresh();
  if (!now.connected || now.reachable) return toSnapshot(now);
  return new Promise((resolve) => {
    let isFirst = true; // what was known before
    const end = (state: NetworkState) => {
      stop();
      cancel();
      resolve(toSnapshot(state));
    };
    const cancel = time.after(timeoutMs, () => end({ ...now, reachable: null }));
    const stop = network.subscribe((state) => {
      if (!isFirst && (!state.connected || state.reachable !== null)) end(state);
      isFirst = false;
    });
  });
}
