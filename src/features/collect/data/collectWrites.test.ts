import { expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import { createSender } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';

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
  const receipts = new Map<unknown, { readonly id: number }>();
  const pageOf = (path: string) => [...receipts.values()].find(({ id }) => path.endsWith(`/${id}`));
  vi.spyOn(realReadPorts, 'request').mockImplementation(async (_method, path) => ({ receipt: pageOf(path) }));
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
          discount_iqd: 0,
          items: items.map(({ key, amount }) => ({ key, amount_iqd: amount })),
        };
        const receipt = receipts.get(client_ref) ?? made;
        receipts.set(client_ref, receipt);
        const { id } = receipt; // the answer may have no more
        return isLost ? localFailure('offline', 'network', true) : { kind: 'ok', body: { receipt: { id } } };
      },
    });
  expect(await pay(paying('a', 500))).toMatchObject({ kind: 'unsure' });
  isLost = false;
  expect(await pay(second)).toMatchObject({ kind, answer: { receipt: { id: 1 } } });
  expect(await pay(second)).toMatchObject({ kind: 'done', answer: { receipt: { id: 2 } } });
});
