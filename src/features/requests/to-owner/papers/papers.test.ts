import { describe, expect, it } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';

import { parseBonusPaper } from '../data/bonusRecords';
import { parseFmsPaper } from '../data/fmsRecords';
import { parseIncPaper } from '../data/incRecords';
import { bonusV2PaperHtml } from './bonusLetter';
import { bonusPaperHtml } from './bonusPaper';
import { arMonth, fmsPaperHtml } from './fmsPaper';
import { incentivePaperHtml } from './incentivePaper';
import { paperFileName, timeText } from './paperParts';

const NOW = '2026-03-04T13:05:09';
const IMAGE = 'data:image/png;base64,AAAA';
const UNSIGNED = 'بدون توقيع محفوظ';
const ATTACK = '<img src=x onerror=alert(1)>';
const base = { number: 'RQ/2026/12', approver: 'باسم جواد', signature: IMAGE };

/** The text of each cell, a line for each row of the tables. */
const rowsOf = (html: string): string[] =>
  [...html.matchAll(/<tr[^>]*>(.*?)<\/tr>/gs)].map(([, row = '']) =>
    [...row.matchAll(/<t[hd][^>]*>(.*?)<\/t[hd]>/gs)]
      .map(([, cell = '']) => stripIsolates(cell.replace(/<[^>]+>/g, '')))
      .join('|'),
  );
const changedRows = (html: string): number => html.split('<tr class="changed">').length - 1;

it('names the file by the number of the paper', () =>
  expect([base.number, '', 'طلب 7'].map(paperFileName)).toEqual(['RQ_2026_12.pdf', 'paper.pdf', '_7.pdf']));

it.each([
  ['2026-03-04T10:22:33', '04/03/2026 10:22'],
  ['2026-03-04T22:22:33Z', '05/03/2026 01:22'],
  ['2026-03-04', '04/03/2026'],
  [null, ''],
])('signs %s at %s, by the clock in Baghdad', (value, shown) => expect(timeText(value)).toBe(shown));

describe('free samples', () => {
  const batch = (name: string, qty: number) => ({ store_no: 10, batch_no: name, exp_date: '2027-05-31', qty });
  const lines = [
    { item_no: '1', name: 'Cardeva 5', asked: 30, approved: 25, batches: [batch('A1', 20), batch('A2', 5)] },
    { item_no: '2', name: 'Cardeva 10', asked: 10, approved: 0, batches: [] },
    { item_no: '3', name: 'Gel', asked: 4, approved: 4, batches: [batch('G', 4)] },
  ];
  const paper = (request: object) => fmsPaperHtml(parseFmsPaper({ ...base, request }), NOW);

  it('list each batch, and mark what was struck out', () => {
    const html = paper({ by: ATTACK, month: '2026-03', lines });
    expect(rowsOf(html).slice(5)).toEqual([
      '1|Cardeva 5|A1|05/2027|30|20',
      '2|Cardeva 5|A2|05/2027||5',
      '3|Cardeva 10|—|—|10|0',
      '4|Gel|G|05/2027|4|4',
      '|المجموع|||44|29',
    ]);
    expect(changedRows(html)).toBe(1);
    expect(html).not.toContain('<img src=x');
    expect([arMonth('2026-03-01'), arMonth('x')]).toEqual(['مارس 2026', '']);
  });

  it('print their number on every sheet as text, whatever it holds', () => {
    const html = fmsPaperHtml(parseFmsPaper({ number: `"}</style>${ATTACK}` }), NOW);
    expect(html).toMatch(/content:"\\22 \\7d \\3c \/style[^"<]*" counter\(page\)/);
    expect(html).not.toContain('<img src=x');
  });

  it('take no picture from the network', () => {
    const html = fmsPaperHtml(parseFmsPaper({ ...base, signature: 'https://example.com/s.png' }), NOW);
    expect(html).toContain(UNSIGNED);
    expect(html).not.toContain('example.com');
  });
});

