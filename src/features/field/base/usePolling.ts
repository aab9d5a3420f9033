import { onlineManager } from '@tanstack/react-query';
import { useMemo, useSyncExternalStore } from 'react';

import { useInView } from '@/core/feature/useInView';

const subscribe = (listener: () => void) => onlineManager.subscribe(listener);
const isOnline = () => onlineManager.isOnline();

/** Options for a query that refreshes itself only while somebody looks at it and there is a network. */
export function usePolling(intervalMs: number): { subscribed: boolean; refetchInterval: number | false } {
  const subscribed = useInView();
  const online = useSyncExternalStore(subscribe, isOnline, isOnline);
  const refetchInterval = subscribed && online && intervalMs;
  return useMemo(() => ({ subscribed, refetchInterval }), [subscribed, refetchInterval]);
}
