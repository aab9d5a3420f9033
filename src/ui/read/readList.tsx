import type { ReactElement } from 'react';

import { type ListItem, LongList, type LongListProps } from '@/ui/list/LongList';

/** Draws the list of a read screen. */
export type ReadListSlot<Item extends ListItem> = (settings: LongListProps<Item>) => ReactElement;

/** The usual list of a read screen. */
export const readList = <Item extends ListItem>(settings: LongListProps<Item>) => <LongList {...settings} />;
