import { useQuery } from '@tanstack/react-query';

import { recordOf } from '@/core/feature/parse';
import type { Point } from '@/core/format/metresBetween';
import { pathOf, withQuery } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';

import { crmBff, crmPost } from '../base/crmBff';
import { invalidate } from '../base/invalidate';
import { asSent, itemsOf } from '../base/recordsOf';
import { type ClientChangeRequest, parseChangeRequest } from './clientChanges';
import { APPROVER_SEARCH_KEY, CLIENT_CHANGES_KEY, clientKey, NEARBY_KEY, profileKey } from './clientKeys';

// What an approver does, online and while waiting. Nothing here is queued.

export interface ChangeDecision {
  readonly id: string;
  readonly decision: 'approve' | 'reject';
  readonly reason?: string | null;
  /** In place of the pin that was asked for. */
  readonly location?: Point;
}

export async function decideClientChange({
  id,
  decision,
  reason = null,
  location,
}: ChangeDecision): Promise<ClientChangeRequest> {
  const answer = await crmPost(pathOf('/field/client-changes', id, 'decide'), { decision, reason, location });
  const decided = parseChangeRequest(recordOf(answer));
  invalidate(CLIENT_CHANGES_KEY, clientKey(decided.client_id), profileKey(decided.client_id));
  return decided;
}

export interface AssignmentDecision {
  readonly assignmentId: string | number;
  readonly action: 'approve' | 'remove' | 'link_existing';
  readonly location?: Point;
  /** The client that it really is. */
  readonly twinId?: string;
  readonly reason?: string;
}

export async function decideAssignment({
  assignmentId,
  action,
  location,
  twinId,
  reason,
}: AssignmentDecision): Promise<unknown> {
  const answer = await crmPost('/field/assignments/decide', {
    action,
    ids: [assignmentId],
    location,
    twin_id: action === 'link_existing' ? twinId : undefined,
    reason: (action === 'remove' && reason) || undefined,
  });
  invalidate(CLIENT_CHANGES_KEY, NEARBY_KEY);
  return answer;
}

export function useApproverClientSearch(text: string, exclude?: string | null) {
  const q = text.trim();
  return useQuery(
    {
      queryKey: [...APPROVER_SEARCH_KEY, q, exclude ?? null],
      queryFn: async () => itemsOf(await crmBff(withQuery('/field/approver/client-search', { q, exclude })), asSent),
      enabled: q.length >= 2,
      staleTime: 60_000,
      meta: { persist: false },
    },
    queryClient,
  );
}
