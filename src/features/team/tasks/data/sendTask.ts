/*
 * Checks each kind of task change on the phone and puts it in the outbox. The exported senders
 * build a payload, or null when their own rule fails, and all of them end in `queue`, which turns
 * null into 'invalid' and a throw from the outbox into an error code.
 */
import type { WritePorts } from '@/core/feature/writePorts';
import { errorOf, type MutationType } from '@/core/sync/outbox/mutationQueue';

import { DONE_FILES_MAX } from './limits';
import { createPayload, type NewTaskForm } from './newTaskForm';
import { TASK_CREATE, TASK_DECIDE, TASK_DONE, TASK_EDIT_DATES, TASK_REMOVE } from './taskTypes';

export type TaskPorts = Pick<WritePorts, 'enqueue' | 'drainSoon'>;
/**
 * `ok` means that the change is queued, not that the server has accepted it. `rowId` names the
 * outbox row.
 */
export type TaskSendResult =
  | { readonly ok: true; readonly rowId: string }
  | { readonly ok: false; readonly error: 'invalid' | 'vault_unavailable' | 'failed' };

interface Proof {
  readonly uri: string;
  readonly mime: string;
}

/** Without a payload the change has failed its own check. A task's version is never sent. */
function queue(
  ports: TaskPorts,
  type: MutationType,
  payload: object | null,
  proof: readonly Proof[] = [],
): TaskSendResult {
  if (!payload) return { ok: false, error: 'invalid' };
  // Picks out only the address and type of each file, so other fields a caller's object may have
  // do not reach the outbox.
  const files = proof.map(({ uri, mime }) => ({ uri, mime, purpose: 'task_proof' as const }));
  try {
    const { id } = ports.enqueue({ type, payload, expectedVersion: null, ...(files.length > 0 && { files }) });
    // Comes after `enqueue`, so that the new row is already there when the outbox is asked to
    // send.
    ports.drainSoon();
    return { ok: true, rowId: id };
  } catch (error) {
    return { ok: false, error: errorOf(error) };
  }
}

export const sendCreate = (ports: TaskPorts, form: NewTaskForm) => queue(ports, TASK_CREATE, createPayload(form));

/**
 * Proof is required: no files, or one more than `DONE_FILES_MAX`, gives 'invalid'. The note may be
 * empty.
 */
export function sendDone(ports: TaskPorts, task: string, note: string, files: readonly Proof[]) {
  const isValid = files.length > 0 && files.length <= DONE_FILES_MAX;
  return queue(ports, TASK_DONE, isValid ? { task_id: task, note: note.trim() } : null, files);
}

/**
 * A rejection needs a reason. The note is trimmed before the check, so one of only spaces counts
 * as none and gives 'invalid', while an approval passes without it.
 */
export function sendDecide(ports: TaskPorts, task: string, person: string, approve: boolean, note = '') {
  const payload = { task_id: task, employee_id: person, approve, note: note.trim() };
  return queue(ports, TASK_DECIDE, approve || payload.note ? payload : null);
}

/**
 * The days are compared as text, which gives the right order only for year, month and day with
 * padded digits. The same day for both is allowed.
 */
export function sendEditDates(ports: TaskPorts, task: string, startsOn: string, endsOn: string) {
  const payload = { task_id: task, starts_on: startsOn, ends_on: endsOn };
  return queue(ports, TASK_EDIT_DATES, startsOn && endsOn >= startsOn ? payload : null);
}

export const sendRemove = (ports: TaskPorts, task: string) => queue(ports, TASK_REMOVE, { task_id: task });
