import { useCallback, useState } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useRecordWrite } from '@/core/feature/useRecordWrite';

/** One action at a time under its key, and the line that says why the last one did not go through. */
export function useAction(options: Parameters<typeof useRecordWrite>[0]) {
  const { busy, notice: message, refuse: say, send } = useRecordWrite(options);
  const [key, setKey] = useState<string | null>(null);
  /** Null for a second tap, and when the screen has gone. */
  const run = useCallback(
    (name: string, write: OnlineWrite) => {
      setKey(name);
      return send(write);
    },
    [send],
  );
  return { busy: busy ? key : null, message, say, run };
}
