import { expect, test } from 'vitest';

import {
  bdiMarkupToIsolates,
  isolate,
  isolateFigure,
  isolateNumber,
  isolateRuns,
  isolateText,
  stripIsolates,
  textDirection,
  toLatinDigits,
} from './bidi';

/** Isolates are invisible: L[…] is left to right, R[…] right to left, F[…] by the first letter. */
const shown = (text: string | null) =>
  text && text.replace(/[\u2066-\u2069]/g, (mark) => ['L[', 'R[', 'F[', ']'][mark.charCodeAt(0) - 0x2066] as string);

test.each([
  ['a date in Arabic', isolateRuns('5 يناير 2026', 'ar'), 'F[5] يناير F[2026]'],
  ['a negative figure', isolateRuns('−1,234', 'ar'), 'L[−1,234]'],
  ['a figure of two parts', isolateRuns('12 / 40 قطعة', 'ar'), 'F[12 / 40] قطعة'],
  ['a parenthesis ends a run', isolateRuns('Main Office (Sales)', 'ar'), 'F[Main Office] (F[Sales])'],
  ['a sign belongs to digits only', isolateRuns('-abc', 'ar'), '-F[abc]'],
  ['a signed percentage', isolateRuns('نمو +5%', 'ar'), 'نمو L[+5%]'],
  ['a plain percentage', isolateRuns('نمو 5%', 'ar'), 'نمو F[5%]'],
  ['a letter makes a signed figure text', isolateRuns('-3 kg', 'ar'), 'F[-3 kg]'],
  ['a size', isolateRuns('قياس 3×4', 'ar'), 'قياس F[3×4]'],
  ['Arabic without Latin', isolateRuns('صيدلية الأمل، الكرادة', 'ar'), 'صيدلية الأمل، الكرادة'],
  ['English without Arabic', isolateRuns('Visit 12 of 40', 'en'), 'Visit 12 of 40'],
  ['an Arabic name in English', isolateRuns('Visit to صيدلية د. علي today', 'en'), 'Visit to F[صيدلية د. علي] today'],
  ['nothing', isolateRuns('', 'ar'), ''],
  ['a whole English text', isolateText('Sales مبيعات'), 'L[Sales F[مبيعات]]'],
  ['a whole Arabic text', isolateText('مبيعات Sales'), 'R[مبيعات F[Sales]]'],
  ['a text without a letter', isolateText('123'), '123'],
  ['the mark for a missing value', isolateText('—'), '—'],
  ['the direction of digits before Arabic', textDirection('12 قطعة'), 'rtl'],
  ['the direction of an accented letter before a plain one', textDirection('Éa عربي'), 'ltr'],
  ['the direction of figures', textDirection('(12%)'), null],
  ['Arabic-Indic digits', toLatinDigits('٣٤٥ قطعة'), '345 قطعة'],
  ['Persian digits', toLatinDigits('۱۲ and 7'), '12 and 7'],
  ['marked-up text', bdiMarkupToIsolates('<bdi>علي</bdi> and <bdi dir="auto">Sara\nK</bdi>'), 'F[علي] and F[Sara\nK]'],
  ['other markup', bdiMarkupToIsolates('<BDI>x</BDI> <bdix>y</bdi>'), '<BDI>x</BDI> <bdix>y</bdi>'],
])('%s', (_, actual, expected) => expect(shown(actual)).toBe(expected));

test.each(['زيارة Al Amal (12) في −5%', 'Visit صيدلية الأمل, 12', `${isolate('علي')} 5 ${isolateNumber('-3')}`])(
  'isolating "%s" again changes nothing, and the marks come off again',
  (text) => {
    for (const lang of ['ar', 'en']) {
      const once = isolateRuns(text, lang);
      expect(isolateRuns(once, lang)).toBe(once);
      expect(stripIsolates(once)).toBe(stripIsolates(text));
    }
  },
);

test.each(['5', '-5', '+5%', '−1,234.50', '12 / 40', '−5 / 40', '12:05'])(
  'the short way isolates "%s" alike',
  (figure) => {
    expect(isolateFigure(figure, 'ar')).toBe(isolateRuns(figure, 'ar'));
    expect(isolateFigure(figure, 'en')).toBe(figure);
  },
);
