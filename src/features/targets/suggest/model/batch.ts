import type { WriteOutcome } from '@/core/feature/pathSource';

import type { TargetWrite } from './values';

export type SaveStatus = 'waiting' | 'saving' | 'saved' | 'below_floor' | 'invalid' | 'offline' | 'denied' | 'error';
export type Statuses = Readonly<Record<string, SaveStatus>>;

export function saveStatusOf(answer: WriteOutcome): SaveStatus {
  switch (answer.kind) {
    case 'ok':
      return 'saved';
    case 'invalid':
      // the list may be empty, and still say why
      return 'floor' in answer.details ? 'below_floor' : 'invalid';
    case 'offline':
      return 'offline';
    case 'forbidden':
    case 'not_found':
      return 'denied';
    default:
      return 'error';
  }
}

const OPEN: ReadonlySet<SaveStatus> = new Set(['waiting', 'offline', 'error']);

/** A save without an answer may have come through: then the next read leaves nothing to send. */
export const statusesOf = (
  { ids, statuses }: { readonly ids: readonly string[]; readonly statuses: Statuses },
  writes: readonly TargetWrite[],
): Statuses => {
  const unsaved = new Set(writes.map(({ employee_id: id }) => id));
  const statusOf = (id: string) => statuses[id] ?? 'waiting';
  return Object.fromEntries(ids.map((id) => [id, OPEN.has(statusOf(id)) && !unsaved.has(id) ? 'saved' : statusOf(id)]));
};

export function progressOf(statuses: Statuses, ids: readonly string[]) {
  const done = ids
    .map((id) => statuses[id] ?? 'waiting')
    .filter((status) => status !== 'waiting' && status !== 'saving');
  return { done: done.length, total: ids.length, failed: done.filter((status) => status !== 'saved').length };
}

/** One person after the other. Only a lost connection ends it: the rest then waits for the next try. */
export async function saveAll(
  [write, ...rest]: readonly TargetWrite[],
  post: (body: TargetWrite['body'], isLast: boolean) => Promise<WriteOutcome>,
  onStatus: (employeeId: string, status: SaveStatus) => void,
): Promise<void> {
  if (!write) return;
  onStatus(write.employee_id, 'saving');
  const status = saveStatusOf(await post(write.body, rest.length === 0));
  onStatus(write.employee_id, status);
  if (status !== 'offline') await saveAll(rest, post, onStatus);
}
