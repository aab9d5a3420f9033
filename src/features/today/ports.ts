import { currentGate } from '@/core/feature/gate';
import { launchDone } from '@/core/nav/signals';
import { connectivity, recheckForRefresh } from '@/core/net/connectivity';
import { addTodayBreadcrumb } from '@/core/report/report';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { onBootstrapStored, readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { getCollectionState, listVaultItems } from '@/core/storage/vaultItems';
import { fetchBootstrap } from '@/core/sync/fetchBootstrap';
import { liveDecisionIn } from '@/core/sync/liveDecision';
import { discard, enqueueMutation } from '@/core/sync/mutationQueue';
import { getOutbox, listOutbox, type OutboxRow } from '@/core/sync/outbox';
import { pullCollection } from '@/core/sync/pullCollection';
import { scheduleDrain, syncNow } from '@/core/sync/syncEngine';
import { runTier0 } from '@/core/sync/syncForeground';

/** A sales employee's Today without its figures. */
interface PerformanceIssue {
  readonly variant: string;
  readonly reason: string;
  readonly kind?: string;
}

/** What Today reads from, and how it refreshes. */
export const realPorts = {
  gate: currentGate,
  owner: getOfflineOwner,
  readStoredBootstrap,
  onBootstrapStored,
  listVaultItems,
  approvalsPulledAt: (owner: string): string | null => getCollectionState('approvals', owner).lastPulledAt,
  listOutbox,
  fetchBootstrap,
  pullCollection,
  runTier0,
  syncNow,
  recheck: recheckForRefresh,
  isOnline: connectivity.isOnline,
  launchDone,
  reportPerformanceIssue: ({ variant, reason, kind }: PerformanceIssue): void =>
    addTodayBreadcrumb({ event: 'performance_unavailable', data: { variant, reason, ...(kind ? { kind } : {}) } }),
};

/** How a decision on an approval is queued, and taken back. */
export const realActionPorts = {
  enqueue: enqueueMutation,
  discard,
  statusOf: (rowId: string): OutboxRow['status'] | null => getOutbox(rowId)?.status ?? null,
  liveDecision: (entityRef: string): boolean => liveDecisionIn(listOutbox(), entityRef),
};

export const drainSoon = (): void => scheduleDrain();
