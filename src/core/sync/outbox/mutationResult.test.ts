import { beforeEach, expect, test } from 'vitest';

import type { Collection } from '@/core/storage/collections';
import { createMemoryVault } from '@/core/storage/memoryVault';
import { createVaultItems } from '@/core/storage/vaultItems';

import { createMutationResults, mergeMutationData } from './mutationResult';

let phone: ReturnType<typeof createMemoryVault>;
let items: ReturnType<typeof createVaultItems>;
let results: ReturnType<typeof createMutationResults>;
beforeEach(() => {
  phone = createMemoryVault();
  items = createVaultItems(phone.vault);
  results = createMutationResults({ ...phone.vault, items });
});

test('the answer to a change is laid over the item that the phone has', () => {
  items.upsertVaultItems('requests', [{ id: '4', version: 2, data: { title: 't', detail: { b: 1 } } }], '7');
  const answer = { id: '4', version: 3, data: { detail: { a: 1 } }, status: 'approved' };
  results.applyMutationResult('leave.edit', answer, '7');
  const data = { title: 't', detail: { b: 1, a: 1 }, status: 'approved' };
  const updatedAt = new Date(phone.clock.now()).toISOString();
  expect(items.listVaultItems('requests', '7')).toEqual([{ id: '4', version: 3, updated_at: updatedAt, data }]);
  expect(items.collectionMutatedAt('requests')).toBe(phone.clock.now());

  results.applyMutationResult('leave.edit', { ...answer, id: undefined }, '7');
  results.applyMutationResult('leave.edit', null, '7');
  results.applyMutationResult('news.mark_read', answer, '7');
  expect([items.listVaultItems('requests', '7').length, items.listVaultItems('news', '7')]).toEqual([1, []]);
});

test('an answer that was lost, and comes again after a pull has brought the decision, does not undo it', () => {
  const approved = { id: '4', version: 2, updated_at: null, data: { status: 'approved' } };
  items.upsertVaultItems('requests', [approved], '7');
  results.applyMutationResult('leave.create', { id: '4', version: 1, data: {}, status: 'pending' }, '7');
  expect(items.listVaultItems('requests', '7')).toEqual([approved]);
});

test.each([
  [{ a: 1, status: 'x' }, { a: 2 }, undefined, { a: 2, status: undefined }],
  [null, [1], 'new', { status: 'new' }],
  [{ detail: { a: 1 } }, { detail: null }, null, { detail: null, status: null }],
])('%j and %j are merged', (before, after, status, merged) =>
  expect(mergeMutationData(before, after, status)).toStrictEqual(merged),
);

test.each<[string, unknown, Collection]>([
  ['approval.decide', { entity_ref: 'approval:99' }, 'approvals'],
  ['leave.cancel', { leave_id: '99', id: 'other' }, 'requests'],
  ['news.edit', { post_id: '99', id: null }, 'news'],
  ['visit_flag.explain', { flag_id: '99' }, 'visit_flags'],
])('what the server no longer has goes from the phone: %s %j', (type, body, collection) => {
  items.upsertVaultItems(collection, [{ id: '99' }, { id: 'other' }], '7');
  for (const nothing of [null, {}, { id: 99 }, { id: '' }]) results.removeLocalEntityFor(type, nothing);
  expect(items.listVaultItems(collection, '7')).toHaveLength(2);
  results.removeLocalEntityFor(type, body);
  expect(items.listVaultItems(collection, '7').map(({ id }) => id)).toEqual(['other']);
});
