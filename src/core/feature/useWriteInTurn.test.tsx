import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { CardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';

import { useWriteInTurn } from './useWriteInTurn';

test('two quick switches both go out, one after the other, and none for the next employee', async () => {
  const answers: (() => void)[] = [];
  const via = vi.fn(async () => {
    await new Promise<void>((resolve) => answers.push(resolve));
    return { kind: 'ok', body: null } as const;
  });
  const { result } = renderHook(() => useWriteInTurn());
  const tap = (on: boolean) =>
    void result.current.send({ method: 'POST', path: '/switch', body: { on }, repeat: 'harmless', via });
  const answer = () => act(async () => answers.at(-1)?.());

  await act(async () => [true, false, true].forEach(tap));
  expect(via).toHaveBeenCalledTimes(1);
  await answer();
  expect(via.mock.lastCall).toEqual(['POST', '/switch', { on: false }]);
  await act(async () => useAuthStore.setState({ user: { id: 'next' } as CardUser }));
  await answer();
  expect(via).toHaveBeenCalledTimes(2);
  await act(async () => useAuthStore.setState({ user: null }));
});
