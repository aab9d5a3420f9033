import { localFailure } from '@/core/feature/failureOf';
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

/**
 * A save without an answer may have come through: then the next read leaves nothing to send. Whose figures were changed
 * after they were saved has no status any more.
 */
export const statusesOf = (
  { ids, statuses }: { readonly ids: readonly string[]; readonly statuses: Statuses },
  writes: readonly TargetWrite[],
): Statuses => {
  const unsaved = new Set(writes.map(({ employee_id: id }) => id));
  return Object.fromEntries(
    ids.flatMap((id) => {
      const status = statuses[id] ?? 'waiting';
      if (!unsaved.has(id)) return [[id, OPEN.has(status) ? 'saved' : status] as const];
      return status === 'saved' ? [] : [[id, status] as const];
    }),
  );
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
): Promise<readonly WriteOutcome[]> {
  if (!write) return [];
  onStatus(write.employee_id, 'saving');
  const answer = await post(write.body, rest.length === 0);
  const status = saveStatusOf(answer);
  onStatus(write.employee_id, status);
  return status === 'offline' ? [answer] : [answer, ...(await saveAll(rest, post, onStatus))];
}

/** What became of all together. `details` has how many were saved. */
export function outcomeOfAll(answers: readonly WriteOutcome[], total: number): WriteOutcome {
  const saved = answers.filter(({ kind }) => kind === 'ok').length;
  if (saved === total) return { kind: 'ok', body: null };
  const isUnsure = answers.some((answer) => answer.kind !== 'ok' && answer.unanswered);
  return { ...localFailure('error', 'not_all', isUnsure), details: { saved, total } };
}
