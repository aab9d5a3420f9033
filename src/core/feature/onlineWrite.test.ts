import { beforeEach, describe, expect, test } from 'vitest';

import { createRandom } from '@/core/sync/testing/random';

import { localFailure } from './failureOf';
import { createSender, type OnlineWrite, type Repeat, type SendEnd } from './onlineWrite';
import type { OpenTry } from './openTries';
import { recordOf } from './parse';
import type { WriteOutcome } from './pathSource';

interface Cash {
  readonly amount: number;
}

/** What the server has, by the key of the request. */
let records: Map<string, Cash & { readonly at: number }>;
/** Each press comes a minute later. */
let now = 0;
let stored: OpenTry[];
let isOnline: boolean;
/** What happens to the next requests. */
let faults: ('lost' | 'never arrived' | 'refused')[];
let keys: number;

const tries = {
  find: (request: string, about: string) =>
    stored.find((one) => one.request === request && one.about === about) ?? null,
  put: (one: OpenTry) => void (stored = [...stored.filter(({ key }) => key !== one.key), one]),
  drop: (key: string) => void (stored = stored.filter((one) => one.key !== key)),
};
const newForm = () => createSender({ isOnline: () => isOnline, now: () => now, newKey: () => `key ${++keys}`, tries });

async function server(body: object): Promise<WriteOutcome> {
  const { ref = `none ${++keys}`, ...record } = body as Cash & { ref?: string };
  const [known, fault] = [records.get(ref), faults.shift()];
  if (fault === 'refused') return known ? { kind: 'ok', body: known } : { ...localFailure('invalid'), status: 422 };
  if (fault !== 'never arrived' && !known) records.set(ref, { ...record, at: now });
  return fault ? localFailure('offline', 'network', true) : { kind: 'ok', body: records.get(ref) };
}
const keyed: Repeat<Cash> = { key: 'ref', isAsSent: (answer, { amount }) => recordOf(answer)['amount'] === amount };
const looked = {
  look: async ({ amount }: Cash, since: number) =>
    [...records.values()].find((record) => record.amount === amount && record.at >= since) ?? null,
};
const REPEATS: Record<string, Repeat<Cash>> = { keyed, looked, 'keyed and looked': { key: 'ref', ...looked } };
const cash = (amount: number, repeat: Repeat<Cash>): OnlineWrite<Cash> => ({
  method: 'POST',
  path: '/cash',
  body: { amount },
  repeat,
  about: 'invoice 1',
  via: (_method, _path, body) => server(body),
});
function told(end: SendEnd): string {
  if (end.kind === 'done' && end.missed !== undefined) return 'done, and the other had not arrived';
  return end.kind === 'earlier' ? `earlier, ${end.isSame ? 'the same' : 'another'}` : end.kind;
}
const amounts = () => [...records.values()].map(({ amount }) => amount);

beforeEach(() => {
  [records, stored, isOnline, faults, keys] = [new Map(), [], true, [], 0];
});

const CASES = [
  ['lost', 'the same form', 5, 'done', [5]],
  ['lost', 'the same form', 7, 'earlier, another', [5]],
  ['never arrived', 'the same form', 5, 'done', [5]],
  ['never arrived', 'the same form', 7, 'done', [7]],
  ['lost', 'a new form', 5, 'earlier, the same', [5]],
  ['lost', 'a new form', 7, 'earlier, another', [5]],
  ['never arrived', 'a new form', 7, 'done, and the other had not arrived', [7]],
] as const;
describe.each(Object.entries(REPEATS))('%s', (_how, repeat) => {
  test.each(CASES)('after 5 was %s, %s sends %s: %s', async (fault, form, amount, end, left) => {
    const first = newForm();
    faults = [fault];
    expect(told(await first(cash(5, repeat)))).toBe('unsure');
    const second = form === 'a new form' ? newForm() : first;
    expect([told(await second(cash(amount, repeat))), amounts()]).toEqual([end, left]);
    // now it is known, and the next press is a thing of its own
    expect(stored).toEqual([]);
    expect([told(await second(cash(amount, repeat))), amounts()]).toEqual(['done', [...left, amount]]);
  });
});

test('whichever of several lost tries has arrived is told from the others', async () => {
  const send = newForm();
  faults = ['never arrived', 'lost'];
  await send(cash(5, keyed));
  await send(cash(7, keyed));
  expect([told(await send(cash(5, keyed))), amounts()]).toEqual(['earlier, another', [7]]);
});

test('a refusal ends the doubt, and who cannot look says nothing', async () => {
  const send = newForm();
  faults = ['never arrived', 'refused'];
  await send(cash(5, keyed));
  expect([told(await send(cash(9, keyed))), stored]).toEqual(['refused', []]);
  expect([told(await send(cash(8, keyed))), [...records.keys()]]).toEqual(['done', ['key 1']]);

  const blind = { look: () => Promise.reject(new Error('http_503')) };
  faults = ['lost'];
  await send(cash(5, blind));
  expect([told(await send(cash(5, blind))), amounts()]).toEqual(['unsure', [8, 5]]);
});

test('without a network nothing goes out, and only a lost try is in doubt', async () => {
  const send = newForm();
  isOnline = false;
  expect([told(await send(cash(5, keyed))), keys]).toEqual(['offline', 0]);
  [isOnline, faults] = [true, ['lost']];
  await send(cash(5, keyed));
  isOnline = false;
  expect(told(await send(cash(5, keyed)))).toBe('unsure');
});

test('what the app was closed in the middle of is known at the next start', async () => {
  void newForm()({ ...cash(5, keyed), via: (_method, _path, body) => server(body).then(() => new Promise(() => {})) });
  expect([told(await newForm()(cash(5, keyed))), amounts()]).toEqual(['earlier, the same', [5]]);
});

test.each(Object.entries(REPEATS))('%s: whatever happens, each payment is there once', async (_how, repeat) => {
  for (let seed = 1; seed <= 1000; seed++) {
    const { chance, pick } = createRandom(seed);
    [records, stored, faults] = [new Map(), [], []];
    const recorded: number[] = [];
    const open = [5, 5, 7, 9, 5]; // the customer pays so much, one after the other
    let form = newForm();
    let paying = 0;
    for (let step = 0; open.length > 0; step++) {
      if (chance(0.3)) [form, paying] = [newForm(), pick(open)]; // closed, or the app was
      const amount = open.includes(paying) ? paying : (paying = open[0] as number);
      faults = step < 40 && chance(0.5) ? [pick(['lost', 'never arrived', 'refused'])] : [];
      now += 60_000;
      const end = await form(cash(amount, repeat));
      const taken = end.kind === 'done' || end.kind === 'earlier' ? recordOf(end.answer)['amount'] : null;
      if (typeof taken !== 'number') continue;
      expect(open, `seed ${seed}`).toContain(taken);
      recorded.push(taken);
      open.splice(open.indexOf(taken), 1);
    }
    const byAmount = (a: number, b: number) => a - b;
    expect(amounts().toSorted(byAmount), `seed ${seed}`).toEqual(recorded.toSorted(byAmount));
  }
});
