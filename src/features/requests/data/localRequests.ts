import { lookUp } from '@/core/feature/lookUp';
import { type JsonRecord, isRecord, numberOf, recordOf, textOf } from '@/core/feature/parse';
import type { QueuedRow } from '@/core/feature/queued';
import { errorCode } from '@/core/feature/refusal';
import { toldOf } from '@/core/feature/settle';
import { isLive } from '@/core/feature/writePorts';
import { parseJson } from '@/core/storage/vault';
import type { MutationType } from '@/core/sync/outbox/mutationQueue';
import type { OutboxStatus } from '@/core/sync/policy';

import { listedCopy } from '../listedCopy';
import type { OwnRequestRow } from '../ownRequests';

interface Cancel {
  readonly type: MutationType;
  /** Where it names its request. */
  readonly key: string;
}

/** How a request of each type is withdrawn. */
const CANCEL_OF: Readonly<Record<string, Cancel | undefined>> = {
  leave: { type: 'leave.cancel', key: 'leave_id' },
  reimbursement: { type: 'reimbursement.cancel', key: 'reimbursement_id' },
  hr_request: { type: 'hr_request.cancel', key: 'hr_request_id' },
  outside_invoice: { type: 'outside_invoice.cancel', key: 'outside_invoice_id' },
  team_request: { type: 'team_request.cancel', key: 'team_request_id' },
};
export const cancelOf = (type: string): Cancel | undefined => lookUp(CANCEL_OF, type);

export const PHOTOS_ADD_MUTATION = 'leave.photos_add';

const CANCELS: ReadonlySet<string> = new Set(Object.values(CANCEL_OF).flatMap((cancel) => cancel?.type ?? []));
export const isCancel = (type: string): boolean => CANCELS.has(type);
export const isPhotosAdd = (type: string): boolean => type === PHOTOS_ADD_MUTATION;

const REQUEST_MUTATIONS: ReadonlySet<string> = new Set([
  ...Object.keys(CANCEL_OF).map((type) => `${type}.create`),
  ...CANCELS,
  PHOTOS_ADD_MUTATION,
]);

/** A change of the employee's requests that the phone still remembers. */
export interface LocalRequestRow {
  /** Of the row in the outbox. */
  readonly id: string;
  /** Such as `leave.create`. */
  readonly type: string;
  readonly status: OutboxStatus;
  /** It waits, and nothing of it is being sent for now. */
  readonly isResting?: boolean;
  /** It was sent and never answered, so the server may have it. */
  readonly isUnsure?: boolean;
  readonly body: JsonRecord;
  readonly expectedVersion: number | null;
  readonly createdAt: string;
  readonly updatedAt: string;
  /** The uploads of its files, in order. */
  readonly dependsOn: readonly string[];
  readonly error: string | null;
  /** What the server said when it refused. */
  readonly conflict: unknown;
  /** Of the request that it became. */
  readonly serverId: string | null;
}

/** Only the phone has it, and nobody has tried in vain to find out. */
export const isOnlyHere = ({ status, isUnsure }: LocalRequestRow): boolean =>
  status === 'parked' || (status === 'pending' && !isUnsure);

/** A correction that came too late: the answer to the first version was lost, and the server has that one. */
export const isFiledAlready = ({ error }: LocalRequestRow): boolean => error === 'client_uuid_reused';

/** The request was never sent, since one of its files could not be. */
export const hasLostFile = ({ error }: LocalRequestRow): boolean =>
  /^(dependency_unresolvable|upload_dependency_unresolved)/.test(error ?? '');

function localRow(row: QueuedRow): LocalRequestRow {
  const { body, expected_version: version } = recordOf(row.payload);
  return {
    id: row.id,
    type: row.entity,
    status: row.status,
    isResting: row.isResting,
    isUnsure: isLive(row.status) && toldOf(row) === 'unsure',
    body: isRecord(body) ? body : {},
    expectedVersion: numberOf(version),
    createdAt: row.created_at,
    updatedAt: row.updated_at,
    dependsOn: row.depends_on ?? [],
    error: errorCode(row.last_error),
    conflict: parseJson(row.conflict_json) ?? null,
    serverId: textOf(recordOf(parseJson(row.result_json))['id']),
  };
}

/** Newest first. Sent ones stay in it: their request may not have been pulled yet. */
export const localRows = (outbox: readonly QueuedRow[]): readonly LocalRequestRow[] =>
  outbox
    .filter(({ entity, status, kind }) => REQUEST_MUTATIONS.has(entity) && status !== 'superseded' && kind !== 'legacy')
    .map(localRow)
    .toSorted((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));

/** What the server lists although its answers were all lost has arrived. */
export function withArrived(
  local: readonly LocalRequestRow[],
  requests: readonly OwnRequestRow[],
): readonly LocalRequestRow[] {
  if (!local.some(({ isUnsure }) => isUnsure)) return local;
  const taken = new Set(local.flatMap(({ serverId }) => serverId ?? []));
  return local.map((row) => {
    const copy = row.isUnsure ? listedCopy(row, requests, taken) : undefined;
    if (!copy) return row;
    taken.add(copy.id);
    return { ...row, status: 'done', isUnsure: false, serverId: copy.id };
  });
}
