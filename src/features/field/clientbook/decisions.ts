import { type Failure, localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf, textOf } from '@/core/feature/parse';
import { appApi, type Road } from '@/core/feature/roads';
import { useQueryRead } from '@/core/feature/useQueryRead';
import type { Point } from '@/core/format/metresBetween';
import { pathOf, withQuery } from '@/core/net/paths';

import { crmBff } from '../base/crmBff';
import { invalidate } from '../base/invalidate';
import { itemsOf } from '../base/itemsOf';
import { APPROVER_SEARCH_KEY, CLIENT_CHANGES_KEY, clientKey, NEARBY_KEY, profileKey } from './clientKeys';

// What an approver does, online and while waiting. Nothing here is queued.

export interface ChangeDecision {
  readonly id: string;
  readonly decision: 'approve' | 'reject';
  readonly reason?: string | null;
  /** In place of the pin that was asked for. */
  readonly location?: Point;
}

export const decideClientChange = ({ id, decision, reason = null, location }: ChangeDecision): OnlineWrite => ({
  method: 'POST',
  path: pathOf('/field/client-changes', id, 'decide'),
  body: { decision, reason, location },
  repeat: 'harmless',
  after(end) {
    const clientId = textOf(recordOf(end.kind === 'done' ? end.answer : null)['client_id']);
    invalidate(CLIENT_CHANGES_KEY, ...(clientId ? [clientKey(clientId), profileKey(clientId)] : []));
  },
});

export interface AssignmentDecision {
  readonly assignmentId: string | number;
  readonly action: 'approve' | 'remove' | 'link_existing';
  readonly location?: Point;
  /** The client that it really is. */
  readonly twinId?: string;
  readonly reason?: string;
}

/** The server passes over what is decided already, and says that it has changed nothing. */
const decideOne: Road = async (...write) => {
  const outcome = await appApi(...write);
  const isOver = outcome.kind === 'ok' && recordOf(outcome.body)['changed'] === 0;
  return isOver ? localFailure('conflict', 'already_decided') : outcome;
};

export const decideAssignment = ({
  assignmentId,
  action,
  location,
  twinId,
  reason,
}: AssignmentDecision): OnlineWrite => ({
  method: 'POST',
  path: '/field/assignments/decide',
  body: {
    action,
    ids: [assignmentId],
    location,
    twin_id: action === 'link_existing' ? twinId : undefined,
    reason: (action === 'remove' && reason) || undefined,
  },
  repeat: 'harmless',
  via: decideOne,
  after: () => invalidate(CLIENT_CHANGES_KEY, NEARBY_KEY),
});

/** Somebody else was first, or the decision has arrived and its answer has not. */
export const isDecided = ({ kind }: Failure): boolean => kind === 'conflict';

export function useApproverClientSearch(text: string, exclude?: string | null) {
  const q = text.trim();
  return useQueryRead({
    queryKey: [...APPROVER_SEARCH_KEY, q, exclude ?? null],
    queryFn: async () => itemsOf(await crmBff(withQuery('/field/approver/client-search', { q, exclude })), recordOf),
    enabled: q.length >= 2,
    staleTime: 60_000,
    meta: { persist: false },
  });
}
