import { beforeEach, describe, expect, test, vi } from 'vitest';

import type { CardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { createRandom } from '@/core/sync/testing/random';

import { localFailure, UnreadableError } from './failureOf';
import { createSender, type OnlineWrite, type SendEnd } from './onlineWrite';
import type { OpenTry } from './openTries';
import { recordOf } from './parse';
import type { WriteOutcome } from './pathSource';
import type { Once } from './repeat';

interface Cash {
  readonly amount: number;
}

/** What the server has, by the key of the request. */
let records: Map<string, Cash & { readonly at: number }>;
/** Each press comes a minute later. */
let now = 0;
/** The last that a server has told, if not the time of the press. */
let heardAt: number | null;
let stored: OpenTry[];
let isOnline: boolean;
/** What happens to the next requests. */
let faults: ('lost' | 'never arrived' | 'refused' | 'too many')[];
let keys: number;

const tries = {
  find: (request: string, about: string) =>
    stored.find((one) => one.request === request && one.about === about) ?? null,
  put: (one: OpenTry) => void (stored = [...stored.filter(({ key }) => key !== one.key), one]),
  drop: (key: string) => void (stored = stored.filter((one) => one.key !== key)),
};
const newForm = () =>
  createSender({
    isOnline: () => isOnline,
    now: () => now,
    heardAt: () => heardAt ?? now,
    newKey: () => `key ${++keys}`,
    tries,
  });

async function server(body: object): Promise<WriteOutcome> {
  const { ref = `none ${++keys}`, ...record } = body as Cash & { ref?: string };
  const [known, fault] = [records.get(ref), faults.shift()];
  if (fault === 'too many') return { ...localFailure('error'), status: 429 };
  if (fault === 'refused') return known ? { kind: 'ok', body: known } : { ...localFailure('invalid'), status: 422 };
  if (fault !== 'never arrived' && !known) records.set(ref, { ...record, at: now });
  return fault ? localFailure('offline', 'network', true) : { kind: 'ok', body: records.get(ref) };
}
type Telling = (amount: number) => Once<Cash>;
const told = (amount: number) => ({ about: 'invoice 1', says: { amount } });
const all = async () => [...records.values()].map(({ amount, at: made }) => ({ amount, at: new Date(made) }));
const keyed: Telling = (amount) => ({ ...told(amount), key: 'ref', read: async (answer) => answer });
const looked: Telling = (amount) => ({ ...told(amount), list: all, time: 'at', by: 'me' });
const both: Telling = (amount) => ({ ...told(amount), key: 'ref', list: all, time: 'at', by: 'me' });
const REPEATS: Record<string, Telling> = { keyed, looked, 'keyed and looked': both };
const cash = (amount: number, telling: Telling): OnlineWrite<Cash> => ({
  method: 'POST',
  path: '/cash',
  body: { amount },
  repeat: telling(amount),
  via: (_method, _path, body) => server(body),
});
function endOf(end: SendEnd): string {
  if (end.kind === 'done' && end.missed !== undefined) return 'done, and the other had not arrived';
  if (end.kind === 'unsure' && end.isUntold) return 'unsure, look';
  if (end.kind !== 'earlier') return end.kind;
  return `earlier, ${end.isSame === null ? 'look' : end.isSame ? 'the same' : 'another'}`;
}
const amounts = () => [...records.values()].map(({ amount }) => amount);

beforeEach(() => {
  [records, stored, isOnline, faults, keys, heardAt] = [new Map(), [], true, [], 0, null];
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
    expect(endOf(await first(cash(5, repeat)))).toBe('unsure');
    const second = form === 'a new form' ? newForm() : first;
    expect([endOf(await second(cash(amount, repeat))), amounts()]).toEqual([end, left]);
    // now it is known, and the next press is a thing of its own
    expect(stored).toEqual([]);
    expect([endOf(await second(cash(amount, repeat))), amounts()]).toEqual(['done', [...left, amount]]);
  });
});

test('whichever of several lost tries has arrived is told from the others', async () => {
  const send = newForm();
  faults = ['never arrived', 'lost'];
  await send(cash(5, keyed));
  await send(cash(7, keyed));
  expect([endOf(await send(cash(5, keyed))), amounts()]).toEqual(['earlier, another', [7]]);
});

test('a refusal ends the doubt, and leaves its key to the next', async () => {
  const send = newForm();
  faults = ['never arrived', 'refused'];
  await send(cash(5, keyed));
  expect([endOf(await send(cash(9, keyed))), stored]).toEqual(['refused', []]);
  expect([endOf(await send(cash(8, keyed))), [...records.keys()]]).toEqual(['done', ['key 1']]);
});

