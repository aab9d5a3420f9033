/*
 * Runs the app's own founders hooks against the development server. Each test signs somebody in,
 * which sets the shared `app`, and then uses `app.controls` to count requests or to make one fail.
 * Sign-in, boot signal, session kind and query cache are global, so what one test leaves there
 * would reach the next unless `afterEach` puts it back.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { queryClient } from '@/core/storage/queryCache';
import { readCached } from '@/core/storage/readCache';
import { storeBootstrap } from '@/core/storage/storedBootstrap';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { actOnBoard, useFoundersToday } from '@/features/founders/board/today';
import { useAlertActs } from '@/features/founders/board/useAlertActs';
import { useFoundersSelf } from '@/features/founders/data/me';
import { useIsFounder } from '@/features/founders/useIsFounder';

import { idOf } from '../people';
import { signedInApp } from '../signedInApp';

let app: Awaited<ReturnType<typeof signedInApp>>;

async function signIn(who: number): Promise<void> {
  app = await signedInApp(who);
  // `useIsFounder` is expected to be right at its first render, so the bootstrap has to be stored
  // before a test renders anything.
  await fetchBootstrap();
}
beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
});
afterEach(async () => {
  // The hooks are unmounted before the app stops, so that none of them is left asking a stopped
  // server.
  cleanup();
  await act(() => app.stop());
  queryClient.clear();
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

const asked = () => app.controls.requests({ path: '/founders/me' }).length;

test('a founder reads the area, and none of it is kept on the phone', async () => {
  await signIn(1090);
  const { result } = renderHook(useFoundersSelf);
  await waitFor(() => expect(result.current.data?.founders.map(({ name }) => name)).toContain('Abdullah Munir'));
  expect(readCached(idOf(1090), 'founders:/founders/me')).toBeNull();
});

test('the owner is no founder: the path does not exist for him, and is asked for once', async () => {
  await signIn(1000);
  // Read without waiting: the answer comes from the stored bootstrap, not from a request.
  expect(renderHook(useIsFounder).result.current).toBe(false);
  const { result } = renderHook(useFoundersSelf);
  await waitFor(() => expect(result.current.failure?.status).toBe(404));
  // One request shows that a 404 is taken as final, unlike the failed read in the next test, which
  // makes two.
  expect(asked()).toBe(1);
});

test('a failed read is tried once more', async () => {
  await signIn(1090);
  // The status is fine but the empty body is not what the hook expects, so it has to count as a
  // failure too.
  app.controls.fail({ path: '/founders/me', status: 200, body: {} });
  const { result } = renderHook(useFoundersSelf);
  await waitFor(() => expect(result.current.data).toBeDefined(), { timeout: 3000 });
  expect(asked()).toBe(2);
});

test('whoever is no founder any more is out with the next bootstrap', async () => {
  await signIn(1090);
  const { result } = renderHook(useIsFounder);
  expect(result.current).toBe(true);
  // The mark is the text `'true'`, not the boolean, and must not make anybody a founder.
  act(() => storeBootstrap(idOf(1090), { body: { employee: { is_founder: 'true' } } }));
  expect(result.current).toBe(false);
});

test('an alert leaves the board before the answer, once for two taps, and is back in its place after a refusal', async () => {
  await signIn(1090);
  const { result } = renderHook(() => ({ board: useFoundersToday(), acts: useAlertActs() }));
  await waitFor(() => expect(result.current.board.data).toBeDefined(), { timeout: 5000 });
  const before = result.current.board.data!;
  const [first] = before.alerts;
  // The delay leaves time to see the board without the alert before the refusal puts it back.
  app.controls.fail({ path: `/founders/alerts/${first!.id}/act`, method: 'POST', status: 409, delayMs: 100 });
  // Both taps fall into one `act`, before a new render, so the second must be stopped by something
  // other than a disabled button.
  act(() => {
    result.current.acts.onAct(first!, '', 'hide');
    result.current.acts.onAct(first!, '', 'hide');
  });
  await waitFor(() => expect(result.current.board.data?.alerts).toHaveLength(before.alerts.length - 1));
  expect(result.current.board.data?.counts.hidden).toBe(before.counts.hidden + 1);
  await waitFor(() => expect(result.current.acts.notice).not.toBeNull());
  // Compares the order as well, so an alert put back at the end of the list would fail.
  expect(result.current.board.data?.alerts).toEqual(before.alerts);
  const posts = app.controls.requests().filter(({ method }) => method === 'POST');
  expect(posts.filter(({ path }) => path.endsWith('/act'))).toHaveLength(1);
});

test('a refusal that comes after the sign-out brings no board back for the next employee', async () => {
  await signIn(1090);
  const { result, unmount } = renderHook(useFoundersToday);
  await waitFor(() => expect(result.current.data).toBeDefined(), { timeout: 5000 });
  app.controls.fail({ path: '/founders/alerts/*', method: 'POST', status: 409, delayMs: 100 });
  // Not awaited yet: the sign-out and the clearing below must happen while the refusal is still on
  // its way.
  const refused = createSender()(actOnBoard(result.current.data!.alerts[0]!.id, 'hide'));
  unmount();
  useAuthStore.setState({ user: null });
  queryClient.clear();
  expect(await refused).toMatchObject({ kind: 'refused' });
  // An undo that wrote the old board back would show up here as a new entry in the cache.
  expect(queryClient.getQueryCache().getAll()).toEqual([]);
});
