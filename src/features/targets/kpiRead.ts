import { useEffect, useEffectEvent, useMemo } from 'react';

import { createPathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';
import { type ReadState, usePathRead } from '@/core/feature/usePathRead';

/** The server itself decides who gets which scores. */
const source = createPathSource(realReadPorts, { parse: () => null, served: () => null, serves: () => true });

export interface KpiRead<Data> {
  /** `hidden`: the employee does not get it, or there is nothing in it. */
  readonly status: 'idle' | 'loading' | 'ready' | 'hidden' | 'offline' | 'error';
  readonly data: Data | null;
  readonly refreshing: boolean;
  refresh(): void;
}

const STATUS: Readonly<Record<Exclude<ReadState['status'], 'ready'>, KpiRead<unknown>['status']>> = {
  gated: 'idle',
  loading: 'loading',
  hidden: 'hidden',
  not_found: 'hidden',
  forbidden: 'hidden',
  offline_empty: 'offline',
  error: 'error',
};

interface Options {
  /** The page is being refreshed, and this with it. */
  readonly refreshing?: boolean;
  /** The employee may not read it, or the page is a preview. */
  readonly locked?: boolean;
}

/** Scores of other people, for cards and pages. Null reads nothing. */
export function useKpiRead<Data>(
  path: string | null,
  parse: (body: unknown) => Data | null,
  { refreshing = false, locked = false }: Options = {},
): KpiRead<Data> {
  const isActive = path !== null && !locked;
  const { status, body, refresh, ...read } = usePathRead(source, isActive ? path : null, null, { optional: true });
  const refreshNow = useEffectEvent(refresh);
  useEffect(() => {
    if (refreshing) refreshNow();
  }, [refreshing]);
  const data = useMemo(() => (status === 'ready' ? parse(body) : null), [status, body, parse]);
  if (!isActive) return { status: 'idle', data: null, refreshing: false, refresh };
  const shown = status === 'ready' ? (data === null ? 'hidden' : 'ready') : STATUS[status];
  return { status: shown, data, refreshing: read.refreshing, refresh };
}
