import { createEmitter } from '@/core/async/emitter';
import { isBffError } from '@/core/net/BffError';
import {
  type CachedAnswer,
  type InvalidField,
  invalidateSalesReads,
  type ReadOutcome,
} from '@/core/sync/pull/readState';

import { lastValue } from './lastValue';
import type { ReadPorts } from './readPorts';
import { parseFieldErrors } from './refusal';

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
  | 'dropCached'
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
  /** Takes away what the employee may not see, before an answer is stored and again before it is shown. */
  clean?(body: unknown, path: string, boot: Boot | null): unknown;
}

interface LoadOptions {
  /** False keeps the answer off the phone, as for the later pages of a long list. */
  readonly cache?: boolean;
  /** The area stays open even when the server does not have this answer. */
  readonly optional?: boolean;
}

type Refusal = 'not_served' | 'not_found' | 'forbidden' | 'gated' | 'offline' | 'error';

/** What became of a change that the employee waits for. `details` is what the server said of it. */
export type WriteOutcome =
  | { readonly kind: 'ok'; readonly body: unknown }
  | { readonly kind: Refusal }
  | { readonly kind: 'conflict'; readonly details: Readonly<Record<string, unknown>> }
  | {
      readonly kind: 'invalid';
      readonly fields: readonly InvalidField[];
      readonly details: Readonly<Record<string, unknown>>;
    };

type Failure = Exclude<WriteOutcome, { kind: 'ok' }>;

const WITHDRAWN: ReadonlySet<Failure['kind']> = new Set(['not_served', 'not_found', 'forbidden'] as const);

/** What a failed call of the app API means for a screen. */
export function failureOf(error: unknown): Failure {
  if (!isBffError(error)) return { kind: 'error' };
  const { status, kind, details } = error;
  if (status === 404) return { kind: details['reason'] === 'not_served' ? 'not_served' : 'not_found' };
  if (status === 403) return { kind: 'forbidden' };
  if (status === 409) return { kind: 'conflict', details };
  if (status === 422) return { kind: 'invalid', fields: parseFieldErrors(details), details };
  return { kind: kind === 'network' ? 'offline' : 'error' };
}

/** Reads one path of the app API at a time, and keeps each answer for the employee who asked. */
export function createPathSource<Boot, Served>(ports: PathPorts, feature: Feature<Boot, Served>) {
  const changes = createEmitter();
  const running = new Map<string, Promise<ReadOutcome>>();
  /** The bootstrap under which the server said that the area is closed; '' when there was none. */
  let closedUnder: string | null = null;

  const bootOf = lastValue((_owner: string, body: unknown) => feature.parse(body));
  // one object until something changes, so that screens can compare it
  const contextOf = lastValue(
    (owner: string | null, boot: Boot | null, receivedAt: string | null, isClosed: boolean) =>
      ({ gated: false, owner, boot, receivedAt, served: feature.served(isClosed ? null : boot) }) as const,
  );

  function context(): PathContext<Boot, Served> {
    if (ports.gate() !== 'open') return GATED;
    const owner = ports.owner();
    const stored = owner ? ports.readStoredBootstrap(owner) : null;
    const boot = owner && stored ? bootOf(owner, stored.body) : null;
    const receivedAt = stored?.received_at ?? null;
    return contextOf(owner, boot, receivedAt, closedUnder === (receivedAt ?? ''));
  }

  const clean = (body: unknown, path: string, boot: Boot | null) =>
    feature.clean ? feature.clean(body, path, boot) : body;

  /** The server knows better than the stored bootstrap what the employee may do. */
  function heed({ kind }: Failure, receivedAt: string | null): void {
    if (kind === 'not_served') {
      closedUnder = receivedAt ?? '';
      changes.emit();
    }
    if (kind === 'not_served' || kind === 'forbidden') void ports.fetchBootstrap().catch(() => undefined);
  }

  async function ask(path: string, { cache = true, optional = false }: LoadOptions): Promise<ReadOutcome> {
    const asker = context();
    if (asker.gated || !feature.serves(asker.served, path)) return { kind: 'gated' };
    if (!ports.isOnline()) return { kind: 'offline' };
    try {
      const answer = await ports.request('GET', path);
      const now = context();
      // the phone was locked or changed hands meanwhile
      if (now.gated || now.owner !== asker.owner) return { kind: 'gated' };
      const body = clean(answer, path, now.boot);
      const receivedAt = new Date(ports.now()).toISOString();
      if (cache) ports.writeCached(now.owner, path, body, receivedAt);
      return { kind: 'fresh', body, receivedAt };
    } catch (error) {
      const failure = failureOf(error);
      // what was withdrawn must not come back from the phone, at the next start or without a network
      if (WITHDRAWN.has(failure.kind)) ports.dropCached(asker.owner, path);
      if (!optional) heed(failure, asker.receivedAt);
      return failure.kind === 'conflict' ? { kind: 'error' } : failure;
    }
  }

  return {
    context,
    /** The stored answer, at once and however old. */
    peek(path: string): CachedAnswer | null {
      const now = context();
      if (now.gated || !feature.serves(now.served, path)) return null;
      const cached = ports.readCached(now.owner, path);
      return cached && { body: clean(cached.body, path, now.boot), receivedAt: cached.received_at };
    },
    /** Never fails. Who asks the same while a request runs gets its answer. */
    load(path: string, options: LoadOptions = {}): Promise<ReadOutcome> {
      const known = running.get(path);
      if (known) return known;
      const load = ask(path, options).finally(() => running.delete(path));
      running.set(path, load);
      return load;
    },
    /** A change that is made while the employee waits. Never fails. */
    async write(method: 'POST' | 'PUT' | 'PATCH' | 'DELETE', path: string, body?: unknown): Promise<WriteOutcome> {
      const asker = context();
      if (asker.gated || !feature.serves(asker.served, path)) return { kind: 'gated' };
      if (!ports.isOnline()) return { kind: 'offline' };
      try {
        const answer = await ports.request(method, path, body);
        const now = context();
        if (now.gated || now.owner !== asker.owner) return { kind: 'gated' };
        invalidateSalesReads(ports.now());
        return { kind: 'ok', body: answer };
      } catch (error) {
        const failure = failureOf(error);
        heed(failure, asker.receivedAt);
        return failure;
      }
    },
    /** Told when the employee's rights may have changed. */
    subscribe(listener: () => void): () => void {
      const stops = [changes.on(listener), ports.onBootstrapStored(() => listener())];
      return () => stops.forEach((stop) => stop());
    },
  };
}

const GATED = { gated: true } as const;
