/*
 * Runs the real PostgREST client and plain storage calls against the hosted side of the dev
 * server. Before each test the server is reset and given two small tables, `visits` and `clients`,
 * whose rules say who sees and who writes a row. The tests then cover reading, embedding, writing,
 * a table backed by other records, and stored objects. Most reads are made as SARA, so ALI's row
 * `d` is there to show what stays hidden.
 */
import { PostgrestClient } from '@supabase/postgrest-js';
import { afterAll, beforeEach, expect, test } from 'vitest';

import { startServer } from '../createServer';
import { type Person, idOf } from '../people';
import { testPhone } from '../testPhone';
import { type Row, tablesOf } from './tables';

const server = await startServer();
afterAll(() => server.close());

const [SARA, ALI, OMAR] = [idOf(1003), idOf(1007), idOf(1002)];
const isOwn = (row: Row, { id }: Person) => row['rep'] === id;

function client(employee: string | null) {
  // Without an employee the token is the public key itself, which stands for a caller who has not
  // signed in.
  const token = employee ? server.controls.signIn({ employee }).access_token : 'public';
  return new PostgrestClient(`${server.url}/rest/v1`, {
    headers: { apikey: 'public', authorization: `Bearer ${token}` },
  });
}

beforeEach(() => {
  server.controls.reset();
  const tables = tablesOf(server.state);
  // The rows are picked for their edges: `a` and `b` write their times in different zones, `c` has
  // nulls beside a note that is the word "null", and the note of `b` holds a comma and brackets.
  tables.set('visits', {
    rows: [
      { id: 'a', rep: SARA, key: 'k1', client_id: 1, at: '2026-03-02T09:00:00+03:00', minutes: 9, tags: ['x', 'y'] },
      { id: 'b', rep: SARA, client_id: 2, at: '2026-03-02T07:00:00Z', minutes: 10, tags: ['y'], note: 'Late, (again)' },
      { id: 'c', rep: SARA, client_id: null, at: null, minutes: null, note: 'null', meta: { by: 'app', n: 1 } },
      { id: 'd', rep: ALI, key: 'k2', client_id: 1, at: '2026-03-05T07:00:00Z', minutes: 30 },
    ],
    // Seeing and writing differ on purpose: OMAR sees all the rows but may write only his own, and
    // he has none.
    shows: (row, person) => isOwn(row, person) || person.id === OMAR,
    mayWrite: isOwn,
    writable: ['note', 'rep'],
    defaults: ({ id }) => ({ rep: id, minutes: 0 }),
    unique: ['key'],
    relations: { clients: { from: 'client_id' } },
  });
  tables.set('clients', {
    rows: [
      { id: 1, name: 'Noor' },
      { id: 2, name: 'Shifa' },
    ],
    relations: { visits: { to: 'client_id' } },
  });
});

/**
 * Leaving the argument out means SARA, while an explicit null means nobody is signed in.
 */
const visits = (employee: string | null = SARA) => client(employee).from('visits');
const read = () => visits().select('id');
type Query = ReturnType<typeof read>;

// Each expectation is the ids in the order they came. In the zone case 09:30+03:00 is 06:30Z, so
// `a` at 06:00Z fails and `b` at 07:00Z passes; compared as text, neither would. The case with
// `in` asks for `d` by id and still does not get it. In the last case the order is c, b, a, and
// the range from 1 skips `c`.
test.each<[string, (query: Query) => PromiseLike<{ data: { id: string }[] | null }>, string]>([
  ['numbers as numbers, and never null', (q) => q.gte('minutes', 9), 'ab'],
  ['null under "less"', (q) => q.lt('minutes', 10), 'a'],
  ['null under "not"', (q) => q.not('minutes', 'eq', 9), 'b'],
  ['null, which is not the word', (q) => q.is('note', null), 'a'],
  ['instants in any zone', (q) => q.gt('at', '2026-03-02T09:30:00+03:00'), 'b'],
  ['the same instant', (q) => q.eq('at', '2026-03-02T06:00:00.000Z'), 'a'],
  ['in, with a comma', (q) => q.in('note', ['Late, (again)', 'other']), 'b'],
  ['in nothing', (q) => q.in('id', []), ''],
  ['or, with and', (q) => q.or('minutes.is.null,and(minutes.gt.5,note.eq."Late, (again)")'), 'bc'],
  ['or, with in', (q) => q.or('id.in.(a,d),not.and(minutes.lt.10,id.neq.z)'), 'ab'],
  ['an array that contains', (q) => q.contains('tags', ['y', 'x']), 'a'],
  ['JSON that contains', (q) => q.contains('meta', { by: 'app' }), 'c'],
  ['a member of JSON', (q) => q.eq('meta->>by', 'app'), 'c'],
  ['a pattern', (q) => q.ilike('note', 'late%(a_ain)'), 'b'],
  ['a pattern that is whole', (q) => q.ilike('note', 'late'), ''],
  ['down, null first', (q) => q.order('at', { ascending: false }), 'cba'],
  ['down, null last', (q) => q.order('minutes', { ascending: false, nullsFirst: false }), 'bac'],
  ['two orders, and a range', (q) => q.order('rep').order('id', { ascending: false }).range(1, 5), 'ba'],
])('reading: %s', async (_, narrow, ids) => {
  expect((await narrow(read())).data?.map(({ id }) => id).join('')).toBe(ids);
});

