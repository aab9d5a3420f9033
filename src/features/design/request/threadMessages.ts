import { trimmedOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';

import type { LocalDesignRow } from '../desk/designOutbox';
import { fileVM, type FileVM } from '../desk/fileVM';
import type { DesignComment, RequestDetail } from '../desk/requestSchemas';
import { fileLink } from '../desk/signedLinks';

export interface MessageVM {
  readonly key: string;
  readonly mine: boolean;
  /** Who wrote it and by which way, or that it is pinned. */
  readonly head?: string | null;
  readonly pinned?: boolean;
  readonly body: string | null;
  readonly photos: readonly FileVM[];
  readonly receipt: string | null;
  readonly unsent?: 'queued' | 'refused';
}

export const commentPhotos = ({ id, attachments }: DesignComment, until: number | null): FileVM[] =>
  attachments.flatMap(({ name, url }, at) => (name ? fileVM(`${id}:${at}`, name, fileLink(url, until)) : []));

function messageVM(ctx: ViewContext, comment: DesignComment, until: number | null): MessageVM {
  const { t } = ctx;
  const mine = comment.author === 'me';
  const relayed = comment.author === 'telegram' || comment.via === 'telegram';
  const who = mine ? t('design.you') : comment.telegram_author && isolate(comment.telegram_author);
  return {
    key: comment.id,
    mine,
    body: comment.body,
    photos: commentPhotos(comment, until),
    head: relayed ? joined(who, t('design.via_telegram')) : null,
    receipt: joined(
      mine && t(comment.seen_by_tarvo ? 'design.seen_by_tarvo' : 'design.sent'),
      when(ctx, comment.created_at),
    ),
  };
}

const localCommentVM = (
  ctx: ViewContext,
  { id, payload, refused, unsure, sent, uploads }: LocalDesignRow,
): MessageVM => ({
  key: id,
  mine: true,
  photos: [],
  unsent: sent ? undefined : refused ? 'refused' : 'queued',
  head: uploads.length > 0 ? counted(ctx, 'design.photos_count', uploads.length) : null,
  body: trimmedOf(payload['body']),
  receipt: ctx.t(
    sent ? 'design.sent' : refused ? 'services.couldnt_send' : unsure ? 'sync.status_unsure' : 'design.waiting_to_send',
  ),
});

export function threadMessages(
  ctx: ViewContext,
  detail: RequestDetail | null,
  comments: readonly DesignComment[],
  local: readonly LocalDesignRow[],
  until: number | null,
): MessageVM[] {
  const { accept_note: body, confirmed_at: at } = detail?.request ?? {};
  const note = body
    ? [
        {
          key: 'accept-note',
          mine: false,
          pinned: true,
          head: ctx.t('design.acceptance_note'),
          body,
          photos: [],
          receipt: when(ctx, at),
        },
      ]
    : [];
  return [
    ...note,
    ...comments.map((comment) => messageVM(ctx, comment, until)),
    ...local.map((row) => localCommentVM(ctx, row)),
  ];
}
