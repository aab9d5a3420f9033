import { expect, test, vi } from 'vitest';

import { queryClient } from '@/core/storage/queryCache';
import { updateOutboxStatus } from '@/core/sync/outbox/outbox';
import { syncNow } from '@/core/sync/syncEngine';
import { callRpc, patchRow } from '@/features/field/base/hosted';
import { transcribeNote } from '@/features/field/visits/data/transcribeNote';
import { startCallWatch } from '@/features/field/workday/callWatch';
import { quickStartCheck, refineVisitGpsAsync } from '@/features/field/workday/checkIn';
import { spokenNotes } from '@/features/field/workday/crmVisit';
import { startDay } from '@/features/field/workday/day/startDay';
import { holdVoiceNote } from '@/features/field/workday/holdVoiceNote';
import { cancelVisitLocal, getLocalVisit } from '@/features/field/workday/localVisits';
import { saveVisitVoiceNotes, updateVisit } from '@/features/field/workday/visit/editVisit';
import { ENDED_BEFORE, endVisit } from '@/features/field/workday/visit/endVisit';
import { fetchOpenVisit, fetchVisit, fetchVisitsFeed } from '@/features/field/workday/visit/fetchVisits';
import { countRefused, fetchVisitPhotos } from '@/features/field/workday/visit/photos';
import { startVisit } from '@/features/field/workday/visit/startVisit';
import { persistVisitPhoto, queueOfflineVoiceNote } from '@/features/field/workday/visitMedia';
import { getSignedVisitPhotoUrls } from '@/features/field/workday/visitReads';
import { files } from '@/platform/files/files';
import { location } from '@/platform/location/location.node';
import { notifications } from '@/platform/notifications/notifications.node';

import { clientIdOf } from '../../company/clientId';
import type { Visit, WorkDay } from '../../company/records';
import { fieldPhone, SARA } from './fieldPhone';
import { HEARD } from './transcripts';

const { control, controls, makePending, pass, send, sendAll, setOnline, unsent } = fieldPhone();
const { lat, lng } = location.state();
const client = { id: clientIdOf(23), name: 'Dr. Maha', lat, lng, location_verified: true };
const visits = () => control<Visit[]>('field/visits');
const REFUSED = { kind: 'refused', failure: { code: ENDED_BEFORE } };
const NO_FIX = { fix: { pos: null, precise: true, mocked: null } };

function fileOf(text: string): string {
  files.write(`cache/${text}`, new TextEncoder().encode(text));
  return files.uri(`cache/${text}`);
}

async function checked(visitId: string): Promise<void> {
  await vi.waitFor(() => expect(getLocalVisit(visitId)?.data.metadata).toHaveProperty('start_check'));
}

