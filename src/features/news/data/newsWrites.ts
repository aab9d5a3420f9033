import type { WritePorts } from '@/core/feature/writePorts';
import { errorOf, type NewMutation, RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';

import type { LocalNewsRow } from './localPosts';

export type NewsWritePorts = Pick<WritePorts, 'enqueue' | 'resubmit' | 'statusOf' | 'hasLive' | 'drainSoon'>;

export type NewsWriteResult =
  | { readonly ok: true; readonly rowId: string }
  | { readonly ok: false; readonly error: 'not_editable' | 'vault_unavailable' | 'failed' };

function queued(ports: NewsWritePorts, write: () => { readonly id: string }): NewsWriteResult {
  try {
    const { id } = write();
    ports.drainSoon();
    return { ok: true, rowId: id };
  } catch (error) {
    const isOnItsWay = error instanceof Error && error.message === 'replace_not_allowed';
    return { ok: false, error: isOnItsWay ? 'not_editable' : errorOf(error) };
  }
}

/** Queues a post. With `local` it takes that one's place and keeps its photos. */
export const publish = (
  ports: NewsWritePorts,
  payload: object,
  local: LocalNewsRow | null = null,
  files: NewMutation['files'] = [],
): NewsWriteResult =>
  queued(ports, () => {
    const status = local && ports.statusOf(local.rowId);
    if (local && status && RESUBMITTABLE.includes(status))
      return ports.resubmit(local.rowId, payload, null, { keepDependsOn: local.uploads, files });
    // in one step and under the same key: the server may have the first one, and only its answer was lost
    const instead = local && { replaces: local.rowId, dependsOn: local.uploads, earliestDependencyAt: local.createdAt };
    return ports.enqueue({ type: 'news.create', payload, expectedVersion: null, files, ...instead });
  });

/**
 * Queues an edit, in place of `local` if that one still waits. It is then judged against the version that `local` was made
 * from: its texts cover whatever a colleague has written since, and the author has not seen that.
 */
export const saveEdit = (
  ports: NewsWritePorts,
  payload: object,
  expectedVersion: number,
  local: LocalNewsRow | null = null,
): NewsWriteResult =>
  queued(ports, () =>
    ports.enqueue({
      type: 'news.update',
      payload,
      expectedVersion: local?.expectedVersion ?? expectedVersion,
      replaces: local?.rowId,
    }),
  );

/** `refused`: an earlier try that came back. The new one takes its place, or Today would go on telling of it. */
export const cancelPost = (
  ports: NewsWritePorts,
  id: string,
  expectedVersion: number,
  refused: LocalNewsRow | null = null,
): NewsWriteResult =>
  queued(ports, () => {
    if (ports.hasLive('news.cancel', 'id', id)) return { id: 'live' };
    return refused
      ? ports.resubmit(refused.rowId, { id }, expectedVersion)
      : ports.enqueue({ type: 'news.cancel', payload: { id }, expectedVersion });
  });
