/*
 * Runs the directory on a real in-memory database, with a scripted server, owner, clock and
 * encryption flag. Each test gets a fresh database, but every phone() made within one test shares
 * it, so a second phone sees the stored rows and cursor while its memory starts empty. Pages go
 * through syncClientDirectory as they would from the server, and the checks then read through the
 * public methods.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { openMemoryDb } from '@/core/storage/offlineDb';
import type { Database } from '@/platform/db/port';

import { createDirectory, DIR_MIN_AGE_MS } from './createDirectory';

const HERE = { lat: 33.3, lng: 44.4 };
/** `north`: kilometres from here. */
function row(id: string, arabic: string, north: number | null = null, kind = 'doctor', gf: number | null = null) {
  // The members are told apart by position alone. A degree of latitude is about 111.2 km, so north
  // = 1 gives a latitude of about 33.309, and null gives a client without a pin.
  return [
    id,
    null,
    arabic,
    kind,
    kind,
    null,
    null,
    north === null ? null : HERE.lat + north / 111.2,
    HERE.lng,
    null,
    gf,
  ];
}
const page = (cursor: string, rows: unknown[], gone: string[] = [], more = false) => ({ cursor, rows, gone, more });

let db: Database;
beforeEach(() => void (db = openMemoryDb()));
afterEach(() => db.close());

function phone(...answers: unknown[]) {
  // The ports read this object at each call, so a test can change the account, the clock or the
  // encryption in the middle of a run.
  const state = { owner: 'sara', now: 1.7e12, encrypted: true };
  // Hands out the answers in order. When none are left it gives undefined, which is no page and
  // ends the pull with false.
  const fetchPage = vi.fn(async (_since: string): Promise<unknown> => answers.shift());
  const ports = {
    getDb: () => db,
    vaultWritable: () => state.encrypted,
    owner: () => state.owner,
    now: () => state.now,
  };
  const directory = createDirectory({ ...ports, fetchPage, breathe: async () => undefined });
  const ids = (...query: Parameters<typeof directory.searchDirectory>) =>
    directory.searchDirectory(...query).map(({ id }) => id);
  return { ...directory, state, fetchPage, ids };
}

/**
 * Distances of 9, 1 and 2.5 km lie on both sides of the default radius of 3000 m, so an empty text
 * finds `near` and `shop` but not `far`.
 */
const CLIENTS = [
  row('far', 'د. أحمد عبد الله الجبوري', 9),
  row('near', 'احمد عبدالله', 1, 'doctor', 250),
  row('nowhere', 'أَحمد عبد اللّه الراوي'),
  row('shop', 'صيدلية 100% "النور"', 2.5, 'pharmacy', 50),
];

test.each([false, true])(
  'finds a name however it is spelt, and takes signs literally (names in memory: %s)',
  async (isWarm) => {
    // A limit of 0 is raised to 1, which is why `nowhere` is missing from the second case. The
    // fourth has only inner parts of words, which the index cannot find and the scan must.
    const cases = [
      ['احمد عبدالله', {}, ['near', 'far', 'nowhere']],
      ['عبد الله أحمد', { exclude: ['near'], limit: 0 }, ['far']],
      ['راوي', {}, ['nowhere']],
      ['بوري حمد', {}, ['far']],
      ['ور', { kind: 'pharmacy' }, ['shop']],
      ['"النور', {}, ['shop']],
      ['%', {}, ['shop']],
      ['اح%د', {}, []],
      ['اح_د', {}, []],
      ['"', {}, []],
      ['NOT * OR', {}, []],
      ['', {}, ['near', 'shop']],
      ['', { radiusM: 2000 }, ['near']],
      ['', { near: null }, []],
    ] as const;
    await phone(page('1', CLIENTS)).syncClientDirectory();
    for (const [text, options, found] of cases) {
      // A new phone for each case has no names in memory, so the cold run scans in SQL. The
      // warm-up that a search itself starts comes too late for that search.
      const { ids, warmDirectory } = phone();
      if (isWarm) await warmDirectory();
      expect([text, ids(text, { near: HERE, ...options })]).toEqual([text, found]);
    }
  },
);

