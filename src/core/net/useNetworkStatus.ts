import { useEffect, useState } from 'react';

import { useIsOnline } from '@/core/sync/syncStore';

import { type NetworkStatus, subscribeNetworkChanges, UNKNOWN_STATUS } from './networkStatus';

/** The phone's network, with the app's own verdict on whether it is online. */
export function useNetworkStatus(): NetworkStatus {
  const [status, setStatus] = useState(UNKNOWN_STATUS);
  const isOnline = useIsOnline();
  useEffect(() => subscribeNetworkChanges(setStatus), []);
  return { ...status, isOnline };
}