const MINUTE = 60_000;
const at = (minutes: number) => new Date(now + minutes * MINUTE).toISOString();
const refusing = (message: string) => () => Promise.reject(new Error(message));
// of a try that never arrived: what the same button says, what has gone out with that press, and what the next one says
test.each<[string, () => Promise<object[]>, string, number, string]>([
  ['has it', async () => [{ amount: 5, at: at(0) }], 'done', 0, 'done'],
  ['has one of before', async () => [{ amount: 5, at: at(-9) }], 'done', 1, 'done'],
  ['has another amount', async () => [{ amount: 7, at: at(0) }], 'done', 1, 'done'],
  ['has one, and not its time', async () => [{ amount: 5 }], 'earlier, look', 0, 'done'],
  ['has one, and not its amount', async () => [{ at: at(0) }], 'earlier, look', 0, 'done'],
  ['does not come', refusing('http_503'), 'unsure', 0, 'unsure'],
  ['cannot be read', () => Promise.reject(new UnreadableError()), 'unsure, look', 0, 'done'],
  ['is closed to the employee', refusing('http_403'), 'unsure, look', 0, 'done'],
])('a list that %s', async (_, list, end, sent, then) => {
  const send = newForm();
  const write = cash(5, (amount) => ({ ...told(amount), list, time: 'at', by: 'me' }));
  faults = ['never arrived'];
  await send(write);
  expect([endOf(await send(write)), records.size, endOf(await send(write))]).toEqual([end, sent, then]);
});

test('what was made between the last word of a server and the try may be another one', async () => {
  const send = newForm();
  const write = cash(5, (amount) => ({
    ...told(amount),
    list: async () => [{ amount, at: at(-5) }],
    time: 'at',
    by: 'me',
  }));
  [heardAt, faults] = [now - 9 * MINUTE, ['never arrived']];
  await send(write);
  expect(endOf(await send(write))).toBe('earlier, look');
});

test('of a thing of which there is one, another is no room for this one', async () => {
  const send = newForm();
  const write = cash(5, (amount) => ({ ...told(amount), list: async () => [{ amount: 7 }], isOnly: true }));
  faults = ['never arrived'];
  await send(write);
  expect([await send(write), amounts()]).toEqual([expect.objectContaining({ kind: 'earlier', isOnly: true }), []]);
});

test('after a day nobody asks for a lost try any more', async () => {
  faults = ['lost'];
  await newForm()(cash(5, keyed));
  now += 25 * 60 * MINUTE;
  expect([endOf(await newForm()(cash(5, keyed))), amounts()]).toEqual(['done', [5, 5]]);
});

test.each(Object.entries(REPEATS))(
  '%s: a form keeps its own doubt, also when the date is put right',
  async (_, repeat) => {
    const send = newForm();
    faults = ['lost'];
    await send(cash(5, repeat));
    now += 25 * 60 * MINUTE;
    expect([endOf(await send(cash(7, repeat))), amounts()]).toEqual(['earlier, another', [5]]);
  },
);

test('a refusal that is not about the payment does not say that the last one was not saved', async () => {
  const send = newForm();
  faults = ['lost', 'too many'];
  await send(cash(5, keyed));
  expect([endOf(await send(cash(5, keyed))), endOf(await send(cash(5, keyed))), amounts()]).toEqual([
    'unsure',
    'done',
    [5],
  ]);
});

test('the next employee finds nothing of a try, whenever its answer comes', async () => {
  const [form, after] = [newForm(), vi.fn()];
  faults = ['never arrived'];
  await form(cash(5, keyed));
  async function via(): Promise<WriteOutcome> {
    stored = []; // theirs is another store
    useAuthStore.setState({ user: { id: 'next' } as CardUser });
    return { ...localFailure('forbidden'), status: 403 };
  }
  await form({ ...cash(5, keyed), via, after });
  expect([stored, after.mock.calls]).toEqual([[], []]);
  expect([endOf(await form(cash(5, keyed))), [...records.keys()]]).toEqual(['done', ['key 2']]);
});

test('without a network nothing goes out, and only a lost try is in doubt', async () => {
  const send = newForm();
  isOnline = false;
  expect([endOf(await send(cash(5, keyed))), keys]).toEqual(['offline', 0]);
  [isOnline, faults] = [true, ['lost']];
  await send(cash(5, keyed));
  isOnline = false;
  expect(endOf(await send(cash(5, keyed)))).toBe('unsure');
});

test('what the app was closed in the middle of is known at the next start', async () => {
  void newForm()({ ...cash(5, keyed), via: (_method, _path, body) => server(body).then(() => new Promise(() => {})) });
  expect([endOf(await newForm()(cash(5, keyed))), amounts()]).toEqual(['earlier, the same', [5]]);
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
      faults = step < 40 && chance(0.5) ? [pick(['lost', 'never arrived', 'refused', 'too many'])] : [];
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
