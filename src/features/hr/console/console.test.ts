import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { en } from '../texts.en';
import { parseInbox } from './data/hrParse';
import { legacyHrRedirect } from './legacyHrRedirect';
import { band, hoursLabel, lastCallLabel, roleLabel } from './model/fieldMonth';
import { isPending, itemId, statusLabel, statusTone, summaryOf } from './model/inbox';
import { currentMonth, monthLabel } from './model/localDates';
import { fmtMoney, newRow, readSalary, savedLines, totalOf } from './model/payroll';

beforeAll(() => lendTexts({ ar: {}, en }));
const ctx = viewContext(Date.parse('2025-03-01T09:00:00Z'), 'en');

test('only an older session may stay', () => {
  expect((['legacy', 'card', null] as const).map(legacyHrRedirect)).toEqual([null, '/', '/']);
});

test('a salary is read from the digits of either script; letters alone are no zero', () => {
  const typed = ['1,250,000', '١٢٥٠٠٠٠', '١٬٢٥٠٫٥', ' ', 'abc', '12.5.0'];
  expect(typed.map(readSalary)).toEqual([1_250_000, 1_250_000, 1250.5, null, NaN, NaN]);
});

test("a payslip's totals are those of the lines that are saved", () => {
  const lines = [
    ['Bonus', '100'],
    [' Bonus ', '٥٠'],
    ['', '20000'],
    ['Nothing', '0'],
    ['Words', 'abc'],
    ['Less', '-7'],
  ];
  const saved = savedLines(lines.map(([label, amount]) => newRow(label, amount)));
  expect([saved, totalOf(saved)]).toEqual([{ Bonus: 50, Less: 7 }, 57]);
});

test('amounts are short in dinars and whole in dollars', () => {
  const amounts = [
    [1_250_000, 'IQD'],
    [999, 'IQD'],
    [1234.5, 'USD'],
    [1200, 'USD'],
    [null, 'IQD'],
  ] as const;
  const texts = amounts.map(([amount, currency]) => stripIsolates(fmtMoney(amount, currency)));
  expect(texts).toEqual(['1.25M', '999', '$1,234.5', '$1,200', '—']);
});

test('an odd row or an unknown word hides nothing else', () => {
  const leave = { id: '7', status: 'pending_level2', leave_type: 'moon', from_date: '2025-03-01', days_count: 2 };
  const money = { id: '7', status: 'frozen', category: 'Travel', amount: 1_500_000, currency: 'IQD' };
  const items = parseInbox({ leave: [null, { status: 'approved' }, leave], money: [money] }) ?? [];
  expect(items.map((item) => [itemId(item), stripIsolates(summaryOf(ctx, item))])).toEqual([
    ['leave-7', 'moon · Mar 1, 2025 · 2 days'],
    ['money-7', 'Travel · 1,500,000 IQD'],
  ]);
  expect(items.map(({ status }) => [isPending(status), statusTone(status), statusLabel(ctx, status)])).toEqual([
    [true, 'amber', 'Waiting'],
    [false, 'gray', 'frozen'],
  ]);
  expect(parseInbox('down')).toBeNull();
});

test('the month goes by the phone, and its rows say when there is nothing', () => {
  expect([59.9, 60, 99.9, 100, NaN, null].map((pct) => band(pct).tone)).toEqual([
    'red',
    'amber',
    'amber',
    'green',
    'red',
    'gray',
  ]);
  const evening = new Date(2025, 11, 31, 21, 5);
  const ends = [new Date(2025, 11, 31, 22), new Date(2026, 0, 1, 7, 30), null].map((end) => end?.toISOString() ?? null);
  const worked = { day: '2025-12-31', started_at: evening.toISOString(), km: 0 };
  expect(ends.map((ended_at) => stripIsolates(hoursLabel({ ...worked, ended_at }, 'en')))).toEqual([
    '21:05 – 22:00',
    '21:05 – Jan 1 07:30',
    '21:05 – —',
  ]);
  expect([currentMonth(evening.getTime()), monthLabel(2025, 3, 'en')]).toEqual(['2025-12', 'Mar 2025']);
  expect([roleLabel(ctx, 'night_watch'), roleLabel(ctx, null), lastCallLabel(ctx, null)]).toEqual([
    'night watch',
    '',
    'No visit yet',
  ]);
});