test.each([
  ['on a good line', null],
  ['when every answer is lost once', { drop: 'after' }],
  ['when every step is refused as busy', { status: 503, times: 2 }],
] as const)('a visit with a photo and a voice note, made offline, arrives once and complete %s', async (_, fault) => {
  await setOnline(false);
  await startDay();
  const { visit } = await startVisit({ client, deferFix: true });
  await checked(visit.id);
  persistVisitPhoto({ visitIdOrServerId: visit.id, uri: fileOf('photo'), lat, lng });
  const note = queueOfflineVoiceNote({ visitIdOrServerId: visit.id, uri: fileOf('voice') });
  for (const name of ['photo', 'voice']) files.remove(`cache/${name}`);
  expect(await fetchVisitPhotos(visit.id)).toMatchObject([{ pending_sync: true }]);
  pass(10);
  await send(endVisit({ visit, fields: { notes: 'تمام', samples_given: { 'CARD-5': 2 } } }));
  expect(await quickStartCheck(client)).toBe('same_day');

  await setOnline(true);
  const paths = [
    '/field/day/start',
    '/files',
    '/storage/v1/upload/*',
    '/files/*/complete',
    '/storage/v1/object/voice*',
  ];
  for (const path of fault ? [...paths, '/functions/v1/transcribe-note'] : []) controls().fail({ path, ...fault });
  for (const skip of fault ? [0, 2, 4] : []) {
    for (const path of ['/field/visits', '/rest/v1/rpc/*']) controls().fail({ path, skip, ...fault, times: 1 });
  }
  await sendAll();

  expect(unsent()).toEqual([]);
  const [day] = await control<WorkDay[]>('field/days');
  const arrived = await visits();
  expect(arrived).toMatchObject([
    {
      status: 'completed',
      shift_id: day!.id,
      started_at: visit.started_at,
      start: { distance_m: 0, in_geofence: true },
      end: { distance_m: 0, in_geofence: true },
      notes: 'تمام',
      samples_given: { 'CARD-5': 2 },
      metadata: {
        start_check: 'ok',
        [`voice_note_${note!.client_uuid}`]: { recorded_at: note!.recorded_at, raw_transcript: HEARD },
      },
    },
  ]);
  const photos = await fetchVisitPhotos(visit.id);
  expect(photos).toMatchObject([{ visit_id: arrived[0]!.id, lat }]);
  const links = await getSignedVisitPhotoUrls([photos[0]!.storage_path, 'nobody/none.jpg']);
  expect(await Promise.all(Object.values(links).map(async (url) => (await fetch(url)).text()))).toEqual(['photo']);
  expect(await fetchVisit(visit.id)).toMatchObject({ id: arrived[0]!.id, client: { arabic_name: 'د. مها الراوي' } });
  expect(await fetchVisitsFeed({ repId: SARA, from: visit.started_at, to: visit.started_at })).toHaveLength(1);
});

test.each([
  ['far', { lat: lat + 0.0036 }, { start_check: 'far', start_far_m: 400, far_start: true }, { in_geofence: false }],
  ['a little off', { lat: lat + 0.00108 }, { start_check: 'far', start_far_m: 120 }, { distance_m: 120 }],
  ['mocked', { mocked: true }, { start_check: 'mocked', start_mocked: true }, null],
])('a start that is %s only marks the visit', async (_, place, metadata, start) => {
  await location.set(place);
  const { visit } = await startVisit({ client, deferFix: true });
  await checked(visit.id);
  await send(endVisit({ visit }));
  await sendAll();
  const arrived = await visits();
  expect(arrived).toMatchObject([{ status: 'completed', metadata, start }]);
  expect(arrived[0]!.metadata['far_start']).toBe('far_start' in metadata || undefined);
});

test('a visit counts as sent with its end, not with its start', async () => {
  const { visit } = await startVisit({ client, deferFix: true });
  const state = async () => {
    await sendAll();
    return getLocalVisit(visit.id)?.sync_status;
  };
  const before = await state();
  // the line breaks after the answer's head: the phone gets an empty one
  controls().fail({ path: '/field/visits', status: 200, body: '', applied: true });
  await send(endVisit({ visit }));
  expect([before, await state(), (await visits()).length]).toEqual(['pending', 'synced', 1]);
});

test('a faked position that is found late marks the visit', async () => {
  await setOnline(false);
  await location.set({ mocked: true });
  const { visit } = await startVisit({ client, prepared: NO_FIX });
  await vi.waitFor(() => expect(getLocalVisit(visit.id)?.data.start_lat).toBe(lat));
  await location.set({ lat: 1, mocked: false });
  refineVisitGpsAsync(visit.id, 'start', client);
  await setOnline(true);
  await sendAll();
  expect(await visits()).toMatchObject([{ start: { lat }, metadata: { start_mocked: true } }]);
});

test('walking away from an open visit reminds once, and not after its end', async () => {
  await startDay();
  const { visit } = await startVisit({ client });
  const watch = { visitId: visit.id, clientId: client.id, startedAt: Date.now(), lat, lng, title: 'T', body: 'B' };
  startCallWatch(SARA, watch);
  await expect(startVisit({ client })).rejects.toThrow(`visit_already_open:${visit.id}:${client.id}`);
  pass(3);
  for (const metres of [20, 300, 300]) await location.walk(metres);
  expect(notifications.shown).toMatchObject([
    { data: { kind: 'visit.close_reminder', entity_ref: `client:${client.id}` } },
  ]);
  startCallWatch(SARA, { ...watch, startedAt: 0 });
  await send(endVisit({ visit }));
  await location.walk(300);
  expect(notifications.shown).toHaveLength(1);
});

