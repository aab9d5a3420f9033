import { useMemo, useState } from 'react';

import type { Parser } from '@/core/feature/dataOf';
import type { PathReadOptions, ReadState } from '@/core/feature/usePathRead';

import { useFieldRead } from './useFieldRead';

export type DailyReadState<Body> =
  | { readonly state: 'loading' | 'gone' | 'error' }
  | { readonly state: 'ready'; readonly body: Body };

export interface DailyRead<Body> extends ReadState<Body> {
  /** Of this path alone. */
  readonly section: DailyReadState<Body>;
  /** The last answer, also that of an earlier path: for the choices that it offers, never for its figures. */
  readonly last: Body | null;
  /** A new choice was made without a connection. It is read when that returns. */
  readonly waiting: boolean;
}

/** One report, as the state that its rows are built from. */
export function useDailyRead<Body>(
  path: string | null,
  parse: Parser<Body>,
  options?: Pick<PathReadOptions<Body>, 'cache' | 'dim'>,
): DailyRead<Body> {
  const read = useFieldRead(path, { parse, ...options });
  const { data, status, online } = read;
  const [last, setLast] = useState(data);
  if (data !== null && data !== last) setLast(data);

  const waiting = status === 'offline_empty' && !online && last !== null;
  const section = useMemo((): DailyReadState<Body> => {
    if (data !== null) return { state: 'ready', body: data };
    if (waiting || status === 'loading' || status === 'gated') return { state: 'loading' };
    return { state: status === 'not_found' ? 'gone' : 'error' };
  }, [data, status, waiting]);
  return { ...read, section, last, waiting };
}
