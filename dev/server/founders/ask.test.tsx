import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { type AskFocus, EMPTY_FOCUS } from '@/features/founders/ask/data/focus';
import { useAskThread } from '@/features/founders/ask/data/reads';
import { useQuestionPoll } from '@/features/founders/ask/data/useQuestionPoll';
import { useSender } from '@/features/founders/ask/data/useSender';

import { signedInApp } from '../signedInApp';

let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(1090);
  await fetchBootstrap();
});
afterEach(async () => {
  cleanup();
  await act(() => app.stop());
  queryClient.clear();
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

const bodies = () =>
  app.controls
    .requests({ path: '/founders/ask' })
    .filter(({ method }) => method === 'POST')
    .map(({ body }) => body as { readonly client_uuid: string; readonly focus?: object });

function openSender(focus: AskFocus) {
  const onAccepted = vi.fn();
  const { result, rerender } = renderHook(
    (props: AskFocus) => useSender({ threadId: null, context: null, focus: props, onAccepted }),
    { initialProps: focus },
  );
  return {
    onAccepted,
    rerender,
    sender: () => result.current,
    send: (text: string) => act(() => result.current.send(text)),
  };
}

test('a question about one brand is not asked about the whole company while the brands are missing', async () => {
  app.controls.fail({ path: '/founders/ask/options', status: 500, times: 2 });
  const { sender, send } = openSender({ ...EMPTY_FOCUS, brandId: 'b-cardeva' });
  await send('Sales?');
  expect([sender().failure?.kind, bodies()]).toEqual(['failed', []]);
  await send('Sales?');
  expect(bodies()).toMatchObject([{ focus: { brand: 'Cardeva' } }]);
});

test('a repeat after a lost answer is the same question, and with another focus a new one', async () => {
  const { send, rerender, onAccepted } = openSender(EMPTY_FOCUS);
  const lose = () => app.controls.fail({ path: '/founders/ask', method: 'POST', applied: true, status: 500 });
  lose();
  await send('Sales?');
  lose();
  await send(' Sales? ');
  rerender({ ...EMPTY_FOCUS, source: 'stock' });
  await send('Sales?');
  const uuids = bodies().map(({ client_uuid: uuid }) => uuid);
  expect([uuids[0] === uuids[1], uuids[1] === uuids[2], onAccepted.mock.calls.length]).toEqual([true, false, 1]);
});

test('an answer is found, and stands in its thread', async () => {
  const { send, onAccepted } = openSender(EMPTY_FOCUS);
  await send('Compare the stores');
  const { thread_id: thread, question_id: id } = onAccepted.mock.calls[0]![0] as Record<string, string>;
  const { result } = renderHook(() => ({ read: useAskThread(thread!), poll: useQuestionPoll(id!) }));
  await waitFor(() => expect(result.current.read.data?.questions[0]?.status).toBe('pending'));
  await waitFor(() => expect(result.current.poll.question?.status).toBe('done'), { timeout: 8000 });
  await waitFor(() => expect(result.current.read.data?.questions[0]?.blocks?.length).toBeGreaterThan(2));
});
