import { afterAll, beforeEach, expect, test } from 'vitest';

import { servers } from '@/core/net/servers';
import { CHECK_TIMEOUT_MS, createCheck } from '@/core/updates/check';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { startServer } from './createServer';

const server = await startServer();
const { controls } = server;
afterAll(() => server.close());
beforeEach(() => controls.reset());

const clock = createFakeClock();
const check = createCheck({
  fetch: (url, request) => fetch(url.replace(servers.downloads, server.url), request),
  clock,
  facts: { id: 'com.example.tarvo', version: '1.0.0', build: '7', model: null },
});
const android = { url: 'https://download.example/', min_version: '1.1' };

test('a changed file blocks an old build, and lets it go on again', async () => {
  expect(await check()).toEqual({ blocked: false });
  controls.configure({ appUpdate: { android } });
  expect(await check()).toEqual({ blocked: true, url: android.url, label: '1.1' });
  controls.configure({ appUpdate: { android: { ...android, min_version: '1' } } });
  expect(await check()).toEqual({ blocked: false });
  // no cache may answer, and nobody's token goes there
  const [first, second] = controls.requests({ path: '/app-update.json' });
  expect(first?.query).toBe(`t=${clock.now()}`);
  expect(second?.headers).toMatchObject({ 'cache-control': 'no-cache' });
  expect(second?.headers).not.toHaveProperty('authorization');
});

test('whatever goes wrong with the file blocks nobody', async () => {
  controls.configure({ appUpdate: { android } });
  const faults = [{ status: 503 }, { drop: 'before' }, { cut: true }, { body: [] }] as const;
  for (const fault of faults) {
    controls.fail({ path: '/app-update.json', ...fault });
    expect(await check(), JSON.stringify(fault)).toEqual({ blocked: false });
  }
  controls.fail({ path: '/app-update.json', stall: true });
  const slow = check();
  await clock.advance(CHECK_TIMEOUT_MS);
  expect(await slow).toEqual({ blocked: false });
  expect(await check()).toMatchObject({ blocked: true });
});
