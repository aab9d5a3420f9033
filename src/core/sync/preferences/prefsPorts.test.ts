import { afterEach, expect, test, vi } from 'vitest';

import { storage } from '@/core/storage/storage';
import { createAppState } from '@/platform/app-state/appState.node';

import { PENDING_PREFS_KEY } from './notifPrefs';
import { writePrefs } from './preferences';
import { installPendingPrefsRetry, prefsPorts } from './prefsPorts';

afterEach(() => {
  vi.unstubAllGlobals();
  storage.remove(PENDING_PREFS_KEY);
});

test('choices made without vault and network go out together at the next return to the app', async () => {
  let isOnline = false;
  let tries = 0;
  const bodies: Record<string, unknown>[] = [];
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    tries++;
    if (!isOnline) throw new TypeError('network');
    bodies.push(JSON.parse(body as string) as Record<string, unknown>);
    return new Response('{}', { headers: { 'content-type': 'application/json' } });
  });
  expect(await writePrefs({ language: 'en' }, prefsPorts)).toBe('pending');
  expect(await writePrefs({ categories: { news: true } }, prefsPorts)).toBe('pending');
  const both = { language: 'en', categories: { news: true } };
  expect(JSON.parse(storage.getString(PENDING_PREFS_KEY) ?? '')).toEqual(both);

  const app = createAppState();
  const stop = installPendingPrefsRetry(prefsPorts, app);
  await vi.waitFor(() => expect(tries).toBe(3)); // the start's own try has failed too
  expect(prefsPorts.readPending()).toEqual(both);
  isOnline = true;
  app.move('background');
  app.move('active');
  await vi.waitFor(() => expect(prefsPorts.readPending()).toBeNull());
  expect(bodies).toMatchObject([{ type: 'prefs.update', expected_version: null, payload: both }]);
  stop();

  storage.set(PENDING_PREFS_KEY, '{');
  expect(prefsPorts.readPending()).toBeNull();
});
