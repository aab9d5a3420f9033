import { isRecord, type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import type { VaultItem } from '@/core/storage/vaultItems';

/** One notification. */
export interface InboxItem {
  readonly id: string;
  readonly kind: string;
  /** What it is about, as `<type>:<id>`. */
  readonly entity_ref: string | null;
  /** Null while the server has it as unread. */
  readonly read_at: string | null;
  readonly created_at: string;
  /** The same in epoch milliseconds: a list of thousands is put in order by it. */
  readonly at: number;
  readonly params: JsonRecord;
  /** The chip that it belongs to. */
  readonly category: string;
}

/** Those of an area have a chip of their own, whatever the server files them under. */
function chipCategory(kind: string, category: string): string {
  if (kind.startsWith('design.')) return 'design';
  return kind.startsWith('activity.') ? 'activities' : category;
}

export function parseInboxItem({ data }: VaultItem): InboxItem | null {
  const raw = recordOf(data);
  const { entity_ref: ref, read_at: readAt, created_at: createdAt, params, category } = raw;
  const id = textOf(raw['id']);
  const kind = textOf(raw['kind']);
  const at = typeof createdAt === 'string' ? Date.parse(createdAt) : Number.NaN;
  if (!id || !kind || Number.isNaN(at)) return null;
  return {
    id,
    kind,
    entity_ref: textOf(ref),
    read_at: textOf(readAt),
    created_at: createdAt as string,
    at,
    params: isRecord(params) ? params : {},
    category: chipCategory(kind, textOf(category) ?? 'system'),
  };
}

export const unreadIdsForRef = (items: readonly InboxItem[], ref: string | null | undefined): readonly string[] =>
  ref ? items.filter((item) => item.entity_ref === ref && item.read_at === null).map(({ id }) => id) : [];
