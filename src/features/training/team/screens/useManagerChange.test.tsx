/*
 * Checks that a refused change is discarded from the outbox only while its screen is in view.
 */
import { act, renderHook } from '@testing-library/react';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { afterEach, expect, test, vi } from 'vitest';

import { realTrainingOutbox } from '../../data/send';
import { useManagerChange } from './useManagerChange';

afterEach(() => void vi.restoreAllMocks());

// The last column is the list of row ids expected to be discarded.
test.each([
  ['in view, its row goes', true, ['r']],
  ['behind another screen, its row stays among the unsent work', false, []],
])('a refusal that comes %s', async (_where, isFocused, taken) => {
  const discard = vi.spyOn(realTrainingOutbox, 'discard').mockImplementation(() => undefined);
  // Stands in for navigation with a fixed focus; `addListener` must return a function, as it is
  // called to unsubscribe.
  const screen = { isFocused: () => isFocused, addListener: () => () => undefined };
  const { result } = renderHook(useManagerChange, {
    wrapper: ({ children }) => <NavigationContext value={screen as never}>{children}</NavigationContext>,
  });
  const outcome = { kind: 'failed', code: 'invalid', fields: [] } as const;
  // The queue answers at once with a refusal for row 'r', so no real send is made.
  await act(async () => void (await result.current.change(async () => ({ rowId: 'r', outcome }))));
  expect(discard.mock.calls.flat()).toEqual(taken);
});
