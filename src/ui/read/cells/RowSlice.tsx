import type { ReactNode } from 'react';

import { CardSlice } from '@/ui/list/CardSlice';

import { Hair } from './Hair';
import { Pressed } from './Pressed';

interface Props {
  first: boolean;
  last: boolean;
  target: string | null | undefined;
  onOpen: (target: string) => void;
  label: string;
  children: (pressed: boolean) => ReactNode;
}

/** A row that draws its own part of the card around the run. */
export function RowSlice({ first, last, ...row }: Props) {
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <Pressed {...row} />
    </CardSlice>
  );
}
