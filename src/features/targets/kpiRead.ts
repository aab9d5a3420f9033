import { useMemo } from 'react';

import { createPathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';
import { type ReadState, usePathRead } from '@/core/feature/usePathRead';

/** The server itself decides who gets which scores. */
const source = createPathSource(realReadPorts, { parse: () => null, served: () => null, serves: () => true });

/** After a change that scores follow from: what is in view is read again. */
export const refreshScores = (): void => source.touch();

export interface KpiRead<Data> {
  /** `hidden`: the employee does not get it, or there is nothing in it. */
  readonly status: 'idle' | 'loading' | 'ready' | 'hidden' | 'offline' | 'error';
  readonly data: Data | null;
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

/** Some gateway's page is no answer: it would hide the scores, and take the place of the stored ones. */
const recordIn = (body: unknown) => (typeof body === 'string' ? null : body);

/** Scores of other people, for cards and pages. Null reads nothing. Without a month in its path it speaks of this one. */
export function useKpiRead<Data>(
  path: string | null,
  parse: (body: unknown) => Data | null,
  { namesMonth = false } = {},
): KpiRead<Data> {
  const { status, body } = usePathRead(source, path, null, {
    parse: recordIn,
    optional: true,
    of: namesMonth ? undefined : 'month',
  });
  const data = useMemo(() => (status === 'ready' ? parse(body) : null), [status, body, parse]);
  if (path === null) return { status: 'idle', data: null };
  return { status: status === 'ready' ? (data === null ? 'hidden' : 'ready') : STATUS[status], data };
}
