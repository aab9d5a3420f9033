import { afterEach, beforeEach, expect, test } from 'vitest';

import { useViewAs } from '@/core/session/view-as/viewAs';
import { queryClient } from '@/core/storage/queryCache';
import { newUuid } from '@/core/sync/outbox/outbox';
import { queueFieldRow } from '@/features/field/base/fieldQueue';
import { persistClientSignPhoto } from '@/features/field/base/stagePhoto';
import { requestArea } from '@/features/field/clientbook/areas';
import { fetchClientChanges, requestClientChange } from '@/features/field/clientbook/clientChanges';
import { profileKey } from '@/features/field/clientbook/clientKeys';
import { type ClientProfile, fetchClientProfile } from '@/features/field/clientbook/clientProfile';
import {
  addPendingClient,
  getPendingClients,
  packClient,
  refreshFieldPack,
  settlePendingClient,
} from '@/features/field/clientbook/fieldPack';
import { registerClientHandlers } from '@/features/field/clientbook/install';
import { toPackClient } from '@/features/field/clientbook/packClient';
import {
  addNote,
  deleteNote,
  flagClient,
  saveProfile,
  upsertAdoption,
} from '@/features/field/clientbook/profileWrites';
import { fetchClient } from '@/features/field/clientbook/useClient';
import { files } from '@/platform/files/files';

