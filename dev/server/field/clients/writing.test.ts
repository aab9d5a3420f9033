import { afterEach, beforeEach, expect, test } from 'vitest';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { queryClient } from '@/core/storage/queryCache';
import { newUuid } from '@/core/sync/outbox/outbox';
import { queueFieldRow } from '@/features/field/base/fieldQueue';
import { signedInName } from '@/features/field/base/fieldUser';
import { Queued } from '@/features/field/base/sendOrQueue';
import { persistClientSignPhoto } from '@/features/field/base/stagePhoto';
import { existingArea, fetchAreas, requestArea } from '@/features/field/clientbook/areas';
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
/** From a form of its own. */
const send = async (write: object) => createSender()(write as OnlineWrite);
const queue = async (write: object) => {
  const end = await send(write);
  return end.kind === 'done' && end.answer instanceof Queued ? end.answer.op : null;
};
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
  phone.controls().fail({ path: '/field/clients/new', status: 200, body: '', applied: true });
  phone.controls().fail({ path: '/field/clients/new', skip: 2, drop: 'after', times: 1 });
  const id = queueTwin();
  const [card, profile] = await Promise.all([fetchClient(id), fetchClientProfile(id)]);
  expect([card.list_status, profile.kind]).toEqual(['waiting', 'pharmacy']);
  const writes = [
    stage(id, 2),
    flagClient({ clientId: id, reason: 'duplicate' }),
    addNote(id, ' فوق المختبر '),
    saveProfile(id, { cooperative: 'yes' }),
    requestArea({ province: 'BG', name: 'الداودي', clientId: id }),
  ];
  await Promise.all(writes.map(send));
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
  await send(saveProfile(MAHA, { best_time: '14:00' }));
  await send(stage(MAHA, 1));
  await phone.setOnline(true);
  phone.controls().fail({ path: `/field/clients/${MAHA}/profile`, method: 'POST', status: 502, times: 1 });
  const rows = await Promise.all([saveProfile(MAHA, { best_time: '20:00' }), stage(MAHA, 5)].map(queue));
  await phone.sendAll();
  const { attrs, adoption } = await fetchClientProfile(MAHA);
  expect([rows.includes(null), attrs['best_time'], adoption[0]?.stage]).toEqual([false, '20:00', 5]);
});

test('what is queued shows as it is: an edit, a stage and a note at once, an edit that needs approval not', async () => {
  await Promise.all([refreshFieldPack(), open(MAHA), open(LAYLA)]);
  await phone.setOnline(false);
  await send(saveProfile(MAHA, { nearest_pharmacy: DIJLA, nearestName: 'دجلة' }));
  await send(stage(MAHA, 4));
  const note = await queue(addNote(MAHA, 'ن'.repeat(600)));
  await send(addNote(MAHA, 'غلط'));
  await send(deleteNote(MAHA, shown(MAHA)?.notes[0]?.id ?? ''));
  const kept = { id: `local:${note?.client_uuid}`, mine: true };
  const nearest = {
    nearest_pharmacy: { client_id: DIJLA, name: 'دجلة' },
    best_time: '17:00',
    updated_by: signedInName(),
  };
  const unsent = { attrs: nearest, adoption: [{ stage: 4 }, {}, {}], notes: [kept, {}, {}] };
  expect(shown(MAHA)).toMatchObject(unsent);
  expect(await fetchClientProfile(MAHA)).toMatchObject({ ...unsent, offline: { saved_at: expect.any(String) } });
  expect(await queue(saveProfile(LAYLA, { cooperative: 'no' }))).not.toBeNull();
  expect(shown(LAYLA)?.attrs['cooperative']).toBeNull();

  await phone.setOnline(true);
  expect(await fetchClientProfile(MAHA)).toMatchObject(unsent);
  await phone.sendAll();
  await phone.setOnline(false);
  const { notes } = await fetchClientProfile(MAHA); // the copy is from before they went
  expect(notes.map(({ body, mine }) => [body.length, mine])).toMatchObject([[500, false], {}, {}]);
  await phone.setOnline(true);
  expect((await fetchClientProfile(MAHA)).notes.map(({ body }) => body.length)).toEqual([
    500,
    expect.any(Number),
    expect.any(Number),
  ]);
  expect((await fetchClientProfile(LAYLA)).pending).toMatchObject({ changes: { cooperative: 'no' } });
});

