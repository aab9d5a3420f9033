import { numberOf, recordOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';

import { type ApprovalRow, parseApprovalRow } from './approvalRows';

/** `gone`: the server has no such request for this employee. `unreachable`: nobody can tell now. */
export type FetchedApproval = ApprovalRow | 'gone' | 'unreachable';

/** One request straight from the server, for a link to something that the phone does not have yet. */
export async function loadApprovalItem(type: string, id: string): Promise<FetchedApproval> {
  try {
    const { body } = await bffFetch(`/approvals/${encodeURIComponent(type)}/${encodeURIComponent(id)}`);
    const { version, data } = recordOf(recordOf(body)['item']);
    return parseApprovalRow({ id, version: numberOf(version) ?? 0, updated_at: null, data }) ?? 'gone';
  } catch (error) {
    return isBffError(error) && error.status === 404 ? 'gone' : 'unreachable';
  }
}

/** Null when it cannot be had, whatever the reason. Not cut to the employee's role: `applyApprovalPolicy` does that. */
export async function fetchApprovalItem(type: string, id: string): Promise<ApprovalRow | null> {
  const item = await loadApprovalItem(type, id);
  return typeof item === 'string' ? null : item;
}
