import { beforeAll, expect, test } from 'vitest';

import { parseWith } from '@/core/feature/schema';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { actionListVM, alphaScopeOf, valueHidden } from './actionList';
import { BatchSchema, batchVM } from './batchVM';
import { summaryHeadVM } from './bi/summaryHead';
import { moneyHeroVM } from './heroes';
import { monthPeriod } from './period';
import { skuRow, skuTone } from './skuRow';
import { BiSummarySchema, QuarterSchema, SameDaysSchema } from './summary';
import { alphaWindowTiles, parseAlphaWindows } from './targetsV2';
import { quarterItem } from './team/quarter';
import { sameDaysItem, teamKpiItems } from './team/sameDays';
import { bare, english, iqd } from './testing/december';

beforeAll(() => lendTexts());

test('a product is behind under 60 % or more than 15 points under the pace; outside pieces count in the share alone', () => {
  expect([skuTone(59, 100, null), skuTone(60, 100, 76), skuTone(60, 100, 75), skuTone(100, 100, 130)]).toEqual([
    'behind',
    'behind',
    'on',
    'done',
  ]);
  const row = skuRow(english(), { key: 'a', title: 'A', sold: 80, target: 100, expected: 50, outside: 30 });
  expect(bare(row)).toMatchObject({
    quantity: '80 of 100',
    pct: '110%',
    fill: 100,
    tone: 'done',
    outside: '+30 outside Vendaro',
  });
  expect(skuRow(english(), { key: 'a', title: 'A', sold: 8, target: 0, expected: 50 })).toMatchObject({
    pct: null,
    fill: null,
    pace: null,
  });
});

test('the same days and the quarter', () => {
  const spans = { from: '2026-12-01', to: '2026-12-15', prev_from: '2026-11-01', prev_to: '2026-11-15' };
  const days = SameDaysSchema.parse({ ...spans, now: { pieces: 120 }, prev: { pieces: 60 } });
  expect(bare(sameDaysItem(english(), days))).toMatchObject({
    card: { meta: '1–15 Dec · 1–15 Nov', rows: [{ delta: { text: '+100%' }, now: { fill: 100 }, prev: { fill: 50 } }] },
  });
  expect(
    [days, { ...days, prev: null }].map((same_days) => teamKpiItems(english(), { now: days.now, same_days }).length),
  ).toEqual([2, 1]);
  expect(sameDaysItem(english(), SameDaysSchema.parse({ ...days, from: '2026-13-01' }))).toBeNull();
  const quarter = QuarterSchema.parse({ from: '2026-10-01', pieces: 30, target_pieces: 60, expected_pct: 130 });
  expect(quarterItem(english(), quarter)).toMatchObject({ card: { fill: 50, marker: 100 } });
  expect(quarterItem(english(), { ...quarter, target_pieces: 0 })).toBeNull();
});

const tt = { mode: 'team', achieved_pieces: 30, target_pieces: 100, left_pieces: 70, expected_pct: 48 };

test.each([
  ['absent', undefined, { hero: null, ring: { pct: 50, pace: 48, of: 'of 10M IQD', lineTone: 'up' } }],
  ['null', null, { hero: { label: 'Pieces sold', big: '400', bar: null }, ring: { pct: null }, source: null }],
  [
    'a value',
    tt,
    { hero: { big: '30%', left: '70 pcs short of the target', money: 'Net sales 5M IQD', paceLine: { tone: 'down' } } },
  ],
])('the head of a summary whose team target is %s', (_, team_target, wanted) => {
  const block = {
    net: iqd(5),
    pieces: 400,
    target: { value: iqd(10), source: 'brand_targets' },
    compare: { growth_pct: 9 },
  };
  const summary = parseWith(BiSummarySchema, {
    vendaro: block,
    range: { closed: false, expected_pct: 48 },
    ...(team_target !== undefined && { team_target }),
  });
  const head = summaryHeadVM(english(), { summary, money: true, period: monthPeriod(2026, 12) });
  expect(bare(head)).toMatchObject({ title: 'December so far', delta: null, ...wanted });
});

test('what was read before the month ended is not compared as a whole month after it', () => {
  const headAt = (closed: boolean) => {
    const readAt = closed ? '2027-01-01T05:00:00Z' : '2026-12-27T09:00:00Z';
    const ctx = english(Date.parse('2027-01-01T06:00:00Z'), Date.parse(readAt));
    const range = { closed, through: closed ? '2026-12-31' : '2026-12-27' };
    const summary = parseWith(BiSummarySchema, { vendaro: { net: iqd(5), compare: { growth_pct: 9 } }, range });
    return summaryHeadVM(ctx, { summary, money: true, period: monthPeriod(2026, 12), yoy: 4 });
  };
  expect(bare(headAt(false))).toMatchObject({
    title: 'December 2026',
    sub: 'Net sales · Figures up to 27 December',
    delta: null,
    yoy: null,
  });
  expect([headAt(true)?.delta, headAt(true)?.yoy]).toMatchObject([{ tone: 'up' }, { tone: 'up' }]);
});

test('a hero in money needs a target in dinars', () => {
  const heroOf = (target: ReturnType<typeof iqd>) => moneyHeroVM(english(), { net: iqd(5), target, pace: 50 });
  expect([
    heroOf(iqd(0)),
    heroOf({ amount: 9, currency: 'USD' }),
    heroOf(iqd(5))?.left,
    bare(heroOf(iqd(7.5))?.left),
  ]).toEqual([null, null, null, '2.5M IQD short of the target']);
});

test("the ERP's windows hold money only for those who may see it", () => {
  const sent = { ytd: { pieces: 90, value_iqd: 12_345_678 }, three_months: {} };
  const figures = (money: boolean) =>
    alphaWindowTiles(english(), parseAlphaWindows(sent, money), true).map(({ figure }) => figure);
  expect([figures(true), figures(false)]).toEqual([['12.3'], ['90']]);
});

test('an action list has one line a brand, in the order of the brands', () => {
  const scope = (brand_id: string, lists: unknown) => ({ kind: 'action_list', brand_id, lists, sku_count: 7.6 });
  const q3 = { year: 2026, quarter: 3 };
  const { scopes } = alphaScopeOf({ alpha_scopes: [scope('a', [q3, q3]), scope('b', 'none'), scope('a', []), 4] });
  const brands = ['b', 'a'].map((id) => ({ id, name: { ar: '', en: id.toUpperCase() } }));
  expect(bare(actionListVM(english(), { on: true, scopes, brands, multi: true })?.lines)).toEqual([
    'B · Your action list · 8 products',
    'A · Your action list · Q3 2026 · 8 products',
  ]);
  const answers = [{ hidden: true, reason: 'action_list_scope' }, { alpha_hidden: ['customers'] }, { hidden: true }];
  expect(answers.map((answer) => valueHidden(true, answer, 'customers'))).toEqual([true, true, false]);
  expect(answers.map((answer) => valueHidden(false, answer, 'customers'))).toEqual([false, false, false]);
});

test.each([
  [{ expiry: '2027-06-15' }, '6-12'],
  [{ expiry: '2027-06-14' }, '<6'],
  [{ expiry: '2026-12-15' }, '<6'],
  [{ expiry: '2026-12-14', hold: 'sticker' }, 'expired'],
  [{ status: 'expired', expiry_band: '12+' }, 'expired'],
  [{ expiry: '2028-01-01', status: 'on_hold' }, 'analysis'],
  [{ expiry: 'soon' }, undefined],
])('the batch %o is %s', (batch, band) =>
  expect(batchVM(english(), BatchSchema.parse(batch), 0).chip?.band).toBe(band),
);
