import { useEffect, useEffectEvent } from 'react';

import type { Parser } from '@/core/feature/dataOf';
import { type ReadState, usePathRead } from '@/core/feature/usePathRead';

import { useSocialEnv, useSocialSource } from './socialEnv';

/** Reads again after every write of the desk, and when the network comes back. */
export function useSocialRead<Data>(path: string | null, parse: Parser<Data>): ReadState<Data> {
  const read = usePathRead(useSocialSource(), path, useSocialEnv(), { parse, cache: false });
  const catchUp = useEffectEvent(() => {
    if (read.status === 'offline_empty' || read.stale) read.refresh();
  });
  useEffect(() => {
    if (read.online) catchUp();
  }, [read.online]);
  return read;
}
