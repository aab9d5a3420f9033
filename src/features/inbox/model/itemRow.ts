import { timeLabel } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';
import { tx } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { InboxItem } from '../data/inboxItems';
import { routeForItem, type ServedFeatures } from './itemRoute';
import { inboxItemText, neutralItemText } from './itemText';
import type { ItemText } from './notice';

/** A notification as it is drawn. */
export interface InboxRow extends ItemText {
  readonly key: string;
  readonly id: string;
  readonly time: string | null;
  readonly unread: boolean;
  readonly target: string | null;
  /** What a screen reader says. */
  readonly a11y: string;
  readonly category: string;
}

export function itemRow(ctx: ViewContext, item: InboxItem, unread: boolean, served: ServedFeatures): InboxRow | null {
  const { id, kind, category, entity_ref: ref, created_at: createdAt, params } = item;
  const text = inboxItemText(ctx, item, served) ?? neutralItemText(ctx, item);
  if (!text) return null;
  const time = timeLabel(ctx, createdAt);
  const state = unread ? tx(ctx, 'inbox.unread') : null;
  return {
    ...text,
    key: id,
    id,
    time,
    unread,
    target: routeForItem(kind, ref, served, params),
    a11y: joinA11y(text.title, state, text.meta, time),
    category,
  };
}
