import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';
import type { Road } from '@/core/feature/roads';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { draftFrom, type EventDraft, initialDraft, rebase } from '@/features/events/doctor/data/draft';
import { parseEventDetail, parseEventList } from '@/features/events/doctor/data/event';
import { eventWrites } from '@/features/events/doctor/data/eventWrites';
import { withPhotos } from '@/features/events/kit/saving';
import { createEventsSources } from '@/features/events/kit/sources';

import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';

let app: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(async () => {
  app = await signedInApp(1025);
  await fetchBootstrap();
});
afterEach(() => app.stop());

const sourceOf = (family: 'events' | 'activities') =>
  createEventsSources({ ...realReadPorts, gate: () => 'open', isOnline: () => true })[family];
const get = (path: string) => realReadPorts.request('GET', path);
const draft = { ...initialDraft('event', Date.now(), null), title: 'First', venue: 'Hall', brandId: 'b-cardeva' };
const writesFor = (changed: Partial<EventDraft>, uploads = new Map<string, string>()) =>
  eventWrites(sourceOf('events'), { mode: 'event', draft: { ...draft, ...changed }, uploads });

test('what is corrected after a lost answer follows, and is published, in one event', async () => {
  const send = createSender();
  app.controls.fail({ path: '/events', method: 'POST', applied: true, status: 502 });
  expect((await send(writesFor({}).create())).kind).toBe('unsure');
  const corrected = writesFor({ title: 'Second', status: 'live' });
  const end = await send(corrected.create());
  expect(end).toMatchObject({ kind: 'earlier', isSame: false, isElsewhere: undefined, answer: { title: 'First' } });
  const first = parseEventDetail(end.kind === 'earlier' ? end.answer : null)!;
  app.controls.fail({ path: `/events/${first.id}`, method: 'PATCH', applied: true, status: 502 });
  expect((await send(corrected.edit(first))).kind).toBe('unsure');
  expect((await send(corrected.edit(first))).kind).toBe('done');
  const lists = await Promise.all(['upcoming', 'drafts'].map((scope) => get(`/events?scope=${scope}`)));
  const made = lists.flatMap((list) => parseEventList(list)?.items ?? []).filter(({ venue }) => venue.name === 'Hall');
  expect(made).toMatchObject([{ title: 'Second', status: 'live' }]);
});

test('after a lost answer "Publish now" is no repeat of the draft', async () => {
  const send = createSender();
  app.controls.fail({ path: '/events', method: 'POST', applied: true, status: 502 });
  await send(writesFor({}).create());
  const end = await send(writesFor({ status: 'live' }).create());
  expect(end).toMatchObject({ kind: 'earlier', isSame: false, answer: { title: 'First', status: 'draft' } });
});

test('another event, from a form that was begun anew, may not correct the one whose answer was lost', async () => {
  const [send, sendAnew] = [createSender(), createSender()];
  app.controls.fail({ path: '/events', method: 'POST', applied: true, status: 502, times: 2 });
  await send(writesFor({}).create());
  const another = () => sendAnew(writesFor({ title: 'Another' }).create());
  expect([await another(), await another(), await another()]).toMatchObject([
    { kind: 'unsure' },
    { kind: 'earlier', isSame: false, isElsewhere: true, answer: { title: 'First' } },
    { kind: 'done', answer: { title: 'Another' } },
  ]);
});

test('a failed second photo keeps the first, and nothing is saved without it', async () => {
  const photos = ['a', 'b', 'c'].map((key) => ({ key, fileId: null, uri: key, mime: 'image/jpeg', size: 1 }));
  const [uploads, sent] = [new Map<string, string>(), vi.fn<Road>()];
  const upload = async ({ uri }: { uri: string }) => (uri === 'b' ? Promise.reject(new Error('lost')) : `f-${uri}`);
  const { via } = withPhotos(sent, photos, uploads, (ids) => ({ ids }), upload);
  expect(await via('POST', '/events', {})).toMatchObject({ code: 'upload_failed', unanswered: false });
  expect([[...uploads], sent.mock.calls]).toEqual([[['a', 'f-a']], []]);
});

test("a colleague's edit is merged with one's own", async () => {
  const base = parseEventDetail(await get('/events/ev-7'))!;
  await testPhone(app, 1001).ask('PATCH', '/events/ev-7', {
    version: 1,
    patch: { title: 'Hers', venue: { name: 'Hotel' } },
  });
  const mine = { ...draftFrom(base), title: 'Mine' };
  const end = await createSender()(writesFor(mine).edit(base));
  const current = parseEventDetail(end.kind === 'refused' ? end.failure.details['current'] : null)!;
  expect([current.version, rebase(base, current, mine)]).toMatchObject([2, { title: 'Mine', venue: 'Hotel' }]);
});

test('a representative sees no draft and no guest, and changes no older event', async () => {
  const { ask } = testPhone(app, 1003);
  const answers = await Promise.all([
    ask('GET', '/events/ev-10'),
    ask('GET', '/events/ev-7/rsvps'),
    ask('GET', '/activities/act-3'),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([404, 403, 404]);
  await ask('PATCH', '/rest/v1/events?id=eq.old-2', { title: 'Hers' });
  expect((await ask('GET', '/rest/v1/events?id=eq.old-2')).text).toContain('Launch Day');
});
