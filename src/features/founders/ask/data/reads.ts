import { type ReadKey, refreshReads } from '@/core/feature/cachedQuery';
import { pathOf, withQuery } from '@/core/net/paths';

import { useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { parseAskOptions } from './focus';
import { parseAskLog, parseAskStart, parseThread } from './question';

export const ASK_API = '/founders/ask';
export const threadApi = (id: string): string => pathOf(ASK_API, 'threads', id);
export const questionApi = (id: string): string => pathOf(ASK_API, 'questions', id);

const HOUR_MS = 3_600_000;

export const useAskStart = () => useLive(foundersKeys.askStart, ASK_API, { parse: parseAskStart });

export const useAskOptions = (enabled = true) =>
  useLive(foundersKeys.askOptions, pathOf(ASK_API, 'options'), { parse: parseAskOptions, staleTime: HOUR_MS, enabled });

/** Without an id nothing is asked. */
export const useAskThread = (id: string | null) =>
  useLive(foundersKeys.askThread(id ?? ''), id ? threadApi(id) : null, { parse: parseThread });

/** A page of the log, or what comes before the last row of another. */
export const useAskLog = (before: string | null) =>
  useLive(foundersKeys.askLog, withQuery(pathOf(ASK_API, 'log'), { before }), { parse: parseAskLog });

const refresh = (key: ReadKey): void => void refreshReads(key).catch(() => undefined);

/** After a question was taken or answered. */
export function refreshAsked(threadId: string | null): void {
  if (threadId) refresh(foundersKeys.askThread(threadId));
  refresh(foundersKeys.askStart);
  refresh(foundersKeys.askLog);
}
