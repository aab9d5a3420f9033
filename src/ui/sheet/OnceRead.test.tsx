import { act, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { OnceRead } from './OnceRead';

test('a button that decides takes no touch until somebody can have read it, and again when it decides something else', () => {
  vi.useFakeTimers();
  const button = (of: string) => (
    <OnceRead of={of}>
      <button />
    </OnceRead>
  );
  const { container, rerender } = render(button('next'));
  const isBarred = (ms = 0) => {
    act(() => void vi.advanceTimersByTime(ms));
    return container.querySelector('button')?.nextElementSibling !== null;
  };
  expect([isBarred(), isBarred(500), isBarred(100)]).toEqual([true, true, false]);
  rerender(button('send'));
  expect([isBarred(500), isBarred(100)]).toEqual([true, false]);
  vi.useRealTimers();
});
