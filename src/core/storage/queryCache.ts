import { dehydrate, type DehydratedState, hydrate, type Query, QueryClient } from '@tanstack/react-query';

import { clock as realClock, type Clock } from '@/platform/clock/clock';

import type { KvStore } from './memoryKv';
import { createPersistWriter } from './persistWriter';
import { QUERY_CACHE_PREFIX } from './splitLegacyStore';
import { getCacheKv } from './storage';
import { ownerKeepsMoney } from './storedBootstrap';
import { textWithoutMoney } from './withoutMoney';

interface Ports {
  /** The store of the signed-in employee. */
  kv(): KvStore | null;
  clock: Clock;
  /** Whether the company's money may lie on this employee's phone. */
  keepsMoney(ownerId: string | null): boolean;
}
interface CacheState {
  clientState: DehydratedState;
}

const DAY_MS = 24 * 3_600_000;
const WRITE_EVERY_MS = 5000;
const MAX_AGE_MS = 7 * DAY_MS;
/** Characters. The store is held in memory whole, and each write copies the text. */
const MAX_SIZE = 1_000_000;

const VIEW_AS = 'view-as:';

/** One that is only busy (503) wants no quick second try. */
const isServerFault = (error: unknown) =>
  error instanceof Error && 'status' in error && Number(error.status) >= 500 && error.status !== 503;

/** The employee may not see it, or it is gone. A table answers with no row, and its reader with "not_found". */
const isRefusal = (error: unknown) =>
  error instanceof Error &&
  !('isForeign' in error && error.isForeign) &&
  (('status' in error && [403, 404].includes(Number(error.status))) || error.message === 'not_found');

function createClient(): QueryClient {
  return new QueryClient({
    defaultOptions: {
      queries: {
        gcTime: DAY_MS, // what has left the memory is also missing in the next stored copy
        // offline, a read fails at once or answers from the phone; the default would wait in silence
        networkMode: 'always',
        refetchOnReconnect: true,
        retry: (failures, error) => failures < 2 && isServerFault(error),
      },
      mutations: { networkMode: 'always' },
    },
  });
}

/** A read that failed last keeps the data that it had, and that is what a start without a network needs. */
const isWorthKeeping = ({ state, meta }: Query) => state.data !== undefined && meta?.['persist'] !== false;

/** The newest queries that fit. */
function toText(scope: string | null, { clientState }: CacheState, keepsMoney: boolean): string {
  const texts: string[] = [];
  let size = 0;
  for (const query of clientState.queries.toSorted((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt)) {
    const state = { ...query.state, status: 'success', error: null, fetchFailureCount: 0, fetchFailureReason: null };
    const whole = { ...query, state };
    const text = keepsMoney ? JSON.stringify(whole) : textWithoutMoney(whole);
    if (size + text.length > MAX_SIZE) continue;
    size += text.length;
    texts.push(text);
  }
  return `{"scope":${JSON.stringify(scope)},"queries":[${texts.join(',')}]}`;
}

/** The app's query cache, and the copy of it from which the next start shows its last data at once. */
export function createQueryCache({ kv, clock, keepsMoney }: Ports) {
  const queryClient = createClient();
  let scope: string | null = null;

  // changes are sent through the outbox, and a password that somebody typed must not be stored
  const current = (): CacheState => ({
    clientState: dehydrate(queryClient, {
      shouldDehydrateQuery: isWorthKeeping,
      shouldDehydrateMutation: () => false,
    }),
  });

  const writer = createPersistWriter({
    scope: () => scope,
    blocked: () => scope === null || scope.startsWith(VIEW_AS),
    write: (state: CacheState) => kv()?.set(QUERY_CACHE_PREFIX, toText(scope, state, keepsMoney(scope))),
    setTimer: clock.after,
    clearTimer: (cancel) => cancel(),
    throttleMs: WRITE_EVERY_MS,
  });

  function restore(): void {
    try {
      const saved = JSON.parse(kv()?.getString(QUERY_CACHE_PREFIX) ?? 'null') as
        | (Pick<DehydratedState, 'queries'> & { scope: string })
        | null;
      if (!saved || saved.scope !== scope) return;
      const now = clock.now();
      const queries = saved.queries.filter(({ state }) => state.dataUpdatedAt > now - MAX_AGE_MS);
      // stored while the phone's clock was ahead, an answer would count as fresh until that time has come
      for (const { state } of queries) if (state.dataUpdatedAt > now) state.isInvalidated = true;
      hydrate(queryClient, { queries, mutations: [] });
      writer.reset();
      writer.markStored(current());
    } catch {
      queryClient.clear(); // a damaged copy is as good as none
    }
  }

  const store = () => writer.schedule(current());
  queryClient.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated') return;
    const { action, query } = event;
    if (action.type === 'success') store();
    if (action.type !== 'error' || !isRefusal(action.error) || query.state.data === undefined) return;
    // left in the stored copy, it would be back at the next start
    query.setState({ data: undefined, dataUpdatedAt: 0 });
    store();
  });

  return {
    /** Forgets those that no screen shows. */
    dropQueriesWhere(isGone: (queryHash: string) => boolean): void {
      queryClient.removeQueries({ type: 'inactive', predicate: ({ queryHash }) => isGone(queryHash) });
      store();
    },
    /** The one query cache, also for code outside components. `meta: { persist: false }` keeps a query off the disk. */
    queryClient,
    /** Whose data the cache holds. One employee's data never stays for the next. */
    setQueryCacheScope(next: string | null): void {
      if (next === scope) return;
      queryClient.clear();
      writer.reset();
      scope = next;
      if (next !== null && !next.startsWith(VIEW_AS)) restore();
    },
    clearPersistedQueryCache(): void {
      writer.reset();
      kv()?.remove(QUERY_CACHE_PREFIX);
    },
    flushQueryPersist: writer.flush,
  };
}

export const { queryClient, dropQueriesWhere, setQueryCacheScope, clearPersistedQueryCache, flushQueryPersist } =
  createQueryCache({ kv: getCacheKv, clock: realClock, keepsMoney: ownerKeepsMoney });
// no provider does it, and an unmounted cache hears neither of the network's return nor of the app's
queryClient.mount();
