/*
 * Holds the tasks that founders hand out, in one map per state, and turns them into what the app
 * reads. `addTask` checks a body and stores a task, `actOnTask` closes or reopens one, and
 * `tasksPage` and `tasksDue` read them back. What is sent goes through `wireOf`, which works out
 * the status and the lateness at that moment, so neither is stored. Days are compared as text,
 * which relies on dates written year first.
 */
import { oneOf, trimmedOf } from '../../../src/core/feature/parse';
import { dayDiff, isRealDate } from '../../../src/core/format/days';
import type { AlertKind } from '../../../src/features/founders/data/alertKinds';
import { type Json, type State, perState } from '../area';
import { fault, refuse, refuseFields } from '../http/refuse';
import { notify } from '../inbox/notify';
import { BRANDS, idOf, isOwner, type Person, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { foundAlert } from './alerts/alerts';
import { nameOf } from './founders';
import type { Lang } from './reports/report';

const KINDS = ['person', 'brand_team', 'all_brands', 'office'] as const;
const MAX_TITLE = 300;

interface Task {
  readonly id: string;
  readonly title: string;
  readonly note: string | null;
  readonly source_alert_id: string | null;
  readonly source_kind: AlertKind | null;
  readonly kind: (typeof KINDS)[number];
  readonly employee: string | null;
  readonly brand: string | null;
  readonly due_date: string;
  readonly by: string;
  readonly push_reminder: boolean;
  readonly owner_summary: boolean;
  /**
   * The one member that changes after a task is made; `actOnTask` sets it on the stored object.
   */
  done: boolean;
}

/**
 * The type of `who` tells its meaning: a number is an employee, a string is a brand, and without
 * it the task belongs to a group. `days` counts from today, so -3 is three days ago.
 */
type Sample = readonly [title: string, days: number, kind: Task['kind'], who?: number | string, done?: boolean];

/** One of each group and of each kind of assignee. */
const SAMPLES: readonly Sample[] = [
  ['رتّب كشف ديون أربيل', -3, 'person', 1040],
  ['جهّز عرض الأسعار للمذاخر', 0, 'office'],
  ['راجع توزيع العينات', 1, 'brand_team', 'b-cardeva'],
  ['ملخص خطة الربع الجاي', 12, 'all_brands'],
  ['راجع عقد المخزن', 9, 'person', 1000],
  ['اتفق ويا المطبعة', -6, 'person', 1090, true],
];

/**
 * Takes the state first so that `map` can pass the sample and its index: the third sample has
 * index 2 and becomes `task-3`.
 */
const sampleTask =
  (state: State) =>
  ([title, days, kind, who, done = false]: Sample, at: number): Task => ({
    id: `task-${at + 1}`,
    title,
    note: null,
    source_alert_id: null,
    source_kind: null,
    kind,
    employee: typeof who === 'number' ? idOf(who) : null,
    brand: typeof who === 'string' ? who : null,
    due_date: dayAt(state, days),
    by: idOf(1091),
    push_reminder: true,
    owner_summary: false,
    done,
  });

const tasksOf = perState((state) => new Map(SAMPLES.map(sampleTask(state)).map((task) => [task.id, task])));

/**
 * Gives the stored object and not a copy, so a change to its `done` lasts.
 */
export const taskById = (state: State, id: string): Task | undefined => tasksOf(state).get(id);

/** For lists of any length. */
export function fillTasks(state: State, count: number): void {
  const tasks = tasksOf(state);
  // The samples go too, so that exactly `count` tasks remain and their ids start again at
  // `task-1`.
  tasks.clear();
  for (let at = 0; at < count; at++) {
    // The due days run from -5 to 34 and then repeat: index 0 is five days late, index 5 is due
    // today and index 40 is late again.
    const task = sampleTask(state)([`مهمة ${at + 1}`, (at % 40) - 5, 'person', 1020], at);
    tasks.set(task.id, task);
  }
}

function assigneeOf(state: State, { kind, employee, brand }: Task, lang: Lang): Json {
  // A task without an employee adds no name members at all, while the brand members are there for
  // each kind, as null where there is no brand.
  const person = employee ? nameOf(personOf(state, employee)) : {};
  return { kind, ...person, brand_id: brand, brand_name: BRANDS.find(({ id }) => id === brand)?.name[lang] ?? null };
}

function wireOf(state: State, task: Task, lang: Lang): Json {
  // The members taken out here are sent in another form. Whatever else is in `Task` goes out
  // unchanged through `rest`, so a member added to the type reaches the app as well.
  const { kind: _kind, employee: _employee, brand: _brand, by, done, ...rest } = task;
  // Positive once the due day has passed: 3 for a task due three days ago. A task due today has 0
  // and one that is done is not late, so both send null.
  const late = dayDiff(task.due_date, dayAt(state));
  return {
    ...rest,
    assignee: assigneeOf(state, task, lang),
    status: done ? 'done' : 'open',
    late_days: !done && late > 0 ? late : null,
    created_by_name: personOf(state, by).name[lang],
  };
}

/** Whose tasks a filter means: a word, or the id of a founder. */
function belongsTo(state: State, who: string, caller: Person): (task: Task) => boolean {
  // If nobody is an owner this is undefined, which no task's `employee` equals since that is a
  // string or null.
  const owner = [...state.people.values()].find(isOwner);
  const words: Readonly<Record<string, (task: Task) => boolean>> = {
    everyone: () => true,
    mine: ({ employee }) => employee === caller.id,
    zoren: ({ employee }) => employee === owner?.id,
    brand_teams: ({ kind }) => kind === 'brand_team' || kind === 'all_brands',
    office: ({ kind }) => kind === 'office',
  };
  // A word that is not in the table is taken as an employee's id, so an unknown one matches no
  // task.
  return words[who] ?? (({ employee }) => employee === who);
}

export function tasksPage(
  state: State,
  caller: Person,
  { seg, who, lang }: { readonly seg: string; readonly who: string; readonly lang: Lang },
  reminders: readonly Json[],
): Json {
  const own = [...tasksOf(state).values()].filter(belongsTo(state, who, caller));
  // Both halves are needed whichever segment is shown, because the counts cover each of them.
  const [open, done] = [own.filter((task) => !task.done), own.filter((task) => task.done)];
  // A segment such as `reminders` has no entry here and shows no tasks, while the counts and the
  // reminders are still sent.
  const shown = { open, done }[seg] ?? [];
  return {
    tasks: shown.toSorted((a, b) => a.due_date.localeCompare(b.due_date)).map((task) => wireOf(state, task, lang)),
    reminders: seg === 'done' ? [] : reminders,
    counts: {
      open: open.length,
      late: open.filter(({ due_date: due }) => due < dayAt(state)).length,
      reminders: reminders.length,
      done: done.length,
    },
  };
}

/**
 * Includes what is due today, unlike the `late` count of `tasksPage`, which starts the day after.
 */
export const tasksDue = (state: State, lang: Lang): Json[] =>
  [...tasksOf(state).values()]
    .filter(({ done, due_date: due }) => !done && due <= dayAt(state))
    .map((task) => wireOf(state, task, lang));

export function addTask(state: State, person: Person, body: Json, lang: Lang): Json {
  const [title, alert] = [trimmedOf(body['title']), trimmedOf(body['source_alert_id'])];
  const kind = oneOf(body['assignee_kind'], KINDS);
  // Looked up only for a task for one person, so an employee id sent along with another kind is
  // ignored. The brand below follows the same rule.
  const employee = kind === 'person' ? state.people.get(String(body['assignee_employee_id'])) : undefined;
  const brand = BRANDS.find(({ id }) => kind === 'brand_team' && id === body['assignee_brand_id']);
  const due = String(body['due_date']);
  // The faults are gathered so that the form hears of all of them at once. An empty title has
  // length 0 and is only `required`; one of 300 characters passes and one of 301 is `too_long`.
  const faults = [
    ...fault(!title, 'title', 'required'),
    ...fault((title?.length ?? 0) > MAX_TITLE, 'title', 'too_long'),
    ...fault(!kind, 'assignee_kind', 'invalid'),
    ...fault(kind === 'person' && (!employee || employee.blocked), 'assignee_employee_id', 'unknown'),
    ...fault(kind === 'brand_team' && !brand, 'assignee_brand_id', 'unknown'),
    ...fault(!isRealDate(due), 'due_date', 'invalid'),
  ];
  // A missing title or kind is among the faults already; naming them again tells TypeScript that
  // both are set from here on.
  if (!title || !kind || faults.length > 0) return refuseFields(faults);
  const tasks = tasksOf(state);
  // The new id is the size plus one: after the six samples comes `task-7`. This stays unique
  // because tasks are never removed singly. An alert that is not found leaves `source_kind` null,
  // though its id is kept.
  const task: Task = {
    id: `task-${tasks.size + 1}`,
    title,
    note: null,
    source_alert_id: alert,
    source_kind: (alert && foundAlert(state, alert, 'ar')?.kind) || null,
    kind,
    employee: employee?.id ?? null,
    brand: brand?.id ?? null,
    due_date: due,
    by: person.id,
    push_reminder: body['push_reminder'] === true,
    owner_summary: body['owner_summary'] === true,
    done: false,
  };
  tasks.set(task.id, task);
  // Only a task for one person sends a notice; a brand team, all brands or the office get none.
  if (employee) {
    const params = { title, by_name: person.name, due_date: due };
    notify(state, employee.id, { kind: 'founders.task_assigned', category: 'system', params });
  }
  return wireOf(state, task, lang);
}

export function actOnTask(state: State, id: string, action: unknown, lang: Lang): Json {
  const task = taskById(state, id) ?? refuse(404, 'not_found');
  if (action !== 'done' && action !== 'reopen') return refuseFields([{ field: 'action', code: 'invalid' }]);
  // Repeating an action changes nothing more, so a second `done` gets the same answer as the
  // first.
  task.done = action === 'done';
  return wireOf(state, task, lang);
}
