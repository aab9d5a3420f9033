import { DockList } from '@/ui/dock/DockList';

import type { ReadListSettings } from './ReadBody';

/** A cheap phone cannot hold nine screens of cards and charts: three scroll as well, also when it is four times slower. */
const MOUNTED = { initialNumToRender: 6, maxToRenderPerBatch: 4, windowSize: 2 } as const;

/** The list of a read screen in a tab. Every route of one hands this to its screen. */
export const readList = (settings: ReadListSettings) => <DockList {...settings} {...MOUNTED} />;
