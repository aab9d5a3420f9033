import { DockList } from '@/ui/dock/DockList';

import type { ReadListSettings } from './ReadBody';

/** The list of a read screen in a tab: every route of one hands this to its screen. */
export function readList({ initialNumToRender, ...settings }: ReadListSettings) {
  const { maxToRenderPerBatch: _batch, windowSize: _window, ...list } = settings;
  return <DockList {...list} initialNumToRender={initialNumToRender} />;
}
