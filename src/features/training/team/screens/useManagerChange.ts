import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useCallback, useEffect, useRef } from 'react';

import { sendBegins } from '@/core/feature/sendsUnderway';
import { useInView } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';

import { realTrainingOutbox, type SendOutcome, type Sent, type TrainingOutbox } from '../../data/send';

/** Sends one change at a time. Null: a second tap, or the screen has gone meanwhile. */
export function useManagerChange() {
  const { busy, run } = useSend();
  const screen = use(NavigationContext);
  const isInView = useInView();
  const isSeen = useRef(isInView);
  useEffect(() => void (isSeen.current = isInView), [isInView]);

  const change = useCallback(
    async (queue: (outbox: TrainingOutbox) => Promise<Sent>): Promise<SendOutcome | null> => {
      const sent = await run(async () => {
        // what is changed in the form meanwhile would be lost behind its "saved"
        const isOver = sendBegins(screen);
        return queue(realTrainingOutbox).finally(isOver);
      });
      // a refusal that nobody sees stays in the queue, and Today tells of it
      if (sent?.outcome.kind === 'failed' && sent.rowId && isSeen.current) realTrainingOutbox.discard(sent.rowId);
      return sent && sent.outcome;
    },
    [run, screen],
  );
  return { busy, change };
}
