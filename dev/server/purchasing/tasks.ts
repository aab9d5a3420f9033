import { trimmedOf } from '../../../src/core/feature/parse';
import { DAY_MS, isRealDate } from '../../../src/core/format/days';
import type { Json, State } from '../area';
import { nowOf } from '../company/calendar';
import { refuse } from '../http/refuse';
import { BRANDS } from '../people';
import { dayAt } from '../sampleTime';
import { setStatus } from './chain';
import { deskOf } from './desk';
import { documentsOf } from './documents';
import { invalid } from './invalid';
import {
  type Member,
  type MemberAsk,
  isApprover,
  memberById,
  memberRoute,
  membersOf,
  namesOf,
  personView,
} from './members';
import { type Task, addTask, brandFields, isOpen } from './records';
import { register } from './registrations';

const QUIET_MS = 7 * DAY_MS;

const SCOPES: Readonly<Record<string, (task: Task, me: Member) => boolean>> = {
  mine: ({ assignee, helpers }, { no }) => assignee === no || helpers.includes(no),
  queue: ({ assignee, role }, { roles }) => assignee === null && roles.includes(role ?? ''),
  following: ({ followers, creator, assignee }, { no }) =>
    followers.includes(no) || (creator === no && assignee !== no),
  all: (task, me) => me.permissions.includes('po.view') || isIn(task, me, 'mine', 'queue', 'following'),
};
export const isIn = (task: Task, me: Member, ...scopes: string[]): boolean =>
  scopes.some((scope) => Object.hasOwn(SCOPES, scope) && SCOPES[scope]!(task, me));

export const isLate = (state: State, task: Task): boolean =>
  isOpen(task) && task.due !== null && task.due < dayAt(state);
export const isQuiet = (state: State, task: Task): boolean =>
  isOpen(task) && !task.locked && state.now() - Date.parse(task.events.at(-1)!.at) > QUIET_MS;
/** The tasks that somebody can work on now. */
export const liveTasks = (state: State): Task[] => deskOf(state).tasks.filter((task) => isOpen(task) && !task.locked);

function rightsOf(task: Task, me: Member) {
  const holds = isApprover(me) || isIn(task, me, 'mine', 'queue');
  const steers = (holds || task.creator === me.no) && me.permissions.includes('tasks.create');
  return {
    can_act: holds && task.type !== 'approval',
    can_comment: true,
    can_edit: holds || steers,
    can_assign: steers,
  };
}

export const holderFields = (state: State, { assignee, role }: Task) => ({
  assignee_user_id: assignee === null ? null : `u-${assignee}`,
  assignee_role: role,
  ...namesOf(state, 'assignee_name', assignee),
});

export const taskView = ({ state, me }: MemberAsk, task: Task) => ({
  id: task.id,
  type: task.type,
  title: task.title,
  details: task.details,
  status: task.status,
  ...holderFields(state, task),
  ...brandFields(task.brand),
  ...rightsOf(task, me),
  ...namesOf(state, 'creator_name', task.creator),
  due_date: task.due,
  overdue: isLate(state, task),
  due_moves: task.dueMoves,
  remind_every_days: task.remind,
  po_id: task.order?.id,
  po_number: task.order?.number,
  helpers: task.helpers.map((no) => personView(state, no)),
  followers: task.followers.map((no) => personView(state, no)),
  not_updating: isQuiet(state, task),
  reg_stage: task.stage,
  sku_id: task.sku,
  chain_step: task.step,
  chain_seq: task.seq,
  locked: task.locked,
  installment_no: task.installment,
  result: task.result,
});

function taskOf({ state, me }: MemberAsk, id: string): Task {
  const task = deskOf(state).tasks.find((each) => each.id === id);
  return task && isIn(task, me, 'all') ? task : refuse(404, 'not_found');
}

function listOf(ask: MemberAsk) {
  const { query, me, state } = ask;
  return deskOf(state)
    .tasks.filter((task) => isIn(task, me, query.get('scope') ?? 'mine'))
    .filter((task) => (isOpen(task) || query.get('status') === 'all') && (!task.locked || query.has('include_locked')))
    .slice(0, Number(query.get('limit') ?? 1000))
    .map((task) => taskView(ask, task));
}

function detailOf(ask: MemberAsk, task: Task) {
  const events = task.events.map(({ type, text, meta, actor, at }, n) => ({
    id: `${task.id}/${n}`,
    event_type: type,
    text,
    meta,
    created_at: at,
    ...namesOf(ask.state, 'actor_name', actor),
  }));
  return { ...taskView(ask, task), events, documents: documentsOf(ask, task.id) };
}

