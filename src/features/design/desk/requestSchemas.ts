import { z } from 'zod';

import { flag, id, number, trimmed, words } from '@/core/feature/members';
import { isRecord, listOf, recordOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { lenient, lenientList, parserOf } from '@/core/feature/schema';

import { anyRecord, NamedSchema, rowsOf, texts } from './members';

export const OverviewSchema = z.object({
  account: z.object({ name: words, brands: lenientList(NamedSchema) }),
  mine: lenient(z.object({ open: number, needs_you: number })),
  team: lenient(z.object({ open: number, due_this_week: number })),
});
export type Overview = z.output<typeof OverviewSchema>;
export const parseOverview = parserOf(OverviewSchema);

const namedOf = (value: unknown) =>
  isRecord(value) ? { id: textOf(value['id']), name: wordsOf(value['name']) } : null;

/** By hand: the list is a whole history, and a schema for each row delays the first frame. */
function rowOf(value: unknown) {
  const row = recordOf(value);
  const [key, status, category] = [textOf(row['id']), textOf(row['status']), row['category']];
  if (!key || status === null) return null;
  return {
    id: key,
    status,
    title: trimmedOf(row['title']),
    request_no: trimmedOf(row['request_no']),
    needs_you: trimmedOf(row['needs_you']),
    is_ready_post: row['is_ready_post'] === true,
    category: isRecord(category) ? { code: textOf(category['code']), label: wordsOf(category['label']) } : null,
    brand: namedOf(row['brand']),
    requested_by: namedOf(row['requested_by']),
    requested_by_date: textOf(row['requested_by_date']),
    confirmed_by_date: textOf(row['confirmed_by_date']),
    created_at: textOf(row['created_at']),
  };
}
export type RequestRow = NonNullable<ReturnType<typeof rowOf>>;

export const RequestsPageSchema = z.object({ items: z.array(z.unknown()).transform((list) => listOf(list, rowOf)) });
export const parseRequests = parserOf(RequestsPageSchema);

const ReadyFileSchema = z.object({ file_name: trimmed, size_bytes: number, url: trimmed });

export const DetailSchema = z.object({
  request: z
    .looseObject({
      id,
      status: z.string(),
      confirmed_at: trimmed,
      updated_at: trimmed,
      delivered_at: trimmed,
      description: trimmed,
      accept_note: trimmed,
      revision_rounds_used: number,
      revision_rounds_left: number,
      revision_rounds_total: number,
      product_ids: texts,
      brand_level: flag,
      field_values: anyRecord,
      cm_step: lenient(
        z.object({ state: trimmed, approver: words, hold_until: trimmed, reason: trimmed, decided_at: trimmed }),
      ),
      ready_post: lenient(
        ReadyFileSchema.extend({
          files: lenientList(ReadyFileSchema),
          links: lenientList(z.object({ url: id })),
          caption: trimmed,
        }),
      ),
    })
    .transform((request) => ({ ...request, ...(rowOf(request) as RequestRow) })),
  /** Somebody else's. */
  read_only: flag,
  products: lenientList(z.object({ name: words })),
  versions: lenientList(
    z.object({
      id,
      version_no: number,
      file_name: trimmed,
      file_removed: flag,
      url: trimmed,
      created_at: trimmed,
      is_current: flag,
    }),
  ),
  references: lenientList(
    z.object({ key: z.string(), label: words, index: number, ext: trimmed, url: trimmed, download_url: trimmed }),
  ),
  attachments: lenientList(z.object({ id, kind: trimmed, name: trimmed, url: trimmed })),
});
export type RequestDetail = z.output<typeof DetailSchema>;
export const parseDetail = parserOf(DetailSchema);

const CommentSchema = z.object({
  id,
  author: trimmed,
  via: trimmed,
  telegram_author: trimmed,
  seen_by_tarvo: flag,
  body: trimmed,
  created_at: trimmed,
  attachments: lenientList(z.object({ name: trimmed, url: trimmed })),
});
export type DesignComment = z.output<typeof CommentSchema>;
const CommentsSchema = z.object({ items: rowsOf(CommentSchema) });
export const parseComments = parserOf(CommentsSchema);
