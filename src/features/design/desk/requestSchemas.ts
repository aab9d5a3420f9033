import { z } from 'zod';

import { isRecord, listOf, recordOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { lenient, lenientList, parserOf } from '@/core/feature/schema';

import { count, flag, id, NamedSchema, record, rowsOf, text, texts, words } from './members';

export const OverviewSchema = z.object({
  account: z.object({ name: words, brands: lenientList(NamedSchema) }),
  mine: lenient(z.object({ open: count, needs_you: count })),
  team: lenient(z.object({ open: count, due_this_week: count })),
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

const ReadyFileSchema = z.object({ file_name: text, size_bytes: count, url: text });

export const DetailSchema = z.object({
  request: z
    .looseObject({
      id,
      status: z.string(),
      confirmed_at: text,
      updated_at: text,
      delivered_at: text,
      description: text,
      accept_note: text,
      revision_rounds_used: count,
      revision_rounds_left: count,
      revision_rounds_total: count,
      product_ids: texts,
      brand_level: flag,
      field_values: record,
      cm_step: lenient(z.object({ state: text, approver: words, hold_until: text, reason: text, decided_at: text })),
      ready_post: lenient(
        ReadyFileSchema.extend({
          files: lenientList(ReadyFileSchema),
          links: lenientList(z.object({ url: id })),
          caption: text,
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
      version_no: count,
      file_name: text,
      file_removed: flag,
      url: text,
      created_at: text,
      is_current: flag,
    }),
  ),
  references: lenientList(
    z.object({ key: z.string(), label: words, index: count, ext: text, url: text, download_url: text }),
  ),
  attachments: lenientList(z.object({ id, kind: text, name: text, url: text })),
});
export type RequestDetail = z.output<typeof DetailSchema>;
export const parseDetail = parserOf(DetailSchema);

const CommentSchema = z.object({
  id,
  author: text,
  via: text,
  telegram_author: text,
  seen_by_tarvo: flag,
  body: text,
  created_at: text,
  attachments: lenientList(z.object({ name: text, url: text })),
});
export type DesignComment = z.output<typeof CommentSchema>;
const CommentsSchema = z.object({ items: rowsOf(CommentSchema) });
export const parseComments = parserOf(CommentsSchema);
