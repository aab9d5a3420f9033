/*
 * Checks that the parsers of requests and of the bonus change take malformed bodies without
 * throwing, and pins what they put in place of unreadable values. It starts with the single-value
 * readers, then runs the body parsers over the same broken inputs, and ends with the rules of
 * particular records: which rows are dropped, which are kept with defaults, and how files are
 * ordered. The last group also covers what is derived from a bonus change, such as its Arabic
 * subject, its first items and its Baghdad time.
 */
import { describe, expect, it } from 'vitest';

import { arSubject, baghdadStamp, firstItems, parseBonusV2, pct } from '../../data/bonusV2';
import { figure, num, numOrNull, text } from '../../data/readers';
import { EMPTY_RQ, parseRqMe } from '../summary';
import { parseBonusDetail, parseBonusImpact, parseBonusPaper } from './bonusRecords';
import { parseConfBudget, parseConfDetail, parseConfOptions } from './confRecords';
import { parseFmsDetail, parseFmsOptions, parseFmsPaper } from './fmsRecords';
import { parseIncCheck, parseIncDetail, parseIncOptions, parseIncPaper, parseIncPerson } from './incRecords';

/**
 * Bodies of the wrong type, followed by a record whose fields are wrong: a text for a list, a
 * number for a list, and a null inside a list. The last one gets past a check of the outer shape
 * and so tests the nested readers.
 */
const NOTHING = [null, undefined, 'text', 7, [1], { lines: 'x', rows: [], files: {}, channels: 4, brands: [null] }];

describe('readers', () => {
  // An empty text and a blank one differ: '' is null for numOrNull, while '  ' is 0. Hexadecimal,
  // trailing words and values that overflow to infinity are not numbers here, though ' 1e3 ' is.
  it.each([
    // value, number, number or null, figure, text
    [3.5, 3.5, 3.5, 3.5, '3.5'],
    [' 1e3 ', 1000, 1000, 1000, ' 1e3 '],
    ['', 0, null, 0, ''],
    ['  ', 0, 0, 0, '  '],
    ['0x10', 0, null, null, '0x10'],
    ['12 IQD', 0, null, null, '12 IQD'],
    ['1e999', 0, null, null, '1e999'],
    [Number.NaN, 0, null, null, ''],
    [null, 0, null, null, ''],
    [true, 0, null, null, ''],
  ])('%j', (value, number, orNull, bonusFigure, words) => {
    expect([num(value), numOrNull(value), figure(value), text(value)]).toEqual([number, orNull, bonusFigure, words]);
  });
});

it.each([
  parseRqMe,
  parseFmsDetail,
  parseFmsOptions,
  parseFmsPaper,
  parseIncDetail,
  parseIncOptions,
  parseIncCheck,
  parseIncPerson,
  parseIncPaper,
  parseConfDetail,
  parseConfOptions,
  parseConfBudget,
  parseBonusDetail,
  parseBonusPaper,
  parseBonusImpact,
  parseBonusV2,
])('$name reads whatever came', (parse) => {
  // Only the absence of an exception is checked here; the values that come out are pinned in the
  // groups below.
  for (const body of NOTHING) expect(() => parse(body)).not.toThrow();
});

describe('the summary', () => {
  const row = { kind: 'fms', id: 42, status: 'pending', brand: 'Cardeva', month: '2026-03', total: 30, by: 'Layla' };

  it('is empty for anything but a record', () => {
    // toBe compares identity, so the shared EMPTY_RQ itself must come back, not an equal copy.
    for (const body of [null, [], 'x']) expect(parseRqMe(body)).toBe(EMPTY_RQ);
  });
  it('drops the rows that it cannot name, and keeps the others', () => {
    // One fault in each: an unknown kind, an unknown status, an empty id, and no record at all.
    // Unlike the detail parser, which reads an unknown status as pending, the summary drops such a
    // row.
    const bad = [{ ...row, kind: 'leave' }, { ...row, status: 'done' }, { ...row, id: '' }, null];
    const { waiting, mine, is_owner: isOwner } = parseRqMe({ waiting: [...bad, row, { ...row, id: 0 }], is_owner: 1 });
    // The numeric id 0 is a valid id and becomes '0', so rows must not be dropped by a plain
    // truthiness test on the raw id.
    expect(waiting.map(({ id }) => id)).toEqual(['42', '0']);
    // A missing list reads as empty, and `is_owner: 1` does not count as true.
    expect([mine, isOwner]).toEqual([[], false]);
  });
});

