import { createEmitter } from '@/core/async/emitter';
import {
  type CachedAnswer,
  cachedAnswerIsFresh,
  invalidateSalesReads,
  type ReadOutcome,
} from '@/core/sync/pull/readState';

import type { CallOptions } from './callApi';
import { type Failure, failureOf, isWithdrawn, localFailure, mayPass } from './failureOf';
import { lastValue } from './lastValue';
import type { ReadPorts } from './readPorts';

export type PathPorts = Pick<
  ReadPorts,
  | 'gate'
  | 'owner'
  | 'readStoredBootstrap'
  | 'onBootstrapStored'
  | 'fetchBootstrap'
  | 'isOnline'
  | 'request'
  | 'readCached'
  | 'writeCached'
  | 'dropCachedKey'
  | 'now'
>;

/** Who reads, and what the server lets them read. */
export type PathContext<Boot, Served> =
  | { readonly gated: true }
  | {
      readonly gated: false;
      readonly owner: string | null;
      readonly boot: Boot | null;
      readonly served: Served;
      /** When the server last confirmed the bootstrap. */
      readonly receivedAt: string | null;
    };

interface Feature<Boot, Served> {
  parse(bootstrapBody: unknown): Boot | null;
  /** Of null, nothing: there is no bootstrap yet, or the server has just closed the area. */
  served(boot: Boot | null): Served;
  /** Whether the path belongs to what the employee is served. */
  serves(served: Served, path: string): boolean;
  /** The same for a change; without it `serves` answers both. */
  mayWrite?(served: Served, path: string, method: WriteMethod): boolean;
  /** Takes away what the employee may not see: from the server's answer (`isFresh`), and again from the stored one. */
  clean?(body: unknown, path: string, boot: Boot | null, isFresh: boolean): unknown;
  /** What of an answer is kept on the phone, such as all but its signed links. Null keeps nothing. */
  stored?(body: unknown, path: string): unknown;
  /** Its amounts are the employee's own work, and are kept whatever their role. */
  readonly ownMoney?: boolean;
}

export interface LoadOptions {
  /** False keeps the answer off the phone, as for the later pages of a long list. */
  readonly cache?: boolean;
  /** The area stays open even when the server does not have this answer. */
  readonly optional?: boolean;
  /** Asks anew, and does not join a request that is under way. */
  readonly force?: boolean;
  /** An answer that fails this does not take the place of the stored one. */
  readonly isReadable?: (body: unknown) => boolean;
}

export interface WriteOptions extends CallOptions {
  /** It changes nothing that is read: a dry run, a signed link. */
  readonly quiet?: boolean;
}

export type WriteMethod = 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** What became of a change that the employee waits for. */
export type WriteOutcome = { readonly kind: 'ok'; readonly body: unknown } | Failure;

export interface StoredAnswer extends CachedAnswer {
  /** Young, whole, and nothing was changed since: it goes without a fetch. */
  readonly isFresh: boolean;
}

/** One request under way. */
interface Run {
  readonly generation: number;
  /** Asked for in this very moment, as when the cards of a page are pulled together. */
  isNew: boolean;
  outcome?: Promise<ReadOutcome>;
  /** The later request for the same path, whose answer counts in place of this one's. */
  next?: Promise<ReadOutcome>;
}

/** What is known for as long as one employee has the phone. */
interface Memory<Boot> {
  readonly running: Map<string, Run>;
  /** Paths whose stored answer came since the last change. What an earlier process stored may be from before one. */
  readonly confirmed: Set<string>;
  /** When the server last said that it does not serve a path. */
  readonly notServed: Map<string, number>;
  /**
   * The bootstrap under which the server said that the area is closed. One that is only confirmed does not open it again:
   * each refusal asks for it, and the screens would ask for their paths without end.
   */
  closedUnder?: Boot | null;
}

const GATED = { gated: true } as const;
const NOT_SERVED_MS = 60_000;

function outcomeOf(failure: Failure): ReadOutcome {
  const { kind, fields } = failure;
  if (kind === 'invalid') return { kind, fields };
  if (kind !== 'conflict' && kind !== 'error') return { kind };
  return mayPass(failure) ? { kind: 'error' } : { kind: 'error', lasting: true };
}