import type { Json } from '../../area';
import { clientIdOf } from '../../company/clientId';
import { fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();
const [DIJLA, MAHA, LAYLA] = [22, 23, 29].map(clientIdOf) as [string, string, string];
const stage = (clientId: string, to: number) =>
  upsertAdoption({ clientId, rows: [{ brand_id: 'b-cardeva', stage: to }] });
const shown = (id: string) => queryClient.getQueryData<ClientProfile>(profileKey(id));
const open = (id: string) =>
  queryClient.fetchQuery({ queryKey: profileKey(id), queryFn: () => fetchClientProfile(id) });

beforeEach(registerClientHandlers);
afterEach(() => queryClient.clear());

function shot() {
  files.write('cache/sign', new TextEncoder().encode('sign'));
  const uri = files.uri('cache/sign');
  return { uri, lat: 33.3158, lng: 44.3472, accuracy: 8, mocked: false, takenAt: new Date().toISOString() };
}

/** Beside a pharmacy of that very name. */
function queueTwin(): string {
  const { uri, lat, lng } = shot();
  const id = newUuid();
  const body = { client_uuid: id, name: 'Dijla', arabic_name: 'صيدلية دجلة', client_kind: 'pharmacy', lat, lng };
  const dependsOn = [persistClientSignPhoto(uri).uploadOpId];
  const row = queueFieldRow({
    entity: 'client_new',
    operation: 'crm_client_create',
    clientUuid: id,
    payload: { body, sign: {} },
    dependsOn,
  });
  addPendingClient(
    toPackClient({ id, name: 'Dijla', kind: 'pharmacy', list_status: 'waiting', pending_op_id: row.id }),
  );
  return id;
}

test('a new client opens from the phone, and all about it follows its creation, once', async () => {
  await refreshFieldPack();
  phone.controls().fail({ path: '/field/clients/new', skip: 1, drop: 'after', times: 1 });
  const id = queueTwin();
  const [card, profile] = await Promise.all([fetchClient(id), fetchClientProfile(id)]);
  expect([card.list_status, profile.kind]).toEqual(['waiting', 'pharmacy']);
  await Promise.all([
    stage(id, 2),
    flagClient({ clientId: id, reason: 'duplicate' }),
    addNote(id, ' فوق المختبر '),
    saveProfile(id, { cooperative: 'yes' }),
    requestArea({ province: 'BG', name: 'الداودي', clientId: id }),
  ]);
  await phone.sendAll();

  expect([phone.unsent(), getPendingClients()]).toEqual([[], []]);
  const { adoption, flags, notes, attrs, offline } = await fetchClientProfile(id);
  expect([adoption[0]?.stage, flags.length, notes.map(({ body }) => body), attrs['cooperative'], offline]).toEqual([
    2,
    1,
    ['فوق المختبر'],
    'yes',
    undefined,
  ]);
  await refreshFieldPack();
  expect(packClient(id)).toMatchObject({ list_status: 'waiting', province_code: 'BG' });
});

test('a book that was asked for before a new client was confirmed is asked for again', async () => {
  addPendingClient(toPackClient({ id: 'new', name: 'Dijla' }));
  const late = refreshFieldPack({ force: true });
  settlePendingClient('new');
  await late;
  expect(phone.controls().requests({ path: '/field/offline-pack' })).toHaveLength(2);
});

test('an edit made online waits behind an older one that is queued', async () => {
  await Promise.all([refreshFieldPack(), open(MAHA)]);
  await phone.setOnline(false);
  await saveProfile(MAHA, { best_time: '14:00' });
  await stage(MAHA, 1);
  await phone.setOnline(true);
  phone.controls().fail({ path: `/field/clients/${MAHA}/profile`, method: 'POST', status: 502, times: 1 });
  const [{ queued }] = await Promise.all([saveProfile(MAHA, { best_time: '20:00' }), stage(MAHA, 5)]);
  await phone.sendAll();
  const { attrs, adoption } = await fetchClientProfile(MAHA);
  expect([queued, attrs['best_time'], adoption[0]?.stage]).toEqual([true, '20:00', 5]);
});

test('what is queued shows as it is: an edit, a stage and a note at once, an edit that needs approval not', async () => {
  await Promise.all([refreshFieldPack(), open(MAHA), open(LAYLA)]);
  await phone.setOnline(false);
  await saveProfile(MAHA, { nearest_pharmacy: DIJLA, nearestName: 'دجلة' });
  await stage(MAHA, 4);
  const [kept, taken] = [await addNote(MAHA, 'ن'.repeat(600)), await addNote(MAHA, 'غلط')];
  await deleteNote(MAHA, taken.id);
  const nearest = { nearest_pharmacy: { client_id: DIJLA, name: 'دجلة' }, best_time: '17:00' };
  expect(shown(MAHA)).toMatchObject({ attrs: nearest, adoption: [{ stage: 4 }, {}, {}], notes: [kept, {}, {}] });
  expect(await fetchClientProfile(MAHA)).toMatchObject({ attrs: nearest, offline: { saved_at: expect.any(String) } });
  expect(await saveProfile(LAYLA, { cooperative: 'no' })).toMatchObject({ applied: false, queued: true });
  expect(shown(LAYLA)?.attrs['cooperative']).toBeNull();

  await phone.setOnline(true);
  await phone.sendAll();
  expect((await fetchClientProfile(MAHA)).notes.map(({ body }) => body.length)).toEqual([
    500,
    expect.any(Number),
    expect.any(Number),
  ]);
  expect((await fetchClientProfile(LAYLA)).pending).toMatchObject({ changes: { cooperative: 'no' } });
});

test('a lost answer repeats no note, flag or request; a refusal queues nothing', async () => {
  for (const tail of ['notes', 'flag', 'change'])
    phone.controls().fail({ path: `/field/clients/${DIJLA}/${tail}`, drop: 'after', times: 1 });
  await addNote(DIJLA, 'مرة وحدة');
  await flagClient({ clientId: DIJLA, reason: 'moved' });
  const { id } = await requestClientChange({ clientId: DIJLA, changes: { class: 'A' } });
  await expect(addNote(DIJLA, '  ')).rejects.toThrow('http_422');
  await phone.sendAll();
  const [{ notes, flags }, { mine }] = [await fetchClientProfile(DIJLA), await fetchClientChanges()];
  expect([id.startsWith('local:'), notes.length, flags.length, phone.unsent()]).toEqual([true, 1, 1, []]);
  expect(mine.filter(({ changes }) => changes['class'])).toHaveLength(1);
  expect(await requestArea({ province: 'BG', name: ' الحارثيه ' })).toMatchObject({
    kind: 'existing',
    area: { id: 2 },
  });
});

test('a pin change needs a photo, and arrives with it', async () => {
  const wanted = { clientId: MAHA, changes: { location: { lat: 33.3127, lng: 44.3648 } } as Json };
  await expect(requestClientChange(wanted)).rejects.toThrow('photo_required');
  await requestClientChange({ ...wanted, shot: shot() });
  await phone.sendAll();
  expect((await fetchClientChanges()).mine[0]).toMatchObject({
    client_id: MAHA,
    moved_m: 111,
    photos: [{ accuracy_m: 8 }],
  });
});

test('somebody who only looks changes nothing', async () => {
  const pin = { clientId: MAHA, changes: { location: { lat: 1, lng: 1 } }, shot: shot() };
  useViewAs.setState({ active: true });
  const tries = await Promise.allSettled([addNote(MAHA, 'x'), stage(MAHA, 1), requestClientChange(pin)]);
  useViewAs.setState({ active: false });
  expect([tries.map(({ status }) => status), phone.unsent()]).toEqual([Array(3).fill('rejected'), []]);
});
