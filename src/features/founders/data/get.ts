import type { Query } from '@tanstack/react-query';

import { refreshReads, type ReadKey } from '@/core/feature/cachedQuery';
import { dataOf, type Parser } from '@/core/feature/dataOf';
import { UnreadableError } from '@/core/feature/failureOf';
import { realReadPorts } from '@/core/feature/readPorts';
import { type CachedRead, type CachedReadOptions, useCachedRead } from '@/core/feature/useCachedRead';
import { isBffError } from '@/core/net/BffError';

import { AFFECTED_KEYS } from './keys';

/** An answer came, and it is not what the path should give. */
class FoundersParseError extends UnreadableError {
  override name = 'FoundersParseError';
  constructor(path: string) {
    super(`founders: unreadable body from ${path}`);
  }
}

function readable<Data>(path: string, parse: Parser<Data>, body: unknown): Data {
  const data = dataOf(parse, body);
  if (data === null) throw new FoundersParseError(path);
  return data;
}

/** The server's answer to somebody who is no founder, and for what is gone. */
export const isNotFounder = (error: unknown): boolean => isBffError(error) && error.status === 404 && !error.isForeign;

/** Sales of last week must not pass for yesterday's after a restart, so nothing of the area is stored on the phone. */
const LIVE = {
  copy: false,
  staleTime: 30_000,
  countsTries: true,
  rules: {
    gcTime: 600_000,
    retry: (failures: number, error: Error) => failures < 1 && !isNotFounder(error),
  },
} as const;

/** For what hardly ever changes: who the founders are, and who can be given a task. */
export const SELDOM = { staleTime: 600_000 } as const;

/** For what speaks of today, yesterday or this month: the next morning it would tell of other days. */
export const OF_TODAY = { of: 'day' } as const;

interface LiveOptions<Data> extends Pick<CachedReadOptions<Data>, 'of'> {
  readonly parse: Parser<Data>;
  readonly staleTime?: number;
  readonly enabled?: boolean;
  /** The last path's data stays, dimmed, while the next is on its way. */
  readonly dim?: boolean;
  /** For what changes by itself: how long to wait before the next look, by the body of the last one; false for the end. */
  readonly pollAfter?: (body: unknown) => number | false;
}

/** Every read of the area. Without a path nothing is asked. */
export function useLive<Data>(key: ReadKey, path: string | null, options: LiveOptions<Data>): CachedRead<Data> {
  const { parse, pollAfter } = options;
  const get = async (of: string): Promise<unknown> => {
    const body = await realReadPorts.request('GET', of);
    readable(of, parse, body);
    return body;
  };
  const rules = pollAfter
    ? { ...LIVE.rules, refetchInterval: ({ state }: Pick<Query, 'state'>) => pollAfter(state.data) }
    : LIVE.rules;
  return useCachedRead(key, path, { ...LIVE, ...options, rules, get });
}

/** For a change that has to find out what became of it. */
export const readNow = async <Data>(path: string, parse: Parser<Data>): Promise<Data> =>
  readable(path, parse, await realReadPorts.request('GET', path));

/** After a change of an alert, a task or a reminder, whether it succeeded or not. */
export const refreshBoard = (): void => AFFECTED_KEYS.forEach((key) => void refreshReads(key).catch(() => undefined));
