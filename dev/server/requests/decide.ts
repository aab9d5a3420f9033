import type { Change, ChangeResult, Json, State } from '../area';
import { type FieldError, refuse, refuseFields } from '../http/refuse';
import { notify } from '../inbox/notify';
import type { Person } from '../people';
import { isRegistered, isTaken, nextNumber, registerApproval } from './register';
import {
  type Request,
  type Step,
  actionsOf,
  askApprovers,
  isForWeb,
  isWaiting,
  openStep,
  publish,
  requestsOf,
  statusAt,
} from './request';
import { signaturesOf } from './signature';

export type Decision = 'approve' | 'reject' | 'reapprove';

/** What a phone is told that came too late. */
export function currentOf({ status, version, decided_at, route }: Request) {
  const decided_by = route.findLast((step) => step.decided_at)?.decided_by ?? null;
  return { status, version, decided_at, decided_by };
}

/** The request after the decision; everybody who is concerned hears of it. */
export function applyDecision(
  state: State,
  request: Request,
  by: Person,
  decision: Decision,
  reason: string | null,
  moment = state.now(),
): Request {
  const at = new Date(moment).toISOString();
  const step = openStep(request) ?? request.route.findLast(({ decided_at }) => decided_at);
  const decided: Step | undefined = step && {
    ...step,
    decided_at: at,
    decided_by: { employee_id: by.id, name: by.name },
    reason,
  };
  const route = request.route.map((each) => (each === step && decided ? decided : each));
  const next = route.find(({ decided_at }) => !decided_at);
  const status = decision === 'reject' ? 'rejected' : statusAt(next?.step);
  const changed: Request = {
    ...request,
    route,
    status,
    version: request.version + 1,
    decided_at: status.startsWith('pending_') ? null : at,
  };
  publish(state, changed, moment);
  askApprovers(state, changed, moment);
  if (changed.decided_at)
    notify(
      state,
      request.requester,
      {
        kind: 'request.decided',
        category: 'hr',
        entity_ref: `${request.type}:${request.id}`,
        params: {
          ...request.detail,
          type: request.type,
          title: request.title,
          status,
          decided_by_name: by.name,
          reason,
        },
      },
      moment,
    );
  return changed;
}

const LONGEST_NO = 20;

/** What is wrong with an approval, apart from who makes it and when. */
function faultsIn(state: State, request: Request, caller: Person, payload: Json): readonly FieldError[] {
  const step = openStep(request);
  const { decision, document_no: no } = payload;
  if (decision === 'reject') return [];
  if (isForWeb(request, step)) return [{ field: 'decision', code: 'decide_on_web' }];
  if (step?.step === 'owner' && !signaturesOf(state).has(caller.id))
    return [{ field: 'decision', code: 'signature_not_set' }];
  if (no === undefined) return [];
  if (typeof no !== 'string' || !no.trim() || no.length > LONGEST_NO)
    return [{ field: 'document_no', code: 'invalid' }];
  return isTaken(state, no) ? [{ field: 'document_no', code: 'document_no_taken' }] : [];
}

export function decide({ payload, expectedVersion }: Change, caller: Person, state: State): ChangeResult {
  const { entity_ref: ref, decision, reason, document_no: no } = payload;
  const request = requestsOf(state).get(String(ref).split(':')[1] ?? '');
  const seen = request && state.collections.get('approvals', caller.id, request.id);
  if (!seen) return refuse(404, 'not_found');
  if (decision !== 'approve' && decision !== 'reject' && decision !== 'reapprove')
    return refuse(400, 'bad_request', {}, 'decision is approve, reject or reapprove');

  if (decision !== 'reapprove' && !isWaiting(request)) refuse(409, 'already_decided', { current: currentOf(request) });
  if (expectedVersion !== request.version) refuse(409, 'conflict', { current: currentOf(request) });
  const faults = faultsIn(state, request, caller, payload);
  if (faults.length > 0) refuseFields(faults);
  if (!actionsOf(state, request, caller)[decision]) refuse(403, 'forbidden');
  const text = typeof reason === 'string' ? reason.trim() : '';
  const needsReason = decision === 'reapprove' || (decision === 'reject' && openStep(request)?.step !== 'owner');
  if (needsReason && !text) refuseFields([{ field: 'reason', code: 'required' }]);

  const { id, type, version, status, title } = applyDecision(state, request, caller, decision, text || null);
  if (status === 'approved' && isRegistered(type)) {
    const requester = state.people.get(request.requester);
    const subject = title?.ar ?? 'إجازة';
    registerApproval(state, { type, id, subject, requester }, typeof no === 'string' ? no : nextNumber(state));
  }
  return { id, version, status, data: state.collections.get('approvals', caller.id, id)?.data };
}
