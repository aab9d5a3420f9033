/*
 * Checks the studio's view models and helpers on replies that go through the real parsers, in
 * English and at a fixed moment. The rows and the answer at the top are shared by several tests
 * and are only read. That answer has no counts, so the expected figures come from its four rows.
 * The texts have to be lent first, because some tests compare finished wording.
 */
import { beforeAll, expect, test } from 'vitest';

import { MIB } from '@/core/format/formatBytes';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { linkAt } from '../desk/signedLinks';
import { designerCardVM } from './designerCardVM';
import { pendingItems } from './pendingVM';
import { safeName } from './saveFiles';
import { parsePending, parseStudioDetail } from './studioAnswers';
import { studioLink } from './studioFiles';
import { addFinalFiles } from './studioWrites';

beforeAll(() => lendTexts());

/**
 * This is noon in Baghdad, so 10 March is the current day there as well as in UTC.
 */
const english = () => viewContext(Date.parse('2026-03-10T09:00:00Z'), 'en');
/**
 * `soon` is no known urgency, and the parser turns it into `has_time`. One row is therefore
 * overdue and three have time.
 */
const rowsOfDay = ['a', 'b', 'c', 'd'].map((key) => ({
  id: key,
  status: 'accepted',
  urgency: key === 'a' ? 'overdue' : 'soon',
  due_date: '2026-03-12',
}));
/**
 * Only `c` is listed as a revision, though its status is the same as that of the others.
 */
const answer = parsePending({ items: rowsOfDay, revisions: rowsOfDay.slice(2, 3) })!;

test('a day has "nothing" only once every page is there', () => {
  // No row falls due on 1 April, so the two results differ by `isWhole` alone.
  const keysOf = (isWhole: boolean) =>
    pendingItems(english(), answer, answer.items, { brand: null, stage: null, day: '2026-04-01' }, isWhole).map(
      ({ key }) => key,
    );
  expect([keysOf(false), keysOf(true)]).toEqual([[], ['empty']]);
});

test('a list of an earlier day calls late what has become late since', () => {
  // No urgency is given, so all three rows are parsed as `has_time`. The expected sections can
  // only come from `onDay`, which needs `today` to be null.
  const rows = ['2026-03-09', '2026-03-10', '2026-03-11'].map((due_date) => ({ id: due_date, status: '', due_date }));
  const old = { ...parsePending({ items: rows })!, today: null };
  const items = pendingItems(english(), old, old.items, { brand: null, stage: null, day: null }, true);
  expect(items.map(({ key }) => key).join(' ')).toBe(
    's:overdue 2026-03-09 s:due_today 2026-03-10 s:has_time 2026-03-11',
  );
});

test('Today lists changes first and each request once', () => {
  // `c` comes first as the revision, `a` and `b` fill the limit of three, and `d` falls off. The
  // overdue `a` makes the headline, which leaves the pile of 3.
  expect(designerCardVM(english(), answer)).toMatchObject({
    headline: '1 design is overdue',
    piles: [{ value: '3' }],
    rows: [{ key: 'c', revision: true }, { key: 'a' }, { key: 'b' }],
  });
});

// The clock stands at 09:00:00, so a link with 21 seconds left is still used and one with 19 is
// not. A missing expiry is treated unlike null, and a removed file has no link at all.
test.each([
  [{ expires_at: null }, true, 'open'],
  [{ expires_at: '2026-03-10T09:00:21Z' }, true, 'open'],
  [{ expires_at: '2026-03-10T09:00:19Z' }, true, 'refetch'],
  [{}, true, 'refetch'],
  [{ expires_at: null }, false, 'refetch'],
  [{ file_removed: true }, false, undefined],
])('a file %j, fresh: %s, is "%s"', (more, fresh, kind) => {
  const [file] = parseStudioDetail({
    request: rowsOfDay[0],
    attachments: [{ url: 'https://s', ...more }],
  })!.attachments;
  expect(linkAt(studioLink(file!, fresh), english().now)?.kind).toBe(kind);
});

test('a saved file gets a name that is no folder', () => {
  // Each run of other characters becomes one underscore, so the slash is gone while the dots may
  // stay.
  expect(['..', '', '../a b.pdf'].map(safeName)).toEqual(['file', 'file', '.._a_b.pdf']);
});

test('of the picked files the good ones are kept, and the size is what is told', () => {
  // Exactly 50 MiB passes and one byte more does not. The text file is dropped too, yet the
  // message has to name the size.
  const picked = (
    [
      ['image/png', 50 * MIB],
      ['image/png', 50 * MIB + 1],
      ['text/plain', 1],
    ] as const
  ).map(([mime, size]) => ({ uri: '', name: '', mime, size }));
  expect(addFinalFiles(english(), [], picked, () => 'k')).toMatchObject({
    files: [{ size: 50 * MIB }],
    error: expect.stringContaining('50 MB'),
  });
});
