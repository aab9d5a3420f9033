/*
 * Runs the founders' ask hooks against the sample server and checks what they send and show while
 * requests fail. A test starts with person 1090 signed in and the bootstrap fetched, then judges
 * the client by the POST bodies that the server recorded. The first two tests work on the sender
 * alone; the third takes the ids from an accepted question and polls with them. Query cache,
 * session kind and boot signal outlive a test, so the teardown puts them back.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { type AskFocus, EMPTY_FOCUS } from '@/features/founders/ask/data/focus';
import { useAskThread } from '@/features/founders/ask/data/reads';
import { useQuestionPoll } from '@/features/founders/ask/data/useQuestionPoll';
import { useSender } from '@/features/founders/ask/question/useSender';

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

/**
 * Reads the recorded requests anew at each call, including those that were answered with a
 * failure; the repeat test counts on that.
 */
const bodies = () =>
  app.controls
    .requests({ path: '/founders/ask' })
    .filter(({ method }) => method === 'POST')
    .map(({ body }) => body as { readonly client_uuid: string; readonly focus?: object });

/**
 * The props are spread last, so a threadId given to rerender wins over the null, and a rerender
 * without one goes back to null.
 */
function openSender(focus: AskFocus) {
  const onAccepted = vi.fn();
  const initialProps: { focus: AskFocus; threadId?: string } = { focus };
  const { result, rerender } = renderHook(
    (props) => useSender({ threadId: null, context: null, onAccepted, ...props }),
    { initialProps },
  );
  return {
    onAccepted,
    rerender,
    // A function and not a value, because result.current is replaced when the hook renders again.
    sender: () => result.current,
    send: (text: string) => act(() => result.current.send(text)),
  };
}

test('a question about one brand is not asked about the whole company while the brands are missing', async () => {
  app.controls.fail({ path: '/founders/ask/options', status: 500, times: 2 });
  const { sender, send } = openSender({ ...EMPTY_FOCUS, brandId: 'b-cardeva' });
  await send('Sales?');
  // No POST may have left at all: a body without the brand would ask about the whole company.
  expect([sender().failure?.kind, bodies()]).toEqual(['failed', []]);
  await send('Sales?');
  expect(bodies()).toMatchObject([{ focus: { brand: 'Cardeva' } }]);
});

test('a repeat after a lost answer is the same question, and with another focus a new one', async () => {
  const { sender, send, rerender, onAccepted } = openSender(EMPTY_FOCUS);
  const lose = () => app.controls.fail({ path: '/founders/ask', method: 'POST', applied: true, status: 500, times: 2 });
  lose();
  await send('Sales?');
  lose();
  await send(' Sales? ');
  // an alert that is read again meanwhile names the thread that the server has begun
  rerender({ focus: EMPTY_FOCUS, threadId: 't-sample-1' });
  lose();
  await send('Sales?');
  rerender({ focus: { ...EMPTY_FOCUS, source: 'stock' } });
  lose();
  await act(() => sender().sendAgain());
  // Four lost rounds with two failures each make eight bodies: the first and seven repeats. The
  // spaces, the thread id and, for sendAgain, the new focus must not change any of them.
  const [first, ...repeats] = bodies();
  expect(repeats).toEqual(Array(7).fill(first));
  await send('Sales?');
  expect([bodies().at(-1)?.client_uuid === first?.client_uuid, onAccepted.mock.calls.length]).toEqual([false, 1]);
  await send('Sales?'); // once more: the figures may be others by now
  // One uuid for the eight lost tries, one for the question with the stock focus, and one for
  // asking that again after it was accepted.
  expect(new Set(bodies().map(({ client_uuid: uuid }) => uuid)).size).toBe(3);
});

test('an answer is found, and stands in its thread', async () => {
  const { send, onAccepted } = openSender(EMPTY_FOCUS);
  await send('Compare the stores');
  const { thread_id: thread, question_id: id } = onAccepted.mock.calls[0]![0] as Record<string, string>;
  app.controls.fail({ path: `/founders/ask/questions/${id}`, status: 500, times: 3 });
  const known: boolean[] = [];
  const { result } = renderHook(() => {
    const poll = useQuestionPoll(id!);
    known.push(poll.question !== undefined || poll.error !== null);
    return { read: useAskThread(thread!), poll };
  });
  await waitFor(() => expect(result.current.read.data?.questions[0]?.status).toBe('pending'));
  // The server needs three seconds to finish an answer, longer than waitFor waits by default.
  await waitFor(() => expect(result.current.poll.question?.status).toBe('done'), { timeout: 8000 });
  await waitFor(() => expect(result.current.read.data?.questions[0]?.blocks?.length).toBeGreaterThan(2));
  // between two looks that fail, the first failure stays
  expect(known.indexOf(true)).toBe(known.lastIndexOf(false) + 1);
});
