import type { PropsWithChildren } from 'react';

import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';

/** One row of a list that looks like one card. */
export const Slice = ({ first, last, children }: PropsWithChildren<{ first: boolean; last: boolean }>) => (
  <CardSlice first={first} last={last}>
    {!first && <Divider />}
    {children}
  </CardSlice>
);
