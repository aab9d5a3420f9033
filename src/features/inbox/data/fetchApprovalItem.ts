import { failureOf, isWithdrawn } from '@/core/feature/failureOf';
import { numberOf, recordOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { pathOf } from '@/core/net/paths';
import { type ApprovalRow, parseApprovalRow } from '@/features/requests/approvalRows';

/** `gone`: the server has no such request for this employee. `unreachable`: nobody can tell now. */
export type FetchedApproval = ApprovalRow | 'gone' | 'unreachable';

/** One request straight from the server, for a link to something that the phone does not have yet. */
export async function fetchApprovalItem(type: string, id: string): Promise<FetchedApproval> {
  try {
    const { body } = await bffFetch(pathOf('/approvals', type, id));
    const { version, data } = recordOf(recordOf(body)['item']);
    return parseApprovalRow({ id, version: numberOf(version) ?? 0, updated_at: null, data }) ?? 'gone';
  } catch (error) {
    // refused: it is another approver's by now
    return isWithdrawn(failureOf(error)) ? 'gone' : 'unreachable';
  }
}
