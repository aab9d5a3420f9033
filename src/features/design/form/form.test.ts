import { expect, test } from 'vitest';

import { calendarOf, CatalogSchema, categoryOf, type DeliveryCalendar, FieldSchema } from '../desk/catalog';
import { calendarGrid } from './calendarVM';
import { dayReason } from './dayReason';
import { checkFields, numericInput } from './fieldRules';
import { highlight, searchProducts } from './productSearch';

const spec = (more: object) => FieldSchema.parse({ key: 'a', type: 'text', ...more });

test.each([
  [{ type: 'integer' }, { a: numericInput('1,000') }, 'not_integer'],
  [{ type: 'number' }, { a: '1e3' }, 'not_a_number'],
  [{ type: 'number', min: 0 }, { a: -1 }, 'below_min'],
  [{ type: 'number', max: 12.5 }, { a: numericInput('١٢٫٥') }, undefined],
  [{ type: 'number', required: true }, { a: 0 }, undefined],
  [{ min_length: 3 }, { a: ' 😀😀 ' }, 'too_short'],
  [{ required: true, required_if: { b: 'wall' } }, { b: 'desk' }, undefined],
  [{ required_if: { b: 'wall' } }, { b: 'wall' }, 'required'],
  [{ required_unless: ['b'] }, { b: ' ' }, 'required'],
  [{ type: 'attachment', min: 3 }, {}, undefined],
])('a field %j with %j: %s', (more, values, error) => expect(checkFields([spec(more)], values)[0]?.error).toBe(error));

const calendar: DeliveryCalendar = {
  today: '2026-03-04',
  after_cutoff: true,
  off_days: ['2026-03-06'],
  full_days: ['2026-03-16'],
  share_days: [],
  team_earliest: '2026-03-07',
  share_earliest: '2026-03-08',
  earliest: '2026-03-10',
  horizon_end: '2026-04-30',
};

test('a closed day has the first reason that applies', () => {
  const reasons = ['03-03', '03-04', '03-05', '03-06', '03-07', '03-09', '03-10', '03-16', '05-01'].map((day) =>
    dayReason(calendar, `2026-${day}`),
  );
  expect(reasons).toEqual([
    'past',
    'after_cutoff',
    'team_full',
    'day_off',
    'share_used',
    'lead_time',
    null,
    'team_full',
    'beyond',
  ]);
});

test('the grid begins on a Saturday, and has four weeks from the first open day up to the horizon', () => {
  expect(calendarGrid(calendar)[0]?.[0]).toBe('2026-02-28');
  expect(
    [{}, { earliest: null }, { horizon_end: '2026-03-14' }].map(
      (change) => calendarGrid({ ...calendar, ...change }).length,
    ),
  ).toEqual([5, 4, 3]);
});

test('a stored calendar offers no day that has passed since, and today as if nothing had been cut off', () => {
  const open = { ...calendar, off_days: [], team_earliest: '2026-03-04', share_earliest: '2026-03-04' };
  const catalog = CatalogSchema.parse({ categories: [{ code: 'a', earliest: '2026-03-04' }], calendar: open });
  const reasonOn = (now: string, day: string) =>
    dayReason(calendarOf(Date.parse(`${now}T12:00:00+03:00`), catalog, categoryOf(catalog, 'a'))!, day);
  expect([
    reasonOn('2026-03-04', '2026-03-04'),
    reasonOn('2026-03-03', '2026-03-04'),
    reasonOn('2026-03-10', '2026-03-09'),
    reasonOn('2026-03-10', '2026-03-10'),
  ]).toEqual(['after_cutoff', 'after_cutoff', 'past', null]);
});

test('a calendar without a real today is none: its weeks would never end', () => {
  const body = { categories: [], calendar: { ...calendar, today: 'soon' } };
  expect(CatalogSchema.parse(body).calendar).toBeNull();
});

test('a search ignores marks and the forms of a letter, and the hit keeps them', () => {
  expect(
    searchProducts(
      [
        { id: '1', name: { ar: 'أَقْراص', en: 'Tabs' } },
        { id: '2', name: null },
      ],
      ' اقر ',
    ),
  ).toHaveLength(1);
  expect(highlight('😀 أَقْراص', 'اق')).toEqual([
    { text: '😀 ', hit: false },
    { text: 'أَقْ', hit: true },
    { text: 'راص', hit: false },
  ]);
});
