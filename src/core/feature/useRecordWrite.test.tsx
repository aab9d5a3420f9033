import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { localFailure } from './failureOf';
import type { OnlineWrite } from './onlineWrite';
import { useRecordWrite } from './useRecordWrite';

test('a record that has moved on after a lost answer takes the doubt away, and leaves room for a complaint', async () => {
  let answer = localFailure('offline', 'network', true);
  const write: OnlineWrite = {
    method: 'POST',
    path: '/approve',
    body: {},
    repeat: 'harmless',
    via: async () => answer,
  };
  const onMoved = vi.fn();
  const { result, rerender } = renderHook((shown: string) => useRecordWrite({ shown, onMoved }), {
    initialProps: 'waiting',
  });
  await act(async () => void (await result.current.send(write)));
  expect([result.current.notice, onMoved.mock.calls.length]).toEqual(['sync.write_unsure', 0]);
  answer = localFailure('conflict');
  await act(async () => expect(await result.current.send(write)).toMatchObject({ kind: 'unsure' }));
  rerender('approved');
  expect([result.current.notice, onMoved.mock.calls.length]).toEqual([null, 1]);
  act(() => result.current.refuse('too long'));
  expect(result.current.notice).toBe('too long');
});
