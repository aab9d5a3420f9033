/*
 * Works out what a leave shows about its activity photos, and queues more of them. Stored photos
 * come with the request, those on their way are counted from the local outbox rows, and both
 * together fill PHOTOS_MAX. photosFlag and photosVM only read; sendActivityPhotos queues a change
 * that the same count finds again by its leave_id, so a view built from the queue afterwards shows
 * it as pending.
 */
import { isLive } from '@/core/feature/writePorts';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { errorOf, RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { ActivityPhoto } from '@/ui/pick/pickActivityPhotos';
import type { PillRecord } from '@/ui/status/Pill';

import type { OwnRequestRow } from '../ownRequests';
import type { OutboxPorts } from '../servicesEnv';
import { PHOTOS_MAX } from './limits';
import { isPhotosAdd, type LocalRequestRow, PHOTOS_ADD_MUTATION } from './localRequests';
import { type SendResult } from './requestSender';

/** How many photos a leave can still get. */
const photosLeft = (have: number, pending: number): number =>
  Math.max(0, PHOTOS_MAX - Math.max(0, have) - Math.max(0, pending));

/** The photos that are on their way to a leave, and the changes that did not get there. */
function queuedPhotos(local: readonly LocalRequestRow[], leaveId: string) {
  const rows = local.filter(({ type, body }) => isPhotosAdd(type) && body['leave_id'] === leaveId);
  // The ids in the body give the number when they are there. sendActivityPhotos queues leave_id
  // alone and hands the files over apart, so without ids the uploads that the row depends on are
  // counted.
  const countOf = ({ body, dependsOn }: LocalRequestRow) =>
    Array.isArray(body['file_ids']) ? body['file_ids'].length : dependsOn.length;
  return {
    pending: rows.filter(({ status }) => isLive(status)).reduce((sum, row) => sum + countOf(row), 0),
    failed: rows.filter(({ status }) => RESUBMITTABLE.includes(status)),
  };
}

/** Says in lists that a leave still lacks its photos. */
export function photosFlag(
  ctx: ViewContext,
  { id, type, detail }: OwnRequestRow,
  local: readonly LocalRequestRow[],
): PillRecord | null {
  // One live photo is enough to drop the flag, even while the request still says that photos are
  // missing; a failed change does not drop it.
  if (type !== 'leave' || !detail?.photos_missing || queuedPhotos(local, id).pending > 0) return null;
  const label = tx(ctx, 'services.photo_missing');
  return label ? { label, tone: 'amber' } : null;
}

export interface LeavePhotosVM {
  readonly title: string;
  readonly count: string;
  readonly photos: readonly { readonly fileId: string; readonly label: string }[];
  /** Still on their way. */
  readonly pending: number;
  readonly sending: string | null;
  readonly failed: { readonly text: string; readonly rowId: string; readonly discard: string | null } | null;
  readonly add: { readonly label: string; readonly max: number } | null;
  readonly viewer: Readonly<Record<'prev' | 'next' | 'close' | 'unavailable', string>>;
  readonly hint: string | null;
}

/** The photos of an activity. Null for a leave that needs none. */
export function photosVM(
  ctx: ViewContext,
  { id, type, status, detail }: OwnRequestRow,
  local: readonly LocalRequestRow[],
  supports: (mutation: string) => boolean,
): LeavePhotosVM | null {
  const title = tx(ctx, 'services.photos_title');
  if (type !== 'leave' || !detail?.photos_required || !title) return null;
  const { photos } = detail;
  const { pending, failed } = queuedPhotos(local, id);
  // Only the first failed change is offered, by its row id; the next one shows when that row is no
  // longer in the queue.
  const [lost] = failed;
  // Failed photos are not in the total, so their places can be filled again: 1 stored, 1 pending
  // and 1 failed give 2, with 3 left.
  const total = photos.length + pending;
  const left = photosLeft(photos.length, pending);
  // Photos must be due, there must be room, and the mutation must be supported; if one of these
  // fails, nothing can be added.
  const addLabel =
    detail.photos_due && left > 0 && supports(PHOTOS_ADD_MUTATION) ? tx(ctx, 'services.add_photos') : null;
  const failedText = lost ? tx(ctx, 'services.photos_failed') : null;
  const isOver = status === 'rejected' || status === 'withdrawn';
  return {
    title,
    count: tx(ctx, 'services.photos_count', { n: total }) ?? String(total),
    photos: photos.map(({ file_id: fileId }, at) => ({
      fileId,
      label: tx(ctx, 'services.photo_of_total', { n: at + 1, total: photos.length }) ?? String(at + 1),
    })),
    pending,
    sending: pending > 0 ? tx(ctx, 'services.photos_sending') : null,
    failed: lost && failedText ? { text: failedText, rowId: lost.id, discard: tx(ctx, 'today.discard') } : null,
    add: addLabel ? { label: addLabel, max: left } : null,
    viewer: {
      prev: tx(ctx, 'services.photo_prev') ?? '',
      next: tx(ctx, 'services.photo_next') ?? '',
      close: tx(ctx, 'services.photo_close') ?? '',
      unavailable: tx(ctx, 'services.photo_unavailable') ?? '',
    },
    hint: total === 0 && !isOver ? tx(ctx, 'services.photos_required_note') : null,
  };
}

/** Adds photos to a leave that was sent without them. */
export function sendActivityPhotos(
  ports: Pick<OutboxPorts, 'enqueue' | 'drainSoon'>,
  leaveId: string,
  photos: readonly Pick<ActivityPhoto, 'uri' | 'mime'>[],
): SendResult {
  // The limit holds for this one call; the max that photosVM gives is what takes stored and
  // pending photos into account.
  if (!leaveId || photos.length === 0 || photos.length > PHOTOS_MAX) return { ok: false, error: 'invalid' };
  try {
    const files = photos.map(({ uri, mime }) => ({ uri, mime, purpose: 'activity_photo' as const }));
    const { id } = ports.enqueue({ type: PHOTOS_ADD_MUTATION, payload: { leave_id: leaveId }, files });
    ports.drainSoon();
    return { ok: true, rowId: id };
  } catch (error) {
    // A throw from the queue becomes a result, so the caller handles it like the refusal above.
    return { ok: false, error: errorOf(error) };
  }
}
