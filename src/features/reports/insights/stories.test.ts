import { beforeAll, expect, test } from 'vitest';

import { parseWith } from '@/core/feature/schema';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { insightsSources } from '@/features/sales/biScreens';
import { NOTHING_SERVED } from '@/features/sales/capabilities';
import { monthPeriod, quarterPeriod } from '@/features/sales/period';

import { entryVM } from '../insightsEntry';
import { InsightsSchema } from './data/answer';
import type { StoryOptions } from './model/story';
import { storyCardsVM } from './model/storyCards';
import { isCloseSwipe, storyReduce, tapZone } from './model/viewer';

beforeAll(() => lendTexts());

const NOW = Date.parse('2026-12-20T09:00:00Z');
const ctx = { ...viewContext(NOW, 'en'), readAt: NOW };
const OPTIONS: StoryOptions = {
  money: false,
  period: monthPeriod(2026, 12),
  source: 'vendaro',
  served: { alpha: true, vendaro: true },
  brandIds: ['c'],
};

function tell(body: object, options: Partial<StoryOptions> = {}) {
  const answer = parseWith(InsightsSchema, body);
  return answer ? storyCardsVM(ctx, answer, { ...OPTIONS, ...options }) : [];
}
const heading = { id: 'projected_end', days_gone: 20, days_in_range: 31 };
const pctOf = (projected_pieces_pct: number) => ({ cards: [{ ...heading, projected_pieces_pct }] });

test('the bar fills up to the target, and beyond it the mark moves back', () => {
  const tracks = [80, 125, -10].map((pct) => tell(pctOf(pct))[0]?.track);
  expect(tracks.map((track) => [track?.fill, track?.mark])).toEqual([
    [80, 100],
    [100, 80],
    [0, 100],
  ]);
  expect(tell(pctOf(99.7))[0]?.big).toEqual({ value: '99', unit: '%' });
});

test('a team target takes the place of the projection; where there is none, there is no story', () => {
  const team = { achieved_pieces: 300, expected_pct: 60, target_pieces: 1000 };
  const bigs = [team, null, undefined].map((team_target) => tell({ ...pctOf(70), team_target })[0]?.big?.value);
  expect(bigs).toEqual(['50', undefined, '70']);
  const closed = tell({ ...pctOf(70), team_target: team }, { period: monthPeriod(2026, 11) });
  expect([closed[0]?.big?.value, closed[0]?.msg]).toEqual(['30', 'of the target: it was missed']);
  const later = { ...ctx, now: Date.parse('2027-01-02T09:00:00Z') };
  const answer = parseWith(InsightsSchema, { ...pctOf(70), team_target: team })!;
  expect(storyCardsVM(later, answer, OPTIONS)).toEqual([]);
});

const IQD = (amount: number) => ({ amount, currency: 'IQD' });

test('a story without a right to dinars is told in pieces, though the server sends them', () => {
  const card = { id: 'same_days_ly', net: IQD(5e6), ly_net: IQD(4e6), growth_pct: 25, pieces: 90, ly_pieces: 100 };
  const body = { cards: [{ ...card, pieces_growth_pct: -10, basis: 'same_days', through: '2026-12-20' }] };
  const [[pieces], [money]] = [tell(body), tell(body, { money: true })];
  expect([pieces?.big?.value, pieces?.rows.map(({ value }) => value)]).toEqual(['−10', ['90 pcs', '100 pcs']]);
  expect([money?.big?.value, money?.rows[0]?.value]).toEqual(['+25', '5M IQD']);
  expect(pieces?.a11y).not.toContain('IQD');
});

