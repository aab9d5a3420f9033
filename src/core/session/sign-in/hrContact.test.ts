/*
 * Checks when the HR contact comes from the cache, the server or the built-in number, and what the
 * links are made of. A fixed clock and a replaced transport make ages and answers exact; the
 * transport and the cached record are removed after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { storage } from '@/core/storage/storage';

import { setAppAuthTransport } from '../tokens/appAuth';
import { getHrContact, HR_CACHE_KEY, HR_FALLBACK, hrLinks } from './hrContact';

const HOUR = 3_600_000;
const NOW = 1_775_000_000_000;
const stored = { hr_phone: '1', hr_whatsapp: null };
const served = { hr_phone: ' 0770 100-0130 ', hr_whatsapp: ' ' };

const transport = vi.fn<() => Promise<Response>>();
const cacheOf = (hours: number) => storage.set(HR_CACHE_KEY, JSON.stringify({ ...stored, at: NOW - hours * HOUR }));
const ask = () => getHrContact(() => NOW);

beforeEach(() => {
  transport.mockReset().mockImplementation(async () => Response.json(served));
  setAppAuthTransport(transport);
});
afterEach(() => {
  setAppAuthTransport(null);
  storage.remove(HR_CACHE_KEY);
});

test('asks the server once a day', async () => {
  const told = { hr_phone: '0770 100-0130', hr_whatsapp: null };
  expect([await ask(), await ask()]).toEqual([told, told]);
  expect(transport).toHaveBeenCalledOnce();
  // 23 hours is still under the limit of 24, so the cache answers; at 25 hours the server is asked
  // again.
  cacheOf(23);
  expect(await ask()).toEqual(stored);
  cacheOf(25);
  expect(await ask()).toEqual(told);
});

test.each([
  ['no network', () => Promise.reject(new TypeError('network request failed'))],
  ['a server error', async () => Response.json(served, { status: 500 })],
  ['an answer without a number', async () => Response.json({ hr_phone: ' ', hr_whatsapp: 7 })],
])('with %s there is still somebody to call', async (_name, answer) => {
  transport.mockImplementation(answer);
  expect(await ask()).toEqual(HR_FALLBACK);
  // Far too old to be used first, yet preferred to the built-in number when the server gives none.
  cacheOf(1000);
  expect(await ask()).toEqual(stored);
  // Broken JSON counts as no cache at all.
  storage.set(HR_CACHE_KEY, 'cut o');
  expect(await ask()).toEqual(HR_FALLBACK);
});

test('links carry nothing but the number', () => {
  const { call, whatsapp } = hrLinks({ hr_phone: '+964 (770) 100-0130', hr_whatsapp: '+964 ٧٧٠ 1000130' });
  expect([call, whatsapp?.endsWith('/9647701000130')]).toEqual(['tel:+9647701000130', true]);
  expect(hrLinks({ hr_phone: null, hr_whatsapp: null })).toEqual({ call: null, whatsapp: null });
});
