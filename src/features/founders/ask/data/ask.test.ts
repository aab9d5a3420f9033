/*
 * Checks the readers of what the server sends, and the rules for what is sent back: answers,
 * questions, the focus, labels, waiting and failures. Most cases start from a small valid value
 * and break one part of it, so a null in an expectation points at that part. Several expectations
 * are lists that follow the order of their inputs, and a new case has to go into both at the same
 * place.
 */
import { expect, test } from 'vitest';

import { failureOf } from '@/core/feature/failureOf';
import { BffError } from '@/core/net/BffError';

import { labelIn, parseContext, pollDelay } from '../wire';
import { type BlockOf, parseBlock, parseBlocks } from './answer';
import { focusParam, focusRequest, parseAskOptions, parseFocusParam, toggleItem, withSource } from './focus';
import { parseBudget, parseQuestion, parseThread } from './question';
import { sendFailure } from './sendFailure';

/**
 * Valid as it stands, with one value more than labels and a gap among them. `part` replaces whole
 * fields.
 */
const chart = (part: object) =>
  parseBlock({ type: 'chart', kind: 'line', labels: ['a', 2], series: [{ name: 's', values: [1, null, 3] }], ...part });

test('a broken part of an answer is left out, and the rest keeps its order and its limits', () => {
  // Given in another order than the shown one, with the sources first and the headline near the
  // end, so that sorting is really tested.
  const blocks = parseBlocks([
    { type: 'sources', items: [{ source: 'alpha', freshness: 'never' }, {}] },
    { type: 'poem', text: 'x' },
    ...['one\ntwo', 'b', 'c', 'd'].map((text) => ({ type: 'note', text })),
    {
      type: 'files',
      items: [
        { export_id: 7, format: 'xlsx' },
        { export_id: 'f', format: 'XLSX' },
      ],
    },
    { type: 'headline', text: ` a \n\n ${'b'.repeat(300)}` },
    { type: 'tiles', tiles: [{ label: 'no unit', value: 1 }] },
  ]);
  // The unknown type and the tiles without a usable tile are gone, and the fourth note is over the
  // limit.
  expect(blocks?.map(({ type }) => type)).toEqual(['headline', 'note', 'note', 'note', 'files', 'sources']);
  // "a", a space, 237 letters and the ellipsis make 240. The line breaks between have become one
  // space.
  expect(blocks?.[0]).toEqual({ type: 'headline', text: `a ${'b'.repeat(237)}…` });
  expect(blocks?.[1]).toEqual({ type: 'note', text: 'one' });
  // A number is taken as an id and becomes text. As arrays must match in length here, this also
  // shows that the file with "XLSX" is gone.
  expect(blocks?.[4]).toMatchObject({ items: [{ export_id: '7' }] });
  expect([parseBlocks(null), parseBlocks([{}])]).toEqual([null, []]);
});

test('a chart has a value for each label, and a table what its columns name', () => {
  expect(chart({})).toMatchObject({ labels: ['a', '2'], series: [{ values: [1, null] }] });
  // In turn: too many labels, none at all, an unknown kind, and one value for two labels, which
  // leaves the chart without a series.
  const broken = [
    { labels: Array(97).fill('x') },
    { labels: [] },
    { kind: 'pie' },
    { series: [{ name: 's', values: [1] }] },
  ];
  expect(broken.map(chart)).toEqual([null, null, null, null]);
  // Two labels have the places 0 and 1, so of these only 1 can be highlighted.
  expect([2.5, -1, 2, 1].map((at) => (chart({ highlight_index: at }) as BlockOf<'chart'>).highlight_index)).toEqual([
    null,
    null,
    null,
    1,
  ]);
  // "constructor" is a name that plain objects inherit, which makes it a hard key for reading
  // cells. The second column has no label and is dropped.
  const table = parseBlock({
    type: 'table',
    columns: [{ key: 'constructor', label: { ar: 'اسم' }, align: 'right' }, { key: 'n' }],
    rows: [{ other: 1 }, ...Array.from({ length: 51 }, (_, n) => ({ constructor: n }))],
  }) as BlockOf<'table'>;
  // 51 rows have a cell for the column and 50 are kept, so the table is marked as cut although the
  // input does not say so.
  expect([table.columns[0]?.align, table.rows.length, table.truncated]).toEqual(['end', 50, true]);
  const change = (a: number, b: number) =>
    (parseBlock({ type: 'compare', a: { label: 'a', value: a }, b: { label: 'b', value: b } }) as BlockOf<'compare'>)
      .delta_pct;
  // From 100 to 150 is +50 percent, from 0 there is none, and from -100 to 150 is +250, with the
  // sign of the rise.
  expect([change(150, 100), change(1, 0), change(150, -100)]).toEqual([50, null, 250]);
});

