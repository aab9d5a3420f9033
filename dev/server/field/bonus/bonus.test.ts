import { expect, test } from 'vitest';

import { useAuthStore } from '@/core/session/sessionStore';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { readRows } from '@/features/field/base/hosted';
import { getSignedPhotoUrls } from '@/features/field/bonus/data/bonusReads';
import {
  createBonusRequest,
  markDelivered,
  markReceived,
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
  request_photos: [],
  requested_by: SARA,
} as const;

const fail = (path: string, more: object = {}) => phone.controls().fail({ path, ...more });
const rowOf = async (id: string) => (await readRows('bonus_requests', { select: '*', id: `eq.${id}` }))[0];

test('a request whose items did not arrive gets them by the next try, once', async () => {
  let filed = '';
  const onFiled = (id: string) => void (filed = id);
  fail('/rest/v1/bonus_request_items', { method: 'POST', status: 500 });
  await expect(createBonusRequest({ request: REQUEST, items: ITEMS, onFiled })).rejects.toThrow('http_500');
  const before = (await readRows('bonus_requests', { select: 'id' })).length;

  fail('/rest/v1/bonus_request_items', { method: 'POST', drop: 'after' });
  await expect(createBonusRequest({ request: filed, items: ITEMS })).rejects.toThrow();
  expect(await createBonusRequest({ request: filed, items: ITEMS })).toEqual({ id: filed });
  expect(await readRows('bonus_request_items', { select: 'requested_qty', request_id: `eq.${filed}` })).toEqual([
    { requested_qty: 3 },
  ]);
  expect(await readRows('bonus_requests', { select: 'id' })).toHaveLength(before);
});

test('a step counts only from the one before it, and one whose answer was lost is done', async () => {
  const proof = (name: string, requestId = 'bonus-1003-2') => ({ requestId, photos: [`b-cardeva/${name}.jpg`] });
  fail('/rest/v1/bonus_requests', { method: 'PATCH', drop: 'after' });
  await expect(markDelivered(proof(`${SARA}/1-0`))).rejects.toThrow();
  await markDelivered(proof(`${SARA}/2-0`));
  await markReceived(proof(`${SARA}/3-0`));
  await expect(markDelivered(proof('another/4-0'))).rejects.toThrow('changed');
  expect(await rowOf('bonus-1003-2')).toMatchObject({
    status: 'received',
    delivery_photos: proof(`${SARA}/1-0`).photos,
    receive_photos: proof(`${SARA}/3-0`).photos,
  });
  await expect(markDelivered(proof(`${SARA}/5-0`, 'bonus-1007-2'))).rejects.toThrow('changed');
});

test('alert limits that the server did not take are not saved', async () => {
  const limits = { brandId: 'b-cardeva', maxRequestsPerMonth: 4, minDaysBetweenRequests: 0 };
  await expect(saveAlertSettings(limits)).rejects.toThrow('http_403');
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
