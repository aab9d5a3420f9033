import { baghdadParts, type Instant, twoDigits } from '@/core/format/dates';
import { addDays, baghdadDay, dayDiff, isRealDate, wallToMs, weekdayOf } from '@/core/format/days';

// When a task is due and when a reminder comes, by Baghdad's calendar. The working week ends on Thursday.

export const DUE_CHIPS = ['today', 'tomorrow', 'this_week', 'pick'] as const;
export type DueChip = (typeof DUE_CHIPS)[number];
export const REMIND_CHIPS = ['later_today', 'tomorrow', 'sunday', 'pick'] as const;
export type RemindChip = (typeof REMIND_CHIPS)[number];
const TASK_GROUPS = ['late', 'today', 'this_week', 'later'] as const;
export type TaskGroup = (typeof TASK_GROUPS)[number];

const MORNING_HOUR = 9;
/** Nobody is reminded later on the same day. */
const LATEST_HOUR = 21;
const [SUNDAY, THURSDAY] = [0, 4];
const HOUR_MS = 3_600_000;

/** The first such weekday on or after the day, or only after it. */
function nextWeekday(day: string, weekday: number, strictlyAfter: boolean): string {
  const ahead = (weekday - weekdayOf(day) + 7) % 7;
  return addDays(day, ahead === 0 && strictlyAfter ? 7 : ahead);
}

const weekEnd = (day: string): string => nextWeekday(day, THURSDAY, false);

/** The day that a chip stands for. A picked day may lie in the past; null while none is picked. */
export function dueDateFor(chip: DueChip, now: Instant, picked: string | null): string | null {
  const today = baghdadDay(now);
  if (chip === 'today') return today;
  if (chip === 'tomorrow') return addDays(today, 1);
  return chip === 'this_week' ? weekEnd(today) : realDay(picked);
}

const realDay = (day: string | null): string | null => (isRealDate(day) ? day : null);

/** The moment at which clocks in Baghdad show that hour, as it is sent. */
function baghdadAt(day: string, hour: number): string | null {
  const at = wallToMs(day, `${twoDigits(hour)}:00`);
  return at === null ? null : new Date(at).toISOString();
}

/** The first day that can be picked for a reminder. */
export const firstReminderDay = (now: Instant): string => addDays(baghdadDay(now), 1);

/** Work it out again when it is sent: a sheet can stay open over midnight. Null while no day ahead is picked. */
export function remindAtFor(chip: RemindChip, now: number, picked: string | null): string | null {
  const today = baghdadDay(now);
  const tomorrow = addDays(today, 1);
  if (chip === 'later_today') return laterToday(now, today) ?? baghdadAt(tomorrow, MORNING_HOUR);
  if (chip === 'tomorrow') return baghdadAt(tomorrow, MORNING_HOUR);
  if (chip === 'sunday') return baghdadAt(nextWeekday(today, SUNDAY, true), MORNING_HOUR);
  return picked && picked > today ? baghdadAt(picked, MORNING_HOUR) : null;
}

/** Three hours from now, to the nearest full hour, if the day still has it. */
function laterToday(now: number, today: string): string | null {
  const at = Math.round((now + 3 * HOUR_MS) / HOUR_MS) * HOUR_MS;
  const hour = baghdadParts(at)?.hour ?? 24;
  if (baghdadDay(at) !== today || hour > LATEST_HOUR) return null;
  return baghdadAt(today, Math.max(hour, MORNING_HOUR));
}

export const lateDays = (dueDay: string, today: string): number => Math.max(0, dayDiff(dueDay, today));

export const taskGroup = (dueDay: string, today: string): TaskGroup => grouping(today)(dueDay);

function grouping(today: string): (dueDay: string) => TaskGroup {
  const end = weekEnd(today);
  return (dueDay) => {
    if (dueDay < today) return 'late';
    if (dueDay === today) return 'today';
    return dueDay <= end ? 'this_week' : 'later';
  };
}

/** The groups that have tasks, in their order, and each by its due day. */
export function groupTasks<Task extends { readonly due_date: string }>(tasks: readonly Task[], today: string) {
  const groups = TASK_GROUPS.map((group) => ({ group, tasks: [] as Task[] }));
  const groupOf = grouping(today);
  const sorted = tasks.toSorted((a, b) => Number(a.due_date > b.due_date) - Number(a.due_date < b.due_date));
  for (const task of sorted) groups[TASK_GROUPS.indexOf(groupOf(task.due_date))]?.tasks.push(task);
  return groups.filter(({ tasks: own }) => own.length > 0);
}
