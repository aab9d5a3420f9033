import { listOf, textOf } from '@/core/feature/parse';
import { isUsableUpload } from '@/core/feature/writePorts';

import { type LocalNewsRow, postFromPayload, wentOutUncorrected, withLocal } from '../../data/localPosts';
import { defaultScope, mayPost, mayUpdate, type NewsBootstrap } from '../../data/newsBootstrap';
import type { OpenSnapshot } from '../../data/newsSource';
import type { NewsWritePorts } from '../../data/newsWrites';
import type { NewsPost } from '../../data/post';
import { MY_POSTS_PATH } from '../../links';
import { type DraftError, serverErrs } from './checks';
import { draftFrom, initialDraft, type NewsDraft, type Side } from './draft';

export type ComposerMode =
  | { readonly kind: 'new'; readonly editRow: string | null }
  | { readonly kind: 'edit'; readonly postId: string };

export type Step = 'audience' | 'content' | 'preview';

/** How things stood when the composer opened. An edit is judged against this version, whatever comes later. */
export interface Opening {
  readonly boot: NewsBootstrap;
  readonly draft: NewsDraft;
  readonly step: Step;
  readonly errors: readonly DraftError[];
  /** The published post that is edited. */
  readonly post: NewsPost | null;
  /** The queued change that this one replaces, with the photos that can still go. */
  readonly row: LocalNewsRow | null;
  /** Some of its photos did not arrive, and have to be added again. */
  readonly lacksPhotos?: boolean;
}

/** Or the path to leave for: a blank form must never take the place of a queued post. */
export function openingOf(
  mode: ComposerMode,
  { data: boot, posts, local }: OpenSnapshot,
  lang: Side,
  statusOf: NewsWritePorts['statusOf'],
): Opening | string {
  if (!boot) return '/';
  if (mode.kind === 'edit') {
    const found = posts.find(({ id }) => id === mode.postId);
    if (!found) return mayPost(boot) ? MY_POSTS_PATH : '/';
    if (!mayUpdate(boot, found)) return '/';
    const { post, pending: row } = withLocal(found, local);
    if (row && (row.type !== 'news.update' || row.status !== 'pending')) return MY_POSTS_PATH;
    const draft = { ...draftFrom(post, lang), addPeople: listOf(row?.body['add_people'], textOf) };
    return { boot, draft, step: 'content', errors: [], post: found, row };
  }

  if (!mayPost(boot)) return '/';
  if (mode.editRow === null)
    return { boot, draft: initialDraft(defaultScope(boot), lang), step: 'audience', errors: [], post: null, row: null };

  const row = local.find(({ rowId, type }) => rowId === mode.editRow && type === 'news.create');
  const queued =
    row && row.status !== 'inflight' && !wentOutUncorrected(row) && postFromPayload(row.rowId, row.body, boot);
  if (!queued) return MY_POSTS_PATH;
  const uploads = row.uploads.filter((id) => isUsableUpload(statusOf(id)));
  const lacksPhotos = uploads.length < row.uploads.length;
  const draft = { ...draftFrom(queued, lang), kept: uploads.length };
  const errors = serverErrs(row.fields, draft);
  const isAboutContent = (lacksPhotos || errors.length > 0) && errors.every(({ field }) => field !== 'audience');
  const step = isAboutContent ? 'content' : 'audience';
  return { boot, draft, step, errors, post: null, row: { ...row, uploads }, lacksPhotos };
}
