import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { i18n, type Translate } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { type FoundersCopy, renderCopy } from '../../copy/copy';
import { reportPdfHtml } from '../frame/paper';
import { sales } from './salesReport';
import { salesVM } from './view';

beforeAll(() => lendTexts());

const t = i18n.getFixedT('en') as Translate;
const r = (copy: FoundersCopy | null | undefined) => (copy ? stripIsolates(renderCopy(t, copy)) : '');

const STORES = {
  10: {
    total_iqd: 734e6,
    vs_prev_pct: -3,
    vs_ly_pct: 12.4,
    series: [
      { m: '2026-01-09', v: 1 },
      { m: '2026-2', v: 2 },
    ],
  },
  20: { total_iqd: 62e6, vs_ly_pct: 0.2 },
  30: { total_iqd: 1 },
};
const BRANDS = {
  store: 10,
  rows: [
    { name: '<img src=x onerror=alert(1)>', brand_id: 7, iqd: 200e6, vs_ly_pct: 4, target_pct: 72, pace_pct: 96 },
    { name: 'Gastera', iqd: 50e6, target_pct: 95, pace_pct: 96 },
    { name: 'No figure', iqd: '5' },
  ],
};
const LAST_YEAR = { basis: 'last_year', from: '2025-10-01', to: '2025-12-26' };
const parse = (body: object) => sales.parse(body)!;
const headline = (body: object) => {
  const { value, delta, vs, tiles } = sales.headline(parse(body), 'en');
  return [r(value), delta?.text, r(vs), tiles.map((tile) => [r(tile.value), tile.tone ?? null])];
};

test('changes are measured against the year before, or against the period before, and never against both', () => {
  const seen = (body: object) => {
    const { stores, brands, growthNote } = salesVM(parse(body), 'en');
    return [...stores.map(({ vs }) => r(vs)), brands?.other, r(growthNote)];
  };
  expect(seen({ stores: STORES, brands: BRANDS, compare: LAST_YEAR })).toEqual([
    '+12% on the year before',
    '0% on the year before',
    '20',
    'Changes are measured against 1 Oct – 26 Dec 2025.',
  ]);
  const quarter = { rule: 'this_quarter', from: '2026-10-01', to: '2026-12-26' };
  expect(seen({ stores: STORES, period: quarter })).toEqual(['−3% on the quarter before', '', undefined, '']);
  // a record that cannot be used still stands in the way of the other one
  const odd = parse({ compare: LAST_YEAR, compare_ly: { basis: 'prev' } });
  expect([odd.compare, odd.prev]).toEqual([null, null]);
});

test('the first store leads, and what was asked to be compared wins over its own changes', () => {
  expect(headline({ stores: STORES, targets: { pct: 91, pace_pct: 96 } })).toEqual([
    '734M',
    '+12%',
    'on the year before',
    [
      ['62M', null],
      ['91%', 'warn'],
    ],
  ]);
  const compare = { basis: 'prev', from: '2026-07-01', to: '2026-09-30', stores: { 10: { total_iqd: 1468e6 } } };
  expect(headline({ stores: STORES, compare }).slice(1, 3)).toEqual(['−50%', 'vs Jul – Sep 2026']);
  expect(headline({ stores: { 20: STORES[20] } })).toEqual(['62M', '0%', 'on the year before', []]);
  expect(headline({})).toEqual(['—', undefined, '', []]);
});

test('a brand far behind is marked, and its paper has the same figures', () => {
  const report = parse({ stores: STORES, brands: BRANDS });
  const rows = salesVM(report, 'en').brands!.rows.map((row) => [row.value, row.pct, row.target?.tone, row.brandId]);
  expect(rows).toEqual([
    ['200', 100, 'down', '7'],
    ['50', 25, 'warn', null],
  ]);
  const html = reportPdfHtml(sales, report, { t, r, lang: 'en', now: 0 }, []);
  expect(html).toContain('&lt;img src=x onerror=alert(1)&gt;</td><td>200</td>');
  expect(html).toContain('<tr class="tot"><td>Total Baghdad</td><td>250</td>');
  expect(sales.hasData(parse({ stores: { 30: {} }, brands: { store: 30, rows: BRANDS.rows } }))).toBe(false);
});
