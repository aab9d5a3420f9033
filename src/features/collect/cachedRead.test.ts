import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { expect, test, vi } from 'vitest';

import { cachedQuery } from './cachedRead';

function phone(copyAgeMs: number | null, answer: () => unknown = () => 'new') {
  const ports = {
    owner: vi.fn<() => string | null>(() => '1040'),
    request: vi.fn(async () => answer()),
    readCached: vi.fn(() =>
      copyAgeMs === null ? null : { body: 'copy', received_at: new Date(Date.now() - copyAgeMs).toISOString() },
    ),
    writeCached: vi.fn(() => true),
  };
  return { ports, query: cachedQuery(ports, '/collect/returns') };
}

test.each([
  ['a young copy is shown, and nothing is asked', 30_000, 'copy', false],
  ['an old copy is shown while it is asked again', 90_000, 'copy', true],
  ['without a copy the page waits', null, undefined, true],
])('%s', (_, age, shown, asks) => {
  const client = new QueryClient();
  const observer = new QueryObserver(client, { queryKey: ['returns'], staleTime: 60_000, ...phone(age).query });
  const stop = observer.subscribe(() => undefined);
  expect(observer.getCurrentResult()).toMatchObject({ data: shown, isFetching: asks });
  stop();
  client.clear();
});

test('an answer is kept for the employee who asked, unless it is empty or the phone has changed hands', async () => {
  const kept = phone(null);
  await kept.query.queryFn();
  expect(kept.ports.writeCached.mock.calls).toEqual([['1040', 'collect:/collect/returns', 'new']]);

  const empty = phone(null, () => null);
  const handed = phone(null, () => handed.ports.owner.mockReturnValue('1003'));
  await Promise.all([empty.query.queryFn(), handed.query.queryFn()]);
  expect([empty.ports.writeCached.mock.calls, handed.ports.writeCached.mock.calls]).toEqual([[], []]);
});
