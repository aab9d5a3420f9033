import { locallyMarked } from '@/core/feature/markReader';
import { type JsonRecord, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { errorCode, parseFieldErrors } from '@/core/feature/refusal';
import { toldOf } from '@/core/feature/settle';
import { isLive } from '@/core/feature/writePorts';
import { parseJson } from '@/core/storage/vault';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { NewsBootstrap } from './newsBootstrap';
import { type NewsPost, parsePost } from './post';

export const MARK_READ = 'news.mark_read';
const WRITES = ['news.create', 'news.update', 'news.cancel'] as const;

/** A post, an edit or a cancellation that the server has not taken yet. */
export interface LocalNewsRow {
  readonly rowId: string;
  readonly type: (typeof WRITES)[number];
  readonly status: OutboxRow['status'];
  /** Only the answer was lost, so the server may have it already. */
  readonly isUnsure: boolean;
  readonly body: JsonRecord;
  readonly expectedVersion: number | null;
  readonly createdAt: string;
  readonly error: string | null;
  readonly fields: readonly InvalidField[];
  readonly postId: string | null;
  /** The rows of its photos. */
  readonly uploads: readonly string[];
}

function localRowOf(row: OutboxRow): LocalNewsRow[] {
  const type = oneOf(row.entity, WRITES);
  if (!type || row.kind === 'legacy' || row.status === 'superseded' || row.status === 'done') return [];
  const payload = recordOf(row.payload);
  const body = recordOf(payload['body']);
  return [
    {
      rowId: row.id,
      type,
      status: row.status,
      isUnsure: isLive(row.status) && toldOf(row) === 'unsure',
      body,
      expectedVersion: numberOf(payload['expected_version']),
      createdAt: row.created_at,
      error: errorCode(row.last_error),
      fields: parseFieldErrors(parseJson(row.conflict_json)),
      postId: textOf(body['id']),
      uploads: row.depends_on ?? [],
    },
  ];
}

/** The posts that are on their way, the newest first. */
export const localNewsRows = (outbox: readonly OutboxRow[]): readonly LocalNewsRow[] =>
  outbox.flatMap(localRowOf).toSorted((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));

export const locallyRead = (outbox: readonly OutboxRow[]): ReadonlySet<string> => locallyMarked(outbox, MARK_READ);

/** The server had the post before it was corrected. Sending it again would publish it twice. */
export const wentOutUncorrected = ({ error }: Pick<LocalNewsRow, 'error'>): boolean => error === 'client_uuid_reused';

/** A queued post as its author will see it. */
export const postFromPayload = (rowId: string, payload: JsonRecord, boot: NewsBootstrap | null): NewsPost | null =>
  parsePost({
    ...payload,
    id: rowId,
    status: 'published',
    version: 0,
    published_at: null,
    author: boot?.employee,
    is_author: true,
    can_edit: false,
    read_at: null,
  });

/** The post with the newest change that is on its way. One that came back changes nothing. */
export function withLocal(
  post: NewsPost,
  local: readonly LocalNewsRow[],
): { readonly post: NewsPost; readonly pending: LocalNewsRow | null } {
  const pending = local.find(
    ({ postId, status, type }) => postId === post.id && isLive(status) && type !== 'news.create',
  );
  if (!pending) return { post, pending: null };
  if (pending.type === 'news.cancel')
    return { post: { ...post, status: 'cancelled', cancelled_at: pending.createdAt }, pending };

  const { body } = pending;
  const { id, audience, author, cancelled_by } = post;
  const isMoved = 'meeting' in body || 'reminder_due_at' in body;
  const edited = parsePost({
    ...post,
    ...body,
    id,
    audience,
    author,
    cancelled_by,
    ...(isMoved && { starts_at: null }),
  });
  return { post: edited ?? post, pending };
}
