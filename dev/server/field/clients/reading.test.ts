/*
 * Runs the phone's client book against the development server and checks what it shows online,
 * offline and after failures. The shared phone switches the connection, plans failing answers and
 * counts requests. The offline tests first fill the stored pack and directory by a sync or a read,
 * then cut the connection, so the order of steps inside a test matters. The last group covers the
 * notices about pharmacies that are due.
 */
import { afterEach, beforeAll, describe, expect, test, vi } from 'vitest';

import { translate } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { setEntitlements } from '@/core/session/entitlements';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { setOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { readCached } from '@/core/storage/readCache';
import { crmBff } from '@/features/field/base/crmBff';
import { areasQuery } from '@/features/field/clientbook/areas';
import { directorySize, syncClientDirectory } from '@/features/field/clientbook/clientDirectory';
import { profileKey } from '@/features/field/clientbook/clientKeys';
import { fetchClientProfile } from '@/features/field/clientbook/clientProfile';
import { getFieldPack, refreshFieldPack } from '@/features/field/clientbook/fieldPack';
import { initFieldPackRefresh } from '@/features/field/clientbook/install';
import { fetchNearbyClients, packRows } from '@/features/field/clientbook/nearbyClients';
import { fetchPharmacyCandidates } from '@/features/field/clientbook/pharmacyLinks';
import { fetchProducts } from '@/features/field/clientbook/pickLists';
import { refreshClientBook } from '@/features/field/clientbook/refreshClientBook';
import { onReorderFix, readPack, showNearby } from '@/features/field/clientbook/reorderPack';
import { fetchClient, hintClient } from '@/features/field/clientbook/useClient';
import { alertTexts, syncReorderPack } from '@/features/field/clientbook/useReorderPackSync';
import { clock } from '@/platform/clock/clock';
import { location } from '@/platform/location/location.node';
import { notifications } from '@/platform/notifications/notifications.node';

import { clientIdOf } from '../../company/clientId';
import { SARA, fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();
/**
 * The cast is needed because map returns a plain array, whose length the type does not know.
 */
const [DIJLA, MAHA, AHMED, LAYLA] = [22, 23, 27, 29].map(clientIdOf) as [string, string, string, string];

beforeAll(() => lendTexts());
// Without this, a read could be answered from what an earlier test left in the query cache.
afterEach(() => queryClient.clear());

async function offlineAfterOneSync(): Promise<void> {
  // The sync has to finish before the connection goes, because the offline reads have no other
  // source.
  await refreshClientBook();
  await phone.setOnline(false);
}

test('offline after one sync, a name is found however it is spelt: nearest first, her own as hers', async () => {
  // The online answer is taken first as the measure: the offline row must equal it field for
  // field.
  const online = await fetchNearbyClients({ search: 'احمد عبدالله' });
  await offlineAfterOneSync();
  const found = await fetchNearbyClients({ search: 'احمد عبدالله' });
  // the pack's own search misses it, and the directory knows neither owners nor area ids
  expect(found.find(({ id }) => id === AHMED)).toMatchObject({
    mine: true,
    list_status: 'mine',
    area_id: 1,
    province_code: 'BG',
  });
  expect(found.find(({ id }) => id === AHMED)).toEqual(online.find(({ id }) => id === AHMED));

  const namesakes = await fetchNearbyClients({ search: 'الجبوري' });
  // A client without a distance counts as infinitely far, so it belongs at the end.
  const metres = namesakes.map(({ distance_m }) => distance_m ?? Infinity);
  // Infinity minus Infinity is NaN, which "|| 0" turns into a tie; otherwise two clients without a
  // distance would break the comparison.
  expect(metres).toEqual(metres.toSorted((a, b) => a - b || 0));
  const own = new Set(getFieldPack()?.clients.map(({ id }) => id));
  expect(namesakes.map(({ mine }) => mine)).toEqual(namesakes.map(({ id }) => own.has(id)));
  // Makes sure that both kinds occur among the namesakes; the check above would prove little if
  // all were hers or none.
  expect(new Set(namesakes.map(({ mine }) => mine)).size).toBe(2);

  // Wildcards and quotes count as ordinary characters: "%" must find nothing, not everybody.
  for (const search of ['%', 'اح%د', '"']) expect(await fetchNearbyClients({ search })).toEqual([]);
  expect((await fetchNearbyClients({ search: '"مها' }))[0]?.id).toBe(MAHA);
  expect(queryClient.getQueryData(areasQuery(SARA).queryKey)?.areas).toHaveLength(15);
  expect([directorySize(), own.size, (await fetchProducts()).length]).toEqual([600, 120, 9]);
  expect((await fetchPharmacyCandidates(MAHA, 'دجله'))[0]).toMatchObject({ client_id: DIJLA, linked: false });
});

test('a busy server leaves her the list, a refusal does not', async () => {
  // Each planned failure hits one request only, so the next read goes through again.
  const fail = (status: number) => phone.controls().fail({ path: '/field/my-clients', status, times: 1 });
  fail(502);
  // Nothing has been synced yet, so there is no list to fall back on and the error surfaces. After
  // the sync, the same 502 is answered from the pack.
  await expect(fetchNearbyClients()).rejects.toThrow('http_502');
  await refreshClientBook();
  fail(502);
  expect((await fetchNearbyClients())[0]).toMatchObject({ id: MAHA, mine: true, distance_m: 0 });
  expect(packRows('', 5)?.[0]?.id).toBe(MAHA);
  // The pack is there by now, yet a 403 must not be covered up by it.
  fail(403);
  await expect(fetchNearbyClients()).rejects.toThrow('http_403');
  // Without a position there is nothing to measure from, so the distances become null while the
  // list itself remains.
  await location.set({ permission: 'denied' });
  expect((await fetchNearbyClients()).every(({ mine, distance_m }) => mine && distance_m === null)).toBe(true);
});

test('a card comes with its file, and offline from the pack or the directory, never from a hint', async () => {
  expect(await fetchClient(MAHA)).toMatchObject({
    offline: false,
    clinics: [{ lat: 33.3117 }, { lat: 33.3135 }],
    file: { cls: 'A', reps: [{ me: true }], fullHistory: false, status: { group: 'main' } },
  });
  await offlineAfterOneSync();
  expect(await fetchClient(MAHA)).toMatchObject({
    offline: true,
    file: null,
    list_status: 'mine',
    location_verified: true,
  });
  // She is not on the own list, so this card can only come from the directory.
  expect(await fetchClient(LAYLA)).toMatchObject({ offline: true, list_status: 'not_mine' });
  // A hint carries just an id and a name. It must not pass for a card when the real one cannot be
  // fetched.
  hintClient({ id: 'hinted', name: 'Hinted' });
  await expect(fetchClient('hinted')).rejects.toThrow(TypeError);
  await expect(fetchClientProfile(LAYLA)).rejects.toThrow(TypeError);
});

test('an id from a link cannot change the path', async () => {
  // The last id begins with a real one: put into the path unescaped, it would reach the existing
  // skus route instead of failing.
  for (const id of ['..', '../../areas?', `${MAHA}/skus?`]) {
    await expect(fetchClient(id)).rejects.toThrow('http_404');
    await expect(fetchClientProfile(id)).rejects.toThrow('http_404');
  }
});

test('a refused profile goes from the phone; any other failure keeps it', async () => {
  // Without retries the single planned failure reaches the test; a retry would succeed and hide
  // it.
  const read = () =>
    queryClient.fetchQuery({ queryKey: profileKey(MAHA), queryFn: () => fetchClientProfile(MAHA), retry: false });
  async function offlineNotesAfter(status: number) {
    await phone.setOnline(true);
    phone.controls().fail({ path: `/field/clients/${MAHA}/profile`, status, times: 1 });
    await expect(read()).rejects.toThrow(`http_${status}`);
    // Read while still online, before the offline fetch: whether the profile remains in the query
    // cache. The second value counts the notes that can still be read offline.
    const shown = queryClient.getQueryData(profileKey(MAHA)) !== undefined;
    await phone.setOnline(false);
    return [shown, (await fetchClientProfile(MAHA)).notes.length];
  }
  await refreshFieldPack();
  await read();
  // The order matters. The 500 runs first and must leave both notes; the 403 then removes the
  // stored profile, after which the offline answer has no notes.
  expect([await offlineNotesAfter(500), await offlineNotesAfter(403)]).toEqual([
    [true, 2],
    [false, 0],
  ]);
});

test('a profile that comes after the phone has changed hands is not kept on it', async () => {
  // Deliberately not awaited: the owner has to change while the request is still on its way.
  const late = fetchClientProfile(LAYLA);
  setOfflineOwner('next');
  await late;
  setOfflineOwner(SARA);
  expect(readCached(SARA, `field:profile:${LAYLA}`)).toBeNull();
});

test('the book is fetched when the right arrives, once, and the directory never for a viewer', async () => {
  setEntitlements([]);
  // The first timer is caught instead of started, so the test can fire it by hand at a chosen
  // moment.
  const after = vi.spyOn(clock, 'after').mockImplementationOnce(() => () => undefined);
  const stop = initFieldPackRefresh();
  // Fires while the right is still missing; the request counts at the end would show a fetch made
  // too early.
  after.mock.calls[0]?.[1]();
  setEntitlements(['crm']);
  await vi.waitFor(() => expect(directorySize()).toBe(600), { timeout: 4000 });
  stop();
  await refreshClientBook();
  // Even a forced sync must not fetch the directory while someone else's view is active, so its
  // count stays at 1.
  useViewAs.setState({ active: true });
  await syncClientDirectory({ force: true });
  const count = (path: string) => phone.controls().requests({ path }).length;
  expect([count('/field/offline-pack'), count('/field/client-directory')]).toEqual([1, 1]);
});

describe('pharmacies that are due', () => {
  const sync = (language: 'ar' | 'en' = 'ar') => syncReorderPack(SARA, alertTexts(translate, language));

  test('one notice near each a day, none within half an hour of another, and one reminder in the morning', async () => {
    const [show, schedule, cancel] = (['show', 'schedule', 'cancel'] as const).map((name) =>
      vi.spyOn(notifications, name),
    );
    // The second sync changes nothing and must not schedule again. The third has texts in another
    // language, so the reminder is cancelled once and scheduled anew for the same time.
    await sync();
    await sync();
    await sync('en');
    expect([schedule?.mock.calls.map(([, at]) => at), cancel?.mock.calls.length]).toEqual([
      Array(2).fill(Date.parse('2026-04-07T08:30+03:00')),
      1,
    ]);

    const row = readPack(SARA)?.rows.find(({ lat }) => lat !== null);
    const fixAt = (minutes: number, accuracy = 10) =>
      onReorderFix(SARA, { lat: row?.lat ?? 0, lng: row?.lng ?? 0, accuracy, at: Date.now() + minutes * 60_000 });
    // The calls build on each other and must run in this order. An accuracy of 900 is too vague.
    // After the first notice, minute 29 is too soon; minute 31 may name another pharmacy but not
    // the same one; 1440 minutes later, the same one is allowed again.
    const [vague, first, soon, later, tomorrow] = [fixAt(0, 900), fixAt(0), fixAt(29), fixAt(31), fixAt(1440)];
    expect([vague, first?.clientId, soon, tomorrow?.clientId]).toEqual([null, row?.client_id, null, row?.client_id]);
    expect(later?.clientId).not.toBe(row?.client_id);
    if (first) await showNearby(first);
    expect(show).toHaveBeenCalledExactlyOnceWith({
      title: expect.stringContaining(row?.name ?? '?'),
      body: expect.stringContaining(String(row?.due)),
      data: { kind: 'reorder.nearby', entity_ref: `client:${row?.client_id}` },
    });

    // A refusal must remove the stored pack and cancel the reminder: the cancellations rise to 2
    // while the schedules stay at 2.
    phone.controls().fail({ path: '/field/reorder-pack', status: 403 });
    await sync();
    expect([readPack(SARA), schedule?.mock.calls.length, cancel?.mock.calls.length]).toEqual([null, 2, 2]);
  });

  test("the list counts what each pharmacy's own page shows", async () => {
    type Rows<Name extends string, Row> = Record<Name, Row[]>;
    const { pharmacies } = (await crmBff('/field/easy-orders')) as Rows<
      'pharmacies',
      { client_id: string; due: number }
    >;
    // The fallback of -1 keeps an empty list from passing, as no array has that length.
    const [{ client_id: id, due } = { client_id: '', due: -1 }] = pharmacies;
    const { items } = (await crmBff(`/field/clients/${id}/skus`)) as Rows<'items', { status: string }>;
    // Counts only "due", because the list reports products that are out of stock in a separate
    // figure.
    expect(items.filter(({ status }) => status === 'due')).toHaveLength(due);
  });
});
