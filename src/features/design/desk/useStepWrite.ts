import { useEffect, useEffectEvent, useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import { useWrite, type Write } from '@/core/feature/useWrite';

interface Options {
  /** Of the request. Every step that is sent here ends it. */
  readonly status: string;
  readonly refusal: (failure: Failure) => string | null;
  /** A send got no answer, and the request has moved on since: only the answer was lost. */
  readonly onMoved: () => void;
}

/** Takes one request a step on. */
export function useStepWrite({ status, refusal, onMoved }: Options): Write {
  const { send, ...write } = useWrite({ refusal });
  const [doubt, setDoubt] = useState<string | null>(null);
  const hasMoved = doubt !== null && doubt !== status;
  const tell = useEffectEvent(onMoved);
  useEffect(() => {
    if (hasMoved) tell();
  }, [hasMoved]);
  return {
    ...write,
    async send(step) {
      const end = await send(step);
      setDoubt(end?.kind === 'unsure' ? status : null);
      return end;
    },
  };
}
