import { realReadPorts } from '@/core/feature/readPorts';
import { realWritePorts } from '@/core/feature/writePorts';
import { launchDone } from '@/core/nav/signals';
import { recheckForRefresh } from '@/core/net/connectivity';
import { addTodayBreadcrumb } from '@/core/report/report';
import { getCollectionState } from '@/core/storage/vaultItems';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { runTier0 } from '@/core/sync/syncForeground';
import type { ActionPorts } from '@/features/inbox/decisionActions';

/** A sales employee's Today without its figures. */
interface FiguresIssue {
  readonly variant: string;
  readonly reason: string;
  readonly kind: string | null;
}

/** What Today reads from, and how it refreshes. */
export const realPorts = {
  ...realReadPorts,
  approvalsPulledAt: (owner: string): string | null => getCollectionState('approvals', owner).lastPulledAt,
  /** The bootstrap, and what goes with it on the first screens. */
  runTier0: async (): Promise<Awaited<ReturnType<typeof runTier0>>['bootstrap']> => (await runTier0()).bootstrap,
  recheck: recheckForRefresh,
  launchDone,
  reportPerformanceIssue: ({ variant, reason, kind }: FiguresIssue): void =>
    addTodayBreadcrumb({ event: 'performance_unavailable', data: { variant, reason, ...(kind ? { kind } : {}) } }),
};

/** How the employee's own changes are looked at, and taken back. */
export const realActionPorts: ActionPorts = realWritePorts;

/** For previews: whatever is pressed, nothing happens. */
export const INERT_PORTS: ActionPorts = {
  enqueue: () => ({ id: 'inert', client_uuid: 'inert', status: 'pending' }) as OutboxRow,
  discard: () => undefined,
  statusOf: () => null,
};
