/** The part of a dehydrated query cache that tells two of them apart. */
export interface PersistedClient {
  clientState: {
    queries: readonly { queryHash: string; state: { dataUpdatedAt: number } }[];
    mutations: readonly { mutationKey?: unknown; state: { submittedAt: number; status: string } }[];
  };
}

interface Ports<Client, Timer> {
  /** The employee whose cache it is, or null. */
  scope(): string | null;
  /** True while nothing may be persisted. */
  blocked(): boolean;
  write(client: Client): void;
  setTimer(ms: number, callback: () => void): Timer;
  clearTimer(timer: Timer): void;
  throttleMs: number;
}

/** Equal for the same data in any order. Never looks at the data itself, which may be large. */
export function persistFingerprint({ clientState: { queries, mutations } }: PersistedClient): string {
  const asked = queries.map(({ queryHash, state }) => `${queryHash}@${state.dataUpdatedAt}`);
  const changed = mutations.map(
    ({ mutationKey, state }) => `${JSON.stringify(mutationKey ?? null)}@${state.submittedAt}:${state.status}`,
  );
  return `${asked.toSorted().join('|')}#${changed.toSorted().join('|')}`;
}

interface Mark {
  fingerprint: string;
  scope: string | null;
}
const isSame = (a: Mark | null, b: Mark) => a?.fingerprint === b.fingerprint && a.scope === b.scope;

/** Writes a cache that changes all the time: at most once a period, and never under another employee. */
export function createPersistWriter<Client extends PersistedClient, Timer>(ports: Ports<Client, Timer>) {
  let stored: Mark | null = null;
  let pending: (Mark & { client: Client }) | null = null;
  let timer: { handle: Timer } | null = null;

  const markOf = (client: Client): Mark => ({ fingerprint: persistFingerprint(client), scope: ports.scope() });

  function stopTimer(): void {
    if (timer) ports.clearTimer(timer.handle);
    timer = null;
  }

  function flush(): void {
    stopTimer();
    const due = pending;
    pending = null;
    if (!due || due.scope !== ports.scope() || isSame(stored, due)) return;
    try {
      ports.write(due.client);
      stored = { fingerprint: due.fingerprint, scope: due.scope };
    } catch {
      // the next change is written anyway
    }
  }

  return {
    schedule(client: Client): void {
      if (ports.blocked()) return;
      const mark = markOf(client);
      if (isSame(pending ?? stored, mark)) return;
      pending = { ...mark, client };
      timer ??= { handle: ports.setTimer(ports.throttleMs, flush) };
    },
    flush,
    reset(): void {
      stopTimer();
      pending = stored = null;
    },
    /** This state was just read from storage: it need not go back there. */
    markStored(client: Client): void {
      stored = markOf(client);
    },
  };
}
