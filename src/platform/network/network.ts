import {
  addNetworkStateListener,
  getNetworkStateAsync,
  type NetworkState as Native,
  NetworkStateType,
} from 'expo-network';

import type { Network, NetworkState } from './port';

const TYPES: Partial<Record<NetworkStateType, NetworkState['type']>> = {
  [NetworkStateType.NONE]: 'none',
  [NetworkStateType.WIFI]: 'wifi',
  [NetworkStateType.ETHERNET]: 'ethernet',
  [NetworkStateType.CELLULAR]: 'cellular',
  [NetworkStateType.UNKNOWN]: 'unknown',
};

const toState = ({ type = NetworkStateType.UNKNOWN, isConnected, isInternetReachable }: Native): NetworkState => ({
  type: TYPES[type] ?? 'other',
  connected: isConnected ?? false,
  reachable: isInternetReachable ?? null,
  expensive: type === NetworkStateType.CELLULAR,
});

const refresh = async () => toState(await getNetworkStateAsync());

export const network: Network = {
  refresh,
  subscribe(listener) {
    let wanted = true;
    void refresh().then((state) => wanted && listener(state));
    const subscription = addNetworkStateListener((state) => listener(toState(state)));
    return () => {
      wanted = false;
      subscription.remove();
    };
  },
};
