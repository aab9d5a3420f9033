/*
 * Checks the view models of the targets pages with finished English wording and numbers. The
 * bodies for own targets, team lists and history pass through the real schemas first, so the tests
 * cover parsing and display together. The leader's page is tested on a team built by hand. Most
 * expectations match part of an item, which leaves other fields free to change.
 */
import { beforeAll, expect, test } from 'vitest';

import { parseWith } from '@/core/feature/schema';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { EMPTY_TEAM } from '@/features/sales/teamItems';
import { bare, english, iqd } from '@/features/sales/testing/december';

import { HistorySchema, TargetsSchema, TeamTargetsSchema } from '../data/targetSchemas';
import { historyVM, historyWhen } from './model/historyVM';
import { myTargetsVM } from './model/myTargetsVM';
import { teamLeaderTargetItems } from './model/teamLeaderTargetItems';
import { teamTargetsVM } from './model/teamTargetsVM';

// The expectations compare real wording, so the texts must be in place before the first test.
beforeAll(() => lendTexts());

/**
 * Runs one product through parsing and myTargetsVM; the defaults are a target of 300 and an
 * expected pace of 50 percent.
 */
function mine(sold: number, outside: number, pieces: number | null = 300, expected: number | null = 50) {
  const body = parseWith(TargetsSchema, {
    employee_id: 'e-1',
    period: '2026-12',
    skus: [{ sku_code: 'a', name: 'A', pieces, sold_pieces: sold, outside_pieces: outside }],
  });
  return body && bare(myTargetsVM(english(), body, { expected })).items;
}

test('what was sold outside counts towards the own target, and returns count as nothing in the percentage', () => {
  // 120 sold and 30 outside make 150 of 300, while the figure stays at 120.
  expect(mine(120, 30)?.[0]).toMatchObject({
    card: { meta: 'December', figure: '120', pct: '50%', fill: 50, legend: ['150 to go', 'Expected 50%'] },
  });
  // The share stops at 0, but the return is added to what is left: 300 + 10 = 310.
  expect(mine(-10, 0)?.[0]).toMatchObject({
    card: { figure: '−10', pct: '0%', legend: ['310 to go', 'Expected 50%'] },
  });
  // 330 of 300 is 110 percent; the bar stops at 100, and the remainder is null because nothing is
  // left.
  expect(mine(330, 0)?.[0]).toMatchObject({ card: { pct: '110%', fill: 100, legend: [null, 'Expected 50%'] } });
  // Without an expected pace the rule at the end is missing, and without outside pieces so is
  // their line.
  expect(mine(330, 0, 300, null)?.map(({ type }) => type)).toEqual(['card', 'section', 'sku']);
  // A target of 0 counts as none, whatever was sold.
  expect(mine(120, 30, 0)).toEqual([expect.objectContaining({ type: 'centre', title: 'No target yet' })]);
});

test('a leader’s month has no targets before October 2026, nor before somebody has one', () => {
  const member = { employee_id: 'e-1', name: null, sku_target_pieces: 10, pieces_mtd: 5, on_pace: null };
  const typesOf = (period: string, pieces: number) =>
    teamLeaderTargetItems(
      english(),
      { ...EMPTY_TEAM, linked_delegates: 1, members: [{ ...member, sku_target_pieces: pieces } as never] },
      { expected: null, current: '2026-12', period, links: { rep: () => null } },
    ).map(({ type }) => type);
  // The first case has a target but too early a month; the second has a valid month but a target
  // of 0. Each condition is thus tested alone.
  expect([typesOf('2026-09', 10), typesOf('2026-12', 0)]).toEqual([['centre'], ['centre']]);
  expect(typesOf('2026-12', 10)).toEqual(['card', 'section', 'sku']);
});

test('the list names who has no target or another one this month, and copies no past month', () => {
  // The second representative has no pieces, value or sources, so the view also depends on what
  // the schema supplies for them.
  const team = (period: string) =>
    parseWith(TeamTargetsSchema, {
      period,
      counts: { set: 1, not_set: 1 },
      reps: [
        { employee_id: 'e-1', name: 'Sara', set: true, pieces: 500, value: iqd(5), sources: { override: 1 } },
        { employee_id: 'e-2', name: 'Ali', set: false },
      ],
    });
  const links = { edit: (id: string) => `/${id}`, brand: () => '/brand', history: () => '/history' };
  const brands = [{ id: 'b', name: { ar: 'ك', en: 'Cardeva' } }];
  const view = (period: string, money: boolean) => {
    // The closing note is filtered out, which lets the tests below count items from the end.
    const body = team(period);
    return (
      body &&
      bare(teamTargetsVM(english(), body, { brands, brandId: 'b', money, links, current: '2026-12' })).items.filter(
        ({ type }) => type !== 'note',
      )
    );
  };
  // With a single brand there are no brand chips, so the month chips come first.
  const items = view('2026-12', true) ?? [];
  expect(items.map(({ key }) => key)).toEqual([
    'month',
    'team',
    'brand_wide',
    'copy',
    'reps:h',
    'reps:e-1',
    'reps:e-2',
  ]);
  expect(items[1]).toMatchObject({
    card: { meta: '1 representative has another target in December', legend: ['Worth 5.0M\u00A0IQD', '1 of 2 set'] },
  });
  expect(items.slice(-2)).toMatchObject([
    { row: { value: '500', unit: 'pcs · 5.0M\u00A0IQD', pill: null, subPill: { text: 'Different in December' } } },
    { row: { value: null, unit: null, pill: { text: 'No target yet' }, target: '/e-2' } },
  ]);
  // November lies before the current month, December, so the copy is not offered.
  expect(view('2026-11', true)?.some(({ key }) => key === 'copy')).toBe(false);
  // Searching the whole output covers the card and the rows at once.
  expect(JSON.stringify(view('2026-12', false))).not.toContain('IQD');
});

test('a change says whose it was, and when for the reader’s own', () => {
  // The three entries share a subject and differ in scope, actor and amounts, one for each branch
  // of authorOf.
  const change = { sku_name: 'A', subject: { kind: 'employee', id: 'e-1', name: 'Sara' }, period: '2026-12' };
  const history = parseWith(HistorySchema, {
    items: [
      { ...change, id: '1', at: '2026-12-15T06:05:00Z', scope: 'month', actor: { employee_id: 'me' }, after: 7 },
      { ...change, id: '2', at: '2026-12-14T06:05:00Z', scope: 'standing', actor: { employee_id: 'x', name: 'Omar' } },
      { ...change, id: '3', at: '2026-12-03T06:05:00Z', scope: 'brand', via: 'web', before: 1200, after: 0 },
    ],
  });
  const rows = bare(historyVM(english(), history?.items ?? [], 'me')).items;
  // 06:05 UTC is 09:05 in Baghdad. The missing earlier amount shows as a dash, while the later 0
  // in the third row stays 0. Omar's row has no time, since he is not the viewer.
  expect(rows).toMatchObject([
    { row: { title: 'Sara, December only', meta: 'A: from — to 7', meta2: 'Today 09:05, by you' } },
    { row: { title: 'Sara, every month', meta2: 'Omar' } },
    { row: { title: 'Every Sara representative', meta: 'A: from 1,200 to 0', meta2: '3 December, by HR on the web' } },
  ]);
  // Text that is not a time gives null rather than a wrong date.
  expect(historyWhen(english(), 'soon')).toBeNull();
});