test('an edit of an ended visit joins the waiting end; later it reaches the server or fails', async () => {
  await setOnline(false);
  const { visit } = await startVisit({ client });
  await send(endVisit({ visit, fields: { notes: 'first' } }));
  await send(updateVisit({ visitId: visit.id, notes: 'second' }));
  await setOnline(true);
  await sendAll();
  expect(await visits()).toMatchObject([{ notes: 'second' }]);

  await setOnline(false);
  expect(await send(updateVisit({ visitId: visit.id, notes: 'third' }))).toMatchObject({ kind: 'unsure' });
  expect(await fetchVisit(visit.id)).toMatchObject({ notes: 'second' });
  await saveVisitVoiceNotes({ visitId: visit.id, notes: 'spoken', voiceNotes: { summary: 's' } });
  await setOnline(true);
  await sendAll();
  await send(updateVisit({ visitId: visit.id, doctor_reaction: 5, metadata: { stock: 3 } }));
  expect(await visits()).toMatchObject([
    { notes: 'spoken', doctor_reaction: 5, metadata: { stock: 3, voice_notes: { summary: 's' } } },
  ]);
  expect(controls().requests({ path: '/field/visits' })).toHaveLength(2);
});

test('an edit waits for an end that is on its way, which would undo it', async () => {
  const { visit } = await startVisit({ client });
  await sendAll();
  controls().fail({ path: '/field/visits', delayMs: 150 });
  queryClient.setQueryData(['field-plan', SARA, '?near=1,2'], {});
  await send(endVisit({ visit, fields: { notes: 'first' } }));
  await vi.waitFor(() => expect(unsent()).toMatchObject([{ status: 'inflight' }]), { interval: 5 });
  await send(updateVisit({ visitId: visit.id, notes: 'second' }));
  await sendAll();
  expect(await visits()).toMatchObject([{ notes: 'second', status: 'completed' }]);
  expect(queryClient.getQueryState(['field-plan', SARA, '?near=1,2'])?.isInvalidated).toBe(true);
});

test('a photo that is slow to arrive does not undo what the end has said', async () => {
  await setOnline(false);
  const { visit } = await startVisit({ client });
  await send(updateVisit({ visitId: visit.id, metadata: { stock: 1 } }));
  persistVisitPhoto({ visitIdOrServerId: visit.id, uri: fileOf('photo') });
  await send(endVisit({ visit, fields: { metadata: { stock: 2 } } }));
  await setOnline(true);
  controls().fail({ path: '/files', status: 503 });
  await sendAll();
  expect([unsent(), await visits()]).toMatchObject([[], [{ status: 'completed', metadata: { stock: 2 } }]]);
});

test('a photo that the server has refused is not said to wait', async () => {
  const { visit } = await startVisit({ client });
  await sendAll();
  controls().fail({ path: '/field/visits', status: 403, times: 0 });
  persistVisitPhoto({ visitIdOrServerId: visit.id, uri: fileOf('photo') });
  await syncNow();
  expect(await fetchVisitPhotos(visit.id)).toMatchObject([{ is_refused: true, pending_sync: false }]);
  expect(countRefused(visit.id)).toBe(1);
});

test('a cancel waits for the start, which waits for its client', async () => {
  const creation = makePending(client.id);
  const { visit } = await startVisit({ client });
  cancelVisitLocal(visit.id);
  await syncNow();
  expect(controls().requests({ path: '/field/visits/cancel' })).toEqual([]);
  updateOutboxStatus(creation, 'done');
  await sendAll();
  expect(await visits()).toMatchObject([{ status: 'cancelled' }]);
});

