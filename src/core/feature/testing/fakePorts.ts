import type { BootstrapResult } from '@/core/sync/pull/fetchBootstrap';

import type { ReadPorts } from '../readPorts';

/** Tests: a phone with a bootstrap and nothing else. Give what the test is about, and move it by hand afterwards. */
export function fakeReadPorts(given: Partial<ReadPorts> & { readonly body?: unknown } = {}) {
  const { body = {}, ...ports } = given;
  const listeners = new Set<(owner: string) => void>();
  const phone = { body, receivedAt: '2026-03-05T06:00:00.000Z' };
  const cache = new Map<string, { body: unknown; received_at: string }>();
  return {
    gate: () => 'open',
    owner: () => '1003',
    readStoredBootstrap: () => ({
      etag: null,
      body: phone.body,
      server_time: null,
      grace_len_ms: null,
      received_at: phone.receivedAt,
    }),
    onBootstrapStored(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    listVaultItems: () => [],
    lastPulledAt: () => null,
    listOutbox: () => [],
    fetchBootstrap: async (): Promise<BootstrapResult> => ({ status: 'ok', body: {}, bytes: 0 }),
    pullCollection: async () => ({ pages: 0, bytes: 0 }),
    syncNow: async () => undefined,
    isOnline: () => true,
    request: async () => ({}),
    readCached: (owner, key) => cache.get(`${owner} ${key}`) ?? null,
    writeCached(owner, key, answer, receivedAt = '') {
      cache.set(`${owner} ${key}`, { body: answer, received_at: receivedAt });
      return true;
    },
    dropCachedKey: (owner, key) => void cache.delete(`${owner} ${key}`),
    now: () => Date.parse('2026-03-05T07:00:00Z'),
    ...ports,
    /** The server has sent another bootstrap. */
    storeBootstrap(next: unknown, receivedAt: string): void {
      Object.assign(phone, { body: next, receivedAt });
      for (const listener of listeners) listener('1003');
    },
  } satisfies ReadPorts & { storeBootstrap: unknown };
}
