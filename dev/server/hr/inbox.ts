import type { Json, State } from '../area';
import { refuse } from '../http/refuse';
import { decideAs } from '../requests/decide';
import { approversOf, isWaiting, openStep, type Request, requestsOf } from '../requests/request';
import { titleOf } from '../requests/requestTitle';
import { forHr } from './forHr';

const KINDS: Readonly<Record<string, string>> = { leave: 'leave', reimbursement: 'money' };
const STATUSES: Readonly<Record<string, string>> = { pending_manager: 'pending_level1', pending_hr: 'pending_level2' };
/** The console's word for all that is not decided. */
const PENDING = 'pending';

function rowOf(state: State, request: Request): Json {
  const { id, type, status, requester, detail, submitted_at } = request;
  const { name, no } = state.people.get(requester) ?? {};
  const row = {
    id,
    status: STATUSES[status] ?? status,
    employee: { id: requester, full_name: name?.ar ?? null, employee_no: `T-${no}` },
    created_at: submitted_at,
    reason: detail['reason'] ?? detail['description'] ?? null,
  };
  if (type === 'leave') {
    const { leave_type, from, to, working_days } = detail;
    return { ...row, leave_type, from_date: from, to_date: to, days_count: working_days };
  }
  return { ...row, category: titleOf(request)?.ar, ...(detail['amount'] as Json) };
}

export const inboxRoutes = [
  forHr('GET', '/inbox', ({ state, query }) => {
    const [status, type] = [query.get('status'), query.get('type')];
    const fits = (request: Request) =>
      request.status !== 'withdrawn' && (!status || status === (isWaiting(request) ? PENDING : request.status));
    const asked = [...requestsOf(state).values()]
      .filter((request) => fits(request) && KINDS[request.type])
      .toSorted((a, b) => b.submitted_at.localeCompare(a.submitted_at))
      .slice(0, Number(query.get('limit') ?? 50));
    const rows = (kind: string) =>
      type && type !== kind
        ? []
        : asked.filter((request) => KINDS[request.type] === kind).map((request) => rowOf(state, request));
    return { leave: rows('leave'), money: rows('money') };
  }),
  forHr('POST', '/decide', ({ state, body, caller: { person } }) => {
    const { id, kind, decision, comment } = body;
    const request = requestsOf(state).get(String(id));
    if (!request || KINDS[request.type] !== kind) return refuse(404, 'not_found');
    if (decision !== 'approve' && decision !== 'reject') return refuse(400, 'bad_request');
    const step = openStep(request) ?? refuse(409, 'already_decided');
    if (!approversOf(state, request, step).includes(person)) refuse(403, 'not_your_step');
    const reason = typeof comment === 'string' ? comment.trim() : '';
    if (decision === 'reject' && !reason) refuse(422, 'comment_required');
    return { id, status: decideAs(state, request, person, decision, reason || null).status };
  }),
];
