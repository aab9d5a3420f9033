/*
 * Checks how the field report is parsed and shaped for the screen, using uneven numbers and
 * incomplete rows.
 */
import { expect, test } from 'vitest';

import { field } from './fieldReport';
import { fieldVM, ruleLook } from './view';

// Day 6.4 rounds to 6, Saturday, while 6.6 rounds to 7 and -1 lies below the week, so both are
// dropped. The mark hi is an index: 1 points at Saturday's 3.
test('weekdays run from Sunday, the lowest is marked, and odd rows are left out', () => {
  const per_day = [
    { dow: 6.4, v: 3 },
    { dow: 6.6, v: 1 },
    { dow: 0, v: 9 },
    { dow: -1, v: 2 },
  ];
  const report = field.parse({ per_day, reps: [{ name: 'A', key: 7, flags: 10 }, { name: 'B' }] })!;
  const { days, reps } = fieldVM(report, 'en');
  expect(days).toEqual({ labels: ['Sun', 'Sat'], values: [9, 3], hi: 1 });
  expect(reps).toMatchObject([{ id: '7', key: '7', many: true }]);
  // A single day gives no chart.
  expect(fieldVM(field.parse({ per_day: [{ dow: 1, v: 1 }] })!, 'en').days).toBeNull();
});

// Below ten the tenth is kept, so 9.94 reads 9.9; 9.96 becomes 10 and 12.6 becomes 13.
test('short visits are said to the tenth', () => {
  const said = [9.94, 9.96, 12.6].map((avg_minutes) => fieldVM(field.parse({ avg_minutes })!, 'en').avg.big);
  expect(said.map((copy) => copy && 'params' in copy && copy.params?.['n'])).toEqual(['9.9', '10', '13']);
  expect(said.map((copy) => copy && 'count' in copy && copy.count)).toEqual([9.9, 10, 13]); // picks the Arabic form
  // The name constructor exists on every plain object, so it checks that an inherited property is
  // not taken for a rule.
  expect([ruleLook('STARTED_FAR'), ruleLook('constructor')]).toEqual([
    { icon: 'globe', tone: 'bad' },
    { icon: 'info', tone: 'info' },
  ]);
});