test('a question needs a known status, and has an error only when it came to nothing', () => {
  const question = (part: object) => parseQuestion({ question_id: 5, question: ' x ', status: 'done', ...part });
  expect(question({})).toMatchObject({ id: '5', question: 'x', blocks: null, error: null });
  // An `id` that cannot be read drops the question, even though `question_id` is there.
  expect([question({ status: 'thinking' }), question({ id: {} }), question({ question: ' ' })]).toEqual([
    null,
    null,
    null,
  ]);
  const errors = [
    { status: 'failed', error: { code: 'timeout' } },
    { status: 'failed' },
    { status: 'refused', error: 'odd' },
    { status: 'done', error: 'timeout' },
  ];
  // A failure without a readable code gets one from its status, while a question that is done has
  // no error even if one was sent.
  expect(errors.map((part) => question(part)?.error)).toEqual(['timeout', 'engine_failed', 'budget_reached', null]);
  expect(parseThread({ id: 't', questions: [{}, { id: 1, question: 'q', status: 'done' }] })?.questions).toHaveLength(
    1,
  );
  // A thread needs its list of questions. For a budget, `blocked` is enough, but a count alone is
  // not.
  expect([parseThread({ id: 't' }), parseBudget({ questions: 3 }), parseBudget({ blocked: true })?.blocked]).toEqual([
    null,
    null,
    true,
  ]);
});

/**
 * The first brand has a key for the channel and items written differently by each source; the
 * second has only a name, for the fallback.
 */
const BRANDS = parseAskOptions({
  brands: [
    {
      brand_id: 'b1',
      name: 'Cardeva',
      vendaro_key: 'card',
      vendaro_items: [' C5 ', ' '],
      alpha_items: [{ name: ' C 5 ' }],
    },
    { brand_id: 'b2', name: 'Gastera' },
    { brand_id: 3, name: 'x' },
  ],
});

test('a focus names the brand and its products as its source does', () => {
  const focus = { source: 'vendaro', brandId: 'b1', items: [' C5 '] } as const;
  // The channel gets its own key for the brand, and the item with its blanks untouched.
  expect(focusRequest(focus, BRANDS)).toEqual({ source: 'vendaro', brand: 'card', items: [' C5 '] });
  const erp = withSource(focus, 'alpha', BRANDS);
  // The other source does not offer ' C5 ', so the item is dropped and the field is left out of
  // the request.
  expect(focusRequest(erp, BRANDS)).toEqual({ source: 'alpha', brand: 'Cardeva' });
  expect(focusRequest({ ...focus, brandId: 'b2', items: [] }, BRANDS)).toMatchObject({ brand: 'Gastera' });
  // A brand that is not in the list adds nothing, and an empty request is null.
  expect(focusRequest({ source: null, brandId: 'gone', items: [] }, BRANDS)).toBeNull();

  const full = { ...focus, items: ['1', '2', '3', '4', '5', '6'] };
  // A seventh item changes nothing, but one that was chosen can still be taken out of a full
  // focus.
  expect([toggleItem(full, '7'), toggleItem(full, '6').items.length]).toEqual([full, 5]);
  expect(parseFocusParam(focusParam(full))).toEqual(full);
  // Each part is read on its own: an unknown source becomes null, and the one good item stays.
  expect(parseFocusParam('{"s":"ALPHA","i":["",1,"a"]}')).toEqual({ source: null, brandId: null, items: ['a'] });
  expect(parseFocusParam('{oh').items).toEqual([]);
});

test('the wire: labels, contexts and waiting', () => {
  // A label without a text in the wanted language falls back to the other one.
  expect([labelIn({ kind: 'bi', en: 'x', ar: null }, 'ar'), labelIn(null, 'en')]).toEqual(['x', '']);
  expect(parseContext('{"kind":"report","key":"hr","params":{"a":"","b":2}}')).toEqual({
    kind: 'report',
    key: 'hr',
    params: { a: '' },
  });
  expect([parseContext('no json'), parseContext({ kind: 'alert' }), parseContext({ kind: 'other', id: '1' })]).toEqual([
    null,
    null,
    null,
  ]);
  // Asking starts at 1000, has slowed to 3000 shortly before 90,000, and stops there even if the
  // question is still running.
  expect([
    pollDelay(null, 0),
    pollDelay('done', 0),
    pollDelay('running', 89_999),
    pollDelay('running', 90_000),
  ]).toEqual([1000, false, 3000, false]);
});

test('why a question was not taken', () => {
  const http = (status: number, code = `http_${status}`, details = {}) =>
    new BffError({ kind: 'http', status, code, details });
  // The code goes before the status: a 422 that names the budget counts as one, a bare 422 as a
  // question that is too long.
  const kinds = [
    http(402, 'x', { budget: { blocked: true } }),
    http(422, 'budget_reached'),
    http(422),
    http(503),
    new BffError({ kind: 'timeout', code: 'timeout' }),
    http(500),
    new Error('unreadable'),
  ].map((error) => sendFailure(failureOf(error)).kind);
  expect(kinds).toEqual(['budget', 'budget', 'too_long', 'unavailable', 'offline', 'failed', 'failed']);
});
