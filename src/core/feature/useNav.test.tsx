import { act, renderHook } from '@testing-library/react';
import { router } from 'expo-router';
import { afterEach, expect, test, vi } from 'vitest';

import { fakeScreen } from './testing/fakeScreen';
import { useNav } from './useNav';

afterEach(() => void vi.restoreAllMocks());

test('a page that hears of its success behind another one leaves when it is looked at again, and once', () => {
  vi.spyOn(router, 'canGoBack').mockReturnValue(true);
  const back = vi.spyOn(router, 'back').mockReturnValue();
  const page = fakeScreen();
  const { result } = renderHook(() => useNav(), { wrapper: page.Screen });
  act(page.turnAway);
  result.current.back();
  result.current.back();
  expect(back).not.toHaveBeenCalled();
  act(page.comeBack);
  act(page.comeBack);
  expect(back).toHaveBeenCalledTimes(1);
  result.current.back();
  expect(back).toHaveBeenCalledTimes(2);
});
