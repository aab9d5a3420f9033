/*
 * Wipes a phone built in memory and checks what is left on it and what the server was told. Three
 * maps hold what outlasts a process: the disk, the key-value entries and the secure store. `start`
 * builds an app on them as they are, so a second call plays the next launch, while `usedPhone`
 * empties them first and fills them with employee A's data. Through `watch` a test replaces single
 * steps with ones that stop, throw or hang. The test of ignored verdicts works on the module-level
 * stores instead and has to put them back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { VAULT_DB_NAME } from '@/core/storage/databaseFiles';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { createOfflineDb } from '@/core/storage/offlineDb';
import { setOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { destroyVaultKv, openVaultKv } from '@/core/storage/storage';
import { createStores } from '@/core/storage/stores';
import { vaultCounters } from '@/core/storage/vaultCounters';
import { createVaultFilesHold } from '@/core/storage/vaultFilesHold';
import type { Clock } from '@/platform/clock/clock';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createDatabases } from '@/platform/db/wasm/engine';
import type { createFile } from '@/platform/db/wasm/memory-files';
import { createFiles } from '@/platform/files/memoryFiles';
import { createKeyValue } from '@/platform/key-value/store';
import { random } from '@/platform/random/random';
import { createSecureStore } from '@/platform/secure-store/memorySecureStore';

import { buildCardUser } from '../cardUser';
import { createDevice } from '../device';
import { setGraceSessionKind } from '../grace';
import { createSessionStore } from '../sessionStore';
import { createCredentialStore } from '../tokens/credential';
import { bumpSessionGeneration, sessionGeneration } from '../tokens/credentialLock';
import type { TerminalAuthEvent } from '../tokens/terminal';
import { useVaultStatus } from '../vaultStatus';
import { setViewAsExiter, useViewAs } from '../view-as/viewAs';
import { createWipe, handleTerminalAuthError } from './wipe';
import { createWipeRecords } from './wipeRecords';
import { createWipeSteps, isPhoneClean, type WipedPhone, type WipeSteps } from './wipeSteps';

const portsBefore = globalThis.__tarvoVaultPorts;
const clock = createFakeClock();
/**
 * The databases and the plain files are both built on this map, so the next start finds what
 * either has left.
 */
const disk = new Map<string, ReturnType<typeof createFile>>();
const databases = await createDatabases(disk, () => undefined);
const files = createFiles(disk, () => undefined);
const entries = new Map<string, string>();
const secure = new Map<string, string>();

const nothing = () => undefined;
/**
 * The clock for the time limit of a step. `start` reads it while it builds the wipe, so a test
 * must set it before that.
 */
let stepTime: Pick<Clock, 'after'>;
const user = (id: string) => buildCardUser({ employeeId: id, phone: '0770', mustChangePw: false, language: 'ar' });
const signIn = (app: App, id: string) =>
  app.session.getState().setSession({ ...user(id), accessToken: 'a', refreshToken: 'r', sessionKind: 'card' });

/** Whether the phone was clean when the server was told so. */
const told = vi.fn<(isClean: boolean) => void>();
/**
 * The server's reply to a receipt: it accepts by default, and a test may let it refuse.
 */
let answer: () => Promise<unknown>;

