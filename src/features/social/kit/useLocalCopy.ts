import { useCallback, useLayoutEffect, useRef, useState } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import type { ReadState } from '@/core/feature/usePathRead';

/** The data of a read, or what a write has answered since, until a newer read comes. It outlasts the lock. */
export function useLocalCopy<Data>({ data, receivedAt }: ReadState<Data>) {
  const [copy, setCopy] = useState<{ at: string | null; data: Data } | null>(null);
  const latest = useRef(receivedAt);
  useLayoutEffect(() => void (latest.current = receivedAt), [receivedAt]);
  const put = useCallback((next: Data) => setCopy({ at: latest.current, data: next }), []);
  return [useHeld(data && copy?.at === receivedAt ? copy.data : data), put] as const;
}
