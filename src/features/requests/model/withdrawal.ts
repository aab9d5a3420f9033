import { parseConflictCurrent } from '@/core/feature/refusal';
import { isLive } from '@/core/feature/writePorts';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';

import { cancelOf, type LocalRequestRow } from '../data/localRequests';
import type { OwnRequestRow } from '../ownRequests';

/** The withdrawals of a request, newest first. */
export function cancelRowsFor(
  local: readonly LocalRequestRow[],
  requestType: string,
  requestId: string,
): readonly LocalRequestRow[] {
  const cancel = cancelOf(requestType);
  return cancel ? local.filter(({ type, body }) => type === cancel.type && body[cancel.key] === requestId) : [];
}

export function withdrawHaptic(status: string | undefined): 'success' | 'warning' | null {
  if (status === 'done') return 'success';
  return status === 'conflict' ? 'warning' : null;
}

/** What the phone knows of a withdrawal, on top of the request as it was last pulled. */
export function withdrawalOf({ id, type, version }: OwnRequestRow, local: readonly LocalRequestRow[]) {
  const rows = cancelRowsFor(local, type, id);
  const refused = rows.find(({ status, error }) => status === 'conflict' && error === 'already_decided');
  const current = refused ? parseConflictCurrent(refused.conflict) : null;
  const isDecision = current?.status === 'approved' || current?.status === 'rejected';
  return {
    // one that the server took counts until the withdrawn request has come
    isPending: rows.some(
      ({ status, expectedVersion }) => isLive(status) || (status === 'done' && (expectedVersion ?? 0) >= version),
    ),
    isRefused: refused !== undefined,
    /** The last try came back, for whatever reason. */
    hasFailed: rows[0] !== undefined && RESUBMITTABLE.includes(rows[0].status),
    newer: current && isDecision && (current.version ?? Infinity) > version ? current : null,
  };
}

/** The withdrawals that the server has answered while the phone still holds the request as it was before. */
export const overtakenWithdrawals = (requests: readonly OwnRequestRow[], local: readonly LocalRequestRow[]): string[] =>
  requests.flatMap(({ id, type, version }) =>
    cancelRowsFor(local, type, id)
      .filter(({ status, expectedVersion }) => withdrawHaptic(status) && (expectedVersion ?? 0) >= version)
      .map((row) => row.id),
  );
