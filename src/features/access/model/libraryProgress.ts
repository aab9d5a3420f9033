import { orElse } from '@/core/async/quietly';
import type { LibraryState } from '@/core/session/vaultStatus';
import type { Collection } from '@/core/storage/collections';
import { readCachedBootstrap } from '@/core/storage/storedBootstrap';
import { getCollectionState } from '@/core/storage/vaultItems';
import { collectionServed } from '@/core/sync/pull/pullCollection';
import { isRecord } from '@/core/sync/record';
import { TIER1_COLLECTIONS, tier1FailedCollections } from '@/core/sync/syncForeground';

export interface LibraryInputs {
  readonly hasBootstrap: boolean;
  /** When each collection of the second tier was last pulled. */
  readonly tier1: Readonly<Partial<Record<Collection, string | null>>>;
  readonly unserved: readonly Collection[];
  readonly failed: readonly Collection[];
}

export const NO_INPUTS: LibraryInputs = { hasBootstrap: false, tier1: {}, unserved: [], failed: [] };

export type LineState = 'done' | 'working' | 'paused' | 'waiting_wifi';

export interface LibraryProgress {
  readonly essentials: LineState;
  readonly history: LineState;
  readonly documents: LineState;
}

/** What of the employee's data is on the phone by now. */
export function readInputs(ownerId: string | null): LibraryInputs {
  const body = orElse(readCachedBootstrap, null)?.body;
  const hasBootstrap = isRecord(body);
  const pulledAt = (collection: Collection) => orElse(() => getCollectionState(collection, ownerId).lastPulledAt, null);
  return {
    hasBootstrap,
    tier1: Object.fromEntries(TIER1_COLLECTIONS.map((collection) => [collection, pulledAt(collection)])),
    unserved: hasBootstrap ? TIER1_COLLECTIONS.filter((collection) => !collectionServed(body, collection)) : [],
    failed: tier1FailedCollections(),
  };
}

function historyOf({ tier1, unserved, failed }: LibraryInputs): LineState {
  const all = Object.entries(tier1);
  if (all.length === 0) return 'working';
  const left = all.filter(([name]) => ![...unserved, ...failed].some((other) => other === name));
  if (left.length === 0 && failed.length > 0) return 'paused';
  return left.every(([, pulledAt]) => pulledAt) ? 'done' : 'working';
}

const DOCUMENTS: Readonly<Partial<Record<LibraryState, LineState>>> = {
  waiting_wifi: 'waiting_wifi',
  storage_low: 'paused',
  downloading: 'working',
};

export function libraryProgress(inputs: LibraryInputs & { readonly library: LibraryState }): LibraryProgress {
  const history = historyOf(inputs);
  return {
    essentials: inputs.hasBootstrap ? 'done' : 'working',
    history,
    documents: DOCUMENTS[inputs.library] ?? history,
  };
}
