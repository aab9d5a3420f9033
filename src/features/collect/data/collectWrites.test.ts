import { expect, test } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import { createSender } from '@/core/feature/onlineWrite';

import { type Collection, collectWrites } from './collectWrites';

const paying = (key: string, amount: number): Collection => ({
  cust_acc: '1',
  items: [{ key, amount }],
  discount: 0,
  received: amount,
  note: null,
});

test.each([
  ['the same payment', paying('a', 500), 'done'],
  ['another amount', paying('a', 400), 'earlier'],
  ['the same amount for another invoice', paying('b', 500), 'earlier'],
])('after a lost answer, %s makes no second receipt', async (_, second, kind) => {
  const receipts = new Map<unknown, object>();
  let isLost = true;
  const send = createSender();
  const pay = (collection: Collection) =>
    send({
      ...collectWrites.receipt(collection, null),
      after: undefined,
      async via(_method, _path, body) {
        const { client_ref, received, items } = body as Collection & { client_ref: string };
        const made = {
          id: receipts.size + 1,
          received_iqd: String(received),
          items: items.map(({ key, amount }) => ({ key, amount_iqd: amount })),
        };
        const receipt = receipts.get(client_ref) ?? made;
        receipts.set(client_ref, receipt);
        return isLost ? localFailure('offline', 'network', true) : { kind: 'ok', body: { receipt } };
      },
    });
  expect(await pay(paying('a', 500))).toMatchObject({ kind: 'unsure' });
  isLost = false;
  expect(await pay(second)).toMatchObject({ kind, answer: { receipt: { id: 1 } } });
  expect(await pay(second)).toMatchObject({ kind: 'done', answer: { receipt: { id: 2 } } });
});
