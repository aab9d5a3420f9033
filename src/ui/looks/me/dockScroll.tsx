import { DockScrollView } from '@/ui/dock/DockScrollView';

import type { ScrollBuilder } from './MeFrame';

/** For a page below a tab: the dock makes room while it scrolls. */
export const dockScroll: ScrollBuilder = (parts) => <DockScrollView {...parts} />;
