import { breathe } from '@/core/async/breathe';
import { runPool } from '@/core/async/runPool';
import { isBffError } from '@/core/net/BffError';
import { isGraceLocked } from '@/core/session/grace';
import type { Collection } from '@/core/storage/collections';
import { perDatabase } from '@/core/storage/perDatabase';
import { type Vault, vault } from '@/core/storage/vault';
import { emitVaultCounter } from '@/core/storage/vaultCounters';
import { getCollectionState } from '@/core/storage/vaultItems';

import { type BootstrapResult, fetchBootstrap } from './pull/fetchBootstrap';
import { collectionServed, pullCollection, type PullOptions } from './pull/pullCollection';

/** More than fills the first screen. The rest of the inbox comes with the second tier. */
export const TIER0_INBOX_LIMIT = 30;
export const TIER0_BUDGET_BYTES = 150_000;
export const TIER1_BUDGET_BYTES = 2_000_000;
/** What is likely to be opened first comes first. */
export const TIER1_COLLECTIONS: readonly Collection[] = [
  'inbox',
  'requests',
  'news',
  'visit_flags',
  'events',
  'payslips',
  'documents',
  'directory',
];
export const TIER1_WORKERS = 3;
export const TIER1_MIN_GAP_MS = 15 * 60_000;

interface TierResult {
  readonly bytes: number;
  readonly overBudget: boolean;
}

interface Ports extends Pick<Vault, 'databaseState' | 'owner' | 'now'> {
  fetchBootstrap: typeof fetchBootstrap;
  pullCollection: typeof pullCollection;
  getCollectionState: typeof getCollectionState;
  isGraceLocked(): boolean;
  emitVaultCounter: typeof emitVaultCounter;
  breathe: typeof breathe;
}

/** Without a network or a session every further pull would fail as well. A time-out may be one collection's own. */
const endsAll = (error: unknown): boolean => isBffError(error) && (error.kind === 'network' || error.status === 401);

/** Pulls in two tiers: first what the first screens show, then everything else. */
export function createForegroundSync({ databaseState, owner, now, ...ports }: Ports) {
  const failed = new Set<Collection>();
  /** Not after a sign-out: the same employee comes back to an empty vault. */
  const lastTier1 = perDatabase(databaseState, () => ({ at: Number.NEGATIVE_INFINITY, owner: null as string | null }));

  /** Not while a collection is empty, as after a new epoch: nobody could read it until the next run. */
  const isTier1Recent = (bootstrap: BootstrapResult): boolean =>
    lastTier1().owner === owner() &&
    Math.abs(now() - lastTier1().at) < TIER1_MIN_GAP_MS &&
    TIER1_COLLECTIONS.every(
      (name) =>
        !collectionServed(bootstrap.body, name) || ports.getCollectionState(name, owner()).lastPulledAt !== null,
    );

  function weigh(tier: 'tier0' | 'tier1', bytes: number, budget: number): TierResult {
    const overBudget = bytes > budget;
    if (overBudget) ports.emitVaultCounter(`${tier}_over_budget`);
    return { bytes, overBudget };
  }

  async function runTier0(known: { bootstrap?: BootstrapResult } = {}) {
    const bootstrap = known.bootstrap ?? (await ports.fetchBootstrap());
    const first: readonly (readonly [Collection, PullOptions?])[] = [
      ['approvals'],
      ['inbox', { limit: TIER0_INBOX_LIMIT, maxPages: 1 }],
    ];
    const pulled = await runPool(first, 2, async (pull) => (await ports.pullCollection(...pull)).bytes);
    return { ...weigh('tier0', bootstrap.bytes + pulled, TIER0_BUDGET_BYTES), bootstrap };
  }

  async function runTier1(): Promise<TierResult> {
    const pulled = await runPool(TIER1_COLLECTIONS, TIER1_WORKERS, async (collection) => {
      try {
        const { bytes } = await ports.pullCollection(collection);
        failed.delete(collection);
        return bytes;
      } catch (error) {
        if (endsAll(error)) throw error;
        failed.add(collection);
        return 0;
      }
    });
    return weigh('tier1', pulled, TIER1_BUDGET_BYTES);
  }

  return {
    runTier0,
    runTier1,
    /** An automatic sync leaves out the second tier when that ran a short while ago. */
    async syncForeground({ automatic = false }: { automatic?: boolean } = {}): Promise<'locked' | 'synced'> {
      // only the server can say that the phone may be used again
      const bootstrap = ports.isGraceLocked() ? await ports.fetchBootstrap() : undefined;
      if (bootstrap && ports.isGraceLocked()) return 'locked';
      const first = await runTier0({ bootstrap });
      if (automatic) {
        await ports.breathe();
        if (isTier1Recent(first.bootstrap)) return 'synced';
      }
      await runTier1();
      Object.assign(lastTier1(), { at: now(), owner: owner() });
      return 'synced';
    },
    /** Those whose last pull in the second tier failed. */
    tier1FailedCollections: (): readonly Collection[] => [...failed],
  };
}

export const { runTier0, runTier1, syncForeground, tier1FailedCollections } = createForegroundSync({
  ...vault,
  fetchBootstrap,
  pullCollection,
  getCollectionState,
  isGraceLocked,
  emitVaultCounter,
  breathe,
});
