import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { useCallback } from 'react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

import { putRead, refreshReads } from '@/core/feature/cachedQuery';
import { recordOf, textOf } from '@/core/feature/parse';
import { createPathSource, type PathSource } from '@/core/feature/pathSource';
import { perOwner } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';
import { storedJson } from '@/core/feature/storedJson';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { useHeld } from '@/core/feature/useHeld';
import { usePathRead } from '@/core/feature/usePathRead';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';
import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { appState } from '@/platform/app-state/appState.node';

import type { Fault } from './http/faults';
import { signedInApp } from './signedInApp';

let app: Awaited<ReturnType<typeof signedInApp>>;
let source: PathSource;

async function signIn(employee: string): Promise<void> {
  app = await signedInApp(employee);
  await fetchBootstrap(); // a phone that was never online is locked
}
beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  await signIn('1003');
  source = createPathSource<unknown, unknown>(realReadPorts, {
    parse: () => null,
    served: () => 1,
    serves: () => true,
  });
});
afterEach(async () => {
  cleanup();
  vi.useRealTimers();
  await act(() => app.stop());
  act(() => {
    useLockStore.setState(INITIAL_LOCK);
    useVaultStatus.setState(INITIAL_VAULT_STATUS);
  });
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

const SLOW_MS = 400;
const parse = (body: unknown) => textOf(recordOf(body)['title']);
/** What the next request to the path meets. */
const next = (path: string, fault: Omit<Fault, 'path'>) => app.controls.fail({ path, ...fault });
const says = (path: string, title: unknown, delayMs = 0) => next(path, { status: 200, body: { title }, delayMs });
const asked = (path: string) => app.controls.requests({ path }).length;
const underWay = (path: string) => waitFor(() => expect(asked(path)).toBe(1), { interval: 5 });
const pause = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));
const lock = (appLocked: boolean) => act(() => useLockStore.setState({ appLocked }));

interface Shown {
  readonly title: string | null;
  readonly dimmed: boolean;
  readonly failed: boolean;
  refresh(): unknown;
  /** What follows a change. */
  changed(): unknown;
}
interface Road {
  useRead(path: string, dim?: boolean): Shown;
  /** The title in the phone's copy. */
  stored?(path: string): string | null;
}

const copyOf = (key: string) => parse(realReadPorts.readCached(realReadPorts.owner(), key)?.body);
const ROADS: Readonly<Record<string, Road>> = {
  path: {
    useRead(path, dim) {
      const { data, dimmed, status, stale, refresh } = usePathRead(source, path, null, { parse, dim });
      const failed = stale || !['loading', 'ready', 'gated'].includes(status);
      return { title: data, dimmed, failed, refresh, changed: source.touch };
    },
    stored: copyOf,
  },
  query: {
    useRead(path, dim) {
      const { data, dimmed, isError, refetch } = useCachedRead(['posts'], path, { parse, dim });
      return { title: data ?? null, dimmed, failed: isError, refresh: refetch, changed: () => refreshReads('posts') };
    },
    stored: (path) => copyOf(`posts:${path}`),
  },
  screen: {
    useRead(path) {
      const load = useCallback(async () => parse(await realReadPorts.request('GET', path)), [path]);
      const { data, failure, refresh, reload } = useScreenRead(load, { onFocus: true });
      return { title: data, dimmed: false, failed: failure !== null, refresh, changed: reload };
    },
  },
};

