import { expect, test } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';

import type { Collection } from '../data/collectWrites';
import { createAttempt } from './attempt';

const paying = (key: string, amount: number): Collection => ({
  cust_acc: '1',
  items: [{ key, amount }],
  discount: 0,
  received: amount,
  note: null,
  lat: null,
  lng: null,
});

test.each([
  ['the same payment', paying('a', 500), 'saved'],
  ['another amount', paying('a', 400), 'earlier'],
  ['the same amount for another invoice', paying('b', 500), 'earlier'],
])('after a lost answer, %s makes no second receipt', async (_, second, kind) => {
  const receipts = new Map<string, object>();
  let isLost = true;
  const send = createAttempt(async ({ client_ref, received, items }) => {
    const made = {
      id: receipts.size + 1,
      received_iqd: received,
      items: items.map(({ key, amount }) => ({ key, amount_iqd: amount })),
    };
    const receipt = receipts.get(client_ref) ?? made;
    receipts.set(client_ref, receipt);
    return isLost
      ? { ok: false, failure: localFailure('offline', 'network', true) }
      : { ok: true, answer: { receipt } };
  });
  expect(await send(paying('a', 500))).toEqual({ kind: 'failed', key: 'collect.err_unsure' });
  isLost = false;
  expect(await send(second)).toEqual({ kind, id: 1 });
  expect(await send(second)).toEqual({ kind: 'saved', id: 2 });
});
