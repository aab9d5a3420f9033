import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { InboxItem } from '../data/inboxItems';
import { collectNotices } from './collectNotices';
import { designNotices } from './designNotices';
import { fieldNotices } from './fieldNotices';
import { newsNotices } from './newsNotices';
import { type Builder, type ItemText, ownText, readNotice } from './notice';
import { paperNotices } from './paperNotices';
import { purchasingNotices } from './purchasingNotices';
import { requestNotices } from './requestNotices';
import { trainingNotices } from './trainingNotices';

/** By kind, or by its first word. Older servers write `news_reminder` where newer ones write `news.reminder`. */
const BUILDERS: ReadonlyMap<string, Builder> = new Map(
  [
    collectNotices,
    designNotices,
    requestNotices,
    paperNotices,
    purchasingNotices,
    newsNotices,
    fieldNotices,
    trainingNotices,
  ].flatMap((area) => Object.entries(area)),
);

function builderOf(kind: string): Builder | undefined {
  const dotted = kind.replace('_', '.');
  return BUILDERS.get(kind) ?? BUILDERS.get(dotted) ?? BUILDERS.get(`${dotted.split('.', 1)[0]}.*`);
}

/** What a notification says; null when something is missing that it needs. */
export const inboxItemText = (
  ctx: ViewContext,
  item: InboxItem,
  { targetsV2 = false }: { targetsV2?: boolean } = {},
): ItemText | null => builderOf(item.kind)?.({ ctx, item, targetsV2, ...readNotice(ctx, item) }) ?? null;

/** What a category is called, on its chip and over a notification that has no words. The chips keep this order. */
export const CATEGORY_KEYS = {
  approvals: 'inbox.approvals',
  design: 'inbox.chip_design',
  field: 'common.field',
  hr: 'common.hr',
  payroll: 'common.payroll',
  events: 'inbox.chip_events',
  announcements: 'common.company',
  activities: 'inbox.chip_activities',
  system: 'common.system',
} as const;

/** What any notification can say: whom it is from, and its own words. */
export function neutralItemText(ctx: ViewContext, item: InboxItem): ItemText | null {
  const title = tx(ctx, lookUp(CATEGORY_KEYS, item.category) ?? CATEGORY_KEYS.system) ?? tx(ctx, CATEGORY_KEYS.system);
  if (!title) return null;
  return { title, meta: ownText(ctx, item), tone: item.category === 'hr' ? 'blue' : 'stone', tile: 'inbox' };
}
