import { useRef, useState } from 'react';

import { recordOf } from '@/core/feature/parse';
import { failureOf } from '@/core/feature/pathSource';
import { useHaptic } from '@/core/feature/useHaptic';
import { confirmSigning } from '@/features/inbox/signature';

import { text } from '../readers';
import { refreshRq, rqPost, useRqWrite } from '../reads';
import { errorKeyOf } from '../rqError';

interface Options {
  /** An approval stands on paper with the owner's signature: whoever holds the phone has to be the owner. */
  readonly sign?: boolean;
  /** Gets the id that the server gave. */
  readonly onSent?: (id: string) => void;
}

/** Sends one change at a time, and says why it did not work. */
export function useSubmit() {
  const haptic = useHaptic();
  const running = useRef(false);
  const [errorKey, setErrorKey] = useState<string | null>(null);
  const { mutateAsync, isPending } = useRqWrite(({ path, body }: { path: string; body: unknown }) =>
    rqPost(path, body),
  );

  async function submit(path: string, body: unknown, { sign = false, onSent }: Options = {}): Promise<void> {
    if (running.current) return;
    running.current = true;
    setErrorKey(null);
    try {
      if (sign && !(await confirmSigning())) return;
      const answer = await mutateAsync({ path, body });
      haptic('success');
      onSent?.(text(recordOf(answer)['id']));
    } catch (error) {
      haptic('warning');
      setErrorKey(errorKeyOf(error));
      // somebody was faster, or only the answer was lost: either way the request may look different now
      if (failureOf(error).kind !== 'invalid') void refreshRq();
    } finally {
      running.current = false;
    }
  }
  return { submit, busy: isPending, errorKey, setErrorKey };
}
