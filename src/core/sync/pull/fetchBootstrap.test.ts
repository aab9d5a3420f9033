import { beforeEach, expect, test, vi } from 'vitest';

import type { BffResponse } from '@/core/net/bffClient';
import { createStoredBootstrap } from '@/core/storage/storedBootstrap';

import { createMemoryTurn } from '../testing/memoryTurn';
import { createFetchBootstrap } from './fetchBootstrap';

const DAY_MS = 86_400_000;
let answer: Partial<BffResponse>;
let known: unknown[];
let phone: ReturnType<typeof createMemoryTurn>;
let stored: ReturnType<typeof createStoredBootstrap>;
let client: ReturnType<typeof createFetchBootstrap>;
const steps = {
  applyBootstrap: vi.fn(),
  renewGraceFrom: vi.fn(),
  renewGraceByLength: vi.fn(),
  retryParkedMutations: vi.fn(() => 0),
};
beforeEach(() => {
  vi.clearAllMocks();
  known = [];
  phone = createMemoryTurn((_, { headers }) => {
    known.push(headers?.['If-None-Match']);
    return answer;
  });
  stored = createStoredBootstrap(phone.vault);
  client = createFetchBootstrap({ ...stored, ...steps, ownerTurn: phone.ownerTurn });
  steps.renewGraceFrom.mockReturnValue({ lenMs: DAY_MS });
});

const employee = { id: '7' };
const body = {
  employee,
  server_time: '2026-04-05T06:00:00Z',
  session: { offline_grace_until: '2026-04-06T06:00:00Z' },
};

test('a new bootstrap is stored and applied, and an unchanged one renews the time without the server', async () => {
  answer = { body, headers: { etag: '"1"', 'content-length': '90' } };
  expect(await client.fetchBootstrap()).toEqual({ status: 'ok', body, bytes: 90 });
  expect(steps.renewGraceFrom).toHaveBeenCalledWith(body.server_time, body.session.offline_grace_until);
  expect(steps.applyBootstrap).toHaveBeenCalledWith('7', body);
  expect(stored.readStoredBootstrap('7')).toMatchObject({ etag: '"1"', server_time: body.server_time, body });

  answer = { status: 304, headers: { 'x-server-time': 'later', date: 'now' } };
  expect(await client.fetchBootstrap()).toEqual({ status: 'not_modified', body, bytes: 0 });
  expect(steps.renewGraceByLength).toHaveBeenCalledWith('later', DAY_MS);
  expect(steps.applyBootstrap).toHaveBeenCalledOnce();

  // a server without the headers: the next fetch cannot ask whether it has changed
  steps.renewGraceFrom.mockReturnValue(null);
  answer = { body: { employee } };
  expect(await client.fetchBootstrap()).toEqual({ status: 'degraded', body: { employee }, bytes: 23 });
  expect(stored.readStoredBootstrap('7')).toMatchObject({ etag: null, server_time: null, grace_len_ms: DAY_MS });
  answer = { body, headers: { etag: '"1"' } };
  await client.fetchBootstrap();
  expect(known).toEqual([undefined, '"1"', '"1"', undefined]);
  expect(steps.retryParkedMutations.mock.calls).toEqual([[true], [false], [false], [true]]);
});

test('an unchanged answer without a stored bootstrap has no body', async () => {
  answer = { status: 304, headers: { date: 'now' } };
  expect(await client.fetchBootstrap()).toEqual({ status: 'not_modified', body: null, bytes: 0 });
  expect(steps.renewGraceByLength).toHaveBeenCalledWith('now', undefined);
});

test.each([null, '<html>', [], {}, { error: null }])('%j takes nothing from the employee', async (page) => {
  stored.storeBootstrap('7', { etag: '"1"', body });
  answer = { body: page, headers: { etag: '"2"' } };
  await expect(client.fetchBootstrap()).rejects.toThrow('bad_answer');
  expect(stored.readStoredBootstrap('7')).toMatchObject({ etag: '"1"', body });
});
