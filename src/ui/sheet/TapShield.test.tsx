import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { PulseSheet } from './PulseSheet';
import { TapShield } from './TapShield';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

test('a page takes no touch for a moment after it has come, and after a sheet over it begins to close', () => {
  const page = (isOpen: boolean) => (
    <>
      <div data-testid="page">
        <TapShield />
      </div>
      <PulseSheet visible={isOpen} onClose={vi.fn()} accessibilityLabel="Choose" />
    </>
  );
  const { getByTestId, rerender } = render(page(true));
  const isBarred = () => getByTestId('page').childElementCount > 0;
  expect(isBarred()).toBe(true);
  pass(300);
  expect(isBarred()).toBe(false);
  rerender(page(false));
  expect(isBarred()).toBe(true);
  pass(300);
  expect(isBarred()).toBe(false);
});
