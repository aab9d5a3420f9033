/*
 * Follows a bonus change through typing, checking, sending, waiting on the phone and opening
 * again. The cases build drafts with the functions of the form, often from one valid draft for
 * brand b1, and compare what bonusPayload and hrPayload write with what bonusFromBody, localBonus
 * and bonusVM make of it. Texts are lent before the tests, as the view model is compared by its
 * English words.
 */
import { beforeAll, expect, test } from 'vitest';

import type { JsonRecord } from '@/core/feature/parse';
import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { bonusVM } from '../model/bonusFormVM';
import { localBonus } from '../model/bonusSummaryVM';
import { parseServicesBootstrap } from '../requestsBootstrap';
import {
  addTypedItem,
  type BonusDraft,
  bonusFromBody,
  bonusPayload,
  checkBonus,
  EMPTY_BONUS,
  itemKey,
  percentValue,
  setRow,
  setScope,
  toggleAllSkus,
  toggleBrand,
  toggleSku,
  typePercent,
} from './bonusChange';
import { hrPayload, newHrDraft } from './hrRequest';

beforeAll(() => lendTexts());

const SKUS = ['S1', 'S2'].map((id) => ({ id, name: { ar: '', en: `Item ${id}` } }));
const [first = { id: '', name: null }] = SKUS;
const asked: BonusDraft = {
  ...setRow(toggleBrand(EMPTY_BONUS, 'b1'), 'invoice', { proposed: '12.5' }),
  startsOn: '2026-06-01',
};
const keys = ({ items }: BonusDraft) => items.map(itemKey);

// An empty form asks for the invoice percentage because that row starts switched on. With both
// rows off only the missing rows are reported, as a row that is off is not checked.
test.each<[string, BonusDraft, readonly string[]]>([
  ['a good one', asked, []],
  ['an empty form', EMPTY_BONUS, ['brand_ids required', 'invoice_proposed required', 'starts_on required']],
  ['no way to order', setRow(asked, 'invoice', { on: false }), ['rows required']],
  ['a brand without items', setScope(asked, 'items'), ['items required']],
  [
    'wrong percentages',
    setRow(asked, 'invoice', { current: '1.2.3', proposed: '101' }),
    ['invoice_current invalid', 'invoice_proposed invalid'],
  ],
])('checks %s', (_, draft, expected) => {
  expect(checkBonus(draft).map(({ field, code }) => `${field} ${code}`)).toEqual(expected);
});

// The second value is the text left in the field, the third the number it gives. 1000 is cut to
// 100, while 100.5 stays as typed but has no value, being over 100.
test.each<[string, string, number | null]>([
  ['١٢٫٥', '12.5', 12.5],
  ['12,', '12.', 12],
  ['1000', '100', 100],
  ['100.5', '100.5', null],
  ['7.129 %', '7.12', 7.12],
  ['1.2.3456789', '1.2.3456', null],
  ['', '', null],
])('typing %s leaves %s', (typed, left, value) => {
  expect([typePercent(typed), percentValue(typePercent(typed))]).toEqual([left, value]);
});

test('all items of a brand are taken and left together, and what was typed stays', () => {
  // Trimming and lower case give both texts the key name:new drops, so the second adds nothing.
  const typed = addTypedItem(addTypedItem(asked, 'b1', ' New drops '), 'b1', 'new DROPS');
  expect(keys(typed)).toEqual(['name:new drops']);
  const some = toggleSku(typed, 'b1', first, 'ar');
  // Arabic was asked for, but the Arabic name is empty, so the English one is taken.
  expect(some.items.at(-1)?.name).toBe('Item S1');
  const all = toggleAllSkus(some, 'b1', SKUS, 'en');
  // S1 was there already; it is taken out and added again with S2, so it appears once.
  expect(keys(all)).toEqual(['name:new drops', 'S1', 'S2']);
  expect(keys(toggleAllSkus(all, 'b1', SKUS, 'en'))).toEqual(['name:new drops']);
  // Dropping the brand drops its items, typed ones included, and choosing it again does not bring
  // them back.
  expect(keys(toggleBrand(toggleBrand(all, 'b1'), 'b1'))).toEqual([]);
});

