/*
 * Holds the paths for reading the studio's data and the schemas that turn the replies into typed
 * answers. A reply goes through its parser before a view model sees it, and the view models rely
 * on the types inferred here. Changing a field in a schema therefore changes both the check and
 * the type. Many fields may be missing without the answer being lost, so the code that reads them
 * has to deal with null.
 */
import { z } from 'zod';

import { flag, id, number, trimmed, words } from '@/core/feature/members';
import { dayOf } from '@/core/feature/parse';
import { lenient, lenientList, parserOf } from '@/core/feature/schema';
import { addDays, isRealDate } from '@/core/format/days';
import { withQuery } from '@/core/net/paths';

import { FieldsSchema } from '../desk/catalog';
import { anyRecord, NamedSchema, rowsOf, texts } from '../desk/members';

/**
 * The order counts: the sections of the list and the piles of the card follow it.
 */
export const URGENCIES = ['overdue', 'due_today', 'has_time'] as const;
export type Urgency = (typeof URGENCIES)[number];
/**
 * The stage options are offered in this order.
 */
export const STAGES = ['not_started', 'in_progress', 'waiting_cm'] as const;
export type Stage = (typeof STAGES)[number];

export const TODAY_LIMIT = 3;
const PAGE_LIMIT = 50;

/**
 * There is no day among the filters; `pendingItems` picks it out of the rows already loaded.
 */
interface PendingQuery {
  readonly brandId?: string | null;
  readonly stage?: Stage | null;
  readonly cursor?: string | null;
  readonly limit?: number;
}

export const pendingRead = ({ brandId, stage, cursor, limit = PAGE_LIMIT }: PendingQuery = {}) =>
  withQuery('/design/studio/pending', { brand_id: brandId, stage, cursor, limit });
export const POST_SLOTS_READ = '/design/studio/post-slots';

/** The posts that are scheduled for this day and the next. */
export function socialTodayRead(day: string): string {
  // Both bounds are midnights at UTC+3, written in UTC. For 2026-03-10 they are
  // 2026-03-09T21:00:00.000Z and 2026-03-11T21:00:00.000Z. Adding two days puts the end after the
  // whole of the next day.
  const [from, to] = [day, addDays(day, 2)].map((each) => new Date(`${each}T00:00:00+03:00`).toISOString());
  return withQuery('/social/posts', { status: 'scheduled', from, to, limit: 5 });
}

/**
 * For figures where a missing number may count as none. Plain `number` stays where the difference
 * matters, as with `priority`.
 */
const zero = number.transform((n) => n ?? 0);
const nameOnly = lenient(z.object({ name: words }));

/**
 * A row needs a text as its status, but an unknown urgency does not cost the row: it becomes
 * `has_time`, which `onDay` can still raise by the due date.
 */
const RowSchema = z.object({
  id,
  status: z.string(),
  urgency: z.enum(URGENCIES).catch('has_time'),
  due_date: trimmed,
  due_at: trimmed,
  priority: number,
  requester: nameOnly,
  category: lenient(z.object({ label: words })),
  brand: lenient(NamedSchema),
  title: trimmed,
  request_no: trimmed,
  kind: trimmed,
  revision_round: zero,
  revision_rounds_total: number,
});
export type PendingRow = z.output<typeof RowSchema>;

/**
 * `counts` holds together: without `by_stage` or `by_urgency` the object does not fit, and readers
 * must manage without it. A missing `revisions` is kept apart from an empty one, since
 * `designerCardVM` searches the items only for the former. Days of the week must be real dates,
 * because weekday names are derived from them.
 */
const PendingSchema = z.object({
  items: rowsOf(RowSchema),
  next_cursor: trimmed,
  today: trimmed.transform(dayOf),
  counts: lenient(
    z.object({
      total: zero,
      by_stage: z.object({ not_started: zero, in_progress: zero, waiting_cm: zero }),
      by_urgency: z.object({ overdue: zero, due_today: zero, has_time: zero }),
    }),
  ),
  brands: lenientList(NamedSchema.extend({ count: number })),
  week: lenientList(z.object({ date: z.string().refine(isRealDate), working: flag, due: zero })),
  revisions: lenient(rowsOf(RowSchema)),
});
export type PendingAnswer = z.output<typeof PendingSchema>;
export const parsePending = parserOf(PendingSchema);

/**
 * An `expires_at` of the wrong type is caught as undefined and not as null, so it counts as
 * missing and is not mistaken for a link that lasts.
 */
const FileSchema = z.object({
  id: trimmed,
  kind: trimmed,
  name: trimmed,
  mime: trimmed,
  size: number,
  url: trimmed,
  file_removed: flag,
  /** Null: a link elsewhere, which does not run out. Missing is something else. */
  expires_at: z.string().nullish().catch(undefined),
});
export type StudioFile = z.output<typeof FileSchema>;

/**
 * The request extends the row of the list, which lets the functions of `rowTexts` serve both.
 */
const StudioDetailSchema = z.object({
  request: RowSchema.extend({
    description: trimmed,
    products: lenientList(z.object({ name: words })),
    field_schema: FieldsSchema,
    field_values: anyRecord,
    details: anyRecord,
    version_no: zero,
    requested_by_date: trimmed,
    revision_request: lenient(z.object({ round: zero, body: trimmed, attachments: lenientList(FileSchema) })),
  }),
  attachments: lenientList(FileSchema),
  versions: lenientList(
    z.object({
      version_no: zero,
      created_at: trimmed,
      message: trimmed,
      files: lenientList(FileSchema),
      is_current: flag,
      announced: flag,
    }),
  ),
  allowed_actions: texts,
  voice_editable: flag,
});
export type StudioDetail = z.output<typeof StudioDetailSchema>;
export const parseStudioDetail = parserOf(StudioDetailSchema);

/**
 * A slot has to have its `slot_date`, while `state` and `request_id` may be null.
 */
const PostSlotsSchema = z.object({
  today: trimmed,
  slots: rowsOf(
    z.object({ id, state: trimmed, slot_date: z.string(), brand: lenient(NamedSchema), request_id: trimmed }),
  ),
});
export type PostSlots = z.output<typeof PostSlotsSchema>;
export const parsePostSlots = parserOf(PostSlotsSchema);

/**
 * There is no cursor here: `socialTodayRead` asks for five posts at most, and further ones are not
 * fetched.
 */
const SocialPostsSchema = z.object({
  items: rowsOf(
    z.object({ id, status: trimmed, scheduled_at: trimmed, brand: nameOnly, post_type: trimmed, caption: trimmed }),
  ),
});
export type SocialPosts = z.output<typeof SocialPostsSchema>;
export const parseSocialPosts = parserOf(SocialPostsSchema);
