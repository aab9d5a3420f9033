import { WindowList } from '@/ui/list/WindowList';

import type { ReadItem } from './cells/readItem';
import type { ReadListSlot } from './ReadBody';

/** About as high as a row and a card are. */
const guessHeight = (item: ReadItem): number => ('last' in item ? 80 : 160);

/**
 * The list of a read screen in a tab: every route of one hands this to its screen. It goes by heights and takes no
 * notice of the batch sizes that it is handed: a cheap phone cannot hold nine screens of cards and charts.
 */
export const readList: ReadListSlot = (settings) => <WindowList {...settings} guessHeight={guessHeight} />;
