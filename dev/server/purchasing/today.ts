import { nowOf } from '../company/calendar';
import { refuse } from '../http/refuse';
import { personOf } from '../people';
import { approvalView } from './approvals';
import { currentStepOf } from './chain';
import { deskOf } from './desk';
import { type MemberAsk, isApprover, memberRoute, namesOf } from './members';
import { orderRow, papersOf } from './orders';
import type { Approval, Task } from './records';
import { holderFields, isIn, isLate, isQuiet, liveTasks, taskView } from './tasks';

function withReadiness(ask: MemberAsk, each: Approval) {
  const view = approvalView(ask, each);
  const open = view.checks.filter((check) => check.state !== 'ok');
  const readiness = open.some((check) => check.state === 'block') ? 'blocked' : open.length > 0 ? 'review' : 'ready';
  return {
    ...view,
    state: readiness,
    blockers_en: open.map(({ en }) => en),
    blockers_ar: open.map(({ ar }) => ar),
  };
}

function todayOf(ask: MemberAsk) {
  const { state, me } = ask;
  const desk = deskOf(state);
  if (!desk.servesToday) refuse(404, 'not_found');
  const seesOrders = me.permissions.includes('po.view');
  // an approval's own task would stand there twice
  const live = liveTasks(state).filter(({ type }) => type !== 'approval');
  const mine = live.filter((task) => isIn(task, me, 'mine', 'queue'));
  const views = (tasks: Task[]) => tasks.map((task) => taskView(ask, task));
  const pending = (seesOrders ? desk.approvals : [])
    .filter(({ status }) => status === 'pending')
    .map((each) => withReadiness(ask, each));
  return {
    generated_at: nowOf(state),
    me: {
      user_id: me.id,
      ...namesOf(state, 'name', me.no),
      roles: me.roles,
      is_owner: isApprover(me),
      is_approver: isApprover(me),
    },
    waiting_for_me: views(mine.filter((task) => !isLate(state, task))),
    late: views(mine.filter((task) => isLate(state, task))),
    not_updating: views(live.filter((task) => isQuiet(state, task) && isIn(task, me, 'following'))),
    approvals: isApprover(me) ? pending : [],
    with_zoren: isApprover(me) ? [] : pending,
    open_orders: (seesOrders ? desk.orders : []).flatMap((order) => {
      const step = currentStepOf(desk, order);
      if (!step) return [];
      const current_step = { step: step.step, title: step.title, ...holderFields(state, step) };
      return [{ ...orderRow(state, order), current_step, missing_papers: papersOf(ask, order).counts.missing }];
    }),
  };
}

function briefOf({ state, me }: MemberAsk) {
  if (!isApprover(me)) refuse(403, 'forbidden');
  const tasks = liveTasks(state)
    .filter((task) => isLate(state, task))
    .map(({ id, title, due, assignee }) => ({
      task_id: id,
      title,
      due_date: due,
      holder: assignee && personOf(state, assignee).name.en,
    }));
  return { late: { tasks_overdue: tasks.length, tasks } };
}

export const todayRoutes = [
  memberRoute('GET', '/po/today', null, todayOf),
  memberRoute('GET', '/po/owner-brief', null, briefOf),
];
