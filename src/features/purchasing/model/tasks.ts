/*
 * Holds the rules for tasks: grouping by due day, wording a row, and building the bodies for a new
 * task and for an update. Days are counted from the current day in Baghdad, with the time passed
 * in by the caller. The body builders trim the input, check it and return null when there is
 * nothing valid to send, so callers must handle null before sending.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay, weekdayOf } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { unbroken } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonthShort } from '@/core/format/when';

import type { PoTask } from '../data/task';
import { brandLabel, groupBy } from './brand';
import { byDay, dateText, dayIn, daysUntil, isoFromToday } from './dayMath';
import { bilingualTitle, isolated, taskWho } from './names';
import type { Toned } from './tone';

export const isOpenStatus = (status: string): boolean => status !== 'done' && status !== 'cancelled';
/**
 * A task that was in progress returns to that state; any other earlier status becomes open.
 */
export const undoStatus = (before: string): string => (before === 'in_progress' ? before : 'open');

export const isInvoiceStep = ({ chain_step }: PoTask): boolean => chain_step?.startsWith('invoice_') ?? false;

/** An approval ends by its decision, an invoice by its check and a registration by its last stage. */
export const mayMarkDone = (task: PoTask): boolean =>
  task.can_act && !task.locked && task.type !== 'approval' && !task.reg_stage && !isInvoiceStep(task);

/**
 * A task due three days ago has -3 days to go and is 3 late. A day still ahead, or none at all,
 * gives 0.
 */
export const daysLate = ({ due_date }: PoTask, now: number): number => Math.max(0, -(daysUntil(due_date, now) ?? 0));

export const byDue = (a: PoTask, b: PoTask): number => byDay(a.due_date, b.due_date) || byDay(a.title, b.title);

/**
 * The order is both the display order and the index used by taskGroupOf, so the two must change
 * together.
 */
const GROUPS = ['late', 'today', 'tomorrow', 'week', 'later', 'none'] as const;
export type TaskGroup = (typeof GROUPS)[number];

function taskGroupOf(due: string | null, now: number): TaskGroup {
  const days = daysUntil(due, now);
  if (days === null) return 'none';
  // The position of the first true test is the index into GROUPS. For 3 days ahead the fourth test
  // is the first to hold, which gives week; the closing true catches everything beyond 7 days.
  return GROUPS[[days < 0, days === 0, days === 1, days <= 7, true].indexOf(true)] ?? 'later';
}

export function groupTasks(tasks: readonly PoTask[], now: number): { key: TaskGroup; tasks: PoTask[] }[] {
  // a thousand tasks share a few days, so the days are sorted and judged, not the tasks
  const days = [...groupBy(tasks, ({ due_date }) => due_date)].toSorted(([a], [b]) => byDay(a, b));
  const groups = groupBy(days, ([due]) => taskGroupOf(due, now));
  // Groups without tasks are left out, so a reader must not expect all six keys.
  return GROUPS.flatMap((key) => (groups.has(key) ? [{ key, tasks: groups.get(key)!.flatMap(([, own]) => own) }] : []));
}

function taskBadge({ t, now }: ViewContext, task: PoTask, isLate: boolean): Toned | null {
  if (!isOpenStatus(task.status))
    return task.status === 'done'
      ? { tone: 'green', text: t('po.st_done') }
      : { tone: 'stone', text: t('po.st_cancelled') };
  // A locked task shows that it waits for the previous step, even if its day has passed.
  if (task.locked) return { tone: 'stone', text: t('po.chain_after_previous') };
  // If the server calls the task late but its day has not passed, true becomes 1 and the badge
  // still shows a day.
  const count = daysLate(task, now) || Number(isLate);
  if (count > 0) return { tone: 'red', text: t('po.days_late', { count }) };
  return task.not_updating ? { tone: 'amber', text: t('po.not_updating') } : null;
}

/** `isLate`: the server counts it as late, whatever its day says. */
export function taskRowVM(ctx: ViewContext, task: PoTask, isLate = false) {
  const { t, lang } = ctx;
  const day = dayIn(task.due_date);
  // The short form without a year is used only when the day falls in the current Baghdad year.
  const date = day?.slice(0, 4) === baghdadDay(ctx.now).slice(0, 4) ? dayMonthShort(ctx, day) : dateText(day, lang);
  return {
    title: isolate(bilingualTitle(task.title, lang)),
    meta: joined(
      isolated(brandLabel(task, lang)),
      isolated(task.po_number),
      isolated(taskWho(ctx, task)),
      date && unbroken(t('po.due', { date })),
    ),
    badge: taskBadge(ctx, task, isLate),
  };
}

