import type { Change, ChangeResult, Json, State } from '../area';
import { type FieldError, refuse, refuseFields } from '../http/refuse';
import { notify } from '../inbox/notify';
import type { Person } from '../people';
import { isRegistered, isTaken, nextNumber, registerApproval } from './register';
import {
  type Request,
  type Step,
  actionsOf,
  approversOf,
  askApprovers,
  isForWeb,
  isWaiting,
  openStep,
  publish,
  requestsOf,
  statusAt,
} from './request';
import { signaturesOf, signedWith } from './signature';

export type Decision = 'approve' | 'reject' | 'reapprove';

/** What a phone is told that came too late. */
export function currentOf({ status, version, decided_at, route }: Request) {
  const decided_by = route.findLast((step) => step.decided_at)?.decided_by ?? null;
  return { status, version, decided_at, decided_by };
}

/** The same for a request that has gone on past the caller: it tells when. */
function currentFor(state: State, request: Request, caller: Person) {
  const step = openStep(request);
  if (!step || approversOf(state, request, step).includes(caller)) return currentOf(request);
  return { ...currentOf(request), decided_at: request.route.findLast(({ decided_at }) => decided_at)?.decided_at };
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

/** A decision with its paperwork: an approved request enters the register, and what the owner approves is signed. */
export function decideAs(
  state: State,
  request: Request,
  by: Person,
  decision: Decision,
  reason: string | null,
  no = nextNumber(state),
): Request {
  const { id, type, title, detail } = request;
  const isSigned = decision === 'approve' && openStep(request)?.step === 'owner' && isRegistered(type);
  const signature = signaturesOf(state).get(by.id);
  if (isSigned && signature) signedWith(state).set(id, signature);
  const at = new Date(state.now()).toISOString();
  const paper = {
    document: { id: `signed-${id}`, documentNo: no },
    history: [{ step: 'owner', by: by.name, decision, at, signed: true, documentNo: no, note: reason }],
  };
  const decided = applyDecision(
    state,
    isSigned ? { ...request, detail: { ...detail, ...paper } } : request,
    by,
    decision,
    reason,
  );
  if (decided.status === 'approved' && isRegistered(type))
    registerApproval(
      state,
      { type, id, subject: title?.ar ?? 'إجازة', requester: state.people.get(request.requester) },
      no,
    );
  return decided;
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
  if (expectedVersion !== request.version) refuse(409, 'conflict', { current: currentFor(state, request, caller) });
  const faults = faultsIn(state, request, caller, payload);
  if (faults.length > 0) refuseFields(faults);
  if (!actionsOf(state, request, caller)[decision]) refuse(403, 'forbidden');
  const text = typeof reason === 'string' ? reason.trim() : '';
  const needsReason = decision === 'reapprove' || (decision === 'reject' && openStep(request)?.step !== 'owner');
  if (needsReason && !text) refuseFields([{ field: 'reason', code: 'required' }]);

  const { id, version, status } = decideAs(
    state,
    request,
    caller,
    decision,
    text || null,
    typeof no === 'string' ? no : undefined,
  );
  return { id, version, status, data: state.collections.get('approvals', caller.id, id)?.data };
}