test('a sent edit is there without a signal, also when the book was fetched just before it was sent', async () => {
  await Promise.all([refreshFieldPack(), open(MAHA)]);
  await phone.setOnline(false);
  await send(saveProfile(MAHA, { best_time: '20:00' }));
  await phone.setOnline(true);
  await refreshFieldPack({ force: true });
  await phone.sendAll();
  await phone.setOnline(false);
  expect((await fetchClientProfile(MAHA)).attrs['best_time']).toBe('20:00');
});

test('a lost answer repeats no note, flag or request; a refusal queues nothing', async () => {
  for (const tail of ['notes', 'flag', 'change'])
    phone.controls().fail({ path: `/field/clients/${DIJLA}/${tail}`, drop: 'after', times: 1 });
  const rows = [
    await queue(addNote(DIJLA, 'مرة وحدة')),
    await queue(flagClient({ clientId: DIJLA, reason: 'moved' })),
    await queue(requestClientChange({ clientId: DIJLA, changes: { class: 'A' } })),
  ];
  await phone.sendAll();
  expect(await send(addNote(DIJLA, '  '))).toMatchObject({ kind: 'refused', failure: { status: 422 } });
  const [{ notes, flags }, { mine }] = [await fetchClientProfile(DIJLA), await fetchClientChanges()];
  expect([rows.includes(null), notes.length, flags.length, phone.unsent()]).toEqual([false, 1, 1, []]);
  expect(mine.filter(({ changes }) => changes['class'])).toHaveLength(1);
  const area = await send(requestArea({ province: 'BG', name: ' الحارثيه ' }));
  expect(area.kind === 'done' && existingArea(area.answer)).toMatchObject({ id: 2 });
});

const after504 = {
  note: [
    (text: string) => addNote(DIJLA, text),
    async () => (await fetchClientProfile(DIJLA)).notes.map(({ body }) => body),
  ],
  flag: [
    (note: string) => flagClient({ clientId: DIJLA, reason: 'moved', note }),
    async () => (await fetchClientProfile(DIJLA)).flags.map(({ note }) => note),
  ],
  change: [
    (name: string) => requestClientChange({ clientId: DIJLA, changes: { name } }),
    async () => (await fetchClientChanges()).mine.flatMap(({ changes }) => changes['name'] ?? []),
  ],
  area: [
    (name: string) => requestArea({ province: 'BG', name }),
    async () => (await fetchAreas()).my_requests.map(({ name }) => name).slice(0, -1),
  ],
} as const;
test.each(Object.entries(after504))(
  'a %s that was saved behind a 504 is there once when it is sent again, and a corrected one is not put beside it',
  async (_, [make, shownNow]) => {
    const form = createSender();
    const press = async (text: string) => (await form(make(text) as OnlineWrite)).kind;
    for (const text of ['one', 'two']) {
      phone.controls().fail({ path: make(text).path, method: 'POST', status: 504, applied: true, times: 1 });
      expect(await press(text)).toBe('unsure');
      expect(await press(text === 'one' ? text : 'corrected')).toBe(text === 'one' ? 'done' : 'earlier');
    }
    expect(await shownNow()).toEqual(['two', 'one']);
  },
);

test('a pin change needs a photo, and arrives with it', async () => {
  const wanted = { clientId: MAHA, changes: { location: { lat: 33.3127, lng: 44.3648 } } as Json };
  expect(() => requestClientChange(wanted)).toThrow('photo_required');
  await send(requestClientChange({ ...wanted, shot: shot() }));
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
  const ends = await Promise.all([addNote(MAHA, 'x'), stage(MAHA, 1), requestClientChange(pin)].map(send));
  useViewAs.setState({ active: false });
  expect([ends.map(({ kind }) => kind), phone.unsent()]).toEqual([Array(3).fill('refused'), []]);
});
