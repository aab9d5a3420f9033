/*
 * Tells whether the employee is visible on the team board and lets them change it. The shown value
 * comes from the stored home answer, overridden by a newer choice from the outbox. Both are read
 * during render and not held in state, so subscriptions to writes, sync and the source trigger a
 * new look.
 */
import { useEffect, useReducer, useState } from 'react';

import { recordOf } from '@/core/feature/parse';
import { usePathContext } from '@/core/feature/usePathRead';
import { isUnseen, onWritten, realWritePorts } from '@/core/feature/writePorts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { useSyncStore } from '@/core/sync/syncStore';

import { setBoardVisible } from './data/actions';
import { boardVisibleOf, HOME_READ } from './data/homeRead';
import { BOARD_TYPE, realTrainingOutbox } from './data/send';
import { trainingSource } from './data/source';

/** The newest choice that waits, or that the server took after the answer came. */
export function newerChoice(outbox: readonly OutboxRow[], receivedAt: string): boolean | null {
  // `findLast` takes the latest matching row, which relies on the outbox being ordered from oldest
  // to newest.
  const newest = outbox.findLast((row) => row.entity === BOARD_TYPE && isUnseen(row, receivedAt));
  const visible = recordOf(recordOf(newest?.payload)['body'])['visible'];
  return typeof visible === 'boolean' ? visible : null;
}

/** Whether the team sees the employee on its weekly board. `visible` is null where there is nothing to switch. */
export function useTrainingBoardSwitch() {
  const context = usePathContext(trainingSource);
  // The count itself is never read; raising it only forces a render.
  const [, lookAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const stops = [onWritten(lookAgain), useSyncStore.subscribe(lookAgain), trainingSource.subscribe(lookAgain)];
    return () => stops.forEach((stop) => stop());
  }, []);
  const [failed, setFailed] = useState(false);

  const served = !context.gated && context.served.learn;
  const home = served && context.served.board ? trainingSource.peek(HOME_READ) : null;
  // `??` and not `||`, because a choice of false must win over the stored answer. Without a home
  // answer the result is null.
  const visible = home && (newerChoice(realWritePorts.outbox(), home.receivedAt) ?? boardVisibleOf(home.body));
  async function set(next: boolean): Promise<void> {
    // Clears the earlier failure before sending, so an old error does not stand beside a new try.
    setFailed(false);
    const outcome = await setBoardVisible(realTrainingOutbox, next);
    setFailed(outcome.kind === 'failed');
  }
  return { served, visible, failed, set: (next: boolean) => void set(next) };
}
