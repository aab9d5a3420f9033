/*
 * Checks how an answer's figures and texts read wherever they are shown: on screen, as copied
 * text, in the PDF, and in the questions that follow from it. One set of parsed blocks and one
 * fixed moment serve the tests, so a change to either shifts expected strings in several of them.
 * The texts are loaded once before the first test.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { addTexts, i18n, type Translate } from '@/core/lang/i18n';

import { renderCopy } from '../../copy/copy';
import { ar } from '../../texts.ar';
import { en } from '../../texts.en';
import { type AnswerBlock, blockOf, parseBlocks } from '../data/answer';
import { parseQuestion } from '../data/question';
import { answerPdfHtml, answerPdfName } from '../paper/answerPdf';
import { askForFile } from '../question/askForFile';
import { ar as askAr } from '../texts.ar';
import { en as askEn } from '../texts.en';
import type { AskUnit } from '../wire';
import { axisText, deltaChip, valueCopy } from './figures';
import { rowToAskAbout } from './messages';
import { answerPlainText, followUpChips, rankItemText, tableRowText, taskTitle } from './plainText';
import { rankRows, sourcesFooter, totalName } from './views';

/**
 * 01:30 on 2 March in Baghdad, three hours ahead of UTC. The two dates differ on purpose: code
 * that took the UTC day would give 1 March and fail below.
 */
const NOW = Date.parse('2026-03-01T22:30:00Z');
const t = i18n.getFixedT('en') as Translate;
// Both sets of texts are needed, the founders' own and the assistant's. The fixed t above may be
// made earlier, since it looks a text up when it is called.
beforeAll(() => {
  addTexts({ ar: () => ar, en: () => en });
  addTexts({ ar: () => askAr, en: () => askEn });
});

/**
 * Goes through the real parser, so the tests see what the app would. The cases are in the data: a
 * gap in the series, a negative rank, markup in a label, a total row without a name, and a source
 * that comes twice.
 */
const blocks = parseBlocks([
  { type: 'headline', text: 'Sales fell' },
  { type: 'tiles', tiles: [{ label: 'Sales', value: 1_250_000, unit: 'iqd', delta_pct: -9.96 }] },
  {
    type: 'ranking',
    unit: 'pcs',
    items: [
      { label: 'A <b>', value: 4 },
      { label: 'B', value: -8, sub: 'Basra' },
    ],
  },
  {
    type: 'chart',
    kind: 'line',
    unit: 'iqd',
    labels: ['Jan', 'Feb', 'Mar'],
    series: [{ name: 'All', values: [5e8, null, 6e8] }],
  },
  {
    type: 'table',
    truncated: true,
    columns: [
      { key: 'n', label: 'Name' },
      { key: 'v', label: 'Value' },
    ],
    rows: [{ n: 'Cardeva', v: 12345.5 }],
    total_row: { v: 12345.5 },
  },
  {
    type: 'sources',
    items: [{ source: 'alpha', freshness: '2026-03-01T21:30:00Z' }, { source: 'alpha' }, { source: 'moon' }],
  },
])!;
/**
 * For types that are in the blocks above; any other would pass the type check and then fail where
 * it is used.
 */
const blockAt = <Type extends AnswerBlock['type']>(type: Type) => blockOf(blocks, type)!;

test('figures by their units, and changes by their size', () => {
  // Days are rounded to whole ones, so 2.5 gives 3. Without a unit, grouping begins at 10,000:
  // 1234.567 stays 1234.57, which keeps a year like 2026 free of a comma.
  const said = (value: number, unit: AskUnit | null) => renderCopy(t, valueCopy(value, unit, 'en'));
  expect([
    said(2.5, 'days'),
    said(1234.567, null),
    said(-0.5, null),
    said(12345.678, null),
    said(99.54, 'pct'),
  ]).toEqual(['3 days', '1234.57', '−0.5', '12,345.68', '99.5%']);
  // Below 10 a change keeps one decimal, and the tone follows the rounded figure: 9.96 becomes 10
  // and loses its decimal, 9.94 stays 9.9, and -0.04 ends as a flat 0%.
  const chips = [9.96, 9.94, -0.04].map((pct) => deltaChip(pct, 'en'));
  expect(chips.map((chip) => [chip?.text, chip?.tone])).toEqual([
    ['+10%', 'up'],
    ['+9.9%', 'up'],
    ['0%', 'flat'],
  ]);
  // A tick has five signs at most, and the minus costs one: 31.5M fits, but the same below zero
  // has no room for the decimal and rounds to −32M.
  const ticks = [500_000_000, 1_018_000_000, 31_500_000, -31_500_000, 0, 0.25].map((tick) => axisText(tick, 'iqd'));
  expect(ticks).toEqual(['500M', '1.02B', '31.5M', '−32M', '0', '0.25']);
  // An empty name, a dash, a dash inside direction marks and null all count as no name.
  expect(['', '—', '\u2068—\u2069', null, 'Both'].map((first) => totalName(first, 'en'))).toEqual([
    ...Array.from({ length: 4 }, () => 'Total'),
    'Both',
  ]);
});

