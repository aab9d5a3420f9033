import { oneOf, recordOf } from '@/core/feature/parse';
import { type ConflictCurrent, errorCode, parseConflictCurrent, parseFieldErrors } from '@/core/feature/refusal';
import { parseJson } from '@/core/storage/vault';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { mayHaveArrived } from '@/core/sync/outbox/retryTimes';
import type { InvalidField } from '@/core/sync/pull/readState';
import type { ApprovalRow } from '@/features/requests/approvalRows';

export const DECIDE = 'approval.decide';

export type Decision = 'approve' | 'reject';

/** A decision of the employee, as the outbox has it. */
interface DecideRow {
  readonly row: OutboxRow;
  readonly ref: string;
  /** To approve again counts as to approve. */
  readonly decision: Decision;
  /** Of the request as the employee saw it. */
  readonly expectedVersion: number | null;
}

interface Mine {
  /** Of the outbox. */
  readonly rowId: string;
  readonly decision: Decision;
}

/** What has become of the employee's decision on one request. */
export type DecisionState =
  /** Nothing goes before what the server says. */
  | { readonly kind: 'none' }
  /** `isUnsure`: it was sent and never answered. */
  | ({ readonly kind: 'queued'; readonly undo: boolean; readonly isUnsure?: boolean } & Mine)
  | ({ readonly kind: 'sending' } & Mine)
  | ({ readonly kind: 'sent'; readonly resultVersion: number | null } & Mine)
  /** Somebody else was faster. */
  | ({ readonly kind: 'already_decided'; readonly current: ConflictCurrent | null } & Mine)
  | ({ readonly kind: 'failed'; readonly code: string | null; readonly fields: readonly InvalidField[] } & Mine)
  /** The request is another one than the employee has decided on. */
  | ({ readonly kind: 'changed'; readonly sentVersion: number | null } & Mine)
  | { readonly kind: 'not_waiting'; readonly rowId: string | null };

/** The newest decision on each request, by its reference. */
export type LatestDecisions = ReadonlyMap<string, DecideRow>;

function decideRowOf(row: OutboxRow): DecideRow | null {
  if (row.entity !== DECIDE || row.status === 'superseded' || (row.kind ?? 'bff') !== 'bff') return null;
  const { body, expected_version: version } = recordOf(row.payload);
  const { entity_ref: ref, decision } = recordOf(body);
  if (typeof ref !== 'string' || !ref) return null;
  return {
    row,
    ref,
    decision: decision === 'reject' ? 'reject' : 'approve',
    expectedVersion: typeof version === 'number' ? version : null,
  };
}

/** Newest first; those of one moment stay in the order of the queue. */
export const decideRows = (outbox: readonly OutboxRow[]): readonly DecideRow[] =>
  outbox
    .map(decideRowOf)
    .filter((row) => row !== null)
    .toSorted((a, b) => Date.parse(b.row.created_at) - Date.parse(a.row.created_at));

export function latestByRef(outbox: readonly OutboxRow[]): LatestDecisions {
  const latest = new Map<string, DecideRow>();
  for (const row of decideRows(outbox)) if (!latest.has(row.ref)) latest.set(row.ref, row);
  return latest;
}

const isNewer = (item: ApprovalRow | null, version: number | null): boolean =>
  item !== null && version !== null && item.version > version;

/** Somebody who is both the manager and HR decides twice: the answer to the first decision asks for the second. */
export function isTheirsAgain(answer: unknown): boolean {
  const { approve, reject } = recordOf(recordOf(answer)['actions']);
  return approve === true || reject === true;
}

function afterConflict(mine: Mine, { row, expectedVersion }: DecideRow, item: ApprovalRow | null): DecisionState {
  const code = errorCode(row.last_error);
  const conflict = parseJson(row.conflict_json);
  if (code === 'already_decided') return { kind: 'already_decided', ...mine, current: parseConflictCurrent(conflict) };
  if (code !== 'conflict') return { kind: 'failed', ...mine, code, fields: parseFieldErrors(conflict) };
  if (!item) return { kind: 'not_waiting', rowId: row.id };
  // the new version is here: it may be decided on
  return isNewer(item, expectedVersion) ? { kind: 'none' } : { kind: 'changed', ...mine, sentVersion: expectedVersion };
}

/** Only what has never been sent: an approval that has arrived counts, whatever the phone then forgets. */
export const canTakeBack = (row: OutboxRow): boolean => row.status === 'pending' && !mayHaveArrived(row);

/** `item` is null while the phone does not have the request. */
export function decisionFor(ref: string, item: ApprovalRow | null, latest: LatestDecisions): DecisionState {
  const newest = latest.get(ref);
  const nothing: DecisionState = item ? { kind: 'none' } : { kind: 'not_waiting', rowId: null };
  if (!newest) return nothing;
  const { row, decision } = newest;
  const mine = { rowId: row.id, decision };
  switch (row.status) {
    case 'pending':
    case 'parked':
      return { kind: 'queued', ...mine, undo: canTakeBack(row), isUnsure: mayHaveArrived(row) };
    case 'inflight':
      return { kind: 'sending', ...mine };
    case 'done': {
      const { version, data } = recordOf(parseJson(row.result_json));
      const resultVersion = typeof version === 'number' ? version : null;
      const isOver = !isNewer(item, resultVersion) && !(item && isTheirsAgain(data));
      return isOver ? { kind: 'sent', ...mine, resultVersion } : { kind: 'none' };
    }
    case 'conflict':
      return afterConflict(mine, newest, item);
    case 'failed':
    case 'expired': {
      const code = errorCode(row.last_error);
      if (code === 'not_found') return { kind: 'not_waiting', rowId: row.id };
      return { kind: 'failed', ...mine, code, fields: parseFieldErrors(parseJson(row.conflict_json)) };
    }
    default:
      return nothing;
  }
}

export const actionable = (state: DecisionState): boolean => state.kind === 'none';
export const stillWaiting = (state: DecisionState): boolean => state.kind === 'none' || state.kind === 'failed';
export const undoable = (state: DecisionState): boolean => state.kind === 'queued' && state.undo;

/** A decision on the request still has to reach the server. */
export function hasLiveDecision(ref: string, latest: LatestDecisions): boolean {
  const status = latest.get(ref)?.row.status;
  return status === 'pending' || status === 'inflight' || status === 'parked';
}

const WEB_ONLY = ['decide_on_web', 'signed_authorisation_required'] as const;

/** Why the server wants the decision to be made on the web. */
export function webOnlyFailure(state: DecisionState): (typeof WEB_ONLY)[number] | null {
  if (state.kind !== 'failed') return null;
  const refusal = state.fields.find(({ field, code }) => field === 'decision' && oneOf(code, WEB_ONLY));
  return oneOf(refusal?.code, WEB_ONLY);
}

/** The server does not take the reason that was given. */
export const reasonFailure = (state: DecisionState): boolean =>
  state.kind === 'failed' && state.code === 'validation_failed' && state.fields.some(({ field }) => field === 'reason');
