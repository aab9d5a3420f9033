import { beforeEach, expect, test } from 'vitest';

import { type PreferencePorts, type Preferences, retryPendingPrefs, writePrefs } from './preferences';

let pending: Preferences | null;
let queued: Preferences[];
let sent: Preferences[];
let vault: 'open' | 'vault_unavailable' | 'disk_full';
let line: 'up' | 'down';
beforeEach(() => {
  [pending, queued, sent, vault, line] = [null, [], [], 'vault_unavailable', 'down'];
});

const ports: PreferencePorts = {
  applyLocal() {
    throw new Error('no bootstrap yet');
  },
  enqueue(prefs) {
    if (vault !== 'open') throw new Error(vault);
    queued.push(prefs);
  },
  async direct(prefs) {
    if (line === 'down') throw new Error('network');
    sent.push(prefs);
  },
  readPending: () => pending,
  writePending(prefs) {
    pending = prefs;
  },
};

test('a choice is queued, else sent, else kept with the others until one way is open', async () => {
  expect(await retryPendingPrefs(ports)).toBe(true);
  expect(await writePrefs({ language: 'ar' }, ports)).toBe('pending');
  expect(await writePrefs({ categories: { news: true } }, ports)).toBe('pending');
  const both = { language: 'ar', categories: { news: true } };
  expect([await retryPendingPrefs(ports), pending]).toEqual([false, both]);

  line = 'up';
  expect([await writePrefs({ quiet_hours: null }, ports), pending]).toEqual(['sent', both]);
  vault = 'disk_full';
  await expect(writePrefs({ language: 'en' }, ports)).rejects.toThrow('disk_full');
  expect([await retryPendingPrefs(ports), pending]).toEqual([false, both]);
  vault = 'vault_unavailable';
  expect([await retryPendingPrefs(ports), pending]).toEqual([true, null]);
  expect([sent, queued]).toEqual([[{ quiet_hours: null }, both], []]);
});

test('an older choice never comes after a newer one', async () => {
  await writePrefs({ language: 'ar', categories: {} }, ports);
  vault = 'open';
  expect([await writePrefs({ language: 'en' }, ports), pending]).toEqual(['queued', { categories: {} }]);
  expect([await retryPendingPrefs(ports), pending, queued]).toEqual([
    true,
    null,
    [{ language: 'en' }, { categories: {} }],
  ]);
});

test('a choice made while an older one is being sent is not forgotten', async () => {
  await writePrefs({ language: 'ar' }, ports);
  line = 'up';
  const retry = retryPendingPrefs(ports);
  line = 'down';
  expect(await writePrefs({ language: 'en' }, ports)).toBe('pending');
  expect([await retry, pending, sent]).toEqual([false, { language: 'en' }, [{ language: 'ar' }]]);
});