test('a later pull renames and removes, in the index and in memory too', async () => {
  // `brief` is both sent and named as gone in one page. Rows are written before the removals, so
  // it must end up removed.
  const later = page('2', [row('near', 'سلمى التميمي', 1), row('brief', 'سلمى')], ['far', 'brief']);
  const it = phone(page('1', [...CLIENTS, 'no row', [null]]), later);
  await it.syncClientDirectory();
  await it.warmDirectory();
  // The id is found in capitals too. A geofence of 50 and a missing one both come back as 100,
  // while 250 stays.
  expect(['NEAR', 'shop', 'far'].map((id) => it.directoryClient(id)?.geofence_m)).toEqual([250, 100, 100]);

  await it.syncClientDirectory({ force: true });
  await it.warmDirectory();
  expect([it.ids('احمد'), it.ids('ميمي'), it.directorySize()]).toEqual([['nowhere'], ['near'], 3]);
  expect(it.fetchPage.mock.calls).toEqual([[''], ['1']]);
  // This FTS5 command throws when the index no longer agrees with the names it was built from.
  db.exec(`INSERT INTO client_dir_fts (client_dir_fts, rank) VALUES ('integrity-check', 1)`);
});

test('a pull that stops keeps its pages, rests half an hour, and goes on from there', async () => {
  // The second answer lacks a cursor, so the pull stops there with the first page kept. The two
  // calls made together share that one pull, as the list of fetches at the end shows.
  const it = phone(page('1', CLIENTS.slice(0, 2), [], true), { rows: [] }, page('2', CLIENTS.slice(2)));
  expect(await Promise.all([it.syncClientDirectory(), it.syncClientDirectory({ force: true })])).toEqual([
    false,
    false,
  ]);
  expect([await it.syncClientDirectory(), await phone().syncClientDirectory(), it.directorySize()]).toEqual([
    false,
    false,
    2,
  ]);
  // Once the rest is over, the pull resumes at cursor '1'. Only an empty cursor clears the table,
  // so the first two rows stay and the count reaches 4.
  it.state.now += DIR_MIN_AGE_MS;
  expect([await it.syncClientDirectory(), it.directorySize()]).toEqual([true, 4]);
  expect(it.fetchPage.mock.calls.flat()).toEqual(['', '1', '1']);
});

test("another account gets neither the last one's late page nor their rows", async () => {
  const it = phone(page('1', CLIENTS.slice(0, 1), [], true));
  // The owner changes while the second page is on its way, so that page is thrown away and only
  // the row of the first remains.
  it.fetchPage.mockResolvedValueOnce(page('1', CLIENTS.slice(0, 1), [], true)).mockImplementationOnce(async () => {
    it.state.owner = 'ali';
    return page('2', CLIENTS);
  });
  expect([await it.syncClientDirectory(), it.directorySize()]).toEqual([false, 1]);

  // Without a stored cursor the next pull starts from the beginning and empties the table first,
  // which removes the row left by the earlier account.
  db.run('DELETE FROM sync_state');
  const next = phone(page('9', CLIENTS.slice(3)));
  await next.syncClientDirectory();
  expect([next.ids('احمد'), next.directorySize()]).toEqual([[], 1]);
});

test('a plain database never holds it', async () => {
  const it = phone(page('1', CLIENTS));
  it.state.encrypted = false;
  expect([await it.syncClientDirectory(), it.directoryReady(), it.ids('احمد')]).toEqual([false, false, []]);
  // The flag is looked at before the schema is made, so not even an empty table appears.
  expect(db.first("SELECT 1 FROM sqlite_master WHERE name = 'client_dir'")).toBeUndefined();
});
