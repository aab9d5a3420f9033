import type { PropsWithChildren } from 'react';

import { PulseCard } from './PulseCard';

/** The card around a short group of rows. A long list draws `CardSlice` item by item. */
export function Card({ children }: PropsWithChildren) {
  return <PulseCard>{children}</PulseCard>;
}
