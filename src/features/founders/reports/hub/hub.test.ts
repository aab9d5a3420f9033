/*
 * Sends made-up hub bodies through parseHub and hubVM and checks the rows that come out. rowOf
 * wraps one entry in a body, finds its row and renders the sub line to plain text, so the table
 * compares the words a reader would see. The tests after it cover zero figures in both languages,
 * the choice between badge and spark, the spark's color, and the rows shown before an answer.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { i18n, type Language, type Translate } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { renderCopy } from '../../copy/copy';
import { HUB_KEYS, type ReportKey } from '../../report-wire/reportKeys';
import { parseHub } from './parse';
import { hubVM } from './view';

beforeAll(() => lendTexts());

const rowOf = (key: ReportKey, entry: object, lang: Language = 'en') => {
  // The tested key is sent twice, and the later entry must win: a headline with runout 1 would
  // otherwise leak into the stock case. The entry 'Sales' differs from a known key by its capital
  // letter.
  const hub = parseHub({ reports: [{ key, headline: { runout: 1 } }, { key, ...entry }, { key: 'Sales' }] });
  const row = hubVM(hub, lang)
    .flatMap(({ rows }) => rows)
    .find((each) => each.key === key)!;
  const t = i18n.getFixedT(lang) as Translate;
  return { ...row, sub: row.sub && stripIsolates(renderCopy(t, row.sub)) };
};

// The text '5' is not a figure, so the second store drops out of the sales line. A total without a
// pharmacies count gives no line, and a blank class name counts as missing.
test.each<[ReportKey, object, string | null]>([
  ['sales', { store10_iqd: 734e6, store20_iqd: '5' }, 'Baghdad 734M'],
  ['pharmacies', { active: 239, stopped: 1 }, '239 pharmacies order · one stopped'],
  ['vendaro_top', { pharmacies: 37, total_iqd: 48.6e6 }, '37 pharmacies over 3M · 48.6M IQD'],
  ['vendaro_top', { total_iqd: 48.6e6 }, null],
  ['market', { class_name: ' ' }, null],
  ['market', { class_name: 'Antacids' }, 'Antacids: no brand of ours is linked'],
  ['market', { class_name: 'Antacids', our_share_pct: 42, our_rank: 1 }, 'Antacids: 42% ours · no. 1'],
  ['targets', { pct: 91, period: { rule: 'last_quarter', from: '2026-07-01' } }, '91% of the target of Q3 2026'],
  ['stock', { runout: 4, expiry: 1 }, '4 items run out · one to sell soon'],
  ['field', { done_pct: 68 }, '68% of the visits done'],
  ['hr', { staff: 22, on_leave: 1 }, '22 employees · one on leave today'],
  ['debts', { owed_iqd: 489e6, over90_pct: 3 }, '489M IQD owed · 3% late by over 90 days'],
])('%s %o: %s', (key, headline, sub) => expect(rowOf(key, { headline }).sub).toBe(sub));

test('nothing is said in a raw key, in either language', () => {
  const zero = { active: 0, stopped: 0, pharmacies: 0, runout: 0, expiry: 0, flags: 0, staff: 0, on_leave: 0 };
  // A report with none of these figures has a null sub, which becomes empty text so that the check
  // still gets a string.
  for (const lang of ['ar', 'en'] as const)
    for (const key of HUB_KEYS) expect(rowOf(key, { headline: zero }, lang).sub ?? '').not.toContain('founders.');
});

test('a count takes the place of the line, and a fall makes it red', () => {
  // The 'x' drops out and leaves two values, just enough for a line.
  const spark = [5, 'x', 6];
  expect(rowOf('stock', { spark, badge: 3 })).toMatchObject({ badge: { text: '3', tone: 'bad' }, spark: null });
  expect(rowOf('stock', { spark, badge: 0 })).toMatchObject({ badge: null, spark: { values: [5, 6] } });
  const sales = (headline: object) => rowOf('sales', { spark, headline });
  // Zero counts as a present figure, so the change against last year wins and the -4 is not looked
  // at. Without it the -4 decides, and the line turns red.
  expect(sales({ store10_vs_ly_pct: 0, store10_vs_prev_pct: -4 }).spark?.color).toBe('#1B6443');
  expect(sales({ store10_vs_prev_pct: -4 }).spark?.color).toBe('#A8030E');
});

test('the reports stand there before the first answer', () => {
  const rows = hubVM(null, 'en').flatMap((group) => group.rows);
  expect(rows.map(({ key }) => key)).toEqual(HUB_KEYS);
  expect(rows.find(({ key }) => key === 'targets')?.period).toEqual({ key: 'founders.period_last_quarter' });
});
