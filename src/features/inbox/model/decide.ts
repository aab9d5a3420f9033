import type { OutboxStatus } from '@/core/sync/policy';
import type { ApprovalRow } from '@/features/requests/approvalRows';

import {
  actionable,
  type Decision,
  decisionFor,
  type DecisionState,
  hasLiveDecision,
  type LatestDecisions,
  latestByRef,
  reasonFailure,
  undoable,
  webOnlyFailure,
} from '../data/decisionState';
import type { DecidePorts } from '../data/inboxEnv';
import { approve, type ApproveOptions, reapprove, reject, REJECT_MAX, undo } from '../decisionActions';

export type DecideError = 'too_long' | 'no_reason' | 'busy' | 'not_actionable' | 'vault_unavailable';

export type DecideResult =
  | { readonly ok: true; readonly rowId: string }
  | { readonly ok: false; readonly error: DecideError };

interface Target {
  readonly item: ApprovalRow;
  readonly online: boolean;
  /** As the screen knows them, in case the outbox cannot be read. */
  readonly latest: LatestDecisions;
}

const refuse = (error: DecideError): DecideResult => ({ ok: false, error });

/** Decisions that came back: the approver has the last word on them. */
const CAME_BACK: ReadonlySet<OutboxStatus | null> = new Set(['conflict', 'failed', 'expired'] as const);

function latestNow({ outbox }: DecidePorts, known: LatestDecisions): LatestDecisions {
  try {
    return latestByRef(outbox());
  } catch {
    return known;
  }
}

/** Makes room for a decision on the request, or says why there can be none. */
function prepare(ports: DecidePorts, { item, latest }: Target, decision: Decision): DecideError | null {
  // read anew: another screen may have decided a moment ago
  const decisions = latestNow(ports, latest);
  if (hasLiveDecision(item.ref, decisions)) return 'busy';
  const state = decisionFor(item.ref, item, decisions);
  const mayTryAgain = reasonFailure(state) || (decision === 'reject' && webOnlyFailure(state) !== null);
  if (!actionable(state) && !mayTryAgain) return 'not_actionable';
  const before = decisions.get(item.ref)?.row;
  if (!before || !CAME_BACK.has(before.status)) return null;
  try {
    ports.discard(before.id);
    return null;
  } catch {
    return 'vault_unavailable';
  }
}

/** Queues the decision. Online it leaves at once. */
function queue(ports: DecidePorts, online: boolean, write: () => { readonly id: string } | null): DecideResult {
  try {
    const row = write();
    if (!row) return refuse('no_reason');
    ports.changed();
    if (online) ports.drainSoon();
    return { ok: true, rowId: row.id };
  } catch {
    return refuse('vault_unavailable');
  }
}

const lengthFault = (text: string): DecideError | null => (text.trim().length > REJECT_MAX ? 'too_long' : null);

export function decideApprove(ports: DecidePorts, target: Target, options: ApproveOptions = {}): DecideResult {
  const fault = lengthFault(options.note ?? '') ?? prepare(ports, target, 'approve');
  if (fault) return refuse(fault);
  const { ref: entityRef, version } = target.item;
  return queue(ports, target.online, () => approve(ports, { entityRef, version, ...options }));
}

export function decideReject(
  ports: DecidePorts,
  target: Target,
  reason: string,
  { optional = false }: { readonly optional?: boolean } = {},
): DecideResult {
  if (!reason.trim() && !optional) return refuse('no_reason');
  const fault = lengthFault(reason) ?? prepare(ports, target, 'reject');
  if (fault) return refuse(fault);
  const { ref: entityRef, version } = target.item;
  return queue(ports, target.online, () => reject(ports, { entityRef, version, reason, optional }));
}

export function decideReapprove(
  ports: DecidePorts,
  item: ApprovalRow,
  reason: string,
  online: boolean,
  { documentNo }: Pick<ApproveOptions, 'documentNo'> = {},
): DecideResult {
  if (!reason.trim()) return refuse('no_reason');
  if (lengthFault(reason)) return refuse('too_long');
  if (item.actions?.reapprove !== true) return refuse('not_actionable');
  const { ref: entityRef, version } = item;
  try {
    if (hasLiveDecision(entityRef, latestByRef(ports.outbox()))) return refuse('busy');
  } catch {
    return refuse('vault_unavailable');
  }
  return queue(ports, online, () => reapprove(ports, { entityRef, version, reason, documentNo }));
}

export const undoDecision = (ports: DecidePorts, state: DecisionState): boolean =>
  state.kind === 'queued' && undoable(state) && undo(ports, state.rowId);

/**
 * The approver has read what became of a decision. `discarded`: it is out of the way. `refresh`: first the request has to
 * be fetched again.
 */
export function acknowledge(ports: DecidePorts, state: DecisionState): 'discarded' | 'refresh' | 'none' {
  if (state.kind === 'changed') return 'refresh';
  const isOver = state.kind === 'already_decided' || state.kind === 'failed' || state.kind === 'not_waiting';
  // whatever has come back goes: what stayed would keep the request from being decided again
  if (!isOver || !state.rowId || !CAME_BACK.has(ports.statusOf(state.rowId))) return 'none';
  ports.discard(state.rowId);
  return 'discarded';
}