test('what was sent opens again as it was, and items go only where they were asked for', () => {
  const some = setScope(toggleSku(asked, 'b1', first, 'en'), 'items');
  expect(bonusPayload(some)).toMatchObject({
    starts_on: '2026-06-01',
    bonus_v2: { rows: { invoice: { current: null, proposed: 12.5 }, vendaro: null } },
  });
  expect(bonusFromBody(bonusPayload(some))).toEqual(some);
  // The draft still holds the item, but nothing of it is sent while the scope is "all".
  expect(bonusPayload(setScope(some, 'all')).bonus_v2.items).toEqual([]);
});

test('what was typed in Arabic digits leaves as numbers, and reads the same while it waits on the phone', () => {
  const typed = { on: true, current: typePercent('١٢٫٥'), proposed: typePercent('٢٠') };
  const items = ['Syrup', 'Drops', 'Cream'].reduce((draft, name) => addTypedItem(draft, 'b1', name), asked);
  const bonus = setRow(setRow(setScope(items, 'items'), 'invoice', typed), 'vendaro', { on: true, proposed: '5' });
  const body = JSON.parse(JSON.stringify(hrPayload({ ...newHrDraft('bonus_change'), bonus }))) as JsonRecord;
  expect(body).toMatchObject({ bonus_v2: { rows: { invoice: { current: 12.5, proposed: 20 } } } });
  expect(bonusFromBody(body)).toEqual(bonus);
  // Three items become the first name and +2. The percentages are those of the invoice row, not
  // the 5 of the other one, and two rows that are on read as mix.
  expect(localBonus({ type: 'hr_request.create', body })).toMatchObject({
    brand_id: 'b1',
    item_name: 'Syrup +2',
    current_bonus_pct: 12.5,
    proposed_bonus_pct: 20,
    applies_on: 'mix',
    starts_on: '2026-06-01',
  });
});

test('a change from an older version of the app opens with both ways to order', () => {
  const old = { brand_id: 'b1', item_name: 'Drops', current_bonus_pct: 10, proposed_bonus_pct: 15, applies_on: 'mix' };
  const row = { on: true, current: '10', proposed: '15' };
  expect(bonusFromBody(old)).toEqual({
    brandIds: ['b1'],
    scope: 'items',
    items: [{ brandId: 'b1', skuId: null, name: 'Drops' }],
    invoice: row,
    vendaro: row,
    startsOn: null,
  });
});

test('the form names the brands, and counts the items of each', () => {
  const ctx = viewContext(Date.parse('2026-05-05T09:00:00Z'), 'en');
  const services = parseServicesBootstrap({ employee: { brands: [{ id: 'b1', name: { ar: '', en: 'Cardeva' } }] } });
  // The brand "gone" is chosen but not among the employee's brands: the hint and the brand list
  // pass over it, yet with scope "items" it gets a group without name or count.
  const both = toggleBrand(toggleSku(asked, 'b1', first, 'en'), 'gone');
  const view = bonusVM(ctx, both, services);
  expect(stripIsolates(view?.all.hint ?? '')).toBe('Everything of Cardeva');
  expect(view).toMatchObject({ brands: [{ value: 'b1', selected: true }], groups: [], startsDisplay: 'Mon 1 Jun' });
  expect(bonusVM(ctx, setScope(both, 'items'), services, { b1: 9 })?.groups).toMatchObject([
    { count: '1 of 9', chips: [{ key: 'S1', removeLabel: 'Remove Item S1' }], action: 'Change the items' },
    { brand: '', count: null, action: 'Choose items' },
  ]);
});
