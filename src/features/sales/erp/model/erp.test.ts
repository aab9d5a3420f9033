/*
 * Runs answers through the schemas and the view-model functions, and checks the rows, items and
 * paths that come out. Most dates are fixed, at December 2026 and the new year for the lists and
 * at May 2026 for the filters, because the expected values depend on which months have begun or
 * closed.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { NOTHING_SERVED, servedWhere } from '../../capabilities';
import { monthPeriod } from '../../period';
import { bare, english, iqd, newYear } from '../../testing/december';
import { TAB_SCHEMAS } from '../data/erpSchemas';
import { withYear } from './budgetFilters';
import { defaultErpFilters, erpPath, offeredTabs, picked, screenTabs, shownTab } from './erpFilters';
import { ERP_VIEWS } from './erpVM';
import { provinceRowsVM, skuRowsVM } from './rankedRows';
import { expiryTone } from './stockItems';

beforeAll(() => lendTexts());

/**
 * Amounts are wanted here, but a list in which no row has sales still falls back to pieces.
 */
const OPTIONS = { money: true, period: monthPeriod(2026, 12), drill: true };

// Two of the four rows are dropped, the one without a province and the plain string. B comes last
// in the answer but first in the list, since 10 is more than −2.
test('a malformed row goes alone, and returns have a minus and no bar', () => {
  const row = (key: string, millions: number, share_pct: number) => ({
    province: { key },
    sales: iqd(millions),
    share_pct,
  });
  const { rows } = TAB_SCHEMAS.province.parse({ rows: [row('A', -2, -25), { sales: iqd(9) }, 'x', row('B', 10, 125)] });
  expect(provinceRowsVM(english(), rows, OPTIONS).map(({ key, value, fill }) => [key, value, fill])).toEqual([
    ['B', '10', 100],
    ['A', '−2', 0],
  ]);
  // Parsing keeps the answer's order, so this slice is row A alone. Its fill is then null, and not
  // the 0 it has beside B.
  expect(provinceRowsVM(english(), rows.slice(0, 1), OPTIONS)[0]?.fill).toBeNull();
});

// Against an expected 50, 50 is green, 35 amber and 34 red. The product without a percentage goes
// last although it has the most pieces.
test('an action list stands by achievement against the pace; without amounts a list is in pieces', () => {
  const { rows } = TAB_SCHEMAS.sku.parse({
    rows: [
      ['new', 900, null],
      ['late', 500, 34],
      ['near', 100, 35],
      ['good', 200, 50],
    ].map(([sku_code, pieces, pieces_pct]) => ({ sku_code, pieces, pieces_pct })),
  });
  expect(
    skuRowsVM(english(), rows, { ...OPTIONS, scoped: true, expected: 50 }).map(({ key, pace, unit }) =>
      [key, pace, unit].join(),
    ),
  ).toEqual(['good,green,pcs', 'near,amber,pcs', 'late,red,pcs', 'new,,pcs']);
});

// The first context reads December while it runs, the second after it has closed. Growth of 9% may
// show only in the second.
test('a month that was still running when it was read is not compared as a whole one', () => {
  const row = { sales: iqd(90), growth_pct: 9, sku_code: 'A', province: { key: 'BG' } };
  const [{ rows: skus }, { rows: provinces }] = [
    TAB_SCHEMAS.sku.parse({ rows: [row] }),
    TAB_SCHEMAS.province.parse({ rows: [row] }),
  ];
  const rowsAt = newYear().map((ctx) => skuRowsVM(ctx, skus, OPTIONS).concat(provinceRowsVM(ctx, provinces, OPTIONS)));
  expect(rowsAt.map((rows) => rows.map(({ peek }) => JSON.stringify(peek).includes('+9%')))).toEqual([
    [false, false],
    [true, true],
  ]);
  // Index 1 is the province row, because the one product row stands before it.
  expect(rowsAt.map((rows) => bare(rows[1]?.meta))).toEqual([null, 'above November']);
});

// A parser that accepted an empty object would leave its view function in this array.
test('an answer without its figures is unreadable, and not an empty page', () => {
  expect(Object.values(ERP_VIEWS).flatMap((parse) => parse({}) ?? [])).toEqual([]);
});

// Spending 12 of 10 is 120%, but the meter stops at 100. Amounts show even with `money` false, as
// the budget is in dinars either way.
test('an overspent budget; the net basis has no variance', () => {
  const figures = { spent: iqd(12), budget: iqd(10), utilization_pct: 120, left: iqd(-2) };
  const by_brand = [{ brand_id: 'b', gross: iqd(12), net: iqd(11), budget: iqd(10), variance_pct: 20 }];
  const view = ERP_VIEWS.budget({ budget_is_set: true, basis: { gross: figures, net: figures }, by_brand });
  const itemsOf = (basis: 'gross' | 'net') =>
    bare(view?.(english(), { served: NOTHING_SERVED, brands: [], money: false, basis }));
  expect(itemsOf('gross')).toMatchObject([
    {
      meter: {
        pct: '120%',
        fill: 100,
        tone: 'red',
        lines: [{ text: expect.stringMatching(/^Over budget by 2\.0M\sIQD$/), tone: 'red' }],
      },
    },
    { type: 'section' },
    { row: { pill: { text: '20% over', tone: 'red' } } },
  ]);
  expect(itemsOf('net')?.at(-1)).toMatchObject({ row: { pill: null } });
});

// The wanted ranges end by May in 2026. March to August becomes January to May, and November alone
// becomes May alone.
test.each([
  [2026, 1, 5, 2025, [1, 12]],
  [2025, 1, 12, 2026, [1, 5]],
  [2025, 11, 11, 2026, [5, 5]],
  [2025, 3, 8, 2026, [1, 5]],
])('in May, the budget of %i from %i to %i moves to %i', (year, from, to, next, wanted) => {
  const moved = withYear({ brandId: null, year, from, to }, next, { year: 2026, month: 5 });
  expect([moved.from, moved.to]).toEqual(wanted);
});

// December 2025 moved to 2026 becomes May. A November picked in May 2026 keeps 2026 when it is
// laid over the defaults of January 2027.
test('the plain screen asks for no month that has not begun, and shows no tab that is not offered', () => {
  const may = Date.parse('2026-05-10T09:00:00Z');
  expect(picked({ ...defaultErpFilters(may), year: 2025, month: 12 }, 'year', '2026', may)).toEqual({
    year: 2026,
    month: 5,
  });
  const inJanuary = { ...defaultErpFilters(Date.parse('2027-01-02T09:00:00Z')), tab: 'sku' } as const;
  const november = picked({ ...defaultErpFilters(may), tab: 'sku' }, 'month', '11', may);
  expect(erpPath({ ...inJanuary, ...november })).toContain('month=11&store=both&year=2026');
  // Without money the budget tab is not offered, so the choice falls back to monthly. With the
  // budget alone and no choice, the overview is shown.
  expect([
    shownTab(
      'budget',
      offeredTabs(
        servedWhere(() => true),
        false,
      ),
    ),
    shownTab(null, screenTabs({ tabs: false, budget: true })),
  ]).toEqual(['monthly', null]);
  // Seen from 10 May, 9 August is the last amber day. A date with a time of day is not read and
  // has no tone.
  expect(['2026-05-09', '2026-08-09', '2026-08-10', '2026-08-10T00:00'].map((day) => expiryTone(day, may))).toEqual([
    'red',
    'amber',
    'neutral',
    null,
  ]);
});
