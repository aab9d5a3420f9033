import {
  type InfiniteData,
  type QueryKey,
  type RefetchOptions,
  skipToken,
  useInfiniteQuery,
  type UseInfiniteQueryOptions,
  type UseInfiniteQueryResult,
  useQuery,
  type UseQueryOptions,
  type UseQueryResult,
} from '@tanstack/react-query';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { queryClient } from '@/core/storage/queryCache';

import { failureOf, mayPass } from './failureOf';
import { type Span, useIsOver } from './isStillOf';
import { useJoinPage } from './pageReads';
import { useIsLookedAt } from './useInView';
import { useIsLocked } from './useIsLocked';

export interface PageRules<Data = unknown> {
  /** The figures speak of today or of this month: on another day, or in another month, they are not there. */
  readonly of?: Span;
  /** The read has its own rule for how often it is tried: only the return of the network starts it anew. */
  readonly countsTries?: boolean;
  /**
   * The phone has answered in place of the server: asked again as soon as that may help. A text is the time from which the
   * phone has it.
   */
  readonly isFromPhone?: (data: Data) => boolean | string;
  /** Whether the page draws any of it: the age of a right, or of what is left out, is not the page's. */
  readonly isShown?: (data: Data) => boolean;
}

interface Rules<Data> extends PageRules<Data> {
  readonly mayAsk: boolean;
  /** It reads again all the time, which no pull has asked for. */
  readonly isPolled: boolean;
}

type Result = UseQueryResult | UseInfiniteQueryResult;

/** The query becomes one of the reads of its page. */
export function useJoinQuery<Data, Query extends Result>(query: Query, rules: Rules<Data>): Query {
  const { of, countsTries, isFromPhone, isShown, mayAsk, isPolled } = rules;
  const { data, dataUpdatedAt, errorUpdatedAt, isFetching, isPlaceholderData } = query;
  // a query forgets its failure when it is tried again: the page would jump to and fro
  const [held, hold] = useState<{ readonly error: Error; readonly at: number } | null>(null);
  const isHeld = held !== null && query.isLoading && held.at === errorUpdatedAt;
  const error = isHeld ? held.error : query.error;
  const { refetch: ask } = query;
  const refetch = useCallback(
    (how?: RefetchOptions) => {
      hold(null);
      return ask(how);
    },
    [ask],
  );

  const hasData = data !== undefined && !isPlaceholderData;
  const isOver = useIsOver(of, hasData ? dataUpdatedAt : null);
  const phones = (hasData && isFromPhone?.(data as Data)) || false;
  const hasFailed = error !== null && mayPass(failureOf(error));
  const isOld = hasData && data !== null && isShown?.(data as Data) !== false && !isOver && query.isStale;
  useJoinPage({
    at: phones ? (phones === true ? null : phones) : isOld ? new Date(dataUpdatedAt).toISOString() : null,
    hasFailed,
    isDue: hasFailed || isOver || phones !== false,
    isBusy: isFetching,
    isRefreshing: hasData && isFetching && !isPolled,
    mayAsk,
    countsTries,
    async recover() {
      if (query.error) hold({ error: query.error, at: errorUpdatedAt });
      await ask({ cancelRefetch: false });
    },
    refresh: () => ask({ cancelRefetch: false }),
  });

  // without a network too: it has to fail before the page can say that the new day's figures are missing
  const isMissed = isOver && mayAsk && error === null;
  const renew = useEffectEvent(() => void ask({ cancelRefetch: false }));
  useEffect(() => {
    if (isMissed) renew();
  }, [isMissed]);

  if (!isHeld && !isOver) return query;
  const isError = error !== null;
  return {
    ...query,
    refetch,
    data: undefined,
    error,
    status: isError ? 'error' : 'pending',
    isSuccess: false,
    isError,
    isLoadingError: isError,
    isPending: !isError,
    isLoading: !isError && isFetching,
  };
}

/** `useRecovery` asks again for what has failed, ever more seldom: the cache would make three tries of each. */
export function triesOf(queryKey: QueryKey): { readonly retry: false } | undefined {
  const { errorUpdatedAt = 0, dataUpdatedAt = 0 } = queryClient.getQueryState(queryKey) ?? {};
  return errorUpdatedAt > dataUpdatedAt ? { retry: false } : undefined;
}

function useMayAsk({ enabled, queryFn }: { readonly enabled?: unknown; readonly queryFn?: unknown }): boolean {
  const isLookedAt = useIsLookedAt();
  const isLocked = useIsLocked();
  return isLookedAt && !isLocked && enabled !== false && queryFn !== skipToken;
}

/** A query of an area's own, for what is not simply one GET. Takes and gives what `useQuery` does. */
export function useQueryRead<Answer = unknown, Data = Answer, Key extends QueryKey = QueryKey>(
  options: UseQueryOptions<Answer, Error, Data, Key>,
  rules: PageRules<Data> = {},
): UseQueryResult<Data> {
  const enabled = useIsLocked() ? false : options.enabled;
  const query = useQuery({ ...options, ...triesOf(options.queryKey), enabled }, queryClient);
  const isPolled = Boolean(options.refetchInterval);
  return useJoinQuery<Data, UseQueryResult<Data>>(query, { ...rules, isPolled, mayAsk: useMayAsk(options) });
}

/** The same for a list that comes page by page, as `useInfiniteQuery` does it. */
export function usePagedRead<Answer, Page, Data = InfiniteData<Answer, Page>, Key extends QueryKey = QueryKey>(
  options: UseInfiniteQueryOptions<Answer, Error, Data, Key, Page>,
  rules: PageRules<Data> = {},
): UseInfiniteQueryResult<Data> {
  const enabled = useIsLocked() ? false : options.enabled;
  const query = useInfiniteQuery({ ...options, ...triesOf(options.queryKey), enabled }, queryClient);
  const isPolled = Boolean(options.refetchInterval);
  return useJoinQuery<Data, UseInfiniteQueryResult<Data>>(query, { ...rules, isPolled, mayAsk: useMayAsk(options) });
}
