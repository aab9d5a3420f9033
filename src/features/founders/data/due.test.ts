/*
 * Checks how the choices for reminders and due dates become moments and days, and how tasks are
 * grouped by day. Each case passes its own clock or today's date, so the results do not depend on
 * when the tests run.
 */
import { expect, test } from 'vitest';

import { type DueChip, dueDateFor, groupTasks, type RemindChip, remindAtFor } from './due';

/** By a clock in Baghdad. 5 March 2026 is a Thursday. */
const at = (wall: string) => Date.parse(`${wall}:00+03:00`);

// The rows sit on both sides of a limit: 10:20 gives 13:00 but 10:31 gives 14:00, and 18:31 moves
// to nine the next morning. Sunday chosen on a Sunday means a week later, and a picked day whose
// nine o'clock has passed gives null.
test.each<[string, RemindChip, string | null, string | null]>([
  ['2026-03-05T10:20', 'later_today', null, '2026-03-05T13:00'],
  ['2026-03-05T10:31', 'later_today', null, '2026-03-05T14:00'],
  ['2026-03-05T18:10', 'later_today', null, '2026-03-05T21:00'],
  ['2026-03-05T18:31', 'later_today', null, '2026-03-06T09:00'],
  ['2026-03-05T04:00', 'later_today', null, '2026-03-05T09:00'],
  ['2026-03-31T22:00', 'later_today', null, '2026-04-01T09:00'],
  ['2026-03-08T10:00', 'sunday', null, '2026-03-15T09:00'],
  ['2026-03-05T10:00', 'pick', '2026-03-05', null],
  ['2026-03-05T10:00', 'pick', '2026-13-45', null],
  ['2026-03-05T10:00', 'pick', '2026-03-06', '2026-03-06T09:00'],
])('at %s a reminder "%s" (%s) comes at %s', (now, chip, picked, expected) => {
  expect(remindAtFor(chip, at(now), picked)).toBe(expected && new Date(at(expected)).toISOString());
});

test.each<[DueChip, string | null, string | null]>([
  ['today', null, '2026-03-05'],
  ['tomorrow', null, '2026-03-06'],
  ['this_week', null, '2026-03-05'],
  ['pick', '2026-03-01', '2026-03-01'],
  ['pick', null, null],
])('on a Thursday a task "%s" (%s) is due on %s', (chip, picked, expected) => {
  // Half past midnight in Baghdad is still 4 March in UTC, so a day read in UTC would fail here.
  expect(dueDateFor(chip, at('2026-03-05T00:30'), picked)).toBe(expected);
});

// 3 March 2026 is a Tuesday: Wednesday the 4th is still this week, Friday the 6th is later. The
// days are given out of order to show the sorting.
test('tasks stand under late, today, this week and later, the earliest first', () => {
  const days = ['2026-03-12', '2026-03-03', '2026-03-06', '2026-03-04', '2026-03-02'];
  const groups = groupTasks(
    days.map((day) => ({ due_date: day })),
    '2026-03-03',
  );
  expect(groups.map(({ group, tasks }) => [group, tasks.map((task) => task.due_date)])).toEqual([
    ['late', ['2026-03-02']],
    ['today', ['2026-03-03']],
    ['this_week', ['2026-03-04']],
    ['later', ['2026-03-06', '2026-03-12']],
  ]);
});
