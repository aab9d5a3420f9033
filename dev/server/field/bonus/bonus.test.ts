import { expect, test } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { useAuthStore } from '@/core/session/sessionStore';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { readRows } from '@/features/field/base/hosted';
import { getSignedPhotoUrls } from '@/features/field/bonus/data/bonusReads';
import {
  addItems,
  fileRequest,
  handOver,
  type ProofMode,
  requestIdOf,
  saveAlertSettings,
} from '@/features/field/bonus/data/bonusWrites';
import { uploadProofs } from '@/features/field/bonus/data/uploadProofs';

import { SARA, fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();
const ITEMS = [{ item_id: 'bonus-CARD-5', requested_qty: 3 }];
const REQUEST = {
  brand_id: 'b-cardeva',
  type: 'pharmacy',
  client_name: 'صيدلية دجلة',
  requested_by: SARA,
} as const;

const noProofs = async () => ({ paths: [], place: null });
const REQUESTS = '/rest/v1/bonus_requests';

const fail = (path: string, more: object = {}) => phone.controls().fail({ path, ...more });
const rowOf = async (id: string) => (await readRows('bonus_requests', { select: '*', id: `eq.${id}` }))[0];

test('a request whose items did not arrive gets them by the next try, once', async () => {
  const before = (await readRows('bonus_requests', { select: 'id' })).length;
  const form = createSender();
  const file = fileRequest(REQUEST, [], noProofs);
  fail(REQUESTS, { method: 'POST', drop: 'after' });
  expect(await form(file)).toMatchObject({ kind: 'unsure' });
  const filed = await form(file);

  const id = (filed.kind === 'done' && requestIdOf(filed.answer)) || '';
  fail('/rest/v1/bonus_request_items', { method: 'POST', status: 500 });
  fail('/rest/v1/bonus_request_items', { method: 'POST', drop: 'after', skip: 1 });
  for (const _ of [1, 2]) expect(await form(addItems(id, ITEMS))).toMatchObject({ kind: 'unsure' });
  // a correction that comes too late is not called sent
  const corrected = { item_id: 'bonus-CARD-5', requested_qty: 30 };
  expect(await form(addItems(id, [corrected]))).toMatchObject({ kind: 'earlier', isSame: false });
  expect(await readRows('bonus_request_items', { select: 'requested_qty', request_id: `eq.${id}` })).toEqual([
    { requested_qty: 3 },
  ]);
  expect(await readRows('bonus_requests', { select: 'id' })).toHaveLength(before + 1);
});

test('free goods for the next client are asked for that client, though the last request got no answer', async () => {
  fail(REQUESTS, { method: 'POST', drop: 'after' });
  expect(await createSender()(fileRequest(REQUEST, [], noProofs))).toMatchObject({ kind: 'unsure' });
  const next = { ...REQUEST, client_name: 'صيدلية الكرادة' };
  const end = await createSender()(fileRequest(next, [], noProofs));
  expect(await rowOf((end.kind === 'done' && requestIdOf(end.answer)) || '')).toMatchObject(next);
});

test('a step counts only from the one before it, and one whose answer was lost is done', async () => {
  const form = createSender();
  const step = (mode: ProofMode, name: string, requestId = 'bonus-1003-2') =>
    handOver(mode, { requestId, employee: SARA }, [], async () => ({ paths: [`b-cardeva/${name}.jpg`], place: null }));
  fail(REQUESTS, { method: 'PATCH', drop: 'after' });
  const ends = [
    await form(step('deliver', `${SARA}/1-0`)),
    await form(step('deliver', `${SARA}/2-0`)),
    await form(step('receive', `${SARA}/3-0`)),
    await form(step('deliver', `${SARA}/4-0`)),
    await form(step('deliver', `${SARA}/5-0`, 'bonus-1007-2')),
  ];
  expect(ends.map(({ kind }) => kind)).toEqual(['unsure', 'done', 'done', 'refused', 'refused']);
  expect(await rowOf('bonus-1003-2')).toMatchObject({
    status: 'received',
    delivery_photos: [`b-cardeva/${SARA}/1-0.jpg`],
    receive_photos: [`b-cardeva/${SARA}/3-0.jpg`],
  });
});

test('alert limits that the server did not take are not saved', async () => {
  const limits = { maxRequestsPerMonth: 4, minDaysBetweenRequests: 0 };
  const end = await phone.send(saveAlertSettings('b-cardeva', limits));
  expect(end).toMatchObject({ kind: 'refused', failure: { kind: 'forbidden' } });
});

test('photos are signed with the requests that name them; whoever only looks uploads none', async () => {
  const { delivery_photos: paths } = (await rowOf('bonus-1003-3')) as { delivery_photos: string[] };
  const links = await getSignedPhotoUrls([...paths, 'http://x/old.jpg', 'b-cardeva/nobody/1-0.jpg']);
  expect(Object.keys(links)).toEqual([...paths, 'http://x/old.jpg']);
  expect((await fetch(links[paths[0] ?? ''] ?? '')).status).toBe(200);

  useViewAs.setState({ active: true });
  const pathOf = (at: number) => `b-cardeva/${SARA}/1-${at}.jpg`;
  await expect(uploadProofs([], { context: 'TARVO · BONUS', pathOf })).rejects.toThrow('view_only');
});

test('a photo is not sent for whoever has signed in meanwhile', async () => {
  const sending = uploadProofs([{ uri: 'file:///proof.jpg' }], {
    context: 'TARVO · BONUS',
    pathOf: () => 'x/y/1-0.jpg',
  });
  useAuthStore.setState(({ sessionGen }) => ({ sessionGen: sessionGen + 1 }));
  await expect(sending).rejects.toThrow('session_changed');
});
