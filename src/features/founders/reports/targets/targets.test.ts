import { expect, test } from 'vitest';

import { meterTone } from '../parts/target';
import { targets } from './targetsReport';
import { targetsVM } from './view';

test('a meter runs to 120 percent, and is red far below its goal', () => {
  const brands = [130, 84.9, 85, null].map((pct, at) => ({ name: `B${at}`, pct }));
  const { brands: meters } = targetsVM(targets.parse({ brands })!, 'en');
  expect(meters.map(({ pct, fill, tone }) => [pct, Math.round(fill), tone])).toEqual([
    ['130%', 100, 'up'],
    ['85%', 71, 'down'],
    ['85%', 71, 'warn'],
    ['—', 0, 'down'],
  ]);
  expect([meterTone(82, 96), meterTone(81, 96)]).toEqual(['warn', 'down']);
});

test('beyond the target nothing is missing', () => {
  const report = (achieved_iqd: number) =>
    targets.parse({
      company: { achieved_iqd, target_iqd: 10e6, pct: achieved_iqd / 1e5 },
      reps: { rows: [{ name: 'x' }] },
    })!;
  const gap = (achieved: number) => targetsVM(report(achieved), 'en').company?.gap;
  expect([gap(12e6), gap(10e6), gap(7e6)]).toMatchObject([
    { key: 'founders.ahead_by' },
    { key: 'founders.ahead_by' },
    { key: 'founders.short_by' },
  ]);
  expect([7e6, 12e6].map((achieved) => targets.headline(report(achieved), 'en').tiles.length)).toEqual([1, 0]);
  expect(report(1).reps).toEqual({ total: null, rows: [] });
  const unset = targets.parse({ company: { achieved_iqd: 0, target_iqd: 0, pct: null } })!;
  expect([targetsVM(unset, 'en').company, targets.headline(unset, 'en')]).toMatchObject([
    { line: null, gap: null },
    { sub: null },
  ]);
});
