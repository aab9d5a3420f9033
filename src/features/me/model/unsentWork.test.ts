/*
 * Checks which outbox rows count as unsent work, how they are named in a sentence, and what a
 * sign-out lists as lost. The rows carry just the fields that the code under test reads, which is
 * why they are cast.
 */
import { expect, test } from 'vitest';

import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { keyContext } from '../testing/keyContext';
import { itemsText, lostWork, unsentWork } from './unsentWork';

/**
 * `files` becomes that many dependencies, all with the id 'f', or null for none.
 */
const row = (entity: string, status: OutboxRow['status'], body: object = {}, files = 0) =>
  ({ entity, status, payload: { body }, depends_on: files ? Array(files).fill('f') : null }) as unknown as OutboxRow;

test('only what somebody would miss counts', () => {
  const rows = [
    row('prefs.update', 'pending'),
    row('leave.create', 'done'),
    row('visit', 'pending'),
    row('approval.decide', 'parked'),
    row('file.upload', 'failed'),
    row('leave.create', 'expired'),
  ];
  // The first three fall out: a trifle, a row that is done, and field work without a point in its
  // name.
  expect(unsentWork(rows)).toEqual(rows.slice(3));
});

test('the first is named, and the others are counted', () => {
  // The language is English because `itemsText` capitalises in no other.
  const ctx = keyContext({
    lang: 'en',
    t: (key, { first, second, count } = {}) => [key, first, second, count].filter(Boolean).join(' ').replace('me.', ''),
  });
  const claim = row('reimbursement.create', 'pending', {}, 3);
  // The ids in the body win over the rows waited for, so this claim counts 2 receipts and not 3.
  const sent = row('reimbursement.create', 'pending', { receipt_file_ids: ['a', 'b'] }, 3);
  const [decision, paper, file] = ['approval.decide', 'document.upload', 'file.upload'].map((type) =>
    row(type, 'pending'),
  );
  const text = (...rows: (OutboxRow | undefined)[]) => itemsText(ctx, rows as OutboxRow[]);
  expect(text(claim, decision)).toBe('List_two kind_receipts 3 kind_decision');
  expect(text(sent)).toBe('Kind_receipts 2');
  // The file has no noun and is skipped, so the decision comes first and two of three nouns are
  // left to count.
  expect(text(file, decision, paper, claim)).toBe('List_first_and_more kind_decision 2');
  expect(text(file)).toBeNull();
  expect(itemsText(ctx, [claim], false)).toBe('kind_receipts 3');
});

test('a sign-out names all that it counts, and a receipt is part of its claim', () => {
  const change = (entity: string, status: OutboxRow['status'], files = 0) =>
    ({ ...row(entity, status, {}, files), operation: 'bff.mutation' }) as OutboxRow;
  // The file belongs to the claim that waits for 'f', and the leave is done. That leaves one claim
  // and two preference changes: a count of 3 on two lines.
  const rows = [
    { ...row('file.upload', 'pending'), id: 'f', operation: 'bff.file_upload' } as OutboxRow,
    change('reimbursement.create', 'pending', 1),
    change('prefs.update', 'pending'),
    change('prefs.update', 'failed'),
    change('leave.create', 'done'),
  ];
  expect(lostWork(keyContext(), rows)).toEqual({
    count: 3,
    lines: ['sync.item_claim_create', 'sync.item_prefs_update (2)'],
  });
});
