/*
 * Checks the visit models with small hand-made answers: ranges, joined visits with their filters,
 * sums and Excel rows, day headings, and the month goal. The answers go through the real parsers
 * first, so the expected values also fix how missing or odd fields are read. The three visits in
 * `entries` are shared by several tests and must not be changed by them.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { localDateStr } from '../../base/localDays';
import { parseVisitList } from '../../reading/visitList';
import { parseSelfSummary } from '../../reading/visitsSummary';
import { monthGoal } from './monthGoal';
import { applyFilters, joinVisits, NO_FILTERS, parseVisitExtras, summarize, type VisitFilters } from './visitEntries';
import { visitItems } from './visitItems';
import { clampRange, dateOfDay as on, dayRange, monthRange, periodRange, rangeText } from './visitRanges';
import { samplesText, visitsSheet } from './visitsSheet';

// The sheet and heading tests compare translated words, so the texts have to be in place before
// they run.
beforeAll(() => lendTexts());

// Covers the edges: a leap February, a month that crosses into the previous year, a step past
// today that stays on today, ends given in the wrong order, and a span of exactly 93 days that is
// kept whole.
test.each([
  [periodRange('lastMonth', on('2028-03-31')), '2028-02-01 2028-02-29'],
  [periodRange('week', on('2026-03-10')), '2026-03-04 2026-03-10'],
  [periodRange('custom', on('2026-05-15')), '2026-05-01 2026-05-15'],
  [monthRange(5, on('2026-05-15')), '2025-12-01 2025-12-31'],
  [dayRange(on('2026-05-15'), on('2026-05-15'), 1), '2026-05-15 2026-05-15'],
  [clampRange(on('2026-01-01'), on('2026-06-30'), 'to', on('2026-09-01')), '2026-03-30 2026-06-30'],
  [clampRange(on('2026-08-20'), on('2026-03-01'), 'from', on('2026-09-01')), '2026-03-01 2026-06-01'],
  [clampRange(on('2026-03-01'), on('2026-06-01'), 'to', on('2026-09-01')), '2026-03-01 2026-06-01'],
])('range %#', ({ from, to }, days) => expect(`${localDateStr(from)} ${localDateStr(to)}`).toBe(days));

test('a range names its month once, unless the years differ', () => {
  expect(rangeText(on('2026-03-03'), on('2026-03-17'), 'en')).toBe('3 – 17 March');
  expect(rangeText(on('2025-03-28'), on('2026-03-05'), 'en')).toBe('28 March – 5 March');
});

/**
 * The Arabic name is empty, so the Arabic sheet below has to fall back to the English one.
 */
const doctor = { type: 'doctor', name: { ar: '', en: 'Dr Ali' }, province: 'Baghdad' };
/**
 * Each visit holds one trap. 'a' waits for a decision on the list and has a blank Arabic district
 * and an empty product; 'b' has no business day and no extras; 'c' is a doctor in the list but a
 * pharmacy in the extras, which win.
 */
const entries = joinVisits(
  parseVisitList({
    rows: [
      {
        visit_id: 'a',
        business_day: '2026-03-05',
        client: doctor,
        duration_min: 7.6,
        outside_list: 'pending',
        not_counted_rule: 'X',
      },
      {
        visit_id: 'b',
        started_at: '2026-03-04T09:00:00Z',
        client: doctor,
        counted: false,
        not_counted_rule: 'SHORT_VISIT',
      },
      { visit_id: 'c', business_day: '2026-03-05', client: doctor },
    ],
  })?.rows ?? [],
  parseVisitExtras({
    items: [
      { visit_id: 'a', class: 'A', district_en: 'Mansour', district_ar: ' ', reaction: 2.5, products: ['P', '', 'Q'] },
      { visit_id: 'c', client_type: 'pharmacy', reaction: 0, next_visit_at: '2026-04-01T08:00:00Z' },
    ],
  }),
);

