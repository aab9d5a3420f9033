/*
 * Pins down the rules of time for the posts: which section a post falls into, which span a week
 * asks for, and how the look back gets shorter. No server or screen is needed, since the day, the
 * clock and the loader are passed in.
 */
import { expect, test } from 'vitest';

import type { Load } from '../../data/readPages';
import { parsePost } from '../../data/socialPost';
import { postsRead } from '../../links';
import { NO_FILTERS, postsQuery, readPast } from './postFilters';
import { sectionOf } from './postsItems';

/**
 * Its week runs from Sunday the 1st to Saturday the 7th.
 */
const TUESDAY = '2026-03-03';

// The clock stands at 09:00 UTC, noon at +03:00. A post of 11:44 is 16 minutes late and overdue;
// one of 11:46 is 14 minutes late and still under today.
test.each([
  ['failed', '02T23:59', 'failed'],
  ['failed', '03T00:00', 'today'],
  ['publishing', '02T20:00', 'overdue'],
  ['scheduled', '03T11:44', 'overdue'],
  ['scheduled', '03T11:46', 'today'],
  ['scheduled', '04T00:30', 'tomorrow'],
  ['scheduled', '07T23:00', 'week'],
  ['scheduled', '08T01:00', 'later'],
])('at noon on Tuesday the 3rd, a %s post of %s stands under %s', (status, at, section) => {
  const post = parsePost({ id: 'p', status, scheduled_at: `2026-03-${at}:00+03:00` })!;
  expect(sectionOf(post, TUESDAY, Date.parse('2026-03-03T09:00:00Z'))).toBe(section);
});

test('a week runs from Sunday to Saturday in Baghdad', () => {
  expect(
    postsRead(postsQuery({ ...NO_FILTERS, statuses: ['scheduled', 'failed'], period: 'week' }, '  ', TUESDAY)),
  ).toBe(
    '/social/posts?status=scheduled,failed&from=2026-02-28T21%3A00%3A00.000Z&to=2026-03-07T21%3A00%3A00.000Z&limit=50',
  );
});

// The long window starts in January in UTC and gets a new cursor each time, so it is cut after
// three pages. The short one gets `same` twice and ends after two: five reads, with the repeated
// post kept once.
test('a look back that is cut takes a shorter window, and a cursor that comes again ends it', async () => {
  let reads = 0;
  const load: Load = async (path) => {
    const body = {
      items: [{ id: 'p', status: 'published' }],
      next_cursor: path.includes('from=2026-01') ? `c${reads}` : 'same',
    };
    reads++;
    return { kind: 'fresh', body, receivedAt: '' };
  };
  expect(await readPast(load, {}, TUESDAY)).toMatchObject({ days: 7, truncated: false, rows: [{ id: 'p' }] });
  expect(reads).toBe(5);
});
