/*
 * Checks that requestCells and addedRows merge the employee's own rows with bonus rows without
 * showing one change twice. The two sides are matched by id: 1 and 2 exist on both, 3 and 9 on
 * one.
 */
import { expect, test } from 'vitest';

import type { ViewContext } from '@/core/format/viewContext';

import { rqBlocks } from '../rqRows';
import { parseRqMe } from '../to-owner/summary';
import { addedRows, requestCells } from './requestCells';
import type { MyRequestRow } from './requestViews';

const ctx: ViewContext = { t: (key) => key, has: () => true, lang: 'en', now: 0 };

const own = (id: string, group: MyRequestRow['group'], day: string) =>
  ({ key: `s:${id}`, id, group, sortAt: Date.parse(day) }) as MyRequestRow;
const bonus = (id: string, status: string, day: string) => ({ kind: 'bonus', id, status, at: day });

test('requests of both kinds stand in one list, and a bonus change only once', () => {
  const progress = [own('1', 'progress', '2026-03-01')];
  const finished = [own('2', 'finished', '2026-03-02'), own('3', 'finished', '2026-03-04')];
  const mine = [
    bonus('1', 'pending', '2026-03-01'),
    bonus('2', 'approved', '2026-03-02'),
    bonus('9', 'rejected', '2026-03-05'),
  ];
  const groups = [
    { group: 'progress', title: '', rows: progress },
    { group: 'finished', title: '', rows: finished },
  ] as const;
  const blocks = rqBlocks(ctx, parseRqMe({ mine }));
  // Bonus 1 adds nothing, as own row 1 stands for it while it waits. For finished, 2 decided
  // bonuses and own row 3 make 3, less the 2 own finished rows gives 1.
  expect(addedRows({ groups }, blocks)).toEqual({ progress: 0, finished: 1 });
  const cells = requestCells(ctx, { groups }, blocks, []);
  expect(cells.map(({ key }) => key)).toEqual(['progress', 's:1', 'finished', 'rq:m:bonus:9', 's:3', 'rq:m:bonus:2']);
  // Titles give false here, and a true marks the end of a card.
  expect(cells.map((cell) => cell.kind !== 'title' && cell.last)).toEqual([false, true, false, false, false, true]);
});