describe('an incentive', () => {
  const line = (name: string, amount: number, rule = amount) => ({
    name,
    amount,
    rule_amount: rule,
    days_worked: 60,
    days_in_quarter: 90,
  });
  const paper = (request: object) => incentivePaperHtml(parseIncPaper({ ...base, request }), NOW);

  it('adds up what was approved, and marks what the owner changed', () => {
    const html = paper({ quarter: 1, year: 2026, pct: 0.125, total: 9, lines: [line('أ', 300000), line('ب', 5, 7)] });
    expect(changedRows(html)).toBe(1);
    expect(rowsOf(html).slice(2)).toEqual([
      'إجمالي الحافز (0.125%)|300,005 د.ع',
      'ت|الاسم|العنوان الوظيفي|أيام العمل|الحافز (د.ع)',
      '1|أ||60/90|300,000',
      '2|ب||60/90|5',
      '|المجموع|||300,005',
    ]);
  });

  it.each([
    ['no lines', [], '5,000'],
    ['nothing for anybody', [line('أ', 0, 7)], '0'],
  ])('with %s shows %s', (_, lines, total) =>
    expect(rowsOf(paper({ quarter: 5, total: 5000, lines })).at(-1)).toBe(`|المجموع|||${total}`),
  );
});

describe('a bonus change', () => {
  const request = { by: 'ليلى', item: 'Gel', current_pct: 5, proposed_pct: 7.5, decided_by: 'باسم' };

  it('of one item has a table', () => {
    const rows = (more: object) =>
      rowsOf(bonusPaperHtml(parseBonusPaper({ ...base, request: { ...request, ...more } }), NOW)).slice(6);
    expect(rows({})).toEqual(['البونص الموافق عليه|7.5%']);
    expect(rows({ approved_pct: 6, applies_on: 'other', starts_on: '2026-04-01' })).toEqual([
      'البونص الموافق عليه|6%',
      'يُطبّق على|other',
      'يبدأ من|01/04/2026',
    ]);
  });

  const brands = ['A', 'B', 'C'].map((id) => ({ id, name: id, arabic_name: null }));
  const letter = (v2: object, more: object = {}, record: object = {}) =>
    bonusV2PaperHtml(parseBonusPaper({ ...base, ...record, request: { ...request, ...more, v2 } }));

  it.each([
    [1, 'جميع مواد الشركة<'],
    [2, 'جميع مواد الشركتين<'],
    [3, 'جميع مواد الشركات<'],
  ])('of %d whole brands has a letter', (count, words) =>
    expect(letter({ brands: brands.slice(0, count) })).toContain(words),
  );

  it('lists the chosen items by brand, and when it begins', () => {
    const items = [{ brand_id: 'B', name: ATTACK }];
    const html = letter(
      { scope: 'items', brands, items, rows: { invoice: { current: null, proposed: 5 } } },
      { starts_on: '2026-04-01', reason: 'سطر\nثانٍ\n\n\nفقرة' },
    );
    expect(rowsOf(html)).toEqual([
      'البند|البونص الحالي|البونص المقترح',
      'الطلبيات المباشرة|لا يوجد|5%',
      '#|المادة',
      '1|&lt;img src=x onerror=alert(1)&gt;',
    ]);
    expect(html.match(/class="text"/g)).toHaveLength(2);
    expect(html).toContain('يبدأ من');
    expect(letter({ brands })).not.toContain('يبدأ من');
  });

  it('names who asked and who approved, as well as it knows', () => {
    const names = (record: object) =>
      [...letter({}, {}, record).matchAll(/class="who">([^<]*)/g)].map(([, name]) => name);
    expect(names({ approver: null })).toEqual(['ليلى', 'باسم']);
    expect(names({ requester: { name: 'ليلى سامي' }, approver_full: 'باسم جواد كاظم' })).toEqual([
      'ليلى سامي',
      'باسم جواد كاظم',
    ]);
  });
});
