import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { addTexts, i18n, type Language } from '@/core/lang/i18n';

import { type FoundersCopy, renderCopy } from '../copy/copy';
import { firstForm, proposalFor, taskBody } from '../task-sheets/newTask';
import { parseAssignees, peopleList, suggestAssignee } from '../task-sheets/people';
import {
  parseReminder,
  parseReminderList,
  reminderBody,
  reminderSub,
  reminderTitle,
  whenCopy,
} from '../task-sheets/reminder';
import { type FoundersTask, parseTask } from '../task-sheets/task';
import { ar } from '../texts.ar';
import { en } from '../texts.en';
import { taskPill, tasksSub, taskSub, whoChips } from './taskCopy';

beforeAll(() => addTexts({ ar: () => ar, en: () => en }));

/** Thursday morning. */
const NOW = Date.parse('2026-03-05T08:00+03:00');
const say = (copy: FoundersCopy, lang: Language = 'en') => stripIsolates(renderCopy(i18n.getFixedT(lang), copy));
const task = (more: object = {}) =>
  parseTask({ id: 't', title: 'Call', due_date: '2026-03-05', assignee: { kind: 'office' }, ...more }) as FoundersTask;

const person = (id: string, name: string, name_ar: string | null = null, job_title: string | null = null) => ({
  employee_id: id,
  name,
  name_ar,
  job_title,
});
const ASSIGNEES = parseAssignees({
  founders: [person('f-1', 'Faris Qasim'), person('f-2', 'Abdullah Munir', 'عبد الله منير')],
  owner: person('o', 'Basim Zoren'),
  people: [
    person('o', 'Basim Zoren'),
    person('p-1', 'Huda', 'هدى', 'محاسبة'),
    person('p-2', 'Mustafa', 'مصطفى', 'Warehouse keeper'),
    person('p-3', 'Hussein', 'أحمد', 'محصّل ديون'),
    person('p-4', 'Ali', null, 'Purchasing officer'),
  ],
  brands: [{ id: 7, name: 'Cardeva' }, { id: 8 }],
})!;

test.each([
  ['2026-02-01', 'done', 'Done'],
  ['2026-03-02', 'open', '3 days late'],
  ['2026-03-05', 'open', 'Today'],
  ['2026-03-06', 'open', '6 Mar'],
])('on a Thursday a task due on %s that is %s reads "%s"', (due_date, status, expected) => {
  expect(say(taskPill(task({ due_date, status }), 'en', NOW).label)).toBe(expected);
});

test('in the same week a task has its weekday', () => {
  const friday = Date.parse('2026-03-06T23:30+03:00');
  const days = ['2026-03-07', '2026-03-12', '2026-03-13'];
  expect(days.map((due_date) => say(taskPill(task({ due_date }), 'en', friday).label))).toEqual([
    'Tomorrow',
    'Thursday',
    '13 Mar',
  ]);
});

test('people are called by their whole first name', () => {
  const assignee = { kind: 'person', name: 'Abdullah Munir', name_ar: 'عبد الله منير' };
  expect(say(taskSub(task({ assignee, source_kind: 'debt_overdue' }), 'ar'), 'ar')).toBe('عبد الله · من تنبيه الديون');
  const chips = whoChips({ employee_id: 'f-1', founders: ASSIGNEES.founders }, 'ar');
  expect(chips.map(({ value, label }) => [value, say(label, 'ar')])[2]).toEqual(['f-2', 'عبد الله']);
  expect(chips).toHaveLength(6);
  expect(say(tasksSub('en', { open: 4, late: 0, reminders: 0, done: 0 }))).toBe('4 open');
});

test('people are found in any spelling, the founders and the owner first, and each once', () => {
  expect(peopleList(ASSIGNEES, '').map(({ employee_id: id }) => id)).toEqual([
    'f-1',
    'f-2',
    'o',
    'p-1',
    'p-2',
    'p-3',
    'p-4',
  ]);
  expect(peopleList(ASSIGNEES, 'احمد').map(({ employee_id: id }) => id)).toEqual(['p-3']);
  expect(ASSIGNEES.brands).toEqual([{ id: '7', name: 'Cardeva' }]);
});

test('the best fitting job is proposed, also when its title has vowel signs', () => {
  const { people } = ASSIGNEES;
  const hints = ['supply', 'collector', 'manager', null] as const;
  expect(hints.map((hint) => suggestAssignee(people, hint)?.name)).toEqual(['Ali', 'Hussein', undefined, undefined]);
  expect(proposalFor({ title: '', assigneeEmployeeId: 'f-2' }, ASSIGNEES)?.person?.employee_id).toBe('f-2');
  expect(proposalFor({ title: '', assigneeEmployeeId: 'x' }, ASSIGNEES)).toMatchObject({
    person: null,
    isUnknown: true,
  });
  expect(proposalFor({ title: '', assigneeHint: 'manager' }, ASSIGNEES)?.mustChoose).toBe(true);
  expect(proposalFor({ title: '' }, ASSIGNEES)).toBeNull();
});

test('a task is sent only when nothing is missing', () => {
  const prefill = { title: ' \u2068Call\u2069 ', sourceAlertId: 'a' };
  const form = firstForm(prefill);
  const chosen = { ...form, person: ASSIGNEES.people[1]!, brand: '7' };
  const missing = [
    form,
    { ...chosen, title: ' ' },
    { ...chosen, due: 'pick' as const },
    { ...form, kind: 'brand_team' as const },
  ];
  expect(missing.map((each) => taskBody(each, prefill, NOW))).toEqual([null, null, null, null]);
  const common = {
    title: 'Call',
    source_alert_id: 'a',
    due_date: '2026-03-05',
    push_reminder: true,
    owner_summary: true,
  };
  expect(taskBody(chosen, prefill, NOW)).toEqual({ ...common, assignee_kind: 'person', assignee_employee_id: 'p-1' });
  expect(taskBody({ ...chosen, kind: 'office' }, prefill, NOW)).toEqual({ ...common, assignee_kind: 'office' });
});

test('a reminder comes at a time of Baghdad, and hides alerts only', () => {
  const times = ['2026-03-05T20:59Z', '2026-03-05T21:30Z', '2026-03-08T06:00Z'];
  expect(times.map((at) => say(whenCopy(at, 'en', NOW)))).toEqual([
    'today 11:59 PM',
    'tomorrow 12:30 AM',
    'Sunday 8 Mar, 9:00 AM',
  ]);
  const form = { note: ' ', at: times[0]!, recipients: 'both', hideAlert: true } as const;
  expect(reminderBody({ taskId: 't', title: '' }, form)).toEqual({
    task_id: 't',
    remind_at: times[0],
    recipients: 'both',
    hide_alert: false,
  });
  const recipients = ['Faris', { name: 'Abdullah', name_ar: 'عبد الله' }, 7];
  const reminder = parseReminder({ id: 'r', remind_at: times[0], recipients, title_hint: 'Cardeva' })!;
  expect(say(reminderSub(reminder, 'en', NOW))).toBe('today 11:59 PM · for Faris, Abdullah');
  expect(say(reminderTitle(reminder))).toBe('Cardeva');
  expect([parseReminderList([reminder])?.length, parseReminderList({}), parseReminderList('x')]).toEqual([1, [], null]);
});