test('a visit of another phone is ended online only; one that has ended here is not open', async () => {
  await control('field/openVisit');
  const visit = (await fetchOpenVisit(SARA))!;
  await setOnline(false);
  expect(await send(endVisit({ visit }))).toMatchObject({ kind: 'unsure' });
  expect([unsent(), await fetchOpenVisit(SARA, visit)]).toEqual([[], visit]);
  await setOnline(true);
  await send(endVisit({ visit, fields: { notes: 'n' } }));
  expect(await visits()).toMatchObject([{ status: 'completed', notes: 'n', end: { lat } }]);

  const own = await startVisit({ client });
  await sendAll();
  controls().fail({ path: '/field/visits', status: 500 });
  await send(endVisit(own));
  expect(await fetchOpenVisit(SARA, own.visit)).toBeNull();
  expect(await transcribeNote(fileOf('voice'))).toBe(HEARD);
});

test('what two phones write into one visit is all there, whichever ends it first', async () => {
  const other = (id: string, notes: string) => {
    const place = { p_end_lat: 33.3, p_end_lng: 44.4, p_end_gps_accuracy_m: 5 };
    const p_fields = { notes, products_discussed: ['Cardeva 5'] };
    return callRpc('crm_end_visit_by_id', { p_visit_id: id, p_ended_at: new Date().toISOString(), ...place, p_fields });
  };
  await control('field/openVisit');
  const visit = (await fetchOpenVisit(SARA))!;
  pass(3);
  await other(visit.id, 'first phone');
  pass(1);
  expect(await send(endVisit({ visit, fields: { notes: 'second phone' } }))).toMatchObject(REFUSED);
  // the same answers again: only the answer to the first try was lost
  await send(endVisit({ visit, fields: { notes: 'first phone' } }));

  const own = (await startVisit({ client: { ...client, id: clientIdOf(22) } })).visit;
  await sendAll();
  await setOnline(false);
  pass(3);
  await send(endVisit({ visit: own, fields: { notes: 'second', products_discussed: ['Gastera 20'] } }));
  await setOnline(true);
  pass(1);
  await other(getLocalVisit(own.id)?.server_id ?? '', 'first');
  controls().fail({ path: '/field/visits', drop: 'after' });
  await sendAll();
  expect(await visits()).toMatchObject([
    { notes: 'first phone' },
    { notes: 'first\nsecond', products_discussed: ['Cardeva 5', 'Gastera 20'], end: { lat: 33.3 } },
  ]);
  await setOnline(false);
  expect(await fetchVisit(own.id)).toMatchObject({ notes: 'first\nsecond', end_lat: 33.3 });
});

test('a visit that another phone has ended closes here, and one that only the server has closed does not', async () => {
  const { visit } = await startVisit({ client });
  await sendAll();
  const end = { p_visit_id: getLocalVisit(visit.id)?.server_id, p_ended_at: new Date().toISOString() };
  const isOpen = async () => (await fetchOpenVisit(SARA)) !== null;
  await callRpc('crm_end_visit_by_id', { ...end, p_fields: {} });
  await isOpen();
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(await isOpen()).toBe(true);
  await patchRow('crm_visits', end.p_visit_id ?? '', { notes: 'there' });
  await vi.waitFor(async () => expect(await isOpen()).toBe(false), 10_000);
  await setOnline(false);
  expect(await fetchVisit(visit.id)).toMatchObject({ status: 'completed', notes: 'there' });
  expect(await send(endVisit({ visit, fields: { notes: 'here' } }))).toMatchObject(REFUSED);
  expect(unsent()).toEqual([]);
});

test('a recording whose words nobody takes joins the visit by itself, and one that was written down does not', async () => {
  const { visit } = await startVisit({ client });
  holdVoiceNote(visit.id, fileOf('voice')).drop();
  const left = holdVoiceNote(visit.id, fileOf('voice'));
  await send(endVisit({ visit }));
  await syncNow();
  expect(unsent()).toHaveLength(3);
  left.release();
  await sendAll();
  expect(spokenNotes(await fetchVisit(visit.id))).toEqual(['طلب نماذج إضافية']);
});

test.each([
  [{ permission: 'denied' }, 'location_permission_denied'],
  [{ services: false }, 'location_services_off'],
] as const)('with %o no visit starts', async (receiver, code) => {
  await location.set(receiver);
  await expect(quickStartCheck(client)).rejects.toThrow(code);
});