test.each([
  [true, ['25%', '+25%', '+25%', '5']],
  [false, ['60%', '−10%', '−10%', '3']],
])('with a right to dinars %s, every list is told as', (money, values) => {
  const item = {
    sku_code: 'A',
    net: IQD(5e6),
    pieces: 90,
    pct: 25,
    pieces_pct: 60,
    growth_pct: 25,
    pieces_growth_pct: -10,
    former_monthly_net: IQD(5e6),
    former_monthly_pieces: 3,
  };
  const items = [item, { ...item, sku_code: 'B', small_base: true }];
  const small_base_floor = { pieces: 50, net: IQD(5e5) };
  const cards = [
    { id: 'weakest_3', items },
    { id: 'top_growers', items, small_base_floor },
    { id: 'provinces_same_days', risers: items, small_base_floor },
    { id: 'pharmacies_stopped', count: 2, items },
  ];
  const stories = tell({ cards }, { money, source: 'alpha' });
  expect(stories.map(({ rows }) => rows[0]?.value)).toEqual(values);
  expect(JSON.stringify(stories).includes('IQD')).toBe(money);
});

test("each source's stories need that source's own right", () => {
  const served = { ...NOTHING_SERVED, 'insights.view': true, 'sales.vendaro': true, 'sales.vendaro.bi': true };
  expect(insightsSources(served)).toEqual({ alpha: false, vendaro: true });
});

test('cards that are malformed, unknown or not available go, and the rest stay in their order', () => {
  const stock = { id: 'stock_expiring', expiring_6m: { qty: 12_400 }, items: [null, { batch_no: 'B1', on_hand: 5 }] };
  const stopped = {
    id: 'pharmacies_stopped',
    count: 8,
    items: Array.from({ length: 8 }, () => ({ former_monthly_pieces: 3 })),
  };
  const cards = [
    null,
    { id: 7 },
    { id: 'newer' },
    { ...stopped, available: false },
    stopped,
    stock,
    { id: 'weakest_3' },
  ];
  const stories = tell({ cards });
  expect(stories.map(({ id, big, rows }) => [id, big?.value, big?.unit, rows.length])).toEqual([
    ['pharmacies_stopped', '8', null, 5],
    ['stock_expiring', '12', 'k', 1],
  ]);
});

test('the rules and the ways on follow what is shown', () => {
  const growers = {
    id: 'top_growers',
    rule: 'insights.growers_rule',
    items: [{ sku_code: 'A', pieces_growth_pct: 5 }],
  };
  const stock = { id: 'stock_expiring', expiring_6m: { qty: 5 }, link: { tab: 'stock' } };
  const stopped = { id: 'pharmacies_stopped', count: 1, link: { tab: 'pharmacies', params: { status: 'stopped' } } };
  const [first, second, third] = tell({ cards: [growers, stock, stopped] }, { period: quarterPeriod(2026, 4) });
  expect(first?.rule).toContain('150');
  expect(second?.cta).toMatchObject({ tool: 'alpha', href: '/erp?tab=stock', brandIds: ['c'] });
  expect(third?.cta?.href).toBe('/sales?status=stopped&tab=pharmacies');
  expect(tell({ cards: [stock] }, { served: { alpha: false, vendaro: true } })[0]?.cta).toBeNull();
});

test('Today offers the stories of the month', () => {
  expect(entryVM(ctx, 'vendaro', ctx.now)).toMatchObject({
    title: 'Insights for December',
    meta: '6 insights',
    href: '/sales/insights',
  });
  expect(entryVM(ctx, null, ctx.now)).toBeNull();
});

test('the viewer goes on and back, and ends after the last story', () => {
  const state = { index: 6, count: 7, brandIds: [], closed: false };
  expect(storyReduce(state, { type: 'next' }).closed).toBe(true);
  expect(storyReduce({ ...state, count: 0, index: 0 }, { type: 'next' })).toMatchObject({ index: 0, closed: false });
  expect(storyReduce(state, { type: 'count', count: 3 }).index).toBe(2);
  expect(storyReduce(state, { type: 'brands', brandIds: ['b', 'a', 'b'] })).toMatchObject({
    index: 0,
    brandIds: ['a', 'b'],
  });
  expect([tapZone(20, 300, false), tapZone(20, 300, true), tapZone(280, 300, true)]).toEqual(['prev', 'next', 'prev']);
  expect([isCloseSwipe(10, 130, 0), isCloseSwipe(0, 50, 1), isCloseSwipe(140, 130, 1)]).toEqual([true, true, false]);
});
