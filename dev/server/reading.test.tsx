import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { useCallback } from 'react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createStore, useStore } from 'zustand';

import { putRead, refreshReads } from '@/core/feature/cachedQuery';
import { choiceIn } from '@/core/feature/choice';
import { usePageReads } from '@/core/feature/pageReads';
import { recordOf, textOf } from '@/core/feature/parse';
import { createPathSource, type PathSource } from '@/core/feature/pathSource';
import { perOwner } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { storedJson } from '@/core/feature/storedJson';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { useHeld } from '@/core/feature/useHeld';
import { usePathContext, usePathRead } from '@/core/feature/usePathRead';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { withQuery } from '@/core/net/paths';
import { setGraceSessionKind } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { queryClient } from '@/core/storage/queryCache';
import { withdraw } from '@/core/storage/withdraw';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { useSyncStore } from '@/core/sync/syncStore';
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
const setOnline = (isOnline: boolean) => act(() => useSyncStore.setState({ isOnline }));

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

  test('what was lost is there when the network is back', async () => {
    next('/p/1', { drop: 'before', times: 0 });
    const screen = open('/p/1');
    await screen.shows({ title: null, failed: true });
    setOnline(false);
    app.controls.clearFaults();
    says('/p/1', 'post');
    setOnline(true);
    await screen.shows({ title: 'post', failed: false });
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

const usePathTitle = () => usePathRead(source, '/p/1', null, { parse, of: 'month' }).data;
const useQueryTitle = () => useCachedRead(['posts'], '/p/1', { parse, of: 'month' }).data ?? null;

test.each([
  ['path', usePathTitle],
  ['query', useQueryTitle],
])('on the %s road, figures of this month are not there in the next', async (_, useTitle) => {
  await act(() => app.stop());
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2026-12-27T09:00:00Z') });
  await act(() => signIn('1003')); // a phone whose clock is set back after it is locked
  says('/p/1', 'December');
  const first = renderHook(useTitle);
  await waitFor(() => expect(first.result.current).toBe('December'));
  first.unmount();
  setOnline(false);
  next('/p/1', { drop: 'before', times: 0 });
  for (const [day, title] of [
    ['2026-12-31', 'December'],
    ['2027-01-01', null],
  ] as const) {
    vi.setSystemTime(`${day}T09:00:00Z`);
    const again = renderHook(useTitle);
    await pause(30);
    expect(again.result.current).toBe(title);
    again.unmount();
  }
  setOnline(true);
});

test('a pull leaves out what is switched off, and tells when any part of it has failed', async () => {
  const news = createSnapshotSource(realReadPorts, {
    parse: recordOf,
    collections: () => ['news'],
    lists: () => ({}),
    pullMustWork: true,
  });
  const { result } = renderHook(() => {
    const load = useCallback(async () => parse(await realReadPorts.request('GET', '/off')), []);
    useScreenRead(load, { enabled: false });
    useCachedRead(['posts'], '/off', { parse, enabled: false });
    return { page: usePageReads(), news: useSnapshot('news', news, null) };
  });
  next('/sync/news', { status: 500, times: 0 });
  act(() => result.current.page.refresh());
  await waitFor(() => expect([asked('/sync/news'), result.current.news.refreshing]).toEqual([1, false]));
  expect([result.current.news.fetch, asked('/off')]).toEqual(['error', 0]);
});

test('a new day is asked for once, also by a read that counts its own tries', async () => {
  says('/p/1', 'yesterday');
  const { result, rerender } = renderHook(() =>
    useCachedRead(['posts'], '/p/1', { parse, of: 'day', countsTries: true, copy: false }),
  );
  await waitFor(() => expect(result.current.data).toBe('yesterday'));
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 86_400_000 });
  says('/p/1', 'today');
  rerender();
  await waitFor(() => expect(result.current.data).toBe('today'));
});

test('a choice that the server refuses is dropped before the page hears of a refusal', async () => {
  const store = createStore(() => ({ brand: '' }));
  store.setState({ brand: 'b' });
  next('/p', { status: 403 });
  says('/p', 'all brands');
  const seen: string[] = [];
  const { result } = renderHook(() => {
    const { brand } = useStore(store);
    const read = usePathRead(source, withQuery('/p', { brand }), null, { parse, choice: choiceIn(store) });
    seen.push(read.status);
    return read;
  });
  await waitFor(() => expect(result.current.data).toBe('all brands'));
  expect([new Set(seen), store.getState().brand]).toEqual([new Set(['loading', 'ready']), '']);
  next('/p', { status: 403 });
  act(() => result.current.refresh());
  await waitFor(() => expect(result.current.status).toBe('forbidden'));
});