describe.each(Object.entries(ROADS))('the %s road', (_, { useRead, stored }) => {
  function open(first: string, dim = false) {
    const seen: string[] = [];
    const screen = renderHook(
      (path) => {
        const shown = useRead(path, dim);
        seen.push(`${path} ${shown.title}`);
        return shown;
      },
      { initialProps: first },
    );
    const shows = (shown: Partial<Shown>) => waitFor(() => expect(screen.result.current).toMatchObject(shown));
    const press = (what: 'refresh' | 'changed') => act(() => void screen.result.current[what]());
    return { ...screen, seen, shows, press };
  }
  async function opened(path: string, title: string, dim = false) {
    says(path, title);
    const screen = open(path, dim);
    await screen.shows({ title });
    return screen;
  }

  test('no render has one month under the title of another, however slow or lost the answers', async () => {
    const screen = await opened('/m/1', 'January');
    says('/m/2', 'February', SLOW_MS);
    next('/m/3', { drop: 'before', times: 0 });
    screen.rerender('/m/2');
    screen.rerender('/m/3');
    await pause(2 * SLOW_MS);
    await screen.shows({ title: null, failed: true });
    expect(new Set(screen.seen)).toEqual(new Set(['/m/1 null', '/m/1 January', '/m/2 null', '/m/3 null']));
  });

  test.runIf(stored)('a dimmed body is there for the wait only', async () => {
    const screen = await opened('/m/1', 'January', true);
    next('/m/2', { status: 400, delayMs: SLOW_MS });
    screen.rerender('/m/2');
    expect(screen.result.current).toMatchObject({ title: 'January', dimmed: true });
    await screen.shows({ title: null, dimmed: false, failed: true });
  });

  test('an answer from before a change is neither shown nor stored', async () => {
    says('/p/1', 'before', SLOW_MS);
    const screen = open('/p/1');
    await underWay('/p/1');
    says('/p/1', 'after');
    screen.press('changed');
    await screen.shows({ title: 'after' });
    await pause(SLOW_MS);
    expect([screen.seen.includes('/p/1 before'), stored?.('/p/1') ?? 'after']).toEqual([false, 'after']);
    expect(asked('/p/1')).toBe(2);
  });

  test.runIf(stored)('a young copy goes without a request, unless something was changed since', async () => {
    (await opened('/p/1', 'before')).unmount();
    queryClient.clear();
    const again = open('/p/1');
    expect(again.result.current.title).toBe('before');
    await pause(30);
    expect(asked('/p/1')).toBe(1);
    again.unmount();
    queryClient.clear();
    await again.result.current.changed();
    await opened('/p/1', 'after');
  });

  test.each([403, 404])('a lost answer leaves the page, and a %i takes it away, alone', async (status) => {
    (await opened('/p/12', 'neighbour')).unmount();
    const screen = await opened('/p/1', 'post');
    next('/p/1', { drop: 'after' });
    screen.press('refresh');
    await screen.shows({ title: 'post', failed: true });
    next('/p/1', { status });
    screen.press('refresh');
    await screen.shows({ title: null, failed: true });
    if (stored) expect([stored('/p/1'), stored('/p/12')]).toEqual([null, 'neighbour']);
  });

  test.each<Omit<Fault, 'path'>>([{ status: 200, body: { title: 7 } }, { status: 204 }])(
    'what cannot be read is an error, and leaves the copy: %o',
    async (answer) => {
      const screen = await opened('/p/1', 'post');
      next('/p/1', answer);
      screen.press('refresh');
      await screen.shows({ title: null, failed: true });
      expect(stored?.('/p/1') ?? 'post').toBe('post');
    },
  );

  test('a return to the app reads what has grown old', async () => {
    const screen = await opened('/p/1', 'morning');
    act(() => appState.move('background'));
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 6 * 60_000 });
    says('/p/1', 'noon');
    screen.rerender('/p/1');
    act(() => appState.move('active'));
    await screen.shows({ title: 'noon' });
  });

  test('a form finds its record in every render through the lock, and the next employee in none', async () => {
    says('/p/1', 'record');
    const seen: (string | null)[] = [];
    const form = renderHook(() => {
      const read = useRead('/p/1');
      seen.push(useHeld(read.title));
      return read;
    });
    await waitFor(() => expect(seen.at(-1)).toBe('record'));
    seen.length = 0;
    says('/p/1', 'record', SLOW_MS / 3);
    act(() => void form.result.current.refresh());
    lock(true);
    await pause(SLOW_MS);
    next('/p/1', { drop: 'before', times: 0 });
    lock(false);
    await pause(30);
    expect(new Set(seen)).toEqual(new Set(['record']));

    await act(() => app.stop());
    seen.length = 0;
    await act(() => signIn('1004'));
    await pause(30);
    expect(new Set(seen)).toEqual(new Set([null]));
  });
});

test('a write whose answer is lost may have been saved, so the screen reads again; after a quiet one it does not', async () => {
  says('/p/1', 'before');
  const { result } = renderHook(() => usePathRead(source, '/p/1', null, { parse }));
  await waitFor(() => expect(result.current).toMatchObject({ data: 'before', fetched: true }));
  says('/p/check', 'fine');
  await act(() => source.write('POST', '/p/check', {}, { quiet: true }));
  expect([result.current.refreshing, asked('/p/1')]).toEqual([false, 1]);
  says('/p/1', 'after');
  next('/p/save', { drop: 'after' });
  expect(await act(() => source.write('POST', '/p/save', {}))).toMatchObject({ kind: 'offline', unanswered: true });
  await waitFor(() => expect(result.current.data).toBe('after'));
});

test("a write's own answer is not overtaken by a read from before it", async () => {
  says('/p/1', 'before', SLOW_MS);
  const { result } = renderHook(() => useCachedRead(['posts'], '/p/1', { parse }));
  await underWay('/p/1');
  act(() => putRead(['posts'], '/p/1', { title: 'after' }));
  await pause(SLOW_MS);
  expect([result.current, copyOf('posts:/p/1')]).toMatchObject([{ data: 'after', isFetching: false }, 'after']);
  putRead(['posts'], '/p/2', { title: 'not in view' });
  expect([queryClient.getQueryData(['posts', '/p/2']), copyOf('posts:/p/2')]).toEqual([undefined, 'not in view']);
});

test('drafts, memory and the answer to a send outlast the lock, and not a sign-out', async () => {
  const draft = storedJson('test.draft', textOf);
  const photos = perOwner((): string[] => []);
  const { result } = renderHook(() => useSend());
  draft.set('Dear all');
  photos().push('receipt.jpg');
  let answer: (text: string) => void = vi.fn();
  const slow = () => new Promise<string>((resolve) => (answer = resolve));
  let sends: Promise<unknown>[] = [];
  act(() => void (sends = [result.current.run(slow), result.current.run(async () => 'twice')]));
  lock(true);
  lock(false);
  expect([draft.get(), photos(), result.current.busy]).toEqual(['Dear all', ['receipt.jpg'], true]);

  await act(() => app.stop());
  await act(() => signIn('1003'));
  answer('saved');
  expect([draft.get(), photos(), await act(() => Promise.all(sends))]).toEqual([null, [], [null, null]]);
});