test('only the columns asked for come, with what is embedded and may be seen', async () => {
  const { data } = await visits().select('id, long:minutes, client:clients(name, visits(id))').neq('id', 'b');
  // The client Noor has the visits `a` and `d`, but the embedded list is cut to what SARA may see.
  expect(data).toEqual([
    { id: 'a', long: 9, client: { name: 'Noor', visits: [{ id: 'a' }] } },
    { id: 'c', long: null, client: null },
  ]);
  // `single` accepts exactly one row, so this also shows that `!inner` drops the visits whose
  // client does not match.
  const inner = await visits().select('id, clients!inner(*)').eq('clients.name', 'Shifa').single();
  expect(inner.data).toEqual({ id: 'b', clients: { id: 2, name: 'Shifa' } });
  // The count is of all the rows that OMAR may see, not of the one that the limit lets through.
  expect((await visits(OMAR).select('*', { count: 'exact' }).limit(1)).count).toBe(4);
  expect((await visits(null).select()).data).toEqual([]);
  // A hidden row gives the same error as one that does not exist.
  expect((await read().eq('id', 'd').single()).error?.code).toBe('PGRST116');
  expect((await visits().select('people(id)')).error).toEqual({ code: 'PGRST200', message: expect.any(String) });
});

test('an upsert adds or changes, but takes over no row; a refused batch leaves nothing', async () => {
  const upsert = (rows: Row[]) => visits().upsert(rows, { onConflict: 'key' }).select('key, minutes, rep');
  // `k1` exists, so the default of 0 does not overwrite its 9 minutes; `k3` is new and takes both
  // defaults.
  expect((await upsert([{ key: 'k1' }, { key: 'k3' }])).data).toEqual([
    { key: 'k1', minutes: 9, rep: SARA },
    { key: 'k3', minutes: 0, rep: SARA },
  ]);
  // Read after the first upsert, so it holds the four rows and `k3`.
  const before = (await visits(OMAR).select()).data;
  // In order: a batch whose second key is on ALI's row, a key that is taken, a row for somebody
  // else, a row handed over, a column that is not writable, and a table without a write rule. Only
  // the taken key is a conflict (23505); the others are refused for want of rights (42501).
  const refused = await Promise.all([
    upsert([{ key: 'k4' }, { key: 'k2', rep: SARA }]),
    visits().insert({ key: 'k1' }),
    visits().insert({ rep: ALI }),
    visits().update({ rep: ALI }).eq('id', 'a'),
    visits().update({ minutes: 1 }).eq('id', 'a'),
    client(SARA).from('clients').insert({ name: 'New' }),
  ]);
  expect(refused.map(({ error }) => error?.code)).toEqual(['42501', '23505', '42501', '42501', '42501', '42501']);
  // Rows that may not be changed are passed over without an error, so the update finds none. The
  // delete of ALI's row below ends the same way.
  expect((await visits(OMAR).update({ note: 'seen' }).eq('id', 'a').select()).data).toEqual([]);
  expect((await visits().delete().eq('id', 'd').select()).data).toEqual([]);
  // The full comparison shows that `k4`, the good half of the refused batch, was not left behind.
  expect([before?.length, (await visits(OMAR).select()).data]).toEqual([5, before]);
});

test('a view reads and writes the records behind it', async () => {
  const notes = new Map([['n1', 'old']]);
  tablesOf(server.state).set('notes', {
    // A getter, so each read builds its rows from the map as it is then, and a write through
    // `save` shows up in the next one.
    get rows() {
      return [...notes].map(([id, text]) => ({ id, text }));
    },
    mayWrite: () => true,
    // Without a row the call is a deletion, and the id has to come from the row as it was before.
    save: (row, before) =>
      void (row ? notes.set(String(row['id']), String(row['text'])) : notes.delete(String(before?.['id']))),
  });
  await client(SARA).from('notes').insert({ id: 'n2', text: 'short-lived' });
  await client(SARA).from('notes').update({ text: 'new' }).eq('id', 'n1');
  // The filter finds the inserted note only if the insert reached the map, so the last check
  // covers all three writes.
  await client(SARA).from('notes').delete().eq('text', 'short-lived');
  expect([...notes]).toEqual([['n1', 'new']]);
});

test("an object is written below one's own id, and signed for its owner and the managers", async () => {
  const path = `${SARA}/a.jpg`;
  const put = (who: string) => testPhone(server, who).ask('POST', `/storage/v1/object/visit-photos/${path}`, 'bytes');
  async function sign(who: string) {
    const body = { expiresIn: 60, paths: [path] };
    const { text } = await testPhone(server, who).ask('POST', '/storage/v1/object/sign/visit-photos', body);
    // One path was asked for, so the answer has one entry. Its link is null for somebody who may
    // not see the object.
    return (JSON.parse(text) as [{ signedURL: string | null }])[0].signedURL;
  }
  const load = (link: string | null) => fetch(`${server.url}/storage/v1${link}`);
  // The path starts with SARA's id, so ALI is refused with 403 and leaves no object before her own
  // upload.
  expect([(await put(ALI)).status, (await put(SARA)).status]).toEqual([403, 200]);
  expect([await (await load(await sign(OMAR))).text(), await sign(ALI)]).toEqual(['bytes', null]);
  // One character added to a signed link is enough to have it refused.
  expect((await load(`${await sign(SARA)}x`)).status).toBe(400);
  // The same object has no public address, so a link without a signature finds nothing.
  expect((await load(`/object/public/visit-photos/${path}`)).status).toBe(404);
});
