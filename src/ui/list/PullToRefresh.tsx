import type { RefreshControlProps } from 'react-native';

import { usePageReads } from '@/core/feature/pageReads';
import { RefreshControl } from '@/platform/refresh/RefreshControl';
import { tokens } from '@/ui/theme/tokens';

/** For what is no read and belongs to a pull all the same, such as the page's clock. */
export interface Refresh {
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
}

type Props = Partial<Omit<RefreshControlProps, keyof Refresh | 'tintColor' | 'colors'>> & Refresh & { tint?: string };

/**
 * For the `refreshControl` of a list: a pull reads all that the page is drawn from. Android puts the list inside it, so
 * all props have to pass through.
 */
export function PullToRefresh({ tint = tokens.brand.trust, refreshing = false, onRefresh, ...props }: Props) {
  const page = usePageReads();
  function pull(): void {
    page.refresh();
    onRefresh?.();
  }
  return (
    <RefreshControl
      {...props}
      refreshing={refreshing || page.isRefreshing}
      onRefresh={pull}
      tintColor={tint}
      colors={[tint]}
    />
  );
}

/** For the `refresh` of a frame. */
export const pullOf = (refresh: boolean | Refresh | undefined) =>
  refresh ? <PullToRefresh {...(refresh === true ? null : refresh)} /> : undefined;