/** Reads one path of the app API at a time, and keeps each answer for the employee who asked. */
export function createPathSource<Boot, Served>(ports: PathPorts, feature: Feature<Boot, Served>) {
  const changes = createEmitter();
  let generation = 0;
  const memoryOf = lastValue((_owner: string | null): Memory<Boot> => {
    generation++;
    return { running: new Map(), confirmed: new Set(), notServed: new Map() };
  });
  const memory = () => memoryOf(ports.owner());

  const bootOf = lastValue((_owner: string, body: unknown) => feature.parse(body));
  // one object until something changes, so that screens can compare it
  const contextOf = lastValue(
    (owner: string | null, boot: Boot | null, receivedAt: string | null, isClosed: boolean) =>
      ({ gated: false, owner, boot, receivedAt, served: feature.served(isClosed ? null : boot) }) as const,
  );

  function context(): PathContext<Boot, Served> {
    if (ports.gate() !== 'open') return GATED;
    const owner = ports.owner();
    const { closedUnder } = memoryOf(owner);
    const stored = owner ? ports.readStoredBootstrap(owner) : null;
    const boot = owner && stored ? bootOf(owner, stored.body) : null;
    const receivedAt = stored?.received_at ?? null;
    return contextOf(owner, boot, receivedAt, closedUnder === boot);
  }

  const clean = (body: unknown, path: string, boot: Boot | null, isFresh: boolean) =>
    feature.clean ? feature.clean(body, path, boot, isFresh) : body;

  /** The server knows better than the stored bootstrap what the employee may do. */
  function heed({ kind }: Failure, boot: Boot | null): void {
    if (kind === 'not_served') {
      memory().closedUnder = boot;
      changes.emit();
    }
    if (kind === 'not_served' || kind === 'forbidden') void ports.fetchBootstrap().catch(() => undefined);
  }

  function drop(owner: string | null, path: string): void {
    memory().confirmed.delete(path);
    ports.dropCachedKey(owner, path);
  }

  function keep(owner: string | null, path: string, { body, receivedAt }: CachedAnswer): void {
    const kept = (feature.stored ? feature.stored(body, path) : body) ?? null;
    // what is too large to be stored must not leave an older answer in its place
    if (kept === null || !ports.writeCached(owner, path, kept, receivedAt, feature.ownMoney)) drop(owner, path);
    else if (kept === body) memory().confirmed.add(path);
  }

  async function ask(path: string, options: LoadOptions, run: Run): Promise<ReadOutcome> {
    const { cache = true, optional = false, force = false, isReadable } = options;
    const asker = context();
    if (asker.gated || !feature.serves(asker.served, path)) return { kind: 'gated' };
    if (!ports.isOnline()) return { kind: 'offline' };
    // each bootstrap may open the area again, and the screens would ask without end
    const refusedAt = memory().notServed.get(path);
    if (!force && refusedAt !== undefined && ports.now() - refusedAt < NOT_SERVED_MS) return { kind: 'not_served' };
    const reply = await send(() => ports.request('GET', path));
    const { running, notServed } = memory();
    if (running.get(path) === run) running.delete(path);

    const now = context();
    if (ports.owner() !== asker.owner) return { kind: 'gated' };
    if (run.next) return run.next;
    // what was withdrawn must not come back from the phone, at the next start or without a network
    if (reply.kind !== 'ok' && isWithdrawn(reply)) drop(asker.owner, path);
    if (now.gated) return { kind: 'gated' };
    if (run.generation !== generation) return load(path, { ...options, force: false });
    if (reply.kind !== 'ok') {
      if (!optional && reply.kind === 'not_served') notServed.set(path, ports.now());
      if (!optional) heed(reply, asker.boot);
      return outcomeOf(reply);
    }
    const answer = { body: clean(reply.body, path, now.boot, true), receivedAt: new Date(ports.now()).toISOString() };
    if (cache && isReadable?.(answer.body) !== false) keep(now.owner, path, answer);
    return { kind: 'fresh', ...answer };
  }

  function load(path: string, options: LoadOptions = {}): Promise<ReadOutcome> {
    const { running } = memory();
    const earlier = running.get(path);
    const mayJoin = earlier?.generation === generation && (!options.force || earlier.isNew);
    if (earlier?.outcome && mayJoin) return earlier.outcome;
    const run: Run = { generation, isNew: true };
    void Promise.resolve().then(() => (run.isNew = false));
    running.set(path, run);
    run.outcome = ask(path, options, run)
      .catch((): ReadOutcome => ({ kind: 'error' }))
      .finally(() => running.get(path) === run && running.delete(path));
    if (earlier) earlier.next = run.outcome;
    return run.outcome;
  }

  function touch(): void {
    generation++;
    memory().confirmed.clear();
    changes.emit();
  }

  return {
    context,
    /** The stored answer, at once and however old. */
    peek(path: string): StoredAnswer | null {
      const now = context();
      if (now.gated || !feature.serves(now.served, path)) return null;
      const cached = ports.readCached(now.owner, path);
      if (!cached) return null;
      const answer = { body: clean(cached.body, path, now.boot, false), receivedAt: cached.received_at };
      return { ...answer, isFresh: memory().confirmed.has(path) && cachedAnswerIsFresh(answer, ports.now()) };
    },
    /** Never fails, and never gives an answer from before a change. Who asks the same meanwhile joins the request. */
    load,
    /** A change that is made while the employee waits. Never fails. */
    async write(method: WriteMethod, path: string, body?: unknown, options: WriteOptions = {}): Promise<WriteOutcome> {
      const { quiet = false, ...request } = options;
      const asker = context();
      if (asker.gated || !(feature.mayWrite ?? feature.serves)(asker.served, path, method))
        return localFailure('gated');
      if (!ports.isOnline()) return localFailure('offline');
      // no removal has a body, and some gateways refuse one that does
      const sent = method === 'DELETE' ? undefined : body;
      const reply = await send(() => ports.request(method, path, sent, request));
      // behind the lock the form is still there, and would send again what it is not told of
      if (ports.owner() !== asker.owner) return localFailure('gated', 'gated', true);
      if (reply.kind !== 'ok') heed(reply, asker.boot);
      if (!quiet && reply.kind !== 'invalid') {
        invalidateSalesReads(ports.now());
        touch();
      }
      return reply;
    },
    /** Something has changed by another road, such as a queued row: nothing that was read so far is fresh. */
    touch,
    /** Another number after every change. */
    generation: (): number => generation,
    /** Told of a change, and when the employee's rights may be others. */
    subscribe(listener: () => void): () => void {
      const stops = [changes.on(listener), ports.onBootstrapStored(() => listener())];
      return () => stops.forEach((stop) => stop());
    },
  };
}

async function send(request: () => Promise<unknown>): Promise<WriteOutcome> {
  try {
    return { kind: 'ok', body: await request() };
  } catch (error) {
    return failureOf(error);
  }
}

export type PathSource<Boot = unknown, Served = unknown> = ReturnType<typeof createPathSource<Boot, Served>>;
