import { useCallback, useState } from 'react';
import type { RefreshControlProps } from 'react-native';

import { RefreshControl } from '@/platform/refresh/RefreshControl';
import type { Refresh } from '@/ui/list/PullToRefresh';
import { tokens } from '@/ui/theme/tokens';

const TINT = tokens.textColors.secondary;

/** For the `refreshControl` of a frame. Android puts the list inside it, so all props have to pass through. */
export const PullControl = (props: RefreshControlProps) => (
  <RefreshControl {...props} tintColor={TINT} colors={[TINT]} />
);

/** A failed refresh only ends: what is on the screen stays, and its read tells of the failure. */
export function usePullRefresh(refetch: () => Promise<unknown>): Refresh {
  const [refreshing, setRefreshing] = useState(false);
  const onRefresh = useCallback(() => {
    setRefreshing(true);
    refetch()
      .catch(() => undefined)
      .finally(() => setRefreshing(false));
  }, [refetch]);
  return { refreshing, onRefresh };
}
