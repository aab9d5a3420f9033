/*
 * Checks the drill view models from raw server bodies to English text. Each test feeds drillVM a
 * small body with missing, repeated or ill-typed parts and looks at the rows, tones and keys that
 * come out.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { i18n, type Translate } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { type FoundersCopy, renderCopy } from '../../copy/copy';
import type { DrillKind } from '../../report-wire/drillPaths';
import { drillVM } from './view';

// The expected strings are real English copy, so the texts have to be in place before the first
// test renders any.
beforeAll(() => lendTexts());

/**
 * Strips the direction isolates, which are invisible and would otherwise make equal-looking
 * strings differ. Missing copy reads as an empty string.
 */
const r = (copy: FoundersCopy | null | undefined) =>
  copy ? stripIsolates(renderCopy(i18n.getFixedT('en') as Translate, copy)) : '';
/**
 * Optional sections come first but are left out when empty, so index 0 is the orders when a body
 * has no brands, and the flags when it has some.
 */
const section = (kind: DrillKind, body: object, at = 0) => drillVM(kind, body, 'en')!.sections[at]!;

// Three orders go in and two come out: the numeric code 1001 is not accepted as an order code. The
// repeated A1 stays as two rows, and the item without a product is dropped from the lines.
test('an order after midnight stands on its own day', () => {
  const orders = [
    {
      order_code: 'A1',
      at: '2026-03-04T22:30:00Z',
      iqd: 2e6,
      direct: true,
      items: [{ product: 'X', qty: 3, iqd: 5 }, {}],
    },
    { order_code: 'A1', at: '2026-03-05T01:30:00' },
    { order_code: 1001, at: '2026-03-05' },
  ];
  const { rows, more } = section('pharmacy_orders', { orders, orders_total: 120 });
  expect(rows.map(({ title, sub, value }) => [r(title), r(sub), r(value)])).toEqual([
    ['5 Mar · A1', 'direct', '2M'],
    ['5 Mar · A1', '', '—'],
  ]);
  expect([rows[0]?.lines?.map(({ title }) => title), r(more)]).toEqual([['X × 3'], '2 of 120 are shown.']);
  // Both rows come from code A1, so this holds only because the position is part of the key.
  expect(new Set(rows.map(({ key }) => key)).size).toBe(2);
});

test('a debt is red after 90 days, and a brand once its change shows', () => {
  // These days stand on both sides of the 90-day limit and on zero, which is not late.
  const invoices = [91, 90, 0].map((days_overdue) => ({ invoice_no: 7, days_overdue }));
  expect(section('debt_invoices', { invoices }).rows.map(({ tone }) => tone)).toEqual(['down', 'warn', null]);
  // A fall of 0.4 carries no tone while one of 0.6 does.
  const products = [-0.4, -0.6].map((vs_prev_pct) => ({ name: 'X', vs_prev_pct, iqd: 5 }));
  expect(section('brand_products', { products }).rows.map(({ tone }) => tone)).toEqual([null, 'down']);
});

test('flags that were reviewed are quiet, and an answer of another kind is none', () => {
  const flags = [{ rule_code: 'SHORT_VISIT' }, { rule_code: 'SHORT_VISIT', reviewed: true }];
  expect(section('rep_visits', { rep: {}, flags }).rows.map(({ tone }) => tone)).toEqual(['warn', null]);
  // The first body has neither a rep nor visits, so there is no view. The second has a visits
  // list, which is enough. Its null title proves that a view exists, because a missing view would
  // give undefined here.
  expect([drillVM('rep_visits', { orders: [] }, 'en'), drillVM('rep_visits', { visits: [] }, 'en')?.title]).toEqual([
    null,
    null,
  ]);
});
