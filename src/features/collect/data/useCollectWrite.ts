import { useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';

import { writeErrorKey, type Written } from './collectWrites';

interface Steps {
  onSuccess?(answer: unknown): void;
  /** A failure that the sender has words of its own for. */
  errorOf?(failure: Failure): TextKey | null;
}

/** One write at a time, and the key of what went wrong with the last. */
export function useCollectWrite() {
  const { busy, run } = useSend();
  const [error, refuse] = useState<TextKey | null>(null);
  async function send(write: () => Promise<Written>, steps: Steps = {}): Promise<void> {
    refuse(null);
    const end = await run(write);
    if (end?.ok) steps.onSuccess?.(end.answer);
    else if (end) refuse(steps.errorOf?.(end.failure) ?? writeErrorKey(end.failure));
  }
  return { busy, error, refuse, send: (write: () => Promise<Written>, steps?: Steps) => void send(write, steps) };
}
