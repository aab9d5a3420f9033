import { afterEach, beforeEach, expect, test } from 'vitest';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { queryClient } from '@/core/storage/queryCache';
import { newUuid } from '@/core/sync/outbox/outbox';
import { clientApi, crmBff } from '@/features/field/base/crmBff';
import { fetchMatches } from '@/features/field/client-desk/data/clientMatches';
import { fetchMyList } from '@/features/field/client-desk/data/myList';
import { queueNewClient } from '@/features/field/client-desk/data/queueNewClient';
import { EMPTY_FORM, inputOf } from '@/features/field/client-desk/model/newClientForm';
import { tickTask } from '@/features/field/client-file/clientTasks';
import { ownerFix, ownerMerge } from '@/features/field/client-file/data/ownerTools';
import { fetchReminder, saveReminder } from '@/features/field/client-file/data/reminder';
import { installClientFile } from '@/features/field/client-file/install';
import { refreshFieldPack } from '@/features/field/clientbook/fieldPack';
import { registerClientHandlers } from '@/features/field/clientbook/install';
import { refreshClientBook } from '@/features/field/clientbook/refreshClientBook';
import { fetchClient } from '@/features/field/clientbook/useClient';
import { baghdadToday, fetchDayPlan } from '@/features/field/workday/dayPlan';
import { readVisitTimes } from '@/features/field/workday/visitTimes';
import { files } from '@/platform/files/files';
import { notifications } from '@/platform/notifications/notifications.node';

import { clientIdOf } from '../../company/clientId';
import { fieldPhone, SARA } from '../workday/fieldPhone';

const phone = fieldPhone();
const [MAHA, SHIFA, AHMED, LAYLA] = [23, 25, 27, 29].map(clientIdOf) as [string, string, string, string];

const send = async (write: OnlineWrite) => createSender()(write);

beforeEach(() => {
  registerClientHandlers();
  installClientFile();
});
afterEach(() => queryClient.clear());

test('the list comes in pages, offline from the phone with a new client on top, and never in place of a refusal', async () => {
  const [first, second] = [await fetchMyList('main', '', 0), await fetchMyList('main', '', 50)];
  expect(new Set([...first.items, ...second.items].map(({ client_id }) => client_id)).size).toBe(first.counts.main);
  await phone.setOnline(false);
  await expect(fetchMyList('main', '', 0)).rejects.toThrow(TypeError);
  await phone.setOnline(true);
  await refreshFieldPack();
  phone.controls().fail({ path: '/field/my-list', status: 403 });
  await expect(fetchMyList('main', '', 0)).rejects.toThrow('http_403');

  await phone.setOnline(false);
  files.write('cache/sign', new TextEncoder().encode('sign'));
  const shot = {
    uri: files.uri('cache/sign'),
    lat: 33.31,
    lng: 44.34,
    accuracy: 8,
    mocked: false,
    takenAt: new Date().toISOString(),
  };
  const id = queueNewClient(
    inputOf({ ...EMPTY_FORM, kind: 'pharmacy', arabic: 'صيدلية الغد' }, newUuid().toUpperCase()),
    shot,
  );
  const offline = await fetchMyList('main', '', 0);
  expect([offline.items[0]?.client_id, offline.counts.all]).toEqual([id, first.counts.all + 1]);
  const found = await fetchMyList('main', ' مها الراوي ', 0);
  expect(found.counts).toEqual(offline.counts);
  expect(found.items).toContainEqual(expect.objectContaining({ client_id: MAHA, area_en: 'Harthiya' }));

  await phone.setOnline(true);
  await phone.sendAll();
  expect((await fetchMyList('main', 'صيدلية الغد', 0)).items.filter(({ client_id }) => client_id === id)).toHaveLength(
    1,
  );
});

test('a twin is found by a phone in Arabic digits, and offline by its name nearby', async () => {
  const { lat, lng, phone: number } = await fetchClient(SHIFA);
  const near = { lat: lat ?? 0, lng: lng ?? 0 };
  const typed = (number ?? '').replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'.charAt(Number(digit)));
  const strong = async (wanted: object) => {
    const { items } = await fetchMatches({ name: 'صيدليه الشفاء', kind: 'pharmacy', near, phone: '', ...wanted });
    return items.filter((match) => match.strong).map(({ id }) => id);
  };
  expect(await strong({ name: 'صيدلية الغد', phone: typed })).toContain(SHIFA);
  await refreshClientBook();
  await phone.setOnline(false);
  expect(await strong({})).toContain(SHIFA);
  expect(await strong({ near: { lat: 30.5, lng: 47.8 } })).not.toContain(SHIFA);
});

test('a reminder with a time plans the client and rings before; cleared offline, it is gone at once', async () => {
  const [client, date, time] = [{ id: LAYLA, name: 'ليلى' }, baghdadToday(), Date.now() + 3_600_000];
  await send(saveReminder({ client, current: { date: '2026-04-09', note: 'old' }, date, note: ' ', time }));
  await expect.poll(() => notifications.scheduled).toMatchObject([{ atMs: time - 600_000 }]);
  expect((await fetchDayPlan(SARA, '')).items.map(({ client_id }) => client_id)).toContain(LAYLA);
  const current = await fetchReminder(LAYLA);
  expect(current).toEqual({ date, note: 'old' });

  await phone.setOnline(false);
  await send(saveReminder({ client, current, date: null }));
  await expect.poll(() => [readVisitTimes(SARA, date), notifications.scheduled]).toEqual([{}, []]);
  expect(await fetchReminder(LAYLA)).toBeNull();
  await phone.setOnline(true);
  await phone.sendAll();
  expect([phone.unsent(), await fetchReminder(LAYLA)]).toEqual([[], null]);
});

test('a task is ticked without a network, and a representative has none of the owner’s tools', async () => {
  await phone.setOnline(false);
  tickTask(AHMED, 'rt-1003-27');
  await phone.setOnline(true);
  await phone.sendAll();
  expect(await crmBff(clientApi(AHMED, 'tasks'))).toMatchObject({ items: [{ status: 'done' }] });
  const refused = { kind: 'refused', failure: { status: 403 } };
  expect([await send(ownerFix(MAHA, { kind: 'store' })), await send(ownerMerge(MAHA, AHMED))]).toMatchObject([
    refused,
    refused,
  ]);
});
