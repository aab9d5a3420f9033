import { afterAll, expect, test } from 'vitest';

import { startServer } from '../createServer';
import { testPhone } from '../testPhone';
import { tablesOf } from './tables';

const server = await startServer();
afterAll(() => server.close());
const phone = testPhone(server, '1003');

test('tables are read, changed and merged by their query', async () => {
  const day = (id: string, client: string, on: string) => ({ id, client, day: on });
  const rows = [day('a', 'c-1', '2026-03-02'), day('b', 'c-2', '2026-03-04'), day('c', 'c-1', '2026-03-09')];
  tablesOf(server.state).set('plans', { rows });
  const ids = async (query: string, headers = {}) =>
    (JSON.parse((await phone.ask('GET', `/rest/v1/plans?${query}`, undefined, headers)).text) as { id: string }[]).map(
      ({ id }) => id,
    );

  expect(await ids('day=gte.2026-03-03&order=day.desc')).toEqual(['c', 'b']);
  expect(await ids('client=in.(c-1,c-9)&limit=1&offset=1')).toEqual(['c']);
  expect(await ids('', { authorization: 'Bearer public' })).toEqual([]);

  const prefer = 'resolution=merge-duplicates,return=representation';
  await phone.ask(
    'POST',
    '/rest/v1/plans?on_conflict=client,day',
    { client: 'c-2', day: '2026-03-04', done: true },
    { prefer },
  );
  await phone.ask('DELETE', '/rest/v1/plans?id=eq.a');
  expect(await ids('done=is.true')).toEqual(['b']);
  const counted = await phone.ask('GET', '/rest/v1/plans?select=id', undefined, {
    prefer: 'count=exact',
    range: '0-0',
  });
  expect(counted.headers.get('content-range')).toBe('0-0/2');
});

test('a stored object is reached by a signed link only', async () => {
  await phone.ask('POST', '/storage/v1/object/visit-photos/1003/a.jpg', 'bytes', { 'content-type': 'image/jpeg' });
  const signed = await phone.ask('POST', '/storage/v1/object/sign/visit-photos', {
    expiresIn: 60,
    paths: ['1003/a.jpg', 'b'],
  });
  const [found, missing] = JSON.parse(signed.text) as [{ signedURL: string }, { error: string }];
  expect((await phone.ask('GET', `/storage/v1${found.signedURL}`)).text).toBe('bytes');
  expect((await phone.ask('GET', `/storage/v1${found.signedURL}x`)).status).toBe(400);
  expect(missing.error).toBe('object_not_found');
});
