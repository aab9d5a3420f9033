import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setEntitlements } from '@/core/session/entitlements';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import type { ThreadKey } from '@/features/field/comments/data/threadKey';
import { useVisitThread } from '@/features/field/comments/data/useVisitThread';

import { idOf } from '../../people';
import { signedInApp } from '../../signedInApp';

const PATIENT = { timeout: 4000 };
const KEY: ThreadKey = {
  kind: 'visit',
  source: 'app',
  visitId: 'v-1007-1',
  employeeId: idOf(1007),
  date: '2026-01-01',
};
let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(1002);
  await fetchBootstrap(); // a phone that was never online is locked
  setEntitlements(['crm']);
});
afterEach(async () => {
  cleanup();
  await app.stop();
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

async function open() {
  const { result } = renderHook(() => useVisitThread(KEY));
  await waitFor(() => expect(result.current.phase).toBe('ready'), PATIENT);
  const settled = () =>
    waitFor(() => expect([result.current.isSending, result.current.pending]).toEqual([false, null]), PATIENT);
  return {
    now: () => result.current,
    bodies: () => result.current.data?.comments.map(({ body }) => body),
    async send(text: string) {
      act(() => result.current.write(text));
      act(() => result.current.send());
      await settled();
    },
    settled,
  };
}

test('after a lost answer the same text is one comment, and a changed one is told from it', async () => {
  const thread = await open();
  app.controls.fail({ path: '/field/visit-comments', method: 'POST', drop: 'after', times: 4 });
  await thread.send('First');
  expect([thread.now().notice === null, thread.now().draft]).toEqual([false, 'First']);
  await thread.send('First, and more');
  expect([thread.now().notice === null, thread.now().draft]).toEqual([false, 'First, and more']);
  await thread.send('First, and more');
  expect([thread.bodies(), thread.now().notice === null, thread.now().draft]).toEqual([
    ['First'],
    false,
    'First, and more',
  ]);
  await thread.send('First, and more');
  expect(thread.bodies()).toEqual(['First', 'First, and more']);
  expect([thread.now().notice, thread.now().draft]).toEqual([null, '']);
});

test('what is typed while a comment is on its way stays', async () => {
  const thread = await open();
  app.controls.fail({ path: '/field/visit-comments', method: 'POST', delayMs: 60 });
  act(() => thread.now().write('First'));
  act(() => thread.now().send());
  act(() => thread.now().write('Second'));
  await thread.settled();
  expect([thread.bodies(), thread.now().draft]).toEqual([['First'], 'Second']);
});

test('a first mark goes into the thread as it is by then', async () => {
  const thread = await open();
  act(() => thread.now().saveMark({ mark: 'problem', note: ' Call ', remindOn: '2026-03-05' }));
  await waitFor(() => expect(thread.now().markState).toBe('saved'), PATIENT);
  expect(thread.now().data?.my_mark).toMatchObject({ mark: 'problem', note: 'Call', remind_on: '2026-03-05' });
});
