import { beforeEach, expect, test, vi } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';
import { createNotifications, type MemoryNotifications } from '@/platform/notifications/memoryNotifications';

import { createBadge } from './badge';
import {
  createPushToken,
  encodeStamp,
  freshStampedToken,
  LAST_PUSH_TOKEN_KEY,
  PUSH_UPLOAD_FRESH_MS,
  PUSH_UPLOAD_STAMP_KEY,
  REGISTER_MARK_KEY,
} from './pushToken';

let phone: MemoryNotifications;
const general = memoryKv();
const boot = memoryKv();
const push = () => createPushToken({ notifications: phone, general, boot });

beforeEach(() => {
  phone = createNotifications();
  general.clearAll();
  boot.clearAll();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});

test('setup asks for permission; afterwards the token is fetched without a question', async () => {
  expect([await push().fetchFreshPushToken(), await push().pushPermission()]).toEqual([null, 'undetermined']);
  expect(await push().registerForPushNotifications()).toBe('push-token-1');
  expect(phone.channels).toMatchObject([{ id: 'default', vibration: [0, 250, 250, 250] }]);
  phone.token = 'push-token-2';
  expect([await push().fetchFreshPushToken(), push().storedPushToken()]).toEqual(['push-token-2', 'push-token-2']);
  phone.token = null;
  expect([await push().fetchFreshPushToken(), push().storedPushToken()]).toEqual([null, 'push-token-2']);

  phone.decision = 'denied';
  expect([await push().registerForPushNotifications(), await push().pushPermission()]).toEqual([null, 'denied']);
  phone.isDevice = false;
  expect([await push().registerForPushNotifications(), await push().pushPermission()]).toEqual([null, 'unavailable']);
});

test('who allows notifications only in the phone’s settings gets the channel as well', async () => {
  phone.decision = 'denied';
  expect([await push().fetchFreshPushToken(), phone.channels]).toEqual([null, []]);
  phone.decision = 'granted';
  expect(await push().fetchFreshPushToken()).toBe('push-token-1');
  expect(phone.channels).toMatchObject([{ id: 'default' }]);
});

test('a wipe leaves nothing by which the phone could be reached or recognised', async () => {
  general.set(LAST_PUSH_TOKEN_KEY, 'x');
  general.set(PUSH_UPLOAD_STAMP_KEY, 'x');
  boot.set(REGISTER_MARK_KEY, 'x');
  push().clearPushSkipMarks();
  expect([general.getAllKeys(), boot.getAllKeys()]).toEqual([[LAST_PUSH_TOKEN_KEY], []]);
  push().dropPushToken();
  await push().unregisterNotifications();
  expect([general.getAllKeys(), phone.token]).toEqual([[], null]);
});

test('an upload is remembered for its employee, for a day', () => {
  const stamp = encodeStamp({ user: '7', token: 't', at: 1000 });
  const at = (now: number, user = '7') => freshStampedToken(stamp, user, now);
  expect([at(1000), at(999 + PUSH_UPLOAD_FRESH_MS)]).toEqual(['t', 't']);
  expect([at(1000 + PUSH_UPLOAD_FRESH_MS), at(999), at(1000, '8')]).toEqual([null, null, null]);
  const damaged = [null, '{', '7', encodeStamp({ user: '7', token: '', at: 1000 })];
  expect(damaged.map((text) => freshStampedToken(text, '7', 1000))).toEqual([null, null, null, null]);
});

test('the badge is set when it changes, and again after a failure', async () => {
  const setBadge = vi.fn(async (_count: number) => undefined);
  const { setAppIconBadge, clearAppIconBadge } = createBadge({ setBadge });
  setAppIconBadge(3.7);
  setAppIconBadge(3);
  setAppIconBadge(-1);
  clearAppIconBadge();
  expect(setBadge.mock.calls.flat()).toEqual([3, 0, 0]);
  setBadge.mockRejectedValueOnce(new Error('no launcher'));
  setAppIconBadge(5);
  await vi.waitFor(() => {
    setAppIconBadge(5);
    expect(setBadge).toHaveBeenCalledTimes(5);
  });
});
