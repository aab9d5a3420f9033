import { act, render } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test, vi } from 'vitest';

import { OfflineTooLongScreen } from './OfflineTooLongScreen';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('the lock asks again by itself on a line that is there and dead', async () => {
  vi.useFakeTimers();
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('no line'));
  const bootstrap = vi.fn(() => Promise.reject(new Error('no answer')));
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <OfflineTooLongScreen lockDeps={{ bootstrap, locked: () => true, lenDays: () => 7 }} />
    </SafeAreaInsetsContext>,
  );
  // in steps: within one `act` nothing is drawn anew
  for (const ms of [6000, 15_000]) await act(() => vi.advanceTimersByTimeAsync(ms));
  expect(bootstrap).toHaveBeenCalledTimes(3); // at once, after 5 s, and 15 s later
});
