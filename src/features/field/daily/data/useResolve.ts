import { useCallback, useMemo, useState } from 'react';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';

import { useFieldSource } from '../../reading/fieldSource';
import { clientFlagResolvePath } from './dayPaths';

export const resolveFlag = (id: string): OnlineWrite => ({
  method: 'POST',
  path: clientFlagResolvePath(id),
  body: {},
  repeat: 'harmless',
});

export type Resolving = 'busy' | 'failed' | 'resolved';

/** Marks client flags as dealt with. A write makes the stored reports stale, so the one in view is read again. */
export function useResolve() {
  const source = useFieldSource();
  const [states, setStates] = useState<ReadonlyMap<string, Resolving>>(new Map());
  const resolve = useCallback(
    async (id: string) => {
      const mark = (state: Resolving) => setStates((held) => new Map(held).set(id, state));
      mark('busy');
      const { kind } = await createSender()({ ...resolveFlag(id), via: source.write });
      mark(kind === 'done' ? 'resolved' : 'failed');
    },
    [source],
  );
  const resolved = useMemo(() => new Set([...states.keys()].filter((id) => states.get(id) === 'resolved')), [states]);
  return { states, resolved, resolve };
}
