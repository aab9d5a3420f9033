/*
 * Runs the hook with a fake queue and a fake page, to check that a refusal is reported either way
 * but taken out of the queue only while the page has focus.
 */
import { act, renderHook } from '@testing-library/react';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { expect, test, vi } from 'vitest';

import { sendRemove } from '../data/sendTask';
import { useTaskChange } from './useTaskChange';

test.each([true, false])('a refusal leaves the queue only where it is seen: %s', async (isFocused) => {
  const refusal = { kind: 'refused', code: 'forbidden', fields: [], details: {} } as const;
  const phone = { enqueue: () => ({ id: 'row' }), drainSoon: () => undefined, discard: vi.fn() };
  // Focus is read from the navigation context, so this object decides whether the page counts as
  // looked at.
  const page = { isFocused: () => isFocused, addListener: () => () => undefined };
  // The second argument replaces the real wait, and the refusal comes at once without polling.
  const { result } = renderHook(() => useTaskChange(phone as never, async () => refusal), {
    wrapper: ({ children }) => <NavigationContext value={page as never}>{children}</NavigationContext>,
  });
  expect(await act(() => result.current.run((ports) => sendRemove(ports, 't')))).toBe('refused');
  expect(phone.discard).toHaveBeenCalledTimes(isFocused ? 1 : 0);
});
