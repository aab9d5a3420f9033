/*
 * Finds the queued changes of one task that a loaded list does not reflect yet, so that a screen
 * can show them beside it. The hook takes the outbox from a snapshot, and the pure `unseenChanges`
 * filters it.
 */
import { oneOf, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useHeld } from '@/core/feature/useHeld';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { isLive, isUnseen } from '@/core/feature/writePorts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { TASK_EDITS } from './taskTypes';

/**
 * Only the outbox matters here, so nothing is parsed or collected, and without an owner it is
 * empty. It is created once, outside the hook, so each render uses the same source.
 */
const source = createSnapshotSource(realReadPorts, {
  parse: () => null,
  collections: () => [],
  lists: (_, owner) => ({ outbox: owner ? realReadPorts.listOutbox() : [] }),
});

export interface UnseenChange {
  readonly rowId: string;
  readonly type: (typeof TASK_EDITS)[number];
  /** Whom a decision is about. */
  readonly employee: unknown;
  /** It is still on the phone. */
  readonly isWaiting: boolean;
}

/** The task's changes that the lists from `listAt` do not show yet. */
export const unseenChanges = (outbox: readonly OutboxRow[], task: string, listAt: string | null): UnseenChange[] =>
  outbox.flatMap((row) => {
    // The row's `entity` holds the mutation type. Rows of other features and new tasks give no
    // type and are dropped below.
    const type = oneOf(row.entity, TASK_EDITS);
    const body = recordOf(recordOf(row.payload)['body']);
    if (!type || body['task_id'] !== task || !isUnseen(row, listAt)) return [];
    return { rowId: row.id, type, employee: body['employee_id'], isWaiting: isLive(row.status) };
  });

export function useUnseenChanges(task: string, listAt: string | null): readonly UnseenChange[] {
  const snapshot = useHeld(useSnapshot('tasks', source, null, { isShown: false }).snapshot);
  // A gated snapshot gives no changes at all, whatever the outbox holds.
  return snapshot.gated ? [] : unseenChanges(snapshot.outbox, task, listAt);
}
