import { type Json, type State, perState } from '../area';
import type { Item } from '../collections';
import { shareFile } from '../core/files';
import { notify } from '../inbox/notify';
import { type Person, type Words, isHr, isOwner } from '../people';
import { shortLeaveApprover } from '../team/teamRules';
import { approverFacts } from './approverFacts';

export type StepName = 'manager' | 'hr' | 'owner';

export interface Step {
  readonly step: StepName;
  readonly decided_at: string | null;
  readonly decided_by: { readonly employee_id: string; readonly name: Words } | null;
  readonly reason: string | null;
}

/** What an employee asks for, and how far it has come. The phones see it through two collections. */
export interface Request {
  readonly id: string;
  readonly type: string;
  readonly requester: string;
  readonly title: Words | null;
  readonly detail: Json;
  readonly submitted_at: string;
  readonly status: 'pending_manager' | 'pending_hr' | 'approved' | 'rejected' | 'withdrawn';
  readonly decided_at: string | null;
  readonly version: number;
  readonly route: readonly Step[];
}

export const requestsOf = perState(() => new Map<string, Request>());

export const BONUS_CHANGE = 'bonus_change';
/** The owner finds a bonus change among what country managers ask for (`rq`), and not a second time in the approvals. */
const isApproval = ({ detail }: Request) => detail['kind'] !== BONUS_CHANGE;

export const isWaiting = ({ status }: Request) => status.startsWith('pending_');

/** The step that waits for a decision. */
export function openStep(request: Request): Step | undefined {
  return isWaiting(request) ? request.route.find(({ decided_at }) => !decided_at) : undefined;
}

export function statusAt(step: StepName | undefined): Request['status'] {
  if (!step) return 'approved';
  return step === 'hr' ? 'pending_hr' : 'pending_manager';
}

/** Team leaders decide on days and designs; what costs money goes to the manager above them. */
const LEADERS: ReadonlySet<string> = new Set(['supervisor', 'team_leader']);
const FOR_LEADERS: ReadonlySet<string> = new Set(['leave', 'design_request', 'outside_invoice']);

export function managerFor(state: State, requester: string, type: string): string | null {
  const above = state.people.get(state.people.get(requester)?.manager ?? '');
  if (!above) return null;
  return LEADERS.has(above.role) && !FOR_LEADERS.has(type) ? managerFor(state, above.id, type) : above.id;
}

/** Who decides a step of this request. */
export function approversOf(state: State, { requester, type, detail }: Request, { step }: Step): readonly Person[] {
  const chosen = type === 'leave' ? shortLeaveApprover(state, requester, detail['working_days']) : null;
  const manager = chosen ?? managerFor(state, requester, type);
  const decides = { manager: (person: Person) => person.id === manager, hr: isHr, owner: isOwner }[step];
  return [...state.people.values()].filter((person) => decides(person));
}

/** The requests that wait for this person's decision, oldest first. */
export function waitingFor(person: Person, state: State) {
  return [...requestsOf(state).values()].filter((request) => {
    const step = openStep(request);
    return step && isApproval(request) && approversOf(state, request, step).includes(person);
  });
}

function routeFor(state: State, request: Request) {
  return request.route.map((step, index) => ({
    ...step,
    approver_name: step.step === 'hr' ? null : (approversOf(state, request, step)[0]?.name ?? null),
    final: index === request.route.length - 1,
  }));
}

/** Receipts, reports and photos, wherever in the detail their ids stand. */
export function filesIn(value: unknown, name = ''): readonly string[] {
  if (typeof value === 'string') return /file_ids?$/.test(name) ? [value] : [];
  if (Array.isArray(value)) return value.flatMap((each) => filesIn(each, name));
  return Object.entries(value ?? {}).flatMap(([member, each]) => filesIn(each, member));
}

/** With whom a request about somebody of the team lies, and what was said about it on the way. */
function teamFacts({ type, route }: Request): Json {
  if (type !== 'team_request') return {};
  const [manager, owner] = ['manager', 'owner'].map((name) => route.find(({ step }) => step === name));
  const isWithOwner = !manager || manager.decided_at !== null;
  return {
    step: isWithOwner ? 'owner' : 'country_manager',
    cm_comment: manager?.reason ?? null,
    owner_comment: owner?.reason ?? null,
  };
}

/** What the requester sees. */
export function ownView(state: State, request: Request): Item['data'] {
  const { id, type, status, version, submitted_at, decided_at, title } = request;
  const detail = { ...request.detail, ...teamFacts(request) };
  return { id, type, status, version, submitted_at, decided_at, title, detail, route: routeFor(state, request) };
}

