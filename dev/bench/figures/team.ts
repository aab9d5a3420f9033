/*
 * Times building the tree of 200 and of 2,000 people. In the sample, person `at + 1` is under
 * person `floor(at / 8)`, so 1 to 8 are under 0, and 9 to 16 under 1. The sizes take turns for 200
 * rounds, and the first 50 are dropped as warm-up.
 */
import { buildTree } from '@/features/team/structure/model/buildTree';

import { type Figure, median, pair, timeOf } from '../measure';

/**
 * The factor puts the names out of order: person 2 is "Employee 5831".
 */
const person = (n: number) => ({ id: String(n), name: { ar: '', en: `Employee ${(n * 7919) % 10_007}` }, team: null });

/** Eight under each. */
const structureOf = (count: number) => ({
  country_manager: person(0),
  people: Array.from({ length: count }, (_, at) => ({
    person: person(at + 1),
    manager_id: String(Math.floor(at / 8)),
    manager: null,
    can_lead: false,
  })),
});

export function figures(): Figure[] {
  const sizes = [200, 2000].map((count) => ({ structure: structureOf(count), times: [] as number[] }));
  for (let round = 0; round < 200; round++) {
    for (const { structure, times } of sizes) times.push(timeOf(() => buildTree(structure)));
  }
  return pair(
    'ms',
    ['build a tree of 200 people', 'build a tree of 2,000 people'],
    sizes.map(({ times }) => median(times.slice(50))),
  );
}