/** The app as it starts on the phone that this test has so far. `watch` may stop it in the middle of a step. */
function start(watch: (steps: WipeSteps) => WipeSteps = (steps) => steps) {
  const keyValue = createKeyValue(entries);
  const secureStore = createSecureStore(secure);
  globalThis.__tarvoVaultPorts = { secureStore, crypto: random, session: { clearRefreshToken: nothing } };
  const stores = createStores({
    keyValue,
    removeVaultDatabase: () => databases.delete(VAULT_DB_NAME),
    forgetPictures: () => undefined,
  });
  // Asked for at each use rather than kept, so the database follows the vault as it opens and
  // closes.
  const dbKey = () => stores.getOpenVaultKey()?.dbKey;
  const db = createOfflineDb({ databases, files, dbKey, viewAsDb: () => null, now: clock.now });
  const credential = createCredentialStore({ secureStore, time: clock, afterSave: nothing });
  const session = createSessionStore({
    vault: stores.vaultKvAdapter,
    general: stores.storage,
    tagUser: nothing,
    clearPersistedQueryCache: nothing,
    clearRefreshToken: () => void credential.clearRefreshToken(),
    forgetEntitlements: nothing,
    stopTracking: nothing,
  });
  const { phoneOwner, getDeviceId } = createDevice({ stores, session, keyValue, databases });
  const records = createWipeRecords({
    boot: stores.bootKv,
    deviceId: getDeviceId,
    phoneOwner,
    async post() {
      // Recorded before the reply, so a refused post counts as told too, and a receipt sent too
      // early shows up as false.
      told(await isPhoneClean(phone));
      return answer();
    },
    time: clock,
  });
  const { deleteDatabases } = db;
  const phone: WipedPhone = { stores, keyValue, databases, deleteDatabases, files, credential, session, records };
  const hold = createVaultFilesHold();
  const wipe = createWipe({
    steps: watch(createWipeSteps(phone)),
    isClean: () => isPhoneClean(phone),
    records,
    session,
    withVaultFiles: hold.withVaultFiles,
    pauseVaultAdapter: stores.pauseVaultAdapter,
    kvMode: stores.kvMode,
    phoneOwner,
    time: stepTime,
  });
  return { stores, db, credential, session, records, hold, phoneOwner, isClean: () => isPhoneClean(phone), ...wipe };
}
type App = ReturnType<typeof start>;

/** A phone on which employee A works. */
async function usedPhone(watch?: Parameters<typeof start>[0]): Promise<App> {
  for (const map of [disk, entries, secure]) map.clear();
  const app = start(watch);
  app.stores.openVaultKv('A');
  signIn(app, 'A');
  await app.credential.saveRefreshToken({ userId: 'A', token: 'r' });
  // Lies in the general store, which a wipe of level session spares and one of all_local_data
  // destroys.
  app.stores.storage.set('draft', 'of A');
  app.db.getDb().run("INSERT INTO vault_items (collection, id, owner_id, data) VALUES ('inbox', 'i', 'A', '{}')");
  files.write('documents/offline-media/a.jpg', new Uint8Array(1));
  files.write('cache/vault-view/payslip.pdf', new Uint8Array(1));
  files.write('cache/ImagePicker/receipt.jpg', new Uint8Array(1));
  return app;
}

beforeEach(() => {
  told.mockClear();
  answer = async () => undefined;
  // This timer never fires, so a step that hangs holds its wipe for good. The test of a kill
  // relies on that.
  stepTime = { after: () => nothing };
  vi.spyOn(console, 'warn').mockImplementation(nothing);
});
afterEach(() => {
  globalThis.__tarvoVaultPorts = portsBefore;
  useVaultStatus.setState({ signedOut: null });
  useViewAs.setState({ active: false });
  vi.restoreAllMocks();
});

const REVOKED = { reason: 'revoked', receipt: 'w-1' };
/**
 * Only the names are wanted and no step is called, so a phone with empty stores will do.
 */
const STEPS = Object.keys(createWipeSteps({ stores: {} } as WipedPhone)) as (keyof WipeSteps)[];

test.each(['session', 'all_local_data'] as const)(
  'a kill anywhere in a wipe (%s) leaves a phone that ends it at the next start and then tells the server',
  async (level) => {
    for (const last of STEPS) {
      let kill: () => void = nothing;
      const app = await usedPhone((steps) => ({
        ...steps,
        // Does the real work, reports it and then never settles, so the run stands still after
        // this step as if the process had died.
        async [last](wipe: Parameters<WipeSteps['postWiped']>[0]) {
          await steps[last](wipe);
          kill();
          await new Promise(nothing);
        },
      }));
      // Ends at the kill, or with the whole wipe when `last` is not in this level's list:
      // destroyGeneralKv, for one, does not run for session.
      await new Promise<unknown>((resolve) => {
        kill = () => resolve(null);
        void app.runWipe({ ...REVOKED, level }).then(resolve); // not every step belongs to every level
      });
      app.db.closeDb();

      // Starts with the real steps on what the kill has left. The retry comes before finishWipe on
      // purpose: a post while data is still there would put a false into `told`.
      const next = start();
      await next.records.retryPendingWipeReceipt(); // the start-up does not wait for the rest of the wipe
      await next.finishWipe();
      expect([last, await next.isClean(), next.phoneOwner()]).toEqual([last, true, null]);
      expect([next.session.getState().isAuthenticated, next.records.unfinishedWipe()]).toEqual([false, null]);
      expect(next.stores.storage.getString('draft')).toBe(level === 'session' ? 'of A' : undefined);
      await next.records.retryPendingWipeReceipt();
      // Told once over both starts, also when the kill came after the post or the first run went
      // through.
      expect([last, told.mock.calls]).toEqual([last, [[true]]]);
      told.mockClear();
    }
  },
);

