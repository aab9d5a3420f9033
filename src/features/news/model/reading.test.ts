/*
 * Runs the news model through small fixtures from parsing to calendar, with the clock fixed at
 * NOW, which is noon in Baghdad on 4 March 2026. Posts come from `postOf`, so they pass through
 * `parsePost` before any other function sees them. The feed is reduced to one line of ids and the
 * calendar to an object in memory, so order and state can be compared directly.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { localNewsRows, withLocal } from '../data/localPosts';
import { mayCancel, mayPost, mayUpdate, newsServed } from '../data/newsBootstrap';
import { parsePost, startsAtMs } from '../data/post';
import { BOOT, meetingAt, NOW, postOf, queued } from '../testing/samples';
import { addToCalendar, meetingEvent, openInCalendar } from './calendar';
import { detailVM } from './detailVM';
import { companyCells, feedGroups, visiblePosts } from './feedVM';
import { audienceName, byline } from './words';

// The expected English phrases, such as 'A and 2 more teams', come from texts looked up through
// the context, so they have to be lent before any test runs.
beforeAll(() => lendTexts());
const ctx = () => viewContext(NOW, 'en');

// The flag '*' is no wildcard: `mayPost` wants 'news.post' itself, which BOOT has.
test('news needs its collection and the very flag', () => {
  expect(newsServed({ ...BOOT, served_collections: null })).toBe(false);
  expect([mayPost(BOOT), mayPost({ ...BOOT, flags: ['*'] })]).toEqual([true, false]);
  // Gives the pair [may update, may cancel]. BOOT supports both mutations, so only the fields of
  // the post decide.
  const mayChange = (fields: object) =>
    [mayUpdate, mayCancel].map((may) => may(BOOT, postOf({ can_edit: true, ...fields })));
  expect([{}, { can_edit: false }, { status: 'cancelled' }].map(mayChange)).toEqual([
    [true, true],
    [false, false],
    [false, false],
  ]);
});

// The fixture was parsed once already, so parsing it again must change nothing, though '10:00:00'
// was cut to '10:00' and the phone was reduced to its digits.
test('a post parses to itself, and a start that cannot be read is none', () => {
  const post = postOf({ ...meetingAt('2026-03-05', '10:00:00'), attachments: ['f1'], contact: { phone: '+964 770' } });
  expect(parsePost(post)).toEqual(post);
  expect([post.meeting?.start_time, post.contact?.phone]).toEqual(['10:00', '964770']);
  // The second value is the very last instant a Date can hold, so it does parse, and still has to
  // count as no start.
  expect(['soon', '+275760-09-13T00:00:00Z'].map((starts_at) => startsAtMs({ ...post, starts_at }))).toEqual([
    null,
    null,
  ]);
});

test('only a change that is on its way shows', () => {
  const post = postOf({ ...meetingAt('2026-03-05', '10:00'), starts_at: '2026-03-05T07:00:00Z' });
  // Queues one change to post 'p' that moves the meeting to 6 March, and gives the post as seen
  // with that change laid over it.
  const under = (type: string, status: 'pending' | 'conflict') =>
    withLocal(post, localNewsRows([queued(type, status, { id: 'p', ...meetingAt('2026-03-06', '10:00') })])).post;
  // The body carries no `starts_at`, so the new start must follow from the meeting: 10:00 in
  // Baghdad is 07:00 UTC.
  expect(startsAtMs(under('news.update', 'pending'))).toBe(Date.parse('2026-03-06T07:00:00Z'));
  // A change in conflict leaves the post as the server gave it.
  expect([under('news.cancel', 'pending').status, under('news.cancel', 'conflict')]).toEqual(['cancelled', post]);
});

test('the feed groups, hides what was taken back, and knows what was read here', () => {
  const posts = [
    postOf({ id: 'past', ...meetingAt('2026-03-04', '11:59') }),
    postOf({ id: 'later', ...meetingAt('2026-03-09', '08:00') }),
    postOf({ id: 'now', ...meetingAt('2026-03-04', '12:00') }),
    postOf({ id: 'withdrawn', status: 'cancelled' }),
    postOf({ id: 'own', status: 'cancelled', is_author: true }),
    postOf({ id: 'archived', status: 'archived' }),
  ];
  // At NOW the meeting of 12:00 is still to come, while the one of 11:59 on the same day is past.
  const groups = feedGroups(visiblePosts(posts, []), NOW);
  // Even a failed `mark_read` counts as read on this device, so 'later' gets no star below.
  const outbox = [queued('news.mark_read', 'failed', { ids: ['later'] })];
  const lines = (limit: number) =>
    companyCells(ctx(), { groups, outbox, boot: BOOT, limit })
      .map((cell) => (cell.kind === 'news' ? cell.row.id + (cell.row.unread ? '*' : '') : cell.kind))
      .join(' ');
  expect(lines(9)).toBe('group now* later group own group past* note');
  // The limit counts posts and not headings, and the closing note is missing when posts were left
  // out.
  expect([lines(2), lines(0)]).toEqual(['group now* later', '']);
});

test('bylines go by the days of Baghdad, and audiences count the others', () => {
  // 22:30 UTC on 2 March is 01:30 on 3 March in Baghdad, hence yesterday; by UTC days it would be
  // two days ago.
  expect(stripIsolates(byline(ctx(), BOOT.employee, '2026-03-02T22:30:00Z') ?? '')).toBe('Omar · yesterday 01:30');
  const teams = (...ids: string[]) => stripIsolates(audienceName(ctx(), { type: 'team', ids }) ?? 'none');
  expect([teams(), teams('A'), teams('A', 'B', 'C')]).toEqual(['none', 'A', 'A and 2 more teams']);
});

test('a cancelled meeting shows its link without a target, and its files to its author alone', () => {
  const post = postOf({ ...meetingAt('2026-03-05', '10:00', { link: 'meet.example/a' }), attachments: ['f1'] });
  const vm = (change: object) => detailVM(ctx(), { ...post, ...change }, { boot: BOOT, inCalendar: true });
  // The empty object stands for the time row and matches whatever it holds, but the list must
  // still have exactly two rows.
  expect(vm({})).toMatchObject({ calendar: 'in_calendar', info: [{}, { url: 'https://meet.example/a' }] });
  expect(vm({ status: 'cancelled' })).toMatchObject({ calendar: 'remove', info: [{}, { url: null }], attachments: [] });
  expect(vm({ status: 'cancelled', is_author: true }).attachments).toHaveLength(1);
});

test('the calendar gets at least an hour, and an event that is gone is forgotten', async () => {
  // The end of 09:00 lies before the start of 10:00, so the event ends an hour after its start, at
  // 11:00 in Baghdad or 08:00 UTC.
  const post = postOf(meetingAt('2026-03-05', '10:00', { end_time: '09:00' }));
  expect(meetingEvent(post, '', null)).toMatchObject({ endDate: Date.parse('2026-03-05T08:00:00Z') });
  let kept: string | null = null;
  const ports = {
    create: async () => 'e1',
    open: () => Promise.reject(new Error('gone')),
    get: () => kept,
    set: (_post: string, id: string | null) => void (kept = id),
  };
  // The outcome is awaited before `kept` is read, as array entries are evaluated in order.
  expect([await addToCalendar({ ...ports, create: async () => null }, post, '', null), kept]).toEqual([
    'cancelled',
    null,
  ]);
  expect([await addToCalendar(ports, post, '', null), kept]).toEqual(['added', 'e1']);
  // Starts from the 'e1' kept just above; since `open` rejects, the id has to be gone afterwards.
  expect([await openInCalendar(ports, 'p'), kept]).toEqual(['failed', null]);
});
