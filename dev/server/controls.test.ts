import { afterAll, expect, test } from 'vitest';

import { startServer } from './createServer';
import { testPhone } from './testPhone';

const server = await startServer();
const { controls } = server;
afterAll(() => server.close());

const control = (name: string, options: object = {}) =>
  fetch(`${server.url}/__control/${name}`, { method: 'POST', body: JSON.stringify(options) });

test('the next requests go wrong as ordered, then all is well again', async () => {
  const phone = testPhone(server, 1003);
  const bootstrap = () => phone.ask('GET', '/bootstrap');
  await control('fail', { path: '/boot*', skip: 1, cut: true });
  await control('fail', { path: '/bootstrap', status: 503, headers: { 'retry-after': '1' }, skip: 1 });
  await control('fail', { path: '/bootstrap', merge: { today: null }, without: ['etag'], skip: 2 });
  expect((await bootstrap()).status).toBe(200);
  await expect(bootstrap()).rejects.toThrow('terminated');
  expect((await bootstrap()).status).toBe(503);
  const odd = await bootstrap();
  expect([odd.headers.get('etag'), odd.body]).toEqual([null, expect.objectContaining({ today: null })]);
  expect((await bootstrap()).headers.get('etag')).toBeTruthy();
});

test('requests are kept without their secrets', async () => {
  await fetch(`${server.url}/functions/v1/app-auth/login`, {
    method: 'POST',
    headers: { 'x-device-id': 'd-1' },
    body: JSON.stringify({ identifier: '07701000103', password: 'tarvo-2026', device_id: 'd-1' }),
  });
  const [entry] = controls.requests({ path: '/functions/v1/app-auth/login' });
  expect(entry).toMatchObject({
    status: 200,
    headers: { 'x-device-id': 'd-1' },
    body: { identifier: '07701000103', password: '***' },
  });
});

test('a control that does not exist names those that do', async () => {
  const answer = await control('nonsense');
  expect([answer.status, await answer.text()]).toEqual([404, expect.stringContaining('requests/decide')]);
});