test('filters, sums and the sheet agree on what counts', () => {
  const ids = (filters: Partial<VisitFilters>, byClass?: boolean) =>
    applyFilters(entries, { ...NO_FILTERS, ...filters }, byClass)
      .map(({ row }) => row.visit_id)
      .join('');
  // 'a' is not counted although its `counted` is not false: the pending `outside_list` is enough.
  expect([ids({ status: 'counted' }), ids({ status: 'notCounted' }), ids({ type: 'doctor' })]).toEqual([
    'c',
    'ab',
    'ab',
  ]);
  // With `byClass` false the class choice is ignored, so all three visits come back.
  expect([ids({ classes: ['A'] }), ids({ classes: ['A'] }, false)]).toEqual(['a', 'abc']);
  // Three visits on two days give 1.5 a day; visits that don't count are part of that average.
  expect(summarize(entries)).toEqual({ total: 3, counted: 1, notCounted: 2, doctors: 2, pharmacies: 1, perDay: 1.5 });
  expect(summarize([]).perDay).toBe(0);

  // Column keys and row keys must match in order too. A reaction of 0 has no word and stays the
  // number 0, and the rule 'X' of the pending visit is not given as a reason.
  const { columns, rows } = visitsSheet(viewContext(0, 'ar'), entries);
  expect(columns.map(({ key }) => key)).toEqual(Object.keys(rows[0] ?? {}));
  expect(rows).toMatchObject([
    { minutes: 8, client: 'Dr Ali', area: 'Mansour', counted: 'لا', reason: '', products: 'P، Q', reaction: 'إيجابي' },
    { date: '2026-03-04', minutes: '', area: 'Baghdad', counted: 'لا', reason: 'SHORT_VISIT', reaction: '' },
    { type: 'صيدلية', counted: 'نعم', reaction: 0, next: '2026-04-01' },
  ]);
  expect(samplesText([{ name: 'X', qty: 2 }, 'Y', 5, { sku: 'Z' }])).toBe('X ×2، Y، 5، Z');
});

// The local record marked 'synced' outweighs the row's `open` and `counted: false`.
test('a visit that was just sent counts, though the last answer has it running', () => {
  const rows = parseVisitList({ rows: [{ visit_id: 'a', client: doctor, open: true, counted: false }] })?.rows ?? [];
  expect(summarize(joinVisits(rows, null, [{ server_id: 'a', sync_status: 'synced' }])).counted).toBe(1);
});

// 'c' comes after 'b' in the list but belongs to the day of 'a', so it has to move up under that
// heading.
test('a day that comes in two runs has one heading', () => {
  expect(visitItems(viewContext(0, 'en'), entries).map(({ key }) => key)).toEqual([
    'day:2026-03-05',
    'a',
    'c',
    'day:2026-03-04',
    'b',
  ]);
});

// In the first case 12 done of 30 is 40 percent, half of 30 is 15 expected, and 12 - 15 leaves a
// gap of -3. An effective target of 0 over a base of 20 is a goal already met, while 0 over 0 is
// no goal. A measured `hr_pace` replaces the target of 40, `measured: false` removes it, and a
// value that is not a boolean is ignored.
test.each([
  [
    { visit_target: { effective: 30, base: 40 } },
    { target: 30, pct: 40, remaining: 18, expected: 15, gap: -3, fill: 0.4, marker: 0.5 },
  ],
  [
    { visit_target: { effective: 0, base: 20 } },
    { target: 0, pct: 100, fill: 1, remaining: 0, expected: null, gap: null },
  ],
  [{ visit_target: { effective: 0, base: 0 } }, { done: 12, target: null }],
  [{ hr_pace: { measured: false, target_hr: 10 } }, { target: null, marker: null }],
  [{ hr_pace: { measured: 'yes', target_hr: 10 } }, { target: 40, expected: 20 }],
  [{ hr_pace: { measured: true, target_hr: 10 } }, { target: 10, pct: 120, fill: 1, remaining: 0, marker: null }],
])('the month goal with %o', (rest, goal) => {
  const summary = parseSelfSummary({ done: { total: 12 }, target: { total: 40 }, pace: { expected_pct: 50 }, ...rest });
  expect(summary && monthGoal(summary)).toMatchObject(goal);
});