function create({ state, me, body }: MemberAsk) {
  const desk = deskOf(state);
  const people = (ids: unknown) => (Array.isArray(ids) ? ids.map((id) => memberById(state, id).no) : []);
  const order = desk.orders.find(({ id }) => id === body['po_id']) ?? null;
  const { id } = addTask(desk, nowOf(state), {
    title: trimmedOf(body['title']) ?? invalid('A title is required'),
    type: trimmedOf(body['type']) ?? 'general',
    details: trimmedOf(body['details']),
    creator: me.no,
    assignee: body['assignee_user_id'] ? memberById(state, body['assignee_user_id']).no : null,
    role: trimmedOf(body['assignee_role']),
    due: trimmedOf(body['due_date']),
    remind: Number(body['remind_every_days']) || null,
    helpers: people(body['helper_ids']),
    followers: people(body['follower_ids']),
    brand: BRANDS.find((brand) => brand.id === body['brand_id']) ?? order?.brand ?? null,
    order,
  });
  return { id };
}

type Note = (type: string, text: string | null, meta?: Json) => void;

const edit = (
  method: string,
  tail: string,
  right: keyof ReturnType<typeof rightsOf>,
  change: (task: Task, ask: MemberAsk, note: Note, user: string) => void,
) =>
  memberRoute(method, `/po/work-tasks/:id/${tail}`, 'tasks.view', (ask, { id, user }) => {
    const task = taskOf(ask, id);
    if (!rightsOf(task, ask.me)[right]) refuse(403, 'forbidden');
    if (task.locked && right === 'can_act') refuse(409, 'conflict', {}, 'This step is locked');
    const note: Note = (type, text, meta) =>
      task.events.push({ type, text, meta: meta ?? null, actor: ask.me.no, at: nowOf(ask.state) });
    change(task, ask, note, user);
  });

function update(task: Task, { body, me }: MemberAsk, note: Note): void {
  const [comment, due, reason, date] = ['comment', 'due_date', 'due_reason', 'date'].map((name) =>
    trimmedOf(body[name]),
  );
  if (!comment && !due) invalid('Nothing to add');
  if (due && !rightsOf(task, me).can_edit) refuse(403, 'forbidden');
  if (due && !isRealDate(due)) invalid('Unknown date');
  if (due && task.due && !reason) invalid('A reason is required to move the date');
  if (due) {
    note('due', null, { old: task.due, new: due, reason, date });
    task.dueMoves += task.due ? 1 : 0;
    task.due = due;
  }
  if (comment) note('comment', comment, { date });
}

function place(task: Task, state: State, user: unknown, kind: unknown, note: Note): void {
  const { no } = memberById(state, user);
  const was = task.helpers.includes(no) ? 'helper' : 'follower';
  task.helpers = [...task.helpers.filter((each) => each !== no), ...(kind === 'helper' ? [no] : [])];
  task.followers = [...task.followers.filter((each) => each !== no), ...(kind === 'follower' ? [no] : [])];
  note('people', null, { action: kind ? 'added' : 'removed', kind: kind ?? was, ...personView(state, no) });
}

export const taskRoutes = [
  memberRoute('GET', '/po/people', 'tasks.view', ({ state }) =>
    membersOf(state).map(({ no }) => personView(state, no)),
  ),
  memberRoute('GET', '/po/brands', 'tasks.view', () =>
    BRANDS.map(({ id, name }) => ({ id, name: name.en, name_ar: name.ar })),
  ),
  memberRoute('GET', '/po/work-tasks', 'tasks.view', listOf),
  memberRoute('GET', '/po/work-tasks/:id', 'tasks.view', (ask, { id }) => detailOf(ask, taskOf(ask, id))),
  memberRoute('POST', '/po/work-tasks', 'tasks.create', create),
  edit('POST', 'updates', 'can_comment', update),
  edit('POST', 'status', 'can_act', (task, { state, me, body }) => {
    const status = ['open', 'in_progress', 'done'].find((each) => each === body['status']) ?? invalid('Unknown status');
    setStatus(deskOf(state), task, status, me.no, nowOf(state));
  }),
  edit('POST', 'result', 'can_act', (task, { body }, note) => {
    task.result = trimmedOf(body['result']);
    note('system', `Lab result: ${task.result ?? 'not set'}`);
  }),
  edit('POST', 'assign', 'can_assign', (task, { state, body }, note) => {
    task.assignee = body['user_id'] ? memberById(state, body['user_id']).no : null;
    task.role = trimmedOf(body['role']);
    note('assignee', '');
  }),
  edit('POST', 'people', 'can_assign', (task, { state, body }, note) =>
    place(task, state, body['user_id'], body['kind'], note),
  ),
  edit('DELETE', 'people/:user', 'can_assign', (task, { state }, note, user) => place(task, state, user, null, note)),
  edit('POST', 'stage', 'can_act', (task, { state, me, body }, note) => {
    const stage = trimmedOf(body['stage']);
    if (!stage || !task.sku) return invalid('Unknown stage');
    if (stage === 'approved') register(state, task.sku, body);
    task.stage = stage;
    note('stage', null, { stage, note: trimmedOf(body['note']), date: trimmedOf(body['date']) });
    if (stage === 'approved') setStatus(deskOf(state), task, 'done', me.no, nowOf(state));
  }),
];