test('a page knows the age of its oldest data, and a pull reads all of it, each path once', async () => {
  const openedAt = Date.now();
  const usePage = (path: string) => {
    const one = usePathRead(source, '/p/1', null, { parse });
    const same = usePathRead(source, '/p/1', null, { parse });
    const other = useCachedRead(['posts'], path, { parse, staleTime: 0 });
    return { titles: [one.data, same.data, other.data], page: usePageReads() };
  };
  says('/p/1', 'old');
  says('/p/2', 'old');
  const { result, rerender } = renderHook(usePage, { initialProps: '/p/2' });
  await waitFor(() => expect(result.current.titles).toEqual(['old', 'old', 'old']));
  vi.useFakeTimers({ toFake: ['Date'], now: openedAt + 86_400_000 });
  says('/p/3', 'new');
  rerender('/p/3');
  await waitFor(() => expect(result.current.titles).toEqual(['old', 'old', 'new']));
  const age = () => Math.round((Date.now() - Date.parse(result.current.page.oldest ?? '')) / 3_600_000);
  expect(age()).toBe(24);
  const before = asked('/p/1');
  says('/p/1', 'newer');
  says('/p/3', 'newer');
  act(() => result.current.page.refresh());
  await waitFor(() => expect(result.current.titles).toEqual(['newer', 'newer', 'newer']));
  expect([asked('/p/1') - before, age()]).toEqual([1, 0]);
});

test('an area that is not served is asked once, however many bootstraps come', async () => {
  const area = createPathSource<unknown, unknown>(realReadPorts, {
    parse: (body) => body,
    served: (boot) => boot !== null,
    serves: Boolean,
  });
  next('/events', { status: 404, body: { error: 'not_found', details: { reason: 'not_served' } }, times: 0 });
  next('/bootstrap', { without: ['etag'], merge: { generated_at: 'now' }, times: 0 });
  const { result } = renderHook(() => {
    const context = usePathContext(area);
    return usePathRead(area, context.gated || !context.served ? null : '/events', null);
  });
  await pause(700);
  expect([asked('/events'), result.current.status]).toEqual([1, 'hidden']);
});

test('a record that was withdrawn takes with it every answer that names it, on the page or off it', async () => {
  const id = '0b5e7a52-6f0e-4d0c-9d55-0a1b2c3d4e5f';
  const owner = realReadPorts.owner();
  const keys = [`crm:/clients/${id}/report`, `/visits?client=${id}`, '/clients/9', 'local:draft'];
  for (const key of keys) realReadPorts.writeCached(owner, key, { title: key });
  queryClient.setQueryData(['client-tasks', id], ['call']);
  next(`/my-clients/${id}`, { status: 403 });
  await expect(realReadPorts.request('GET', `/my-clients/${id}`)).rejects.toThrow('403');
  expect(keys.filter((key) => realReadPorts.readCached(owner, key))).toEqual(keys.slice(2));
  expect(queryClient.getQueryData(['client-tasks', id])).toBeUndefined();
});

test('a refusal takes nothing else', () => {
  const ME = String(realReadPorts.owner());
  const keys = [`/team/${ME}/days`, '/news/1', '/news/10', '/news?page=2'];
  const left = (path: string) => {
    for (const key of keys) realReadPorts.writeCached(ME, key, { a: 1 });
    withdraw(path);
    return keys.filter((key) => realReadPorts.readCached(ME, key));
  };
  expect(left('/news/1')).toEqual(keys.filter((key) => key !== '/news/1'));
  expect(left('/news?page=2')).toEqual(keys); // the question was wrong, and not the news
  expect(left(`/hr/people/${ME}`)).toEqual(keys); // all that is one's own has one's id in its name
});

test('figures that have run out are asked for once, however many cards show them', async () => {
  const useCards = () => [
    useCachedRead(['posts'], '/p/1', { parse, of: 'day' }).data,
    useCachedRead(['posts'], '/p/1', { parse, of: 'month' }).data,
    useCachedRead(['posts'], '/p/1', { parse }).data,
  ];
  says('/p/1', 'yesterday');
  const first = renderHook(useCards);
  await waitFor(() => expect(first.result.current).toEqual(['yesterday', 'yesterday', 'yesterday']));
  first.unmount();
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 40 * 86_400_000 });
  says('/p/1', 'today');
  const again = renderHook(useCards);
  expect(again.result.current).toEqual([undefined, undefined, 'yesterday']);
  await waitFor(() => expect(again.result.current).toEqual(['today', 'today', 'today']));
  expect(asked('/p/1')).toBe(2);
});
