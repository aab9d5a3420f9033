/*
 * Checks the view models of scores, rankings, teams and flags, from raw server shapes to the texts
 * and rows that are drawn. The fixed clock stands where the month differs between Baghdad and
 * London, so a month taken from the wrong zone fails. The translator returns keys with their
 * values, which lets the tests name a text and its figures without any wording.
 */
import { expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import { kpiCardVM, kpiHidden } from '../kpiCardVM';
import { type MonthKpi, parseKpi } from '../monthKpi';
import { parseRanking, parseTeamKpi } from '../ranking';
import { teamKpiVM } from '../teamKpiVM';
import { teamNoTargetVM } from '../teamNoTargetVM';
import { ownFlagsVM, teamFlagsVM, withFlagged } from '../visitFlagsVM';
import { kpiDetailVM } from './model/kpiDetailVM';
import { rankingVM } from './model/rankingVM';

/** 00:30 on 1 June in Baghdad, while it is still May in London. */
const NOW = Date.parse('2026-05-31T21:30:00Z');
/**
 * A text reads as its key and then its options in order, as in 'kpi.n_of_m 3 12'.
 */
const ctx: ViewContext = {
  t: (key, options = {}) => [key, ...Object.values(options)].join(' '),
  has: () => true,
  lang: 'en',
  now: NOW,
};
/**
 * Takes out the marks for text direction, which would make equal texts differ. The way through
 * JSON also drops undefined fields.
 */
const plainly = (value: unknown) => JSON.parse(stripIsolates(JSON.stringify(value)));
/**
 * `more` replaces whole fields: a new `sales` keeps nothing of the old sold or target.
 */
const kpiOf = (more: object = {}): MonthKpi =>
  parseKpi({
    month: '2026-01',
    score: 72.5,
    expected_pct: 80,
    last_month_same_point: 70.4,
    sales: { pct: 130, points: 41.2, sold: 1300, target: 1000 },
    visits: { pct: 60, points: 20, done: 12, target: 20 },
    rank: { position: 3, of: 12, list: 'reps' },
    ...more,
  })!;

test('the card compares what the figures read as, and leaves out what other cards say', () => {
  const card = plainly(kpiCardVM(ctx, kpiOf(), ['visits']));
  // 72.5 reads as 73 and 70.4 as 70, so the difference shown is +3, though the exact one is 2.1.
  // The bar stops at 100 while its text still says 130%. The month before 2026-01 is 12.
  expect(card).toMatchObject({
    score: '73',
    meta: 'common.month_1 · kpi.expected_by_today 80 · kpi.vs_month +3 common.month_12',
    bars: [{ key: 'sales', fill: 100, marker: 80, pctText: '130%' }],
    tasksLine: null,
    rank: { value: 'kpi.n_of_m 3 12' },
  });
  expect(card.a11y).not.toContain('kpi.visits');

  const rep = {
    variant: 'rep',
    kpi: kpiOf(),
    performance: { kind: 'rep_sales', data: { linked: true, pieces_target: 9 } },
  } as const;
  expect(kpiHidden(rep)).toEqual(['sales', 'visits']);
  // With a target of 0 and no score, nothing is left out.
  const noTarget = { kind: 'rep_sales', data: { linked: true, pieces_target: 0 } } as const;
  expect(kpiHidden({ ...rep, kpi: null, performance: noTarget })).toEqual([]);
  expect(kpiHidden({ ...rep, variant: 'country_manager' })).toEqual([]);
});

test('the detail says how the score is made, and a team has no points of its own', () => {
  // The clock says 21:30 UTC on 31 May, which three hours on is 1 June. The days come from there,
  // while the month compared with is that of the fixture: 12, before 2026-01.
  expect(plainly(kpiDetailVM(ctx, kpiOf({ tasks: { total: 4, completed: 1 } })))).toMatchObject({
    // without a day of their own the figures are of today, in Baghdad
    line: 'kpi.as_of_day 1 common.month_6 · kpi.expected_by_today 80 · kpi.same_day_last_month common.month_12 70',
    note: 'kpi.split_note_tasks',
    blocks: [
      { line: 'kpi.pcs_of 1,300 1,000 · kpi.gives_points 41' },
      { line: 'kpi.visits_of 12 20 · kpi.gives_points 20' },
    ],
  });
  // On the basis of a team the 30 points are not shown; the line counts the six representatives
  // instead.
  const team = kpiOf({ sales: { pct: 50, points: 30, basis: 'team' } });
  expect(kpiDetailVM(ctx, team, 6)).toMatchObject({
    line: null,
    note: null,
    teamNote: 'kpi.team_basis_note',
    blocks: [{ line: 'kpi.n_reps 6' }, { title: 'kpi.my_visits', line: 'kpi.visits_of 12 20' }],
  });
  // With nobody to count the line is gone, rather than saying 0.
  expect(kpiDetailVM(ctx, team, 0).blocks[0]?.line).toBeNull();
  expect(kpiDetailVM(ctx, kpiOf({ visits: null })).note).toBe('kpi.sales_only_note');
  expect(kpiDetailVM(ctx, kpiOf({ sales: { pct: 1, basis: 'activities' } })).note).toBe('kpi.activities_note');
});

// The viewer is given as an index from 0, the places count from 1. Index 6 is place 7, which
// brings 7 and 8 after the first three. Index 9 is the last, so only 10 is added, index 1 is
// already among the first three, and -1 means the viewer is not listed.
test.each([
  [6, 10, [1, 2, 3, 7, 8]],
  [1, 10, [1, 2, 3]],
  [9, 10, [1, 2, 3, 10]],
  [-1, 10, [1, 2, 3]],
  [1, 3, [1, 2, 3]],
])('with the viewer at %i of %i, the short ranking shows the places %j', (me, count, places) => {
  // Scores fall by one from 50, so there are no ties and the place follows from the index.
  const rows = Array.from({ length: count }, (_, at) => ({
    employee_id: `${at}`,
    name: 'x',
    score: 50 - at,
    is_me: at === me,
  }));
  const ranking = parseRanking({ list: 'reps', rows })!;
  const vm = rankingVM(ctx, ranking, { full: false, expected: null });
  expect(vm.rows.map(({ position }) => position)).toEqual(places);
  // The link to the full ranking is there only when places were left out.
  expect(vm.more).toBe(places.length < count ? 'kpi.full_ranking' : null);
  expect(rankingVM(ctx, ranking, { full: true, expected: 60 })).toMatchObject({ more: null, rows: { length: count } });
});

test('a team chip filters the scores, and an unknown one shows the first team', () => {
  const row = (id: string, team: string, score: number) => ({
    employee_id: id,
    name: id,
    team,
    score,
    sales_pct: 40.4,
  });
  // East is given first, but West has the highest score.
  const rows = parseTeamKpi({ rows: [row('a', 'East', 10), row('b', 'West', 90), row('c', 'East', 30)] })!;
  const show = (more: object) =>
    teamKpiVM(ctx, rows, { grouped: true, selected: null, limit: null, expected: 50, ...more })!;
  const keys = (more: object) => show(more).rows.map(({ key }) => key);
  // Rows go by score, 30 before 10 in East. 'North' is no team here, so West is shown, which leads
  // through its 90. Ungrouped, all three come as 90, 30, 10.
  expect([keys({ selected: 'East' }), keys({ selected: 'North' }), keys({ grouped: false })]).toEqual([
    ['c', 'a'],
    ['b'],
    ['b', 'c', 'a'],
  ]);
  // The limit leaves one row, yet `all` still counts the two of East. A score of 30 against 50
  // expected is red, and 40.4 reads as 40%.
  expect(plainly(show({ selected: 'East', limit: 1 }))).toMatchObject({
    all: 'kpi.whole_team 2',
    rows: [{ tone: 'red', parts: 'kpi.sales 40%' }],
  });
  // The first parsed row is b, as its team shows. With a single team there are no chips to pick
  // from, and the row names the team.
  const oneTeam = teamKpiVM(ctx, rows.slice(0, 1), { grouped: true, selected: null, limit: null, expected: null });
  expect(plainly(oneTeam)).toMatchObject({ teams: [], selected: null, rows: [{ meta: 'West', tone: 'green' }] });
});

test('a team without a target lists what it has sold, the most first', () => {
  const item = (sku_id: string, pieces_sold: number) => ({
    sku_id,
    pieces_sold,
    name: { ar: sku_id, en: sku_id },
    pieces_target: null,
  });
  // b and c are equal at 5 and keep the order they came in; d has sold nothing and is left out.
  const top = [item('a', 1), item('b', 5), item('c', 5), item('d', 0), item('e', 9)];
  const vm = teamNoTargetVM(ctx, { items: [], top_skus: top, pieces_sold: 20 }, null);
  expect(vm.rows.map(({ key }) => key)).toEqual(['e', 'b', 'c', 'a']);
  expect(vm).toMatchObject({ title: 'kpi.team_sales_in_month common.month_6', all: 'today.all_products' });
});

test('flags count once a visit and only this month, and a flag about nobody is the reader’s own', () => {
  const flag = (flag_id: string, more: object = {}) => ({
    flag_id,
    employee_id: 'rep' as string | null,
    rep_name: { ar: 'سارة', en: 'Sara' } as { ar: string; en: string } | null,
    tier: null as 'strong' | 'review' | null,
    rule_code: 'STARTED_FAR' as string | null,
    business_day: '2026-06-01' as string | null,
    visit_ids: ['v1'] as readonly string[],
    ...more,
  });
  // All three name the visit v1, so they count as one.
  const own = [flag('1', { employee_id: 'me' }), flag('2', { employee_id: null }), flag('3', { rep_name: null })];
  expect(ownFlagsVM(ctx, own, 'me')).toMatchObject({ title: 'kpi.flagged_visits_month 1', count: 1 });
  // A flag without visits cannot be counted by visit. It adds one of its own, making 2, and the
  // title then speaks of flags.
  const wholeDay = flag('4', { employee_id: 'me', visit_ids: [] });
  expect(ownFlagsVM(ctx, [...own, wholeDay], 'me')).toMatchObject({ title: 'kpi.flags_on_visits_month 2' });
  // 31 May is still today in London, but last month in Baghdad.
  expect(ownFlagsVM(ctx, [flag('5', { employee_id: 'me', business_day: '2026-05-31' })], 'me')).toBeNull();

  const team = [
    flag('a'),
    flag('b', { tier: 'review', visit_ids: ['1', '2'] }),
    flag('c', { rule_code: 'NEW' }),
    flag('d'),
  ];
  // Seven flags go in and four count: the reader's own three are left out, also the one with
  // another id but no name. Three rows are drawn, so d is seen only in the count. A flag with two
  // visits has no single one to open, and an unknown code gets a general text and no pill.
  const vm = plainly(teamFlagsVM(ctx, [...own, ...team], 'me'));
  expect(vm).toMatchObject({ count: 4, all: 'kpi.all_flags 4' });
  expect(vm.rows).toMatchObject([
    { key: 'a', visitId: 'v1', pill: { tone: 'red' } },
    { key: 'b', visitId: null, pill: { tone: 'amber' } },
    { key: 'c', pill: null, meta: 'field.flag.unknown_code · common.weekday_2 1 common.month_6' },
  ]);
  // The mark is joined by "?" or, where the path already has a query, by "&".
  expect(['/visits', '/visits?day=1'].map(withFlagged)).toEqual(['/visits?flagged=1', '/visits?day=1&flagged=1']);
});
