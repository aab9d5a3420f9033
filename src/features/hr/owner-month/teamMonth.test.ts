/*
 * Checks that parseTeamApproved and teamVM keep absent claims, read as null, apart from an empty
 * claims list, and that a badly formed month refuses the whole body.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseTeamApproved } from './data/teamApproved';
import { teamVM } from './model/teamVM';

beforeAll(() => lendTexts());
const ctx = viewContext(0, 'en');

test('a team month without claims is not one in which nobody claimed', () => {
  expect(parseTeamApproved({ month: '2026-3' })).toBeNull();
  // The empty second leave entry is dropped, while the missing claims do not cost the leave that
  // came along.
  const hidden = parseTeamApproved({
    month: '2026-03',
    leave: [{ id: '1', from: '2026-03-05', to: '2026-03-09' }, {}],
  });
  expect(hidden).toMatchObject({ claims: null, leave: [{ id: '1' }] });
  expect(stripIsolates(teamVM(ctx, hidden!).leave[0]?.meta ?? '')).toBe('5–9 March');
  const none = parseTeamApproved({ month: '2026-03', claims: [] });
  expect([none?.claims, teamVM(ctx, none!).empty]).toEqual([[], 'Nothing was approved in this month']);
});
