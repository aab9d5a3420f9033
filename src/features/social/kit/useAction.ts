import { useCallback, useState } from 'react';

import { useSend } from '@/core/feature/useSend';

/** One action at a time under its key, and the line that says why the last one failed. */
export function useAction() {
  const { run: send, busy } = useSend();
  const [key, setKey] = useState<string | null>(null);
  const [message, say] = useState<string | null>(null);
  /** Null for a second tap, and when the screen has gone. */
  const run = useCallback(
    <Result>(name: string, work: () => Promise<Result>) =>
      send(() => {
        setKey(name);
        say(null);
        return work();
      }),
    [send],
  );
  return { busy: busy ? key : null, message, say, run };
}