test('a step that fails holds up no other, and the server hears of the wipe when it is whole', async () => {
  const done: string[] = [];
  const app = await usedPhone((steps) => ({
    ...steps,
    // Throws in the call itself instead of rejecting. runSteps makes the call inside its try, so
    // this ends up in `failed` as well.
    deleteDatabases() {
      throw new RangeError('the key is 1234');
    },
    setSignedOut: (wipe) => void done.push(wipe.reason),
  }));
  const result = await app.runWipe({ ...REVOKED, level: 'session' });
  expect(result).toEqual({ level: 'session', reason: 'revoked', failed: ['deleteDatabases'] });
  // The steps after the failed one have run, so the vault is closed and the sign-out is shown. The
  // phone is not clean, though, and the server has not been told.
  expect([done, app.stores.getVaultKv(), told.mock.calls]).toEqual([['revoked'], null, []]);
  expect(console.warn).toHaveBeenCalledWith('[wipe] deleteDatabases failed:', 'RangeError');
  app.db.closeDb();
  const next = start();
  // The first run did not mark the wipe as ended, so this start finds it and goes through the
  // steps again, now with a deletion that works.
  await next.finishWipe();
  expect([await next.isClean(), told.mock.calls]).toEqual([true, [[true]]]);
});

test('what still runs while the phone is wiped brings nothing back', async () => {
  const app: App = await usedPhone((steps) => {
    const disturbed = { ...steps };
    for (const name of STEPS) {
      disturbed[name] = async (wipe) => {
        await steps[name](wipe);
        // Plays a token renewal that comes in late. The vault adapter is paused during the
        // deletion so that such a write does not make a new vault.
        app.session.setState({ accessToken: `renewed after ${name}` });
        if (name === 'deleteDatabases') expect(app.db.getDb).toThrow('vault_locked');
      };
    }
    return disturbed;
  });
  // runSteps also catches an expectation that fails inside a step, so the empty list proves the
  // check on getDb too.
  expect(await app.runWipe({ ...REVOKED, level: 'session' })).toMatchObject({ failed: [] });
  expect([await app.isClean(), told.mock.calls]).toEqual([true, [[true]]]);
});

test('a step that hangs is left behind', async () => {
  const time = createFakeClock();
  stepTime = time;
  const app = await usedPhone((steps) => ({ ...steps, unregisterBackgroundSync: () => new Promise(nothing) }));
  const wiped = app.runWipe({ ...REVOKED, level: 'session' });
  // As long as a step may take. The hanging one is the first of the list, and the steps behind it
  // still leave the phone clean: that is judged by what is on the phone, not by `failed`.
  await time.advance(10_000);
  expect([await wiped, await app.isClean()]).toMatchObject([{ failed: ['unregisterBackgroundSync'] }, true]);
});

test('a paused access keeps the data, and no receipt', async () => {
  const app = await usedPhone();
  // Level none runs only the three steps of PAUSE. The token goes, but the receipt in REVOKED is
  // not stored, so there is nothing to send afterwards.
  expect(await app.runWipe({ ...REVOKED, level: 'none' })).toMatchObject({ failed: [] });
  expect((await app.credential.loadRefreshToken()).status).toBe('absent');
  expect([app.phoneOwner(), app.session.getState().isAuthenticated]).toEqual(['A', true]);
  expect([useVaultStatus.getState().signedOut, await app.records.retryPendingWipeReceipt()]).toEqual([
    { reason: 'revoked', wipe: 'none' },
    0,
  ]);
});

test('verdicts that come together share a wipe, a wider one follows, and a new session is not meant', async () => {
  const levels: string[] = [];
  const app = await usedPhone((steps) => ({
    ...steps,
    setSignedOut: ({ level }) => void levels.push(level),
  }));
  // The second session joins the first. all_local_data is wider, so it queues a wipe of its own,
  // and none then joins that one: four verdicts, two wipes.
  const asked = (['session', 'session', 'all_local_data', 'none'] as const).map((level) =>
    app.runWipe({ ...REVOKED, level }),
  );
  await Promise.all(asked);
  expect([levels, told.mock.calls]).toEqual([
    ['session', 'all_local_data'],
    [[true], [true]],
  ]);

  const release = await app.hold.acquireVaultFiles('switch');
  // The session is captured in this call, while A is signed in and the switch holds the files.
  // When its turn comes it finds B signed in, so it answers null and deletes nothing.
  const late = app.runWipe({ ...REVOKED, level: 'session' });
  app.stores.openVaultKv('B');
  signIn(app, 'B');
  release();
  expect([await late, app.session.getState().user?.id, app.phoneOwner()]).toEqual([null, 'B', 'B']);
});

