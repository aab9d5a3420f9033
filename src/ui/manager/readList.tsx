import { Dimensions } from 'react-native';

import { DockList } from '@/ui/dock/DockList';
import type { ReadItem } from '@/ui/items/readItem';

import type { ReadListSettings } from './ReadBody';

/** About as high as a row and a card are. */
const ROW = 70;
const CARD = 180;

/** How many items fill a screen. A list keeps its first items for good, so there should be no more of them. */
function firstScreen(items: readonly ReadItem[]): number {
  let room = Dimensions.get('window').height;
  const last = items.findIndex((item) => (room -= 'last' in item ? ROW : CARD) <= 0);
  return last < 0 ? items.length : last + 1;
}

/**
 * The list of a read screen in a tab: every route of one hands this to its screen. A cheap phone cannot hold nine screens
 * of cards and charts. With three it scrolls without gaps, also when it is four times slower.
 */
export const readList = (settings: ReadListSettings) => (
  <DockList {...settings} initialNumToRender={firstScreen(settings.data)} maxToRenderPerBatch={4} windowSize={1.8} />
);
