import { expect, test } from 'vitest';

import { parseClientFile } from './clientFile';
import { cardToClient } from './crmClient';
import { clientAreaText, provinceLabel, repProvince } from './placeNames';
import { type EasyOrderRow, filterSkus, rankEasy, type SkuRow } from './reorderRhythm';
import { nameKey } from './searchFold';

test('a bad part of a client file hides no other', () => {
  expect(parseClientFile({ kind: 'doctor', reps: [] })).toBeNull();
  expect(parseClientFile({ status: null })).toMatchObject({ status: null, reps: [], history: { total: 0, items: [] } });
  const forms = [{ form: 'a', answers: [{ q: 'q', a: '' }] }, { answers: [{ q: 'q', a: 'a' }] }];
  const items = [{ id: 42, source: 'Repzo', photos: [{ kind: 'x' }, { url: 'u' }], forms }, { source: 'repzo' }, null];
  const status = { reasons: [' ', 'late', 3], visits_90d: 2.7, visits_total: '5', group: 'other' };
  expect(parseClientFile({ status, last_visit: { at: '' }, next: 3, history: { total: '12', items } })).toMatchObject({
    status: { reasons: ['late'], visits90d: 2, visitsTotal: 0, group: null },
    lastVisit: null,
    next: null,
    history: {
      total: 1,
      items: [
        {
          id: '42',
          source: 'app',
          photos: [{ url: 'u', kind: null }],
          forms: [{ form: null, answers: [{ q: 'q', a: 'a' }] }],
        },
      ],
    },
  });
});

test('a card gets its defaults, and only "verified" itself is a verified pin', () => {
  expect(
    cardToClient({ id: 'c', clinics: [], location_status: 'verified_by_visit', district_en: 'Mansour' }),
  ).toMatchObject({
    clinics: null,
    geofence_radius_m: 100,
    location_verified: false,
    area_name: 'Mansour',
    file: null,
  });
});

test('the key of a name ignores titles, spelling and order', () => {
  expect(nameKey('د. أحمد عبد الله الجبوري')).toBe(nameKey('الدكتور جبوري احمد عبدالله'));
  expect([nameKey('صيدلية'), nameKey('صيدلية النور') === nameKey('صيدلية الأمل')]).toEqual(['', false]);
});

test('places are named in the language that there is', () => {
  expect(clientAreaText({ area_ar: '', district_ar: 'الكرخ' }, 'ar')).toBe('الكرخ');
  expect([provinceLabel('BS', 'en'), provinceLabel('constructor', 'ar')]).toEqual(['Basra', 'constructor']);
  expect(
    repProvince(
      null,
      ['BS', null, 'BG', 'BG', 'BS'].map((code) => ({ province_code: code })),
    ),
  ).toBe('BS');
});

test('products are listed by status, then by the last purchase', () => {
  const sku = (item: string, status: SkuRow['status'], day: string | null, brand = 'b') =>
    ({ item, status, last_day: day, brand_id: brand }) as SkuRow;
  const rows = [
    sku('D', 'never', null),
    sku('C', 'active', '2026-03-01'),
    sku('B', 'due', '2026-01-01'),
    sku('A', 'due', null, 'x'),
  ];
  const items = (listed: SkuRow[]) => listed.map(({ item }) => item).join('');
  expect(
    [filterSkus(rows, null, ''), filterSkus(rows, 'b', '', false), filterSkus(rows, null, ' c ')].map(items),
  ).toEqual(['BACD', 'CBD', 'C']);
});

test('easy orders: a kilometre is near, and the rest goes by what is due', () => {
  const at = (name: string, metres: number | null, due: number) =>
    ({
      name,
      lat: metres === null ? null : metres / 111_194.93,
      lng: 0,
      due,
      pieces: 0,
      due_no_stock: 0,
    }) as EasyOrderRow;
  const rows = [at('no pin', null, 1), at('edge', 1000, 1), at('far', 1001, 1), at('most', 9000, 3), at('door', 0, 1)];
  const { near, rest } = rankEasy(rows, { lat: 0, lng: 0 });
  expect([near, rest].map((list) => list.map(({ name }) => name))).toEqual([
    ['door', 'edge'],
    ['most', 'far', 'no pin'],
  ]);
  expect(rankEasy(rows, null).near).toEqual([]);
});