test('a receipt waits until the server has it, and until it is true', async () => {
  const { records, stores } = await usedPhone();
  const persist = (receipt: string, owner: string | null = null) =>
    records.persistReceipt({ level: 'session', reason: 'revoked', receipt, owner });
  // The repeated r-1 is stored once. The last receipt belongs to A, who still works on this phone,
  // so it is not true yet.
  expect([persist('r-1'), persist('r-1'), persist('of A', 'A')]).toEqual([true, true, true]);
  const refuse = (status: number) => async () => {
    persist('r-2'); // added while the others are being sent
    throw new BffError({ status, code: `http_${status}`, kind: 'http' });
  };
  answer = refuse(500);
  // Three are kept after a 500: r-1, the one of A, and r-2, which came in during the post.
  expect(await records.retryPendingWipeReceipt()).toBe(3);
  answer = refuse(400);
  // A 400 is final, so r-1 and r-2 are dropped and the one of A remains. That makes three posts:
  // one in the first round, two in this one.
  expect(await records.retryPendingWipeReceipt()).toBe(1);
  expect(told).toHaveBeenCalledTimes(3);
  // One millisecond past 30 days the last receipt is given up without a post.
  await clock.advance(30 * 86_400_000 + 1);
  expect([await records.retryPendingWipeReceipt(), told.mock.calls.length]).toEqual([0, 3]);

  // A store that cannot write makes persistReceipt answer false instead of throwing, and the wipe
  // goes on with that name in `failed`.
  vi.spyOn(stores.bootKv, 'set').mockImplementation(() => {
    throw new Error('disk full');
  });
  expect(persist('r-3')).toBe(false);
});

// Each row names the reason for ignoring the verdict, what the event adds to it, and what changes
// on the phone before it arrives.
test.each<[string, Partial<TerminalAuthEvent>, () => void]>([
  ['stale_generation', { generation: sessionGeneration() }, bumpSessionGeneration],
  ['legacy_session', {}, () => setGraceSessionKind('legacy')],
  ['other_employee', { employee_id: 'B' }, nothing],
  ['viewing', {}, () => useViewAs.setState({ active: true })],
])('a verdict that is not about the session on the phone wipes nothing: %s', async (why, event, change) => {
  const exit = vi.fn(async () => undefined);
  setViewAsExiter(exit);
  openVaultKv('A');
  setOfflineOwner('A');
  setGraceSessionKind('card');
  // Has to come after the set-up, because the legacy row overrides the card kind set just above.
  change();
  const verdict = { reason: 'revoked', code: 'session_revoked', wipe: 'session', wipe_receipt: null } as const;
  const counted = () => vaultCounters()[`terminal_ignored_${why}`] ?? 0;
  const before = counted(); // one process counts for all tests
  expect(await handleTerminalAuthError({ ...verdict, ...event })).toBeNull();
  // While somebody is being viewed as, the verdict asks for the exit and counts nothing; the other
  // rows count once and leave the view alone.
  expect([exit.mock.calls.length, counted() - before]).toEqual(why === 'viewing' ? [1, 0] : [0, 1]);
  expect(useVaultStatus.getState().signedOut).toBeNull();
  // These stores belong to the module and not to an app from `start`, so emptying the maps would
  // not reset them.
  setViewAsExiter(async () => undefined);
  setGraceSessionKind('legacy');
  destroyVaultKv();
  deleteVaultKey();
});

test.each(['session', 'all_local_data'] as const)('no answer of a query outlasts a wipe (%s)', async (level) => {
  const app = await usedPhone();
  // The query cache lives in memory and is shared by the whole process, so the phone's maps do not
  // show whether it was emptied.
  queryClient.setQueryData(['salaries'], 'of A');
  await app.runWipe({ ...REVOKED, level });
  expect(queryClient.getQueryData(['salaries'])).toBeUndefined();
});
