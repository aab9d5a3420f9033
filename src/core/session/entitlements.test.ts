import { expect, test } from 'vitest';

import { type KvStore, memoryKv } from '@/core/storage/memoryKv';

import { createEntitlements } from './entitlements';

test('work areas are known before the first bootstrap of a process, and leave with the account', () => {
  let vault: KvStore | null = memoryKv();
  const start = () => createEntitlements(() => vault);
  const first = start();
  first.setEntitlements({ crm: true, work_only: false });
  expect([first.isEntitled('crm'), first.isEntitled('work_only')]).toEqual([true, false]);
  const next = start();
  expect(next.isEntitled('crm')).toBe(true);

  const owners = next.getEntitlements();
  next.setEntitlements(['work_only', 5]);
  expect(next.getEntitlements()).toEqual(['work_only']);
  next.setEntitlements(owners);
  expect(next.getEntitlements()).toEqual(['crm']);

  vault = null;
  next.setEntitlements(null);
  expect([next.isEntitled('crm'), start().isEntitled('crm')]).toEqual([false, false]);
});
