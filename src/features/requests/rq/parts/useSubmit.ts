import { useRef, useState } from 'react';

import { failureOf } from '@/core/feature/failureOf';
import { recordOf } from '@/core/feature/parse';
import { useHaptic } from '@/core/feature/useHaptic';
import { confirmSigning } from '@/features/documents/signature';

import { text } from '../../data/readers';
import { errorKeyOf } from '../data/rqError';
import type { RqKey } from '../formats';
import { refreshRq, rqPost, useRqWrite } from '../reads';

/** Sends one change of a request, and says why it did not work. */
export function useSubmit() {
  const haptic = useHaptic();
  const running = useRef(false);
  const [errorKey, setErrorKey] = useState<RqKey | null>(null);
  const write = useRqWrite(({ path, body }: { path: string; body: unknown }) => rqPost(path, body));

  /** `sign`: an approval stands on paper with the owner's signature, so whoever holds the phone has to be the owner. */
  async function submit(path: string, body: unknown, { sign = false } = {}): Promise<void> {
    if (running.current) return;
    running.current = true;
    setErrorKey(null);
    try {
      if (sign && !(await confirmSigning())) return;
      await write.mutateAsync({ path, body });
      haptic('success');
    } catch (error) {
      haptic('warning');
      setErrorKey(errorKeyOf(error));
      // somebody was faster, or only the answer was lost: either way the request may look different now
      if (failureOf(error).kind !== 'invalid') void refreshRq();
    } finally {
      running.current = false;
    }
  }
  /** The id of the request, once the server has taken the change. */
  const sentId = write.isSuccess ? text(recordOf(write.data)['id']) : null;
  return { submit, busy: write.isPending, sentId, errorKey };
}
