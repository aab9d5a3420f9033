import { afterAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { lastServerTime, noteServerTime, serverNow } from '@/core/net/serverTime';
import type { CardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv } from '@/core/storage/storage';
import { createRandom } from '@/core/sync/testing/random';
import { clock } from '@/platform/clock/clock';

import { localFailure, UnreadableError } from './failureOf';
import { createSender, type OnlineWrite, type SendEnd } from './onlineWrite';
import type { OpenTry, openTries } from './openTries';
import { recordOf } from './parse';
import type { WriteOutcome } from './pathSource';
import type { Once } from './repeat';

interface Cash {
  readonly amount: number;
}

/** The last three say nothing about the payment. */
const FAULTS = ['lost', 'never arrived', 'refused', 'signed out', 'forbidden', 'too many'] as const;
type Fault = (typeof FAULTS)[number];
const REFUSALS = {
  refused: { ...localFailure('invalid'), status: 422 },
  'signed out': { ...localFailure('error'), status: 401 },
  forbidden: { ...localFailure('forbidden'), status: 403 },
  'too many': { ...localFailure('error'), status: 429 },
};

/** What the server has, by the key of the request. */
let records: Map<string, Cash & { readonly at: number }>;
/** Each press comes a minute later. */
let now = 0;
/** The last that a server has told, if not the time of the press. */
let heardAt: number | null;
let stored: OpenTry[];
let isOnline: boolean;
/** What happens to the next requests. */
let faults: Fault[];
let keys: number;

const tries: typeof openTries = {
  underway: new Set(),
  find: (isIt) => stored.findLast(isIt) ?? null,
  put(one) {
    stored = [...stored.filter(({ key }) => key !== one.key), one];
    return true;
  },
  drop: (key) => void (stored = stored.filter((one) => one.key !== key)),
};
const newForm = (isConnected: () => boolean | Promise<boolean> = () => isOnline) =>
  createSender({
    isOnline: isConnected,
    now: () => now,
    heardAt: () => heardAt ?? now,
    newKey: () => `key ${++keys}`,
    tries,
  });

async function server(body: object): Promise<WriteOutcome> {
  const { ref = `none ${++keys}`, ...record } = body as Cash & { ref?: string };
  const [known, fault] = [records.get(ref), faults.shift()];
  if (fault && fault in REFUSALS && !(fault === 'refused' && known)) return REFUSALS[fault as keyof typeof REFUSALS];
  if (fault !== 'never arrived' && !known) records.set(ref, { ...record, at: now });
  return fault && fault !== 'refused'
    ? localFailure('offline', 'network', true)
    : { kind: 'ok', body: records.get(ref) };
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
  tries.underway.clear();
});
// a user in the session store makes a vault
afterAll(() => {
  destroyVaultKv();
  deleteVaultKey();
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

test.each(Object.entries(REPEATS))(
  '%s: of what people file several, another one goes out at once',
  async (_, repeat) => {
    const several: Telling = (amount) => ({ ...repeat(amount), many: true });
    const first = newForm();
    faults = ['lost'];
    await first(cash(5, several));
    expect([endOf(await newForm()(cash(7, several))), amounts()]).toEqual(['done', [5, 7]]);
    // the doubt about the first is still there, for its own form and for whoever types it anew
    const again = structuredClone(stored);
    expect([endOf(await newForm()(cash(5, several))), amounts()]).toEqual(['earlier, the same', [5, 7]]);
    stored = again;
    expect([endOf(await first(cash(9, several))), amounts()]).toEqual(['earlier, another', [5, 7]]);
  },
);

test('whichever of several lost tries has arrived is told from the others', async () => {
  const send = newForm();
  faults = ['never arrived', 'lost'];
  await send(cash(5, keyed));
  await send(cash(7, keyed));
  expect([endOf(await send(cash(5, keyed))), amounts()]).toEqual(['earlier, another', [7]]);
});

test.each([[[]], [['never arrived']]] as const)('a refusal, after %j, leaves its key to the next', async (before) => {
  const send = newForm();
  faults = [...before, 'refused'];
  for (const _ of before) await send(cash(5, keyed));
  expect(endOf(await send(cash(9, keyed)))).toBe('refused');
  expect([endOf(await send(cash(8, keyed))), [...records.keys()]]).toEqual(['done', ['key 1']]);
});

test.each(['the same form', 'a new form'])(
  'a lost try that arrives after a refusal is no payment of %s',
  async (next) => {
    const first = newForm();
    faults = ['never arrived', 'refused'];
    await first(cash(5, keyed));
    await first(cash(9, keyed));
    records.set('key 1', { amount: 5, at: now });
    const second = next === 'a new form' ? newForm() : first;
    expect([endOf(await second(cash(8, keyed))), amounts()]).toEqual(['earlier, another', [5]]);
  },
);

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

test.each([-60, 60])('a phone whose clock is %i minutes off finds its record, and no older one', async (minutes) => {
  const hear = (ms: number) => noteServerTime(new Headers({ 'x-server-time': new Date(ms).toISOString() }));
  const servers = Math.ceil((clock.now() + minutes * MINUTE) / 1000) * 1000;
  hear(servers + 700);
  const outcomes: string[] = [];
  for (const made of [servers, servers - MINUTE]) {
    const send = createSender({
      isOnline: () => true,
      now: serverNow,
      heardAt: lastServerTime,
      newKey: () => 'k',
      tries,
    });
    const list = async () => [{ amount: 5, at: new Date(made).toISOString() }];
    const write = cash(5, (amount) => ({ ...told(amount), list, time: 'at', by: 'me' }));
    faults = ['never arrived'];
    await send(write);
    outcomes.push(`${endOf(await send(write))}, ${records.size} sent`);
  }
  hear(clock.now());
  expect(outcomes).toEqual(['done, 0 sent', 'done, 1 sent']);
});

test('of a thing of which there is one, another is no room for this one', async () => {
  const send = newForm();
  const write = cash(5, (amount) => ({ ...told(amount), list: async () => [{ amount: 7 }], isOnly: true }));
  faults = ['never arrived'];
  await send(write);
  expect([await send(write), amounts()]).toEqual([expect.objectContaining({ kind: 'earlier', isOnly: true }), []]);
  faults = ['never arrived'];
  await send(write);
  const other = { ...write, repeat: { ...(write.repeat as Once<Cash>), about: 'invoice 2' } };
  expect(await send(other)).toMatchObject({ kind: 'earlier', isOnly: undefined });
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

test('the phone may change hands while it looks for a network', async () => {
  const form = newForm(async () => {
    useAuthStore.setState({ user: { id: 'another' } as CardUser });
    return true;
  });
  expect([endOf(await form(cash(5, keyed))), records.size]).toEqual(['offline', 0]);
  useAuthStore.setState({ user: null });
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

test.each(Object.entries(REPEATS))('%s: nothing goes out beside what another form is sending', async (_, repeat) => {
  let arrive = () => {};
  const slow = new Promise<void>((resolve) => (arrive = resolve));
  const [first, second] = [newForm(), newForm()];
  const sending = first({ ...cash(5, repeat), via: (_method, _path, body) => slow.then(() => server(body)) });
  expect(endOf(await second(cash(5, repeat)))).toBe('unsure');
  arrive();
  expect(endOf(await sending)).toBe('done');
  expect([endOf(await second(cash(5, repeat))), amounts()]).toEqual(['unsure, look', [5]]);
});

test('two forms that look for the same lost try do not both send it', async () => {
  const [first, second] = [newForm(), newForm()];
  faults = ['never arrived'];
  await first(cash(5, looked));
  const ends = await Promise.all([first, second].map(async (form) => endOf(await form(cash(5, looked)))));
  expect([ends, amounts()]).toEqual([['done', 'unsure'], [5]]);
});

test('what the app was closed in the middle of is known at the next start', async () => {
  void newForm()({ ...cash(5, keyed), via: (_method, _path, body) => server(body).then(() => new Promise(() => {})) });
  tries.underway.clear();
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
      faults = step < 40 && chance(0.5) ? [pick(FAULTS)] : [];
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

test.each(Object.entries(REPEATS))('%s: open forms never make two of one, nor mix them up', async (_, repeat) => {
  for (let seed = 1; seed <= 1000; seed++) {
    const { chance, pick } = createRandom(seed);
    [records, stored] = [new Map(), []];
    const forms = [newForm(), newForm(), newForm()];
    const unsure = new Map<(typeof forms)[number], number>();
    let isPaid = false;
    for (let step = 0; step < 12; step++) {
      const form = pick(forms);
      // whoever has paid only finds out what became of the other one
      if (isPaid && !unsure.has(form)) continue;
      const amount: number = (chance(0.7) || isPaid ? unsure.get(form) : null) ?? pick([5, 7]);
      faults = chance(0.5) ? [pick(FAULTS)] : [];
      now += 60_000;
      const end = await form(cash(amount, repeat));
      const isToLook = end.kind === 'unsure' && end.isUntold === true;
      if (end.kind === 'unsure' && !isToLook) unsure.set(form, amount);
      else unsure.delete(form);
      isPaid ||= end.kind === 'done' || end.kind === 'earlier' || (isToLook && records.size > 0);
      if (end.kind === 'done') expect(end.answer, `seed ${seed}`).toMatchObject({ amount });
      expect(amounts(), `seed ${seed}`).toEqual([...new Set(amounts())]);
    }
  }
});
