import { skipToken, useQuery, type UseQueryResult } from '@tanstack/react-query';

import { realReadPorts } from '@/core/feature/readPorts';
import { queryClient } from '@/core/storage/queryCache';

/** Every read of the area lies under it, so that one change can make all of them stale. */
export const COLLECT_QUERY_ROOT = 'collect';

type Ports = Pick<typeof realReadPorts, 'owner' | 'request' | 'readCached' | 'writeCached'>;

/** One path of the app API and the employee's offline copy of it, as a query wants them. */
export function cachedQuery({ owner, request, readCached, writeCached }: Ports, path: string) {
  const key = `collect:${path}`;
  let copy: ReturnType<typeof readCached> = null;
  return {
    initialData(): unknown {
      copy = readCached(owner(), key);
      return copy?.body ?? undefined;
    },
    // asked right after the data: an old copy is shown at once and read again, a young one is only shown
    initialDataUpdatedAt: (): number => Date.parse(copy?.received_at ?? '') || 0,
    async queryFn(): Promise<unknown> {
      const asker = owner();
      const body = await request('GET', path);
      // the phone may have changed hands meanwhile
      if (body !== null && asker === owner()) writeCached(asker, key, body);
      return body;
    },
  };
}

interface Options<Data> {
  /** The same function at every render. */
  readonly parse: (body: unknown) => Data;
  readonly enabled?: boolean;
  readonly staleTime?: number;
}

/** A read that opens with its last answer, also without a network. Without a path nothing is asked. */
export const useCachedRead = <Data>(
  key: readonly unknown[],
  path: string | null,
  { parse, enabled = true, staleTime = 300_000 }: Options<Data>,
): UseQueryResult<Data> =>
  useQuery<unknown, Error, Data>(
    {
      queryKey: [COLLECT_QUERY_ROOT, ...key],
      ...(path === null ? { queryFn: skipToken } : cachedQuery(realReadPorts, path)),
      select: parse,
      enabled,
      staleTime,
      // a second copy would outlive the dropping of the first
      meta: { persist: false },
    },
    queryClient,
  );
