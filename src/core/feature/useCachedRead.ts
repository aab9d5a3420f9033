import { type Query, skipToken, useQuery, type UseQueryResult } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useMemo } from 'react';

import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';

import { cachedQuery, type QuerySettings, type ReadKey } from './cachedQuery';
import { type Choice, useDropRefused } from './choice';
import { dataOf, type Parser } from './dataOf';
import { type Failure, failureOf, UnreadableError } from './failureOf';
import { lastValue } from './lastValue';
import { useEmployeeTurn } from './perOwner';
import { useIsLookedAt } from './useInView';
import { useIsLocked } from './useIsLocked';
import { type PageRules, triesOf, useJoinQuery } from './useQueryRead';

export interface CachedReadOptions<Data>
  extends Omit<QuerySettings, 'isReadable'>, Pick<PageRules, 'of' | 'countsTries'> {
  readonly parse: Parser<Data>;
  readonly enabled?: boolean;
  /** The data of the last path stays, dimmed, while the next is on its way. */
  readonly dim?: boolean;
  /** What the path was made from. Refused, it is dropped before the page leads home. */
  readonly choice?: Choice;
}

/** Named as a query names them. */
export interface CachedRead<Data> {
  /** Stays when a refresh fails, unless the server has withdrawn it. */
  readonly data: Data | undefined;
  readonly error: Error | null;
  readonly failure: Failure | null;
  readonly isError: boolean;
  /** Neither data nor an error yet. */
  readonly isPending: boolean;
  /** Pending, and on its way. */
  readonly isLoading: boolean;
  readonly isFetching: boolean;
  readonly isRefetching: boolean;
  /** `data` belongs to the path before: nothing is paged, exported or sent from it. */
  readonly dimmed: boolean;
  /** The server has answered since this screen opened. */
  readonly fetched: boolean;
  /** When `data` came, in epoch milliseconds; 0 without. */
  readonly dataUpdatedAt: number;
  refetch(): Promise<unknown>;
}

const UNREADABLE = new UnreadableError();

/** A read that several screens share, and that opens with its last answer. Without a path nothing is asked. */
export function useCachedRead<Data>(
  key: ReadKey,
  path: string | null,
  { parse, enabled = true, dim = false, of: span, countsTries, choice, ...settings }: CachedReadOptions<Data>,
): CachedRead<Data> {
  useEmployeeTurn(); // the cache was emptied, and an observer keeps its query until it is drawn again
  const mayAsk = !useIsLocked() && enabled && path !== null;
  const read = useMemo(() => lastValue((body: unknown) => dataOf(parse, body)), [parse]);
  const asked = useQuery(
    {
      ...(path === null
        ? { queryKey: [...key, null], queryFn: skipToken }
        : cachedQuery(key, path, { ...settings, isReadable: (body) => read(body) !== null })),
      ...(countsTries ? undefined : triesOf([...key, path])),
      enabled: mayAsk,
      placeholderData: (last: unknown, of?: Pick<Query, 'meta'>) =>
        dim && mayAsk && of?.meta?.['owner'] === getOfflineOwner() ? last : undefined,
    },
    queryClient,
  );

  const isLookedAt = useIsLookedAt();
  const query = useJoinQuery<unknown, UseQueryResult>(asked, {
    of: span,
    countsTries,
    mayAsk: mayAsk && isLookedAt,
    isPolled: Boolean(settings.rules?.refetchInterval),
  });
  const resume = useEffectEvent(() => {
    if (mayAsk && query.isStale) void query.refetch({ cancelRefetch: false });
  });
  useEffect(() => {
    if (isLookedAt) resume();
  }, [isLookedAt]);

  const data = query.data === undefined ? undefined : (read(query.data) ?? undefined);
  const isUnreadable = query.data !== undefined && data === undefined && !query.isPlaceholderData;
  const answer = query.error ?? (isUnreadable ? UNREADABLE : null);
  const refusal = useMemo(() => answer && failureOf(answer), [answer]);
  const isDropped = useDropRefused(choice, refusal?.kind === 'forbidden' || refusal?.kind === 'invalid');
  const error = isDropped ? null : answer;
  return {
    data,
    error,
    failure: isDropped ? null : refusal,
    isError: error !== null,
    isPending: data === undefined && error === null,
    isLoading: query.isLoading,
    isFetching: query.isFetching,
    isRefetching: query.isRefetching,
    dimmed: query.isPlaceholderData && data !== undefined,
    fetched: query.isFetchedAfterMount && error === null,
    dataUpdatedAt: query.dataUpdatedAt,
    refetch: path === null ? nothing : query.refetch,
  };
}

const nothing = async () => undefined;
