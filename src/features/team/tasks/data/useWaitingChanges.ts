/*
 * Tells which kinds of change to one task are still waiting in the outbox, without details of the
 * single rows.
 */
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useHeld } from '@/core/feature/useHeld';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { hasLiveIn } from '@/core/feature/writePorts';

import { TASK_EDITS } from './taskTypes';

const source = createSnapshotSource(realReadPorts, {
  parse: () => null,
  collections: () => [],
  lists: (_, owner) => ({ outbox: owner ? realReadPorts.listOutbox() : [] }),
});

/** The types of this task's changes that are still on the phone. */
export function useWaitingChanges(task: string): readonly (typeof TASK_EDITS)[number][] {
  const snapshot = useHeld(useSnapshot('tasks', source, null).snapshot);
  // Filtering the fixed list gives each type at most once and in the order of `TASK_EDITS`, even
  // if two decisions on the same task are waiting.
  return snapshot.gated ? [] : TASK_EDITS.filter((type) => hasLiveIn(snapshot.outbox, type, 'task_id', task));
}
