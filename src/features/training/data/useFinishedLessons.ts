import { useMemo } from 'react';

import { recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useHeld } from '@/core/feature/useHeld';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { isUnseen } from '@/core/feature/writePorts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

const source = createSnapshotSource(realReadPorts, {
  parse: () => null,
  collections: () => [],
  lists: (_, owner) => ({ outbox: owner ? realReadPorts.listOutbox() : [] }),
});

const bodyOf = ({ payload }: OutboxRow) => recordOf(recordOf(payload)['body']);

/** Those that were played to the end, and that an answer from `answerAt` still offers. */
export function finishedLessons(outbox: readonly OutboxRow[], answerAt: string | null): ReadonlySet<unknown> {
  const ended = new Set(
    outbox
      .filter((row) => row.entity === 'training.attempt_finish' && isUnseen(row, answerAt))
      .map((row) => bodyOf(row)['attempt_id']),
  );
  const starts = outbox.filter((row) => row.entity === 'training.attempt_start' && ended.has(row.client_uuid));
  return new Set(starts.map((row) => bodyOf(row)['lesson_id']));
}

export function useFinishedLessons(answerAt: string | null): ReadonlySet<unknown> {
  const snapshot = useHeld(useSnapshot('training', source, null, { isShown: false }).snapshot);
  return useMemo(() => finishedLessons(snapshot.gated ? [] : snapshot.outbox, answerAt), [snapshot, answerAt]);
}
