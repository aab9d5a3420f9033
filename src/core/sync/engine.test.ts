import { beforeEach, expect, test, vi } from 'vitest';

import type { TerminalAuthEvent } from '@/core/session/tokens/terminal';

import { FOREGROUND_PULL_MIN_GAP_MS } from './policy';
import { createMemoryEngine } from './testing/memoryEngine';
import { createMemoryQueue } from './testing/memoryQueue';

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());

/** A phone whose sends, pulls and other steps leave their names. */
function open(ports: Parameters<typeof createMemoryEngine>[0] = {}) {
  const log: string[] = [];
  const note =
    <T>(name: string, result?: T) =>
    async () => {
      log.push(name);
      return result as T;
    };
  const listeners = new Set<(event: TerminalAuthEvent) => void>();
  const phone = createMemoryEngine({
    ...ports,
    ports: {
      syncForeground: note('pull', 'synced' as const),
      runLibrary: note('library'),
      registerBackgroundSync: note('register', true),
      onTerminal(listener) {
        listeners.add(listener);
        return () => void listeners.delete(listener);
      },
      ...ports.ports,
    },
  });
  phone.registerSyncHandler('bff.mutation', async (_, { row }) => {
    log.push(row.entity);
    return { ok: true };
  });
  return {
    ...phone,
    listeners,
    /** What has happened since the last call. */
    after: async (ms: number) => {
      await phone.clock.advance(ms);
      return log.splice(0);
    },
    add: (entity: string) => phone.enqueueOutbox({ entity, operation: 'bff.mutation', kind: 'bff' }),
  };
}

test('a start leaves the first three seconds to the screens', async () => {
  const phone = open();
  phone.add('leave.create');
  const stop = phone.initSyncEngine();
  expect(phone.status.getState().pendingCount).toBe(1);
  phone.initSyncEngine()(); // a second start is none, and neither is its end
  expect(await phone.after(2999)).toEqual(['register']);
  expect(await phone.after(1)).toEqual(['leave.create', 'pull', 'library']);

  stop();
  phone.add('news.create');
  phone.setOnline(false);
  phone.appState.move('active');
  expect([await phone.after(60_000), phone.listeners.size]).toEqual([[], 0]);
});

test('the queue goes out and the news come in when the employee, the network or the session comes back', async () => {
  const phone = open();
  phone.initSyncEngine();
  await phone.after(3000);
  const away = async (ms: number) => {
    phone.appState.move('background');
    await phone.clock.advance(ms);
    phone.add('leave.create');
    phone.appState.move('active');
    return phone.after(1000);
  };
  expect(await away(FOREGROUND_PULL_MIN_GAP_MS - 1001)).toEqual(['leave.create']);
  expect(await away(1)).toEqual(['leave.create', 'pull', 'library']);

  phone.setOnline(false);
  phone.add('leave.create');
  expect(await phone.after(60_000)).toEqual([]);
  phone.setOnline(true);
  expect(await phone.after(1000)).toEqual(['leave.create', 'pull', 'library']);

  phone.session.setState({ isAuthenticated: false });
  phone.add('leave.create');
  expect(await phone.after(60_000)).toEqual([]);
  phone.session.setState({ isAuthenticated: true });
  expect(await phone.after(1000)).toEqual(['register', 'leave.create']);

  phone.wipe();
  phone.scheduleDrain();
  phone.wipe();
  expect(await phone.after(60_000)).toEqual([]);
});

test('whoever signs in gets a full phone and the background task, without waiting for the next start', async () => {
  let isViewing = false;
  const phone = open({ ports: { isViewingAs: () => isViewing } });
  phone.session.setState({ isAuthenticated: false });
  phone.initSyncEngine();
  await phone.after(60_000);
  phone.session.setState({ isAuthenticated: true });
  expect(await phone.after(3000)).toEqual(['register', 'pull', 'library']);

  // with a temporary password the server refused that pull
  phone.vaultStatus.setState({ mustChangePassword: true });
  phone.vaultStatus.setState({ mustChangePassword: false });
  expect(await phone.after(3000)).toEqual(['pull', 'library']);

  // a look at a colleague's app is no sign-in
  isViewing = true;
  phone.state.owner = '8';
  phone.session.setState(({ user }) => ({ user: user && { ...user, id: '8' } }));
  expect(await phone.after(3000)).toEqual([]);
});

test('one pull runs at a time, only for a card session, and does not wait for the library', async () => {
  let kind = 'legacy';
  let end = () => {};
  const syncForeground = vi.fn(() => new Promise<'synced'>((resolve) => (end = () => resolve('synced'))));
  const runLibrary = vi.fn(() => new Promise<void>(() => undefined));
  const phone = open({ ports: { syncForeground, runLibrary, graceSessionKind: () => kind } });
  await phone.runForegroundSync();
  kind = 'card';
  const first = phone.runForegroundSync();
  await phone.runForegroundSync();
  expect(syncForeground).toHaveBeenCalledOnce();
  end();
  await first;
  void phone.runForegroundSync();
  await phone.after(0);
  expect([syncForeground.mock.calls.length, runLibrary.mock.calls.length]).toEqual([2, 1]);
});

test('a failing step is reported, and the engine goes on', async () => {
  const queue = createMemoryQueue();
  const broken = async () => {
    throw new Error('broken');
  };
  const phone = open({
    queue,
    ports: {
      getDb: () => {
        throw new Error('vault_locked');
      },
      sweepViewTemp: () => {
        throw new Error('no folder');
      },
      syncForeground: broken,
      registerBackgroundSync: async () => false,
      wipe: {
        handleTerminalAuthError: broken,
        retryPendingWipeReceipt: broken,
        registerWipeTimerCanceller: () => () => undefined,
      },
    },
  });
  phone.initSyncEngine();
  for (const tell of phone.listeners) tell({ reason: 'revoked', wipe: 'session', wipe_receipt: null, code: '' });
  await phone.after(3000);
  const texts = vi.mocked(console.warn).mock.calls.map(([text]) => text as string);
  expect(texts).toContain('[sync-engine] offline DB unavailable:');
  expect(texts).toContain('[sync-engine] foreground sync stopped:');
  expect(texts).toContain('[sync-engine] background sync NOT registered — queue drains only in foreground');
});

test('in the background, where nobody follows the network, the phone is asked for it', async () => {
  const phone = open({ network: { isWired: () => false } });
  phone.add('leave.create');
  phone.setOnline(false);
  expect(await phone.drainOutbox()).toMatchObject({ offline: true, processed: 0 });
});
