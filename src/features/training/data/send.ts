import { settle, type SettleOptions } from '@/core/feature/settle';
import { realWritePorts, type WritePorts } from '@/core/feature/writePorts';
import type { InvalidField } from '@/core/sync/pull/readState';

/** The operations of a lesson, in its order. */
export const LESSON_TYPES = ['training.attempt_start', 'training.answer', 'training.attempt_finish'] as const;
export const BOARD_TYPE = 'training.board';
export const ASSIGN_TYPES = ['training.assign', 'training.unassign'] as const;
export const TRAINING_TYPES = [...LESSON_TYPES, BOARD_TYPE, ...ASSIGN_TYPES, 'training.nudge'] as const;

export interface TrainingOutbox extends Pick<WritePorts, 'enqueue' | 'discard'> {
  readonly settle: typeof settle;
}
export const realTrainingOutbox: TrainingOutbox = {
  enqueue: realWritePorts.enqueue,
  discard: realWritePorts.discard,
  settle,
};

export type SendOutcome =
  | { readonly kind: 'done'; readonly data: unknown }
  | { readonly kind: 'failed'; readonly code: string; readonly fields: readonly InvalidField[] }
  /** It goes later, by itself. */
  | { readonly kind: 'queued' };

export interface Sent {
  /** Null when nothing could be queued. */
  readonly rowId: string | null;
  readonly outcome: SendOutcome;
}

interface Change {
  readonly type: (typeof TRAINING_TYPES)[number];
  readonly payload: object;
  readonly dependsOn?: readonly string[];
}

/** Queues a change, and waits a little for what the server makes of it. */
export async function send(outbox: TrainingOutbox, change: Change, wait?: SettleOptions): Promise<Sent> {
  let rowId: string;
  try {
    rowId = outbox.enqueue(change).id;
  } catch (error) {
    const isClosed = error instanceof Error && error.message === 'vault_unavailable';
    const code = isClosed ? 'vault_unavailable' : 'enqueue_failed';
    return { rowId: null, outcome: { kind: 'failed', code, fields: [] } };
  }
  const end = await outbox.settle(rowId, wait);
  if (end.kind === 'done') return { rowId, outcome: { kind: 'done', data: end.data } };
  // a row that is gone was taken back by the employee, and no refusal
  if (end.kind === 'queued' || end.code === 'gone') return { rowId, outcome: { kind: 'queued' } };
  return { rowId, outcome: { kind: 'failed', code: end.code, fields: end.fields } };
}