describe('requests', () => {
  it('reads the status of another app version as pending', () =>
    expect(parseFmsDetail({ status: 'cancelled' }).status).toBe('pending'));

  it('keeps lines that are partly readable, and tells no batches from none', () => {
    // The first line mixes readable and unreadable fields, and the second is null. Both must
    // survive, because a dropped line would shift or hide the ones after it.
    const { lines, previous } = parseFmsDetail({
      lines: [{ item_no: 7, asked: '12', approved: '', batches: [{}], stock: [{ qty: 3, sellable: 'no' }] }, null],
      previous: { status: 'x' },
    });
    // An empty `approved` stays null, which differs from 0 approved. The empty batch is kept with
    // a quantity of 0.
    expect(lines[0]).toMatchObject({ item_no: '7', asked: 12, approved: null, batches: [{ qty: 0, exp_date: null }] });
    // The text 'no' is not the boolean false, so the batch still reads as sellable.
    expect(lines[0]?.stock?.[0]).toMatchObject({ qty: 3, sellable: true, location: null });
    // Null batches mean that none were told; an empty list would mean that there are none.
    expect(lines[1]).toMatchObject({ item_no: '', batches: null, stock: null });
    expect(previous).toMatchObject({ status: 'pending', lines: [] });
  });

  it('orders the files of a conference by their place', () => {
    const { files, amount_iqd: amount } = parseConfDetail({
      amount_iqd: '2500000',
      files: [{ file_id: 'a', position: 5 }, { file_id: 'b' }, { position: 1 }, { file_id: 'd' }],
    });
    // A file without a position takes its place in the list as it was sent, counted from 1: 'b' is
    // second and gets 2, 'd' is fourth and gets 4. The third entry has no file_id and is dropped,
    // yet it still counts, or 'd' would get 3.
    expect(files.map(({ file_id: id, position }) => [id, position])).toEqual([
      ['b', 2],
      ['d', 4],
      ['a', 5],
    ]);
    expect(amount).toBe(2500000);
    expect([parseConfOptions({}).max_files, parseConfOptions({ max_files: 3 }).max_files]).toEqual([10, 3]);
  });

  // Each field fails in its own way: 'sales' is not a listed basis, the existing request has an
  // empty id, and an array is not a record.
  it('reads an incentive check without a basis or a request that it does not know', () =>
    expect(parseIncCheck({ basis: 'sales', existing: { id: '' }, last: [] })).toMatchObject({
      basis: null,
      existing: null,
      last: null,
    }));
});

describe('a bonus change', () => {
  const brand = (id: string, arabicName: string | null = null) => ({ id, name: id, arabic_name: arabicName });
  // parseBonusV2 may return null; failing here gives a clear message and leaves a non-null type
  // for the tests below.
  const change = (value: object) => parseBonusV2(value) ?? expect.fail('not read');

  it('has a row for each channel with a proposal', () => {
    // A null proposal leaves the channel out, but an empty text counts as a proposal of 0. The key
    // `other` is not a known channel.
    const rows = { invoice: { current: 5, proposed: null }, vendaro: { current: null, proposed: '' }, other: {} };
    expect(change({ rows }).rows).toEqual({ vendaro: { current: null, proposed: 0 } });
  });

  // The verb follows the rows: 7 to 5 is a decrease, rows that go both ways make it a change, and
  // a missing current value or no rows at all read as an increase. The noun and the joining of
  // names depend on whether there are one, two or more brands.
  it.each([
    [{ scope: 'all', brands: [brand('A', 'أ')], rows: { invoice: { proposed: 5 } } }, 'طلب رفع نسبة البونص لشركة أ'],
    [
      { brands: [brand('A'), brand('B')], rows: { invoice: { current: 7, proposed: 5 } } },
      'طلب تخفيض نسبة البونص لشركتي A وB',
    ],
    [
      {
        brands: [brand('A'), brand('B'), brand('C')],
        rows: { invoice: { current: 7, proposed: 5 }, vendaro: { current: 1, proposed: 2 } },
      },
      'طلب تغيير نسبة البونص للشركات A، B وC',
    ],
    [{ brands: [] }, 'طلب رفع نسبة البونص للشركات '],
    [{ scope: 'items', brands: [brand('A')] }, 'طلب رفع البونص على مواد مختارة من A'],
  ])('is named in Arabic: %#', (value, subject) => expect(arSubject(change(value))).toBe(subject));

  it('shows its first items, and counts the others', () => {
    const item = (id: string, name: string) => ({ brand_id: id, name });
    const items = [item('A', '1'), item('B', '4'), item('A', '2'), item('A', '3'), item('B', '5')];
    const { groups, more } = firstItems(change({ brands: [brand('A'), brand('B'), brand('C')], items }), 4);
    // Items are grouped in the order of the brands before the limit of 4 applies: A takes 1, 2 and
    // 3, B has room for 4 only, and 5 is counted in `more`. Brand C has no items and gets no
    // group.
    expect(groups.map((group) => group.items.map(({ name }) => name).join())).toEqual(['1,2,3', '4']);
    expect(more).toBe(1);
  });

  it('is dated in Baghdad', () => {
    // Baghdad is three hours ahead of UTC, so 22:30 on the last day of January falls on the first
    // of February.
    expect(baghdadStamp('2026-01-31T22:30:00Z')).toBe('2026-02-01 01:30');
    expect([baghdadStamp(null), baghdadStamp('soon'), pct(12.5), pct(10)]).toEqual(['', '', '12.5%', '10%']);
  });

  it('has an impact only for the channels that exist', () => {
    const { channels, verdict } = parseBonusImpact({ channels: [{ key: 'vendaro', sales: '5' }, { key: 'x' }, null] });
    expect(channels).toHaveLength(1);
    // An unreadable break-even stays null instead of 0, and a missing verdict reads as 'none'.
    expect([channels[0]?.sales, channels[0]?.breakeven_pct, verdict]).toEqual([5, null, 'none']);
  });
});
