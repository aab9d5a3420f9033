/*
 * Checks how a month's card words the distance to pace, what it leaves empty without a target, and
 * how a team's card replaces the pace text.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';
import { bare, english } from '@/features/sales/testing/december';

import { paceText, repPiecesVM, teamPiecesVM } from './piecesVM';

beforeAll(() => lendTexts());

test("Today's cards in pieces", () => {
  // Gaps of 0.4, 0.5 and -1.5 points: the first rounds to nothing, the other two away from zero to
  // 1 and 2.
  expect(bare([50.4, 50.5, 48.5].map((pct) => paceText(english(), pct, 50)))).toEqual([
    'On pace',
    '1% ahead of pace',
    '2% behind pace',
  ]);
  const month = { pieces_sold: 12_345, pieces_target: 20_000, expected_pct: 48, top_skus: [] };
  expect(repPiecesVM(english(), { ...month, pieces_target: 0 })).toMatchObject({
    figure: '12,345',
    hero: null,
    pace: null,
  });
  // 12,345 of 20,000 is 61.7%, above the expected 48.
  expect(bare(teamPiecesVM(english(), { ...month, reps: 5, reps_on_pace: 3 }, '2026-12'))).toMatchObject({
    pace: '3 of 5 on pace or ahead',
    hero: { big: '62%', left: '7,655 pcs short of the target', paceLine: { tone: 'up' } },
  });
});
