/*
 * Checks the flagged report from parsing to view model on one shared body, without drawing
 * anything.
 */
import { expect, test } from 'vitest';

import { withoutFlag } from './fine';
import { flagged } from './flaggedReport';
import { flaggedVM } from './view';

const rep = (id: number) => ({ employee_id: id, name: `Rep ${id}` });
/**
 * Ids come as numbers and as strings, and the tests expect strings. The last representative and
 * the last visit have no employee id and must be dropped, so two of each remain.
 */
const BODY = {
  rule_code: 'SHORT_VISIT',
  total: 3,
  reps: [
    { ...rep(1), count: 2 },
    { ...rep(2), count: 1 },
    { name: 'no id', count: 4 },
  ],
  visits: [
    { flag_id: 42, version: 3, rep: rep(1), pharmacy: 'Dijla', at: '2026-03-01T22:30:00Z', distance_m: 501 },
    { flag_id: 'b', rep: rep(2), distance_m: 1000, minutes: 2 },
    { flag_id: 'c', rep: { name: 'no id' } },
  ],
};

test('a fined visit leaves the list, the total and its representative', () => {
  const report = flagged.parse(BODY)!;
  const left = withoutFlag(report, 'b');
  // Representative 2 had a single visit, so his count falls to 0 and he leaves the list.
  expect(left).toMatchObject({ total: 2, visits: [{ flag_id: '42' }], reps: [{ employee_id: '1', count: 2 }] });
  // A second removal finds nothing and must hand back the same object.
  expect(withoutFlag(left, 'b')).toBe(left);
  expect(withoutFlag(left, '42').reps).toMatchObject([{ count: 1 }]);
  expect(report.visits).toHaveLength(2);
  expect(flagged.parse({ ...BODY, rule_code: ' ' })).toBeNull();
});

test('a visit after midnight stands on its own day, and only over 500 metres is far', () => {
  const { visits } = flaggedVM(flagged.parse(BODY)!, 'en');
  // 22:30 UTC is 01:30 of the next day in Baghdad, hence Monday. The second visit names no place,
  // so its title falls back to the representative.
  expect(visits.map(({ title, sub, far }) => [title, sub, far])).toEqual([
    ['Dijla', 'Rep 1 · Mon 01:30', true],
    ['Rep 2', 'Rep 2', true],
  ]);
  expect(flaggedVM(flagged.parse(BODY)!, 'en', '2').visits).toHaveLength(1);
});
