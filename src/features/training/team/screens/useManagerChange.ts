import { useCallback, useEffect, useRef } from 'react';

import { useInView } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';

import { realTrainingOutbox, type SendOutcome, type Sent, type TrainingOutbox } from '../../data/send';

/** Sends one change at a time. Null: a second tap, or the screen has gone meanwhile. */
export function useManagerChange() {
  const { busy, run } = useSend();
  const isInView = useInView();
  const isSeen = useRef(isInView);
  useEffect(() => void (isSeen.current = isInView), [isInView]);

  const change = useCallback(
    async (queue: (outbox: TrainingOutbox) => Promise<Sent>): Promise<SendOutcome | null> => {
      const sent = await run(() => queue(realTrainingOutbox));
      // a refusal that nobody sees stays in the queue, and Today tells of it
      if (sent?.outcome.kind === 'failed' && sent.rowId && isSeen.current) realTrainingOutbox.discard(sent.rowId);
      return sent && sent.outcome;
    },
    [run],
  );
  return { busy, change };
}
