import { baghdadDay, clock, dateRange } from '@/core/format/days';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { VaultItem } from '@/core/storage/vaultItems';
import { recordOf, textOf } from '@/core/sync/record';

export interface InboxRow {
  readonly id: string;
  readonly title: string;
  readonly meta: string;
  readonly unread: boolean;
}

const CATEGORY_KEYS: Readonly<Record<string, string>> = {
  approvals: 'inbox.approvals',
  field: 'common.field',
  hr: 'common.hr',
  payroll: 'common.payroll',
  events: 'common.doctor_events',
  announcements: 'common.company_news',
};

function ownTitle(params: unknown, lang: string): string {
  const { ar, en } = recordOf(recordOf(params)['title']);
  return pick({ ar: textOf(ar) ?? '', en: textOf(en) ?? '' }, lang);
}

/** What a notification says of itself, or else what it is about. */
export function inboxRow({ t, lang, now }: ViewContext, { id, data }: VaultItem, isRead: boolean): InboxRow {
  const { category, params, created_at: createdAt, read_at: readAt } = recordOf(data);
  const about = t(CATEGORY_KEYS[String(category)] ?? 'common.system');
  const title = ownTitle(params, lang);
  const at = textOf(createdAt);
  const day = baghdadDay(at);
  const when = day === baghdadDay(now) ? clock(at) : dateRange(t, day);
  return {
    id,
    title: title || about,
    meta: [title && about, when].filter(Boolean).join(' · '),
    unread: !readAt && !isRead,
  };
}