/** HR approves a long leave in the office, with the papers at hand. */
export const isForWeb = ({ detail }: Request, step: Step | undefined): boolean =>
  step?.step === 'hr' && detail['leave_type'] === 'long';

/** What this person may do with the request now. */
export function actionsOf(state: State, request: Request, person: Person) {
  const step = openStep(request);
  const mine = Boolean(step && approversOf(state, request, step).includes(person));
  const last = request.route.findLast(({ decided_at }) => decided_at);
  const reapprove =
    request.status === 'rejected' && last?.decided_by?.employee_id === person.id && !isForWeb(request, last);
  if (mine && isForWeb(request, step)) return { approve: false, reject: true, reapprove, web_only: 'decide_on_web' };
  return { approve: mine, reject: mine, reapprove };
}

/** What an approver sees: the same with the requester, and what he may do now. */
export function approverView(state: State, request: Request, approver: Person): Item['data'] {
  const { id = '', name, job, team, photoVersion } = state.people.get(request.requester) ?? {};
  const ownerStep = openStep(request)?.step === 'owner';
  return {
    ...ownView(state, request),
    actions: actionsOf(state, request, approver),
    detail: {
      ...request.detail,
      ...teamFacts(request),
      ...approverFacts(request, requestsOf(state).values(), ownerStep),
      owner_step: ownerStep,
      requester: { employee_id: id, name, job_title: job, team: team && { name: team }, photo_v: photoVersion },
    },
  };
}

/** For so long approvers keep what they have decided. */
const KEPT_MS = 3 * 86_400_000;

/** Stores a request and brings it to the phones of everyone who has to do with it. */
export function publish(state: State, request: Request, at = state.now()): void {
  requestsOf(state).set(request.id, request);
  const put = (collection: string, reader: string, data: Item['data']) =>
    state.collections.put(collection, reader, request.id, data, { version: request.version, at });
  // a design has a page of its own, which tells of this step
  if (request.type !== 'design_request') put('requests', request.requester, ownView(state, request));
  if (!isApproval(request)) return;
  const isRecent = ({ decided_at: decided }: Step) => decided !== null && Date.parse(decided) > state.now() - KEPT_MS;
  const reached = request.route.filter((step) => step === openStep(request) || isRecent(step));
  const deciders = (steps: readonly Step[]) => steps.flatMap((step) => approversOf(state, request, step));
  const approvers = new Map(deciders(reached).map((person) => [person.id, person]));
  for (const approver of approvers.values()) put('approvals', approver.id, approverView(state, request, approver));
  for (const file of filesIn(request.detail)) shareFile(state, file, [...approvers.keys()]);
  for (const { id } of deciders(request.route))
    if (!approvers.has(id)) state.collections.remove('approvals', id, request.id);
}

/** Tells those who decide the open step that it waits for them. */
export function askApprovers(state: State, request: Request, at = state.now()): void {
  const { id, type, requester, detail } = request;
  const step = isApproval(request) ? openStep(request) : undefined;
  const notice = {
    kind: 'approval.waiting',
    category: 'approvals',
    entity_ref: `${type}:${id}`,
    params: { ...detail, type, requester_name: state.people.get(requester)?.name },
  };
  for (const approver of step ? approversOf(state, request, step) : []) notify(state, approver.id, notice, at);
}

export interface NewRequest extends Pick<Request, 'type' | 'detail'> {
  readonly title?: Words | null;
  readonly steps: readonly StepName[];
}

/** A request that nobody has seen yet; nobody approves his own, so the steps that the requester would decide fall away. */
export function draftOf(state: State, requester: Person, wanted: NewRequest, at = state.now()): Request {
  const draft: Request = {
    id: String(9100 + requestsOf(state).size),
    type: wanted.type,
    requester: requester.id,
    title: wanted.title ?? null,
    detail: wanted.detail,
    submitted_at: new Date(at).toISOString(),
    status: 'approved',
    decided_at: null,
    version: 1,
    route: wanted.steps.map((step) => ({ step, decided_at: null, decided_by: null, reason: null })),
  };
  const route = draft.route.filter((step) => approversOf(state, draft, step).some(({ id }) => id !== requester.id));
  return { ...draft, route, status: statusAt(route[0]?.step) };
}

export function submit(state: State, requester: Person, wanted: NewRequest, at = state.now()): Request {
  const request = draftOf(state, requester, wanted, at);
  publish(state, request, at);
  askApprovers(state, request, at);
  return request;
}
