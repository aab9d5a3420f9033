import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { localFailure } from './failureOf';
import type { OnlineWrite, SendEnd } from './onlineWrite';
import { useAsSent } from './useAsSent';

const write: OnlineWrite = { method: 'POST', path: '/returns', body: { pieces: 4 }, repeat: 'harmless' };
const UNSURE: SendEnd = { kind: 'unsure', failure: localFailure('offline', 'network', true) };

test('what a form is checked against counts the sent thing only when it is known that it was saved', async () => {
  const send = vi.fn<() => Promise<SendEnd>>().mockResolvedValue(UNSURE);
  const { result, rerender } = renderHook(({ left }) => useAsSent(left, send), { initialProps: { left: 5 } });
  const press = () => act(async () => void (await result.current[1](write)));
  await press();
  rerender({ left: 1 }); // read again, and it had arrived
  expect(result.current[0]).toBe(5);
  await press(); // still no answer
  expect(result.current[0]).toBe(5);
  send.mockResolvedValue({ kind: 'done', answer: null });
  await press();
  expect(result.current[0]).toBe(1);
});
