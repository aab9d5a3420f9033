import { expect, test, vi } from 'vitest';

import { createUpdates } from '@/platform/updates/memoryUpdates';

import { createUpdateFetcher, OTA_FOREGROUND_MIN_GAP_MS as GAP } from './maybeFetchUpdate';

function setup() {
  const updates = createUpdates();
  const log = vi.fn();
  const maybeFetchUpdate = createUpdateFetcher();
  const look = (trigger: string, now: number, online = true) =>
    maybeFetchUpdate(trigger, { check: updates.check, fetch: updates.fetch, log }, { now, online });
  return { updates, log, look };
}

test('the start always looks; later there is half an hour between two checks, and none offline', async () => {
  const { look } = setup();
  expect(await look('launch', 0, false)).toBe('up_to_date');
  expect(await look('foreground', GAP - 1)).toBe('skipped');
  expect(await look('foreground', GAP, false)).toBe('skipped');
  expect(await look('foreground', GAP)).toBe('up_to_date');
  expect(await look('launch', GAP + 1)).toBe('up_to_date');
});

test('a failed check does not count: the next one may come at once', async () => {
  const { updates, log, look } = setup();
  const { check } = updates;
  updates.check = () => Promise.reject(new Error(`no network${'.'.repeat(200)}`));
  expect(await look('launch', 0, false)).toBe('error');
  expect(log).toHaveBeenCalledWith('ota.check_failed', { trigger: 'launch', error: `no network${'.'.repeat(110)}` });
  updates.check = check;
  expect(await look('foreground', 1)).toBe('up_to_date');
});

test('a newer bundle is downloaded for the next start, by one check at a time', async () => {
  const { updates, log, look } = setup();
  updates.publish();
  const first = look('launch', 0);
  expect(await look('launch', 0)).toBe('skipped');
  expect(await first).toBe('fetched');
  expect(updates.isPending()).toBe(true);
  expect(log).toHaveBeenCalledWith('ota.fetched_applies_next_launch', { trigger: 'launch', isNew: true });
});
