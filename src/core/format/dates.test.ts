import { afterAll, expect, test } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { isolate, isolateRuns } from './bidi';
import { monthKey } from './calendarKeys';
import {
  baghdadParts,
  formatDate,
  formatDateTime,
  formatLocalDate,
  formatTime,
  formatWeekday,
  monthName,
  MONTHS_AR,
} from './dates';
import { baghdadDay, clock, dateRange, dayDiff, dmy, periodMonth, weekdayChip, weekdayOf, weekdayShort } from './days';
import { firstName, initials, pick, run } from './names';
import { normalizeSearch, searchIncludes } from './search';

afterAll(lendTexts()); // the tables below are made of them
const t = i18n.getFixedT('en');
const tAr = i18n.getFixedT('ar');

const NEW_MONTH = '2026-01-31T21:30:00Z'; // half past midnight on 1 February in Baghdad
const NOON = Date.UTC(2026, 0, 5, 9);
const both = (text: string) => ({ ar: text, en: text });

test.each([
  [
    'the day changes at 21:00 UTC',
    baghdadParts(NEW_MONTH),
    { year: 2026, month: 2, day: 1, hour: 0, minute: 30, weekday: 0 },
  ],
  ['a date alone is midnight UTC', clock('2026-01-05'), '03:00'],
  ['an offset counts', clock('2026-01-05T09:00:00+01:00'), '11:00'],
  ['no date', ['', 'soon', 'abc 5', null, undefined, new Date(NaN), 9e15].map(baghdadParts), Array(7).fill(null)],
  [
    'a missing date is a dash',
    [formatDate, formatTime, formatDateTime, formatWeekday].map((f) => f('', 'ar')),
    ['—', '—', '—', '—'],
  ],

  ['an English date', formatDate(NOON, 'en'), '5 Jan 2026'],
  ['an Arabic date', formatDate(NOON, 'ar'), isolateRuns('5 يناير 2026', 'ar')],
  ['after midnight', formatTime('2026-01-04T21:05:00Z', 'ar'), isolateRuns('12:05 ص', 'ar')],
  ['noon', formatTime(NOON, 'ar'), isolateRuns('12:00 م', 'ar')],
  ['afternoon', formatTime('2026-01-05T10:07:00Z', 'en'), '1:07 PM'],
  ['an English moment', formatDateTime(NOON, 'en'), '5 Jan 2026, 12:00 PM'],
  ['an Arabic moment', formatDateTime(NOON, 'ar'), isolateRuns('5 يناير 2026، 12:00 م', 'ar')],
  ['weekdays', [formatWeekday(NOON, 'ar'), formatWeekday(NOON, 'en')], ['الاثنين', 'Monday']],
  [
    'months',
    [monthName(9, 'en'), monthName(9, 'en', 'short'), monthName(13, 'en'), monthName(0, 'ar')],
    ['September', 'Sep', '', ''],
  ],

  ['a picked day', formatLocalDate(new Date(2026, 0, 5), 'ar-IQ', { day: 'numeric', month: 'short' }), '5 يناير'],
  [
    'a picked time',
    formatLocalDate(new Date(2026, 0, 5, 9, 5), 'ar', { hour: 'numeric', minute: '2-digit' }),
    '9:05 ص',
  ],
  [
    'all of a picked moment',
    formatLocalDate(new Date(2026, 0, 5, 21, 5), 'AR', {
      weekday: 'long',
      day: '2-digit',
      month: 'long',
      year: 'numeric',
      hour: '2-digit',
      hour12: false,
    }),
    'الاثنين، 05 يناير 2026، 21:05',
  ],
  ['another locale', formatLocalDate(new Date(2026, 0, 5), 'en-US', { day: 'numeric', month: 'short' }), 'Jan 5'],

  ['a day to store', baghdadDay(NEW_MONTH), '2026-02-01'],
  [
    'a day on a paper',
    [dmy('2026-03-05'), dmy(NEW_MONTH), dmy('2026-01-31T23:30:00'), dmy(null), dmy('soon')],
    ['05/03/2026', '01/02/2026', '31/01/2026', '', ''],
  ],
  ['days between', [dayDiff('2026-02-27', '2026-03-01'), dayDiff('2026-03-01', '2026-02-27')], [2, -2]],
  ['the weekday of a day', weekdayOf('2026-02-01'), 0],
  ['short weekdays', [weekdayShort(t, 0), weekdayChip(tAr, 6)], ['Sun', 'السبت']],
  ['the month of a period', [periodMonth(t, '2026-03', NOON), periodMonth(t, '2026-13', NOON)], ['March', 'January']],
  ['one day', dateRange(t, '2026-03-05', '2026-03-05'), '5 March'],
  ['days of one month', dateRange(tAr, '2026-03-05', '2026-03-09'), '5–9 مارس'],
  ['days of two months', dateRange(t, '2026-03-30', '2026-04-02'), '30 March – 2 April'],
  ['a year and a few days less', dateRange(t, '2026-03-30', '2027-03-05'), '30 March – 5 March'],
  ['no days', dateRange(t, null, '2026-04-02'), ''],
  ['a month that does not exist', dateRange(t, '2026-03-05', '2026-13-02'), '5 March'],

  ['a name in the other language', pick({ ar: 'مكتب', en: '  ' }, 'en'), 'مكتب'],
  ['a name for a sentence', [run(both(' Sara '), 'en'), run(null, 'en')], [isolate('Sara'), '']],
  [
    'first names',
    ['Ali Hassan', 'عبد  الله كريم', 'Abdul', ''].map((n) => firstName(both(n), 'ar')),
    ['Ali', 'عبد الله', 'Abdul', ''],
  ],
  ['initials', ['north gate office', 'علي', '😀x', ' '].map((n) => initials(both(n), 'en')), ['NO', 'ع', '😀', '']],
])('%s', (_, actual, expected) => expect(actual).toEqual(expected));

test('the month names of the texts are those of the dates', () => {
  expect(MONTHS_AR.map((_, i) => tAr(monthKey(i + 1)))).toEqual(MONTHS_AR);
});

test.each([
  ['أرض', 'إرض', 'آرض', 'ٱرض', 'ارض'],
  ['مدرسة', 'مدرسه', 'مَدْرَسَة', 'مـدرسـة'],
  ['مصطفى', 'مصطفي', 'مصطفی'],
  ['مؤمن کامل بائع', 'مومن كامل بايع'],
  ['٣٤٥', '۳۴۵', '345'],
  [isolate('Al  Amal\u00A0Pharmacy\u200F '), 'al amal pharmacy'],
  ['٥٪', '5'],
])('finds "%s" under its other spellings', (text, ...spellings) => {
  for (const spelling of spellings) expect(normalizeSearch(spelling)).toBe(normalizeSearch(text));
});

test('a blank query finds everything, a real one only texts that hold it', () => {
  const found = (query: string) => ['صيدلية الأمل', null, ''].map((text) => searchIncludes(text, query));
  expect(found(' ')).toEqual([true, true, true]);
  expect(found('الامل')).toEqual([true, false, false]);
  expect(found('النور')).toEqual([false, false, false]);
});
