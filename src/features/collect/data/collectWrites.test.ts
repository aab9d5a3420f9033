import { expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import { createSender } from '@/core/feature/onlineWrite';
import { openTries } from '@/core/feature/openTries';
import { realReadPorts } from '@/core/feature/readPorts';

import { type Collection, collectWrites, createdId } from './collectWrites';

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

test('a payment whose answer came without its body is not made twice', async () => {
  const sent: unknown[] = [];
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (_url, request) => {
    sent.push((JSON.parse(request?.body as string) as { client_ref: string }).client_ref);
    const body = sent.length > 1 ? '{"receipt":{"id":1}}' : '';
    return new Response(body, { status: 201, headers: { 'content-type': 'application/json' } });
  });
  const send = createSender();
  const press = () => send({ ...collectWrites.receipt(paying('a', 500), null), after: undefined });
  expect([await press(), await press()]).toMatchObject([{ kind: 'unsure' }, { kind: 'done' }]);
  expect(sent).toEqual([sent[0], sent[0]]);
});

const claim = collectWrites.claim({ key: 'a', amount: 5000, method: 'cash', note: null });
const visit = (outcome: string) => collectWrites.visit({ cust_acc: '41', outcome, note: null }, null);
const SENT_AT = Date.parse('2026-12-27T10:00:00Z');

test.each([
  ['claims', claim, claim, { amount_iqd: '5000', note: null }],
  ['visits', visit('good'), visit('late'), { cust_acc: '41', outcome: 'good' }],
])('of two equal %s, the older one is not the lost one', async (name, lost, next, record) => {
  const via = vi.fn(async () => localFailure('offline', 'network', true));
  for (const [at, times] of [
    ['2026-12-27T10:00:01Z', 1],
    ['2026-12-27T09:00:00Z', 2],
  ] as const) {
    const heardAt = () => SENT_AT - 1000;
    const send = createSender({
      isOnline: () => true,
      now: () => SENT_AT,
      heardAt,
      newKey: () => at,
      tries: openTries,
    });
    vi.spyOn(realReadPorts, 'request').mockResolvedValue({ [name]: [{ ...record, at }] });
    via.mockClear();
    for (const write of [lost, next]) await send({ ...write, after: undefined, via });
    expect(via, at).toHaveBeenCalledTimes(times);
    openTries.drop(at);
  }
});

test('a number is marked as wrong, though the right one was listed already', async () => {
  const phones = [
    { phone: '+9647701111111', wrong: false },
    { phone: '07702222222', wrong: false },
  ];
  vi.spyOn(realReadPorts, 'request').mockResolvedValue({ phones });
  const via = vi.fn(async () => localFailure('offline', 'network', true));
  const send = createSender();
  const press = () =>
    send({ ...collectWrites.phone('41', { wrong: '+9647701111111', phone: '07702222222' }), after: undefined, via });
  await press(); // it never arrives
  await press();
  expect(via).toHaveBeenCalledTimes(2);
  phones[0]!.wrong = true; // only the answer was lost
  expect(await press()).toMatchObject({ kind: 'done' });
  expect(via).toHaveBeenCalledTimes(2);
});

test('a new receipt opens also when its number came as a text', () =>
  expect(createdId({ receipt: { id: '7' } }, 'receipt')).toBe(7));
