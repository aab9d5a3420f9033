import type { Change, ChangeResult, State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { notify } from '../inbox/notify';
import type { Person } from '../people';
import {
  type Request,
  type Step,
  actionsOf,
  askApprovers,
  isWaiting,
  openStep,
  publish,
  requestsOf,
  statusAt,
} from './request';

export type Decision = 'approve' | 'reject' | 'reapprove';

function currentOf({ status, version, decided_at, route }: Request) {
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

export function decide({ payload, expectedVersion }: Change, caller: Person, state: State): ChangeResult {
  const { entity_ref: ref, decision, reason } = payload;
  const request = requestsOf(state).get(String(ref).split(':')[1] ?? '');
  const seen = request && state.collections.get('approvals', caller.id, request.id);
  if (!seen) return refuse(404, 'not_found');
  if (decision !== 'approve' && decision !== 'reject' && decision !== 'reapprove')
    return refuse(400, 'bad_request', {}, 'decision is approve, reject or reapprove');

  if (decision !== 'reapprove' && !isWaiting(request)) refuse(409, 'already_decided', { current: currentOf(request) });
  if (expectedVersion !== request.version) refuse(409, 'conflict', { current: currentOf(request) });
  if (!actionsOf(state, request, caller)[decision]) refuse(403, 'forbidden');
  const text = typeof reason === 'string' ? reason.trim() : '';
  if (decision === 'reject' && !text && openStep(request)?.step !== 'owner')
    refuseFields([{ field: 'reason', code: 'required' }]);

  const { id, version, status } = applyDecision(state, request, caller, decision, text || null);
  return { id, version, status, data: state.collections.get('approvals', caller.id, id)?.data };
}
