import type { Query, QueryClient, QueryFunctionContext, QueryKey, QueryObserverOptions } from '@tanstack/react-query';

import { queryClient } from '@/core/storage/queryCache';

import { failureOf, isWithdrawn } from './failureOf';
import { numberOf } from './parse';
import { type ReadPorts, realReadPorts } from './readPorts';
import { type StoredJson, storedJson } from './storedJson';

/** The area's own word first: it names the stored copies, and one change can make all below it stale. */
export type ReadKey = readonly [root: string, ...parts: unknown[]];

interface Ports extends Pick<ReadPorts, 'owner' | 'request' | 'readCached' | 'writeCached' | 'dropCachedKey' | 'now'> {
  client: QueryClient;
  /** When something below a root was last changed. Stored, since the copies from before outlast a restart too. */
  changedAt(root: string): Pick<StoredJson<number>, 'get' | 'set'>;
}

export interface QuerySettings {
  /** False keeps the answer in memory only. */
  readonly copy?: boolean;
  /** Its amounts are the employee's own work, and are kept whatever their role. */
  readonly ownMoney?: boolean;
  readonly staleTime?: number;
  /** In place of a plain GET of the app API: more time, a header, or the hosted backend. */
  readonly get?: (path: string) => Promise<unknown>;
  /** An answer that fails this does not take the place of the copy. */
  readonly isReadable?: (body: unknown) => boolean;
  /** Where the cache's own rules do not fit: how often a read is tried or repeated, and how long it stays unused. */
  readonly rules?: Pick<QueryObserverOptions, 'retry' | 'gcTime' | 'refetchInterval'>;
}

export function createCachedQueries({ client, owner, changedAt, ...ports }: Ports) {
  /** The request of a query whose answer may still be kept. */
  const tickets = new WeakMap<object, object>();
  const copyKey = ([root]: ReadKey, path: string) => `${root}:${path}`;
  const find = (queryKey: QueryKey) => client.getQueryCache().find({ queryKey, exact: true });

  /** Left alone, a first fetch would be joined, and its answer from before the change taken for a new one. */
  function overtake(queryKey: QueryKey): Promise<void> {
    for (const query of client.getQueryCache().findAll({ queryKey })) tickets.delete(query);
    return client.cancelQueries({ queryKey });
  }

  /** One path and the employee's offline copy of it, as a query wants them. */
  function cachedQuery(key: ReadKey, path: string, settings: QuerySettings = {}) {
    const { copy = true, ownMoney, staleTime = 300_000, isReadable, rules } = settings;
    const { get = (of) => ports.request('GET', of) } = settings;
    const name = copyKey(key, path);
    let stored: ReturnType<Ports['readCached']> = null;

    async function queryFn({ queryKey }: Pick<QueryFunctionContext, 'queryKey'>): Promise<unknown> {
      const [asker, query, ticket] = [owner(), find(queryKey), {}];
      if (query) tickets.set(query, ticket);
      const counts = () => asker === owner() && (!query || tickets.get(query) === ticket);
      try {
        const body = (await get(path)) ?? null;
        const isKept = copy && body !== null && counts() && isReadable?.(body) !== false;
        // what is too large to be stored must not leave an older answer in its place
        if (isKept && !ports.writeCached(asker, name, body, undefined, ownMoney)) ports.dropCachedKey(asker, name);
        return body;
      } catch (error) {
        if (copy && isWithdrawn(failureOf(error)) && counts()) ports.dropCachedKey(asker, name);
        throw error;
      }
    }

    return {
      ...rules,
      // with the path, so that a key which lacks one of its parts cannot show another path's answer
      queryKey: [...key, path],
      queryFn,
      initialData(): unknown {
        stored = copy ? ports.readCached(owner(), name) : null;
        const body = stored?.body ?? undefined;
        return body === undefined || isReadable?.(body) === false ? undefined : body;
      },
      // asked right after the data: an old copy is shown at once and read again, a young one is only shown
      initialDataUpdatedAt: (): number => Date.parse(stored?.received_at ?? '') || 0,
      staleTime({ state }: Pick<Query, 'state'>): number {
        const isCopy = copy && state.dataUpdateCount === 0;
        return isCopy && state.dataUpdatedAt <= (changedAt(key[0]).get() ?? 0) ? 0 : staleTime;
      },
      // a second copy would outlive the dropping of the first
      meta: { persist: false, owner: owner() },
    };
  }

  return {
    cachedQuery,
    /** After a change: all below the key is stale, and what is on a screen is read again. Resolves when that is done. */
    async refreshReads(keyRoot: string | ReadKey): Promise<void> {
      const queryKey: ReadKey = typeof keyRoot === 'string' ? [keyRoot] : keyRoot;
      changedAt(queryKey[0]).set(ports.now());
      await overtake(queryKey);
      await client.invalidateQueries({ queryKey });
    },
    /** A write has answered with what the path would give now. */
    putRead(
      key: ReadKey,
      path: string,
      body: unknown,
      { copy = true, ownMoney }: Pick<QuerySettings, 'copy' | 'ownMoney'> = {},
    ): void {
      const queryKey = [...key, path];
      const query = find(queryKey);
      // a new query would lack the `meta` that keeps it from being stored; the next read begins with the copy
      if (query) {
        tickets.delete(query);
        void query.cancel({ silent: true });
        client.setQueryData(queryKey, body);
        query.setState({ fetchStatus: 'idle' });
      }
      if (copy) ports.writeCached(owner(), copyKey(key, path), body, undefined, ownMoney);
    },
  };
}

export const { cachedQuery, refreshReads, putRead } = createCachedQueries({
  ...realReadPorts,
  client: queryClient,
  changedAt: (root) => storedJson(`reads.changed_at.${root}`, numberOf),
});
