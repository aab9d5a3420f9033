import { singleFlight } from '@/core/async/once';
import type { Collection } from '@/core/storage/collections';

import type { FetchState } from './FeatureEnv';
import { lastValue } from './lastValue';
import type { ReadPorts } from './readPorts';

export type SnapshotPorts = Pick<
  ReadPorts,
  | 'gate'
  | 'owner'
  | 'readStoredBootstrap'
  | 'onBootstrapStored'
  | 'listVaultItems'
  | 'listOutbox'
  | 'fetchBootstrap'
  | 'pullCollection'
  | 'syncNow'
  | 'isOnline'
>;

/** All that a feature's screens show, as the phone has it at one moment. */
type Snapshot<Data, Lists> =
  | { readonly gated: true }
  | ({
      readonly gated: false;
      readonly owner: string | null;
      /** The feature's part of the bootstrap; null before the first one. */
      readonly data: Data | null;
      /** When the server last confirmed it. */
      readonly receivedAt: string | null;
    } & Lists);

interface Feature<Data, Lists> {
  /** Null when the body has nothing for the feature. */
  parse(bootstrapBody: unknown): Data | null;
  /** Those that a refresh pulls. */
  collections(data: Data): readonly Collection[];
  /**
   * The feature's own lists. Called at every read, so let `lastValue` or `parseEach` keep what it makes. `owner` is null
   * while nobody's data is on the phone.
   */
  lists(data: Data | null, owner: string | null): Lists;
  /** A refresh fails with any of its pulls: for a page that would otherwise say "nothing yet" or "up to date". */
  readonly pullMustWork?: boolean;
}

const GATED = { gated: true } as const;

/** Reads what sync has brought to the phone: the same with and without a network, and at once. */
export function createSnapshotSource<Data, Lists extends object>(
  ports: SnapshotPorts,
  { parse, collections, lists, pullMustWork = false }: Feature<Data, Lists>,
) {
  // by the body: a bootstrap that was only confirmed keeps it
  const dataOf = lastValue((_owner: string, body: unknown) => parse(body));

  function read(): Snapshot<Data, Lists> {
    if (ports.gate() !== 'open') return GATED;
    const owner = ports.owner();
    const stored = owner ? ports.readStoredBootstrap(owner) : null;
    const data = owner && stored ? dataOf(owner, stored.body) : null;
    return { gated: false, owner, data, receivedAt: stored?.received_at ?? null, ...lists(data, owner) };
  }

  /** Never fails: what could not be had is asked for again by the next sync. */
  async function pull(collection: Collection): Promise<void> {
    if (ports.gate() !== 'open') return;
    await ports.pullCollection(collection).catch(() => undefined);
  }

  async function refresh(): Promise<FetchState> {
    if (ports.gate() !== 'open') return 'idle';
    try {
      const { status } = await ports.fetchBootstrap();
      const now = read();
      const served = now.gated || !now.data ? [] : collections(now.data);
      for (const collection of served) await (pullMustWork ? ports.pullCollection(collection) : pull(collection));
      if (ports.isOnline()) void ports.syncNow().catch(() => undefined);
      return status;
    } catch {
      return 'error';
    }
  }

  return {
    read,
    pull,
    /** Asks the server for all that the feature shows. */
    refresh: singleFlight(refresh),
    /** Told when the bootstrap was stored or confirmed. */
    subscribe: (listener: () => void): (() => void) => ports.onBootstrapStored(() => listener()),
  };
}

export interface SnapshotSource<View> {
  read(): View;
  refresh(): Promise<FetchState>;
  subscribe(listener: () => void): () => void;
}
