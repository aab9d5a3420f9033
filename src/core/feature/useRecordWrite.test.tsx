import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { localFailure } from './failureOf';
import type { OnlineWrite } from './onlineWrite';
import { useRecordWrite } from './useRecordWrite';

const LOST = localFailure('offline', 'network', true);
const decide = (approve: boolean, answer: typeof LOST): OnlineWrite => ({
  method: 'POST',
  path: '/decide',
  body: { approve },
  repeat: 'harmless',
  via: async () => answer,
});
function open() {
  const onMoved = vi.fn();
  const page = renderHook((shown: string) => useRecordWrite({ shown, onMoved }), { initialProps: 'waiting' });
  return { ...page, told: () => [page.result.current.notice, onMoved.mock.calls.length] };
}

test('a record that has moved on after a lost answer takes the doubt away, and leaves room for a complaint', async () => {
  const { result, rerender, told } = open();
  await act(async () => void (await result.current.send(decide(true, LOST))));
  expect(told()).toEqual(['sync.write_unsure', 0]);
  const again = decide(true, localFailure('conflict'));
  await act(async () => expect(await result.current.send(again)).toMatchObject({ kind: 'unsure' }));
  rerender('approved');
  expect(told()).toEqual([null, 1]);
  act(() => result.current.refuse('too long'));
  expect(result.current.notice).toBe('too long');
});

test('whoever decides otherwise after a lost answer hears that it is refused', async () => {
  const { result, rerender, told } = open();
  await act(async () => void (await result.current.send(decide(true, LOST))));
  await act(async () => void (await result.current.send(decide(false, localFailure('conflict')))));
  rerender('approved');
  expect(told()).toEqual(['sync.write_refused', 0]);
});
