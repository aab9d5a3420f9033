/*
 * Pins down the rules behind the assignment steps without drawing a screen: due days, who may be
 * picked, what is sent and how courses are found. The cases share one small team and one draft,
 * set in March 2026, and vary a single thing at a time by spreading over that draft. The team and
 * the courses go through the real parsers, so the samples have the shape of a server's answer.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseCourses } from '../../data/courses';
import { parseTeam } from '../../data/team';
import { dueOf, newDraft } from './model/draft';
import { effectivePicked, everyoneVM, peopleChoices } from './model/people';
import { courseChoices, payloadOf, stickyVM } from './model/steps';

beforeAll(() => lendTexts());
/**
 * A context for nine in the morning, UTC, on the given day; the due rules take today from it.
 */
const on = (day: string) => viewContext(Date.parse(`${day}T09:00:00Z`), 'en');
const ctx = on('2026-03-05');
const words = (en: string, ar = '') => ({ ar, en });
/**
 * `gone` is in no team and `done` has finished the course, so of the three picks only `free`
 * should count.
 */
const draft = { ...newDraft('c'), picked: ['free', 'done', 'gone'] };

const given = (status: string, mine = false) => [
  { assignment_id: 'as', course_id: 'c', status, due_on: '2026-03-09', assigned_by_me: mine },
];
/**
 * One person per reason: a withdrawn assignment, a finished course, an active assignment by
 * someone else and one by oneself.
 */
const team = parseTeam({
  people: Object.entries({
    free: { assignments: given('withdrawn') },
    done: { progress_pct: 100 },
    theirs: { assignments: given('active') },
    mine: { assignments: given('active', true) },
  }).map(([id, rest]) => Object.assign({ employee: { employee_id: id, name: words(id) } }, rest)),
})!;

test('the end of the month is never today', () => {
  // On the 30th of January the next day still serves. On the 31st the end moves on a month, to 28
  // February, to 29 in a leap year, or across the new year.
  const end = (day: string) => dueOf(on(day), { due: 'end_of_month', otherDate: null });
  expect(['2026-01-30', '2026-01-31', '2026-12-31', '2028-01-31'].map(end)).toEqual([
    '2026-01-31',
    '2026-02-28',
    '2027-01-31',
    '2028-02-29',
  ]);
  expect(dueOf(on('2026-12-25'), { due: 'in_1_week', otherDate: null })).toBe('2027-01-01');
});

test('whoever has the course cannot be picked, and only one’s own assignment be withdrawn', () => {
  // A withdrawn assignment frees the person again. The assignment id, which a withdrawal needs, is
  // present only for one's own active assignment.
  const rows = peopleChoices(ctx, team, draft);
  expect(rows.map(({ key, pickable, assignmentId }) => [key, pickable, assignmentId])).toEqual([
    ['free', true, null],
    ['done', false, null],
    ['theirs', false, null],
    ['mine', false, 'as'],
  ]);
  // The picks are filtered against the team rather than trusted as stored.
  expect(effectivePicked(draft, team)).toEqual(['free']);
  expect(everyoneVM(ctx, team, draft)).toMatchObject({ on: true, meta: '1 person' });
});

test('nothing can be sent without a day in reach and people who lack the course', () => {
  // The untouched draft is due 14 days after 5 March, on the 19th, and a note of blanks becomes
  // null.
  expect(payloadOf(ctx, { ...draft, note: '  ' }, team)).toEqual({
    courseId: 'c',
    employeeIds: ['free'],
    dueOn: '2026-03-19',
    note: null,
  });
  // The day must lie after today and no later than 180 days on: from 5 March that is 1 September,
  // so the 2nd is refused, as are today and no day at all.
  const another = (otherDate: string | null) => payloadOf(ctx, { ...draft, due: 'another_date', otherDate }, team);
  expect([another(null), another('2026-03-05'), another('2026-09-02')]).toEqual([null, null, null]);
  expect(another('2026-09-01')).not.toBeNull();
  expect(payloadOf(ctx, { ...draft, picked: ['done'] }, team)).toBeNull();

  // One more than the limit of 50, with nobody barred for another reason, so the size alone
  // disables the button.
  const crowd = Array.from({ length: 51 }, (_, at) => `${at}`);
  const many = parseTeam({ people: crowd.map((id) => ({ employee: { employee_id: id, name: words(id) } })) });
  expect(stickyVM(ctx, { ...draft, picked: crowd }, many)).toMatchObject({
    disabled: true,
    note: 'At most 50 people at a time',
  });
});

test('a course is found by either title', () => {
  const { items } = parseCourses({
    items: [
      { course_id: 'c', title: words('Cardeva', 'كارديفا') },
      { course_id: 'g', title: words('Gastera', 'غاستيرا') },
    ],
  })!;
  // Part of a title is enough in Arabic or English, capitals make no difference, and an empty
  // search leaves the list whole.
  const found = (query: string) => courseChoices(ctx, items, { ...draft, query }).map(({ key }) => key);
  expect([found('كارد'), found('GAST'), found('')]).toEqual([['c'], ['g'], ['c', 'g']]);
});
