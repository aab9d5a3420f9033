import type { Mutation } from '../area';
import { refuse } from '../http/refuse';
import { leaveOwner } from '../rq/family';
import { currentOf } from './decide';
import { isWaiting, ownView, publish, requestsOf } from './request';

/** Takes a request back, as long as nobody has decided on it. */
const cancel =
  (type: string): Mutation =>
  ({ payload, expectedVersion }, caller, state) => {
    const request = requestsOf(state).get(String(payload[`${type}_id`]));
    if (request?.type !== type || request.requester !== caller.id) return refuse(404, 'not_found');
    if (!isWaiting(request)) refuse(409, 'already_decided', { current: currentOf(request) });
    if (expectedVersion !== request.version) refuse(409, 'conflict', { current: currentOf(request) });
    const withdrawn = {
      ...request,
      status: 'withdrawn' as const,
      decided_at: new Date(state.now()).toISOString(),
      version: request.version + 1,
      detail: 'photos_due' in request.detail ? { ...request.detail, photos_due: false } : request.detail,
    };
    publish(state, withdrawn);
    leaveOwner(state, 'bonus', withdrawn.id, caller);
    const { id, version, status } = withdrawn;
    return { id, version, status, data: ownView(state, withdrawn) };
  };

const TYPES = ['leave', 'reimbursement', 'hr_request', 'outside_invoice', 'team_request'];
export const cancelMutations: Readonly<Record<string, Mutation>> = Object.fromEntries(
  TYPES.map((type) => [`${type}.cancel`, cancel(type)]),
);
