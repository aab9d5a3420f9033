/*
 * Sorts a person's purchasing day into the groups that the cards draw: late, waiting, not
 * updating, to decide, with the owner and open orders. groupToday regroups an answer against the
 * present moment, and todayHint counts from those same groups. todayFromLegacy builds the same
 * PoTodayData shape out of older lists and passes it through readToday, so both sources can go
 * through groupToday. Lateness depends on the `now` that the caller hands in, and no state is kept
 * here.
 */
import type { PoHome } from '../data/account';
import type { PoApproval } from '../data/approval';
import type { PoOrder } from '../data/order';
import type { PoTask } from '../data/task';
import { type PoTodayData, readToday } from '../data/today';
import { approvalReadiness } from './approvals';
import { liveOrderRows } from './orderStage';
import { isPoOwner } from './rights';
import { byDue, daysLate, isOpenStatus } from './tasks';

/** Each once, and none that has just been marked done. */
const stillOpen = (tasks: readonly PoTask[]): PoTask[] =>
  [...new Map(tasks.map((task) => [task.id, task])).values()].filter(({ status }) => isOpenStatus(status));

/**
 * A task present in both `late` and `waiting_for_me` comes out once, under late. The Map in
 * stillOpen keeps the position of the first copy but the contents of the last, so the
 * `waiting_for_me` copy decides whether the task is still open.
 */
export function groupToday(today: PoTodayData, now: number) {
  // an answer of yesterday has tasks that fell due since
  const overdue = today.waiting_for_me.filter((task) => daysLate(task, now) > 0);
  // Longest overdue first. A zero from daysLate counts as one day, so tasks at 3, 0 and 1 days
  // sort as 3, then 0 and 1 in the order they came.
  const late = stillOpen([...today.late, ...overdue]).toSorted(
    (a, b) => (daysLate(b, now) || 1) - (daysLate(a, now) || 1),
  );
  // Built after the merge, so a task moved to late because its day has passed is not shown under
  // waiting too.
  const lateIds = new Set(late.map(({ id }) => id));
  return {
    late,
    waiting: stillOpen(today.waiting_for_me)
      .filter(({ id }) => !lateIds.has(id))
      .toSorted(byDue),
    notUpdating: stillOpen(today.not_updating),
    toDecide: today.approvals,
    withOwner: today.with_zoren,
    orders: today.open_orders,
  };
}

/** Counted from what the cards show, so that the row in Services agrees with them. */
export function todayHint(today: PoTodayData, now: number): { waiting: number; late: number } {
  // Approvals to decide count as waiting: 2 waiting tasks, 3 approvals and 1 late task give
  // waiting 5 and late 1.
  const { waiting, toDecide, late } = groupToday(today, now);
  return { waiting: waiting.length + toDecide.length, late: late.length };
}

/**
 * The open, unlocked step with the lowest chain_seq, or undefined when there is none. With step 1
 * done and steps 2 and 3 open and unlocked, it is step 2. A step without a chain_seq sorts as 0,
 * ahead of step 1. Tasks without a chain_step are ignored, so mixed lists may be passed.
 */
export const currentStep = (chain: readonly PoTask[]): PoTask | undefined =>
  chain
    .filter(({ chain_step, status, locked }) => chain_step && isOpenStatus(status) && !locked)
    .toSorted((a, b) => (a.chain_seq ?? 0) - (b.chain_seq ?? 0))[0];

export interface OlderLists {
  readonly mine: readonly PoTask[];
  readonly following: readonly PoTask[];
  readonly approvals: readonly PoApproval[];
  readonly orders: readonly PoOrder[];
  readonly chainTasks: readonly PoTask[];
}
/**
 * Upper limit of order rows in a Today built from older lists, applied after closed orders are
 * dropped.
 */
const LEGACY_ORDERS = 6;

/**
 * The blockers and the state both come from the checks that are not 'ok'. They are spread after
 * the approval, so they replace fields of the same name on it.
 */
function withReadiness(approval: PoApproval) {
  const open = approval.checks.filter(({ state }) => state !== 'ok');
  const blockers = { blockers_en: open.map(({ en }) => en), blockers_ar: open.map(({ ar }) => ar) };
  return { ...approval, ...blockers, state: approvalReadiness(open) };
}

/**
 * chainTasks holds the steps of many orders, so they are narrowed to this one before the current
 * step is picked. An order without a current step gets undefined.
 */
function withStep(row: PoOrder, lists: OlderLists) {
  const step = currentStep(lists.chainTasks.filter(({ po_id }) => po_id === row.id));
  return { ...row, current_step: step && { ...step, step: step.chain_step } };
}

/** The Today of a server that has none, made of its older lists. */
export function todayFromLegacy(home: PoHome, lists: OlderLists, now: number): PoTodayData {
  // Locked tasks are left out besides the closed ones, so a step that cannot be started yet is
  // neither waiting nor late.
  const live = (tasks: readonly PoTask[]) => stillOpen(tasks).filter(({ locked }) => !locked);
  const mine = live(lists.mine);
  // Split below by can_decide: those the user may decide go to approvals, the rest to with_zoren.
  const pending = lists.approvals.filter(({ status }) => status === 'pending').map(withReadiness);
  const approvals = pending.filter(({ can_decide }) => can_decide);
  const { user_id, full_name: name, full_name_ar: name_ar, roles } = home;
  // is_approver is inferred: it is true only while at least one pending approval can be decided by
  // this user. not_updating merges both lists before removing duplicates, and leaves out the tasks
  // assigned to the user.
  return readToday({
    generated_at: new Date(now).toISOString(),
    me: { user_id, name, name_ar, roles, is_owner: isPoOwner(home), is_approver: approvals.length > 0 },
    waiting_for_me: mine.filter((task) => daysLate(task, now) === 0),
    late: mine.filter((task) => daysLate(task, now) > 0),
    not_updating: live([...mine, ...lists.following]).filter(
      (task) => task.not_updating && task.assignee_user_id !== user_id,
    ),
    approvals,
    with_zoren: pending.filter(({ can_decide }) => !can_decide),
    open_orders: liveOrderRows(lists.orders)
      .filter(({ stage }) => stage.open)
      .slice(0, LEGACY_ORDERS)
      .map(({ row }) => withStep(row, lists)),
  });
}