export const DUE_CHOICES = ['this_week', 'next_week', 'pick'] as const;
export const REMINDERS = ['none', '1', '3', '7'] as const;
const THURSDAY = 4;

export interface NewTaskForm {
  readonly title: string;
  readonly who:
    | { readonly kind: 'me' }
    | { readonly kind: 'user'; readonly id: string }
    | { readonly kind: 'role'; readonly role: string };
  readonly when: (typeof DUE_CHOICES)[number];
  readonly picked: string | null;
  readonly remind: (typeof REMINDERS)[number];
  readonly helperIds: readonly string[];
  readonly followerIds: readonly string[];
  readonly brandId: string | null;
  readonly poId: string | null;
  readonly startedOn: string | null;
}

/** The working week ends on Thursday. */
export function dueFor(when: NewTaskForm['when'], now: number, picked: string | null): string | null {
  if (when === 'pick') return picked;
  // The remainder keeps the distance between 0 and 6 days: Tuesday gives 2, Thursday itself 0 and
  // Friday 6. Next week adds 7 to that.
  return isoFromToday(now, ((THURSDAY - weekdayOf(baghdadDay(now)) + 7) % 7) + (when === 'next_week' ? 7 : 0));
}

const canCreateTask = ({ title, when, picked }: NewTaskForm): boolean =>
  title.trim() !== '' && (when !== 'pick' || picked !== null);

export function buildNewTaskBody(form: NewTaskForm, myId: string | null, now: number) {
  if (!canCreateTask(form)) return null;
  const { who, brandId, poId, startedOn } = form;
  // A task for a role has no assignee id, so nobody is filtered out of the helpers on that
  // account.
  const assignee = who.kind === 'user' ? who.id : who.kind === 'me' ? myId : null;
  const helpers = form.helperIds.filter((id) => id !== assignee);
  // Each person gets one part only: the assignee comes before the helpers, and the helpers before
  // the followers.
  const followers = form.followerIds.filter((id) => id !== assignee && !helpers.includes(id));
  // Optional fields are left out when empty, while due_date and remind_every_days are sent even as
  // null. "none" is not a number and becomes null. A start day is sent only if it is a real day
  // before today; plain text comparison works because the days are ISO dates.
  return {
    title: form.title.trim(),
    ...(assignee && { assignee_user_id: assignee }),
    ...(who.kind === 'role' && { assignee_role: who.role }),
    due_date: dueFor(form.when, now, form.picked),
    remind_every_days: Number(form.remind) || null,
    ...(helpers.length > 0 && { helper_ids: helpers }),
    ...(followers.length > 0 && { follower_ids: followers }),
    ...(brandId && { brand_id: brandId }),
    ...(poId && { po_id: poId }),
    ...(startedOn && dayIn(startedOn) === startedOn && startedOn < isoFromToday(now, 0) && { started_on: startedOn }),
  };
}

/** A day that was promised is not moved without a reason. */
export const dateChangeState = (oldDue: string | null, newDue: string | null, reason: string) => ({
  ok: newDue !== null && newDue !== oldDue && (oldDue === null || reason.trim() !== ''),
});

export function buildUpdateBody(comment: string, oldDue: string | null, newDue: string | null, reason: string) {
  // Becomes the new day if there is one and it differs. Removing the date gives null and so does
  // not count as a move.
  const moved = newDue !== oldDue && newDue;
  // A move is judged by the rule for dates and needs no comment; without a move there must be a
  // comment.
  if (moved ? !dateChangeState(oldDue, newDue, reason).ok : !comment.trim()) return null;
  const body: { comment?: string; due_date?: string; due_reason?: string } = {};
  if (comment.trim()) body.comment = comment.trim();
  // The reason is sent only together with a moved date, so one typed beside a plain comment is
  // dropped.
  if (moved) body.due_date = moved;
  if (moved && reason.trim()) body.due_reason = reason.trim();
  return body;
}

export const HAPPENED_MAX_DAYS = 1095;
export type Happened = 'today' | 'yesterday' | 'pick';

/** Null is today. */
export function happenedDate(choice: Happened, picked: string | null, now: number): string | null {
  if (choice !== 'pick') return choice === 'yesterday' ? isoFromToday(now, -1) : null;
  // The comparison lets only a plain calendar day through; any other text leads to null.
  const days = dayIn(picked) === picked ? daysUntil(picked, now) : null;
  // Accepts 1 to 1095 days back, both included. Today also ends as null, which has the right
  // meaning here, but so does a future or too distant day, and the caller cannot tell them apart.
  return days !== null && days < 0 && days >= -HAPPENED_MAX_DAYS ? picked : null;
}
