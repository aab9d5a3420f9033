import type { ComponentProps } from 'react';

import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { tokens } from '@/ui/theme/tokens';

/** For the `refreshControl` of a frame. */
export const PullControl = (props: ComponentProps<typeof PullToRefresh>) => (
  <PullToRefresh {...props} tint={tokens.textColors.secondary} />
);
