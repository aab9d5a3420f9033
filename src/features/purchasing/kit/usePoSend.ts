import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { Translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';

import { errorText } from '../data/failure';

/** A form's one write at a time, with the words for its failure. */
export function usePoSend(textOf: (t: Translate, error: unknown) => string = errorText) {
  const t = useT();
  const { busy, run } = useSend();
  const [error, setError] = useState<string | null>(null);

  /** Null when it failed, for a second tap, and when the screen is gone. */
  async function send<Value>(work: () => Promise<Value>): Promise<{ readonly value: Value } | null> {
    try {
      return await run(async () => {
        setError(null);
        return { value: await work() };
      });
    } catch (failure) {
      setError(textOf(t, failure));
      return null;
    }
  }
  return { busy, error, setError, send };
}