test('an answer as a text says all that the screen shows', () => {
  // The question is trimmed, gaps and the nameless total read as a dash, and the repeated source
  // is named once. Its time, 21:30 UTC, is said as 00:30 in Baghdad.
  const text = answerPlainText({ question: ' How? ', blocks, lang: 'en', t, now: NOW });
  expect(text).toBe(`How?

Sales fell

Sales: 1.3M (−10%)

1. A <b> · 4
2. B · −8 · Basra

All: Jan 500M, Feb —, Mar 600M

Name | Value
Cardeva | 12,345.5
— | 12,345.5
These are only the first rows.

Invoices · Company data · updated 00:30`);
  // Bars are measured by size, not by sign: -8 is the largest and fills its bar, and 4 gets half.
  expect(rankRows(blockAt('ranking'), 'en').map(({ pct, negative }) => [pct, negative])).toEqual([
    [50, false],
    [100, true],
  ]);
  // A day later the same freshness no longer falls on today, so the date replaces the time.
  expect(sourcesFooter(blockAt('sources'), 'en', t, NOW + 86_400_000)).toContain('updated 2 Mar');
});

test('rows, tasks and the next questions', () => {
  const { rows } = blockAt('table');
  // The first cell names the row, and the others follow with their column's label.
  expect(tableRowText(blockAt('table'), rows[0]!, 'en', t)).toBe('Cardeva — Value: 12,345.5');
  expect(rankItemText(blockAt('ranking'), blockAt('ranking').items[1]!, 2, 'en', t)).toBe('2. B · −8 · Basra');
  // A title adds the first figure when there are blocks, and is cut to 300 signs.
  expect([taskTitle(t, ' How? ', blocks, 'en'), taskTitle(t, 'x'.repeat(400), null, 'en').length]).toEqual([
    'How? · Sales 1.3M',
    300,
  ]);
  // Builds a finished question around the one field a test cares about.
  const question = (part: object) => parseQuestion({ id: 1, question: 'q', status: 'done', blocks: [], ...part })!;
  expect(followUpChips(question({}), 'en')[2]).toBe('Show it as a table');
  // The shared blocks, which already hold a table, leave two suggestions instead of three.
  expect(followUpChips({ ...question({}), blocks }, 'en')).toHaveLength(2);
  // Suggestions sent along replace the usual ones, and the first three are kept, whether plain or
  // by language.
  expect(followUpChips(question({ followups: ['a', { en: 'b' }, 'c', 'd', 'e'] }), 'en')).toEqual(['a', 'b', 'c']);
  // asking again for a file, in whichever language, wraps the question only once
  expect(askForFile(askForFile('Top  brands', 'xlsx', 'ar'), 'pptx', 'en')).toBe('As slides: Top brands');
});

test('the paper escapes what it is told, keeps its axis short and names the part for the whole', () => {
  // Markup stands in both the question and a rank's label, so escaping is checked for typed text
  // and for data.
  const html = answerPdfHtml({ question: '<img onerror>', title: null, blocks, lang: 'en', t, now: NOW, fonts: [] });
  expect(html).not.toMatch(/<img|A <b>/);
  expect(html).toContain('&lt;img onerror&gt;');
  expect(
    stripIsolates(html)
      .match(/class="ax" text-anchor="end"[^>]*>[^<]*/g)
      ?.map((tick) => tick.split('>')[1]),
  ).toContain('500M');
  expect(html).toContain('These are only the first rows.');
  // Named by the day in Baghdad, not the UTC day of NOW.
  expect(answerPdfName(NOW)).toBe('Tarvo-answer-2026-03-02.pdf');
});

test('a question from a row names the row, which its context does not', () => {
  // The report's own title adds nothing to its context, so it gives an empty start, as does a
  // missing label.
  const about = (key: string, label: string | null) =>
    rowToAskAbout({ kind: 'report', key, params: {} }, label, (copy) => renderCopy(t, copy));
  expect([about('hr', 'Karkh'), about('hr', t('founders.report_hr')), about('hr', null)]).toEqual(['Karkh: ', '', '']);
  expect(rowToAskAbout({ kind: 'alert', id: '1' }, 'Cardeva', String)).toBe('');
});
