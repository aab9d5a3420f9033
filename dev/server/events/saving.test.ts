import { afterEach, beforeEach, expect, test } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { initialDraft as newReport, saveActivity } from '@/features/events/activities/data/saveActivity';
import { parseMine } from '@/features/events/activities/report';
import { draftFrom, initialDraft } from '@/features/events/doctor/data/draft';
import { type EventDetail, parseEventDetail, parseEventList } from '@/features/events/doctor/data/event';
import { saveEvent } from '@/features/events/doctor/data/saveEvent';
import { realSavePorts } from '@/features/events/kit/saving';
import { createEventsSources } from '@/features/events/kit/sources';

import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';

let app: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(async () => {
  app = await signedInApp(1025);
  await fetchBootstrap();
});
afterEach(() => app.stop());

const portsOf = (family: 'events' | 'activities') =>
  realSavePorts(createEventsSources({ ...realReadPorts, gate: () => 'open', isOnline: () => true })[family]);
const get = (path: string) => realReadPorts.request('GET', path);
const loseAnswer = (path: string) => app.controls.fail({ path, method: 'POST', applied: true, status: 502 });
const NEW = { mode: 'event', base: null, clientUuid: 'key', again: false } as const;
const draft = { ...initialDraft('event', Date.now(), null), title: 'First', venue: 'Hall', brandId: 'b-cardeva' };

test('what was changed after a lost answer is saved too, in one event', async () => {
  loseAnswer('/events');
  expect((await saveEvent({ ...NEW, draft }, portsOf('events'))).outcome.kind).toBe('failed');
  await saveEvent({ ...NEW, again: true, draft: { ...draft, title: 'Second', status: 'live' } }, portsOf('events'));
  const lists = await Promise.all(['upcoming', 'drafts'].map((scope) => get(`/events?scope=${scope}`)));
  const made = lists.flatMap((list) => parseEventList(list)?.items ?? []).filter(({ venue }) => venue.name === 'Hall');
  expect(made).toMatchObject([{ title: 'Second', status: 'live' }]);
});

test('the same for a report, until somebody has decided on it', async () => {
  const save = (title: string, again: boolean) =>
    saveActivity(
      {
        draft: { ...newReport(Date.now(), null), title, brandId: 'b-cardeva' },
        editId: null,
        clientUuid: 'key',
        again,
        mint: () => '',
      },
      portsOf('activities'),
    );
  loseAnswer('/activities');
  await save('First', false);
  await save('Second', true);
  const [made, ...others] = parseMine(await get('/activities/mine'))?.rows ?? [];
  expect([made?.title, others.length]).toEqual(['Second', 3]);
  await fetch(`${app.url}/__control/activities/decide`, { method: 'POST', body: JSON.stringify({ id: made?.id }) });
  expect((await save('Third', true)).outcome.kind).toBe('not_editable');
});

test('a failed second photo keeps the first, and nothing is saved without it', async () => {
  const photos = ['a', 'b', 'c'].map((key) => ({ key, fileId: null, uri: key, mime: 'image/jpeg', size: 1 }));
  const upload = async ({ uri }: { uri: string }) => (uri === 'b' ? Promise.reject(new Error('lost')) : `f-${uri}`);
  const result = await saveEvent({ ...NEW, draft: { ...draft, photos } }, { ...portsOf('events'), upload });
  expect([result.outcome.kind, ...result.photos.map(({ fileId }) => fileId)]).toEqual([
    'upload_failed',
    'f-a',
    null,
    null,
  ]);
});

test("a colleague's edit is merged with one's own", async () => {
  const base = parseEventDetail(await get('/events/ev-7')) as EventDetail;
  await testPhone(app, 1001).ask('PATCH', '/events/ev-7', {
    version: 1,
    patch: { title: 'Hers', venue: { name: 'Hotel' } },
  });
  const { outcome } = await saveEvent(
    { ...NEW, base, draft: { ...draftFrom(base), title: 'Mine' } },
    portsOf('events'),
  );
  expect(outcome).toMatchObject({ kind: 'conflict', base: { version: 2 }, draft: { title: 'Mine', venue: 'Hotel' } });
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
