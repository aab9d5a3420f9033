import type { RefreshControlProps } from 'react-native';

import { RefreshControl } from '@/platform/refresh/RefreshControl';
import { tokens } from '@/ui/theme/tokens';

export const REFRESH_TINT = tokens.brand.trust;

export interface Refresh {
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
}

/** For the `refreshControl` of a list. Android puts the list inside it, so all props have to pass through. */
export const PullToRefresh = (props: RefreshControlProps) => (
  <RefreshControl {...props} tintColor={REFRESH_TINT} colors={[REFRESH_TINT]} />
);
