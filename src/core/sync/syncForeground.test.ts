import { beforeEach, expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { createFakeClock } from '@/platform/clock/fakeClock';

import type { BootstrapResult } from './pull/fetchBootstrap';
import type { PullOptions } from './pull/pullCollection';
import { createForegroundSync, TIER0_BUDGET_BYTES, TIER1_COLLECTIONS, TIER1_MIN_GAP_MS } from './syncForeground';

let clock: ReturnType<typeof createFakeClock>;
let sync: ReturnType<typeof createForegroundSync>;
let steps: string[];
let failures: Record<string, Error>;
const phone = { owner: '7', locked: false, bytes: 10, database: {}, emptied: '' };
const emitVaultCounter = vi.fn();
beforeEach(() => {
  clock = createFakeClock();
  [steps, failures] = [[], {}];
  Object.assign(phone, { owner: '7', locked: false, bytes: 10, emptied: '' });
  emitVaultCounter.mockClear();
  sync = createForegroundSync({
    now: clock.now,
    owner: () => phone.owner,
    databaseState: () => phone.database,
    isGraceLocked: () => phone.locked,
    breathe: async () => undefined,
    emitVaultCounter,
    async fetchBootstrap(): Promise<BootstrapResult> {
      steps.push('bootstrap');
      return { status: 'ok', body: { served_collections: ['news', 'inbox'] }, bytes: 5 };
    },
    getCollectionState: (collection) => ({
      cursor: null,
      epoch: 1,
      lastPulledAt: collection === phone.emptied ? null : 'then',
    }),
    async pullCollection(collection, options?: PullOptions) {
      steps.push(options ? `${collection} ${JSON.stringify(options)}` : collection);
      if (failures[collection]) throw failures[collection];
      return { pages: 1, bytes: phone.bytes };
    },
  });
});
const TIER0 = ['bootstrap', 'approvals', 'inbox {"limit":30,"maxPages":1}'];

test('first what the first screens show, then the rest, but not at every return to the app', async () => {
  expect([await sync.syncForeground({ automatic: true }), steps]).toEqual(['synced', [...TIER0, ...TIER1_COLLECTIONS]]);
  const next = async (automatic: boolean) => {
    steps = [];
    await sync.syncForeground({ automatic });
    return steps.slice(TIER0.length);
  };
  await clock.advance(TIER1_MIN_GAP_MS - 1);
  expect([await next(true), await next(false)]).toEqual([[], TIER1_COLLECTIONS]);
  phone.emptied = 'news'; // the server has begun it anew
  expect(await next(true)).toEqual(TIER1_COLLECTIONS);
  phone.emptied = 'payslips'; // this employee gets none
  expect(await next(true)).toEqual([]);
  phone.owner = '8';
  expect(await next(true)).toEqual(TIER1_COLLECTIONS);
  phone.database = {}; // signed out and in again: the vault is empty
  expect(await next(true)).toEqual(TIER1_COLLECTIONS);
  phone.bytes = TIER0_BUDGET_BYTES;
  expect(await sync.runTier0()).toMatchObject({ bytes: 2 * phone.bytes + 5, overBudget: true });
  expect(emitVaultCounter.mock.calls).toEqual([['tier0_over_budget']]);
});

test('a phone that was offline for too long only asks whether it may be used again', async () => {
  phone.locked = true;
  expect([await sync.syncForeground(), steps]).toEqual(['locked', ['bootstrap']]);
});

test('one collection that fails holds up no other; without a network or a session none is tried', async () => {
  failures = { news: new BffError({ status: 500, code: 'http_500', kind: 'http' }) };
  await sync.runTier1();
  expect([sync.tier1FailedCollections(), steps]).toEqual([['news'], TIER1_COLLECTIONS]);
  failures = {};
  await sync.runTier1();
  expect(sync.tier1FailedCollections()).toEqual([]);

  steps = [];
  failures = { inbox: new BffError({ code: 'network', kind: 'network' }) };
  await expect(sync.syncForeground({ automatic: true })).rejects.toThrow('network');
  await expect(sync.runTier1()).rejects.toThrow('network');
  expect(steps).not.toContain('directory');
  expect(sync.tier1FailedCollections()).toEqual([]);
});
