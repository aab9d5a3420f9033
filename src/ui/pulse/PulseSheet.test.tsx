import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { PulseSheet } from './PulseSheet';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function open() {
  const onClose = vi.fn();
  const onClosed = vi.fn();
  const sheet = (visible: boolean) => (
    <PulseSheet visible={visible} onClose={onClose} onClosed={onClosed} accessibilityLabel="Choose">
      <Text>body</Text>
    </PulseSheet>
  );
  const { rerender, unmount } = render(sheet(true));
  return { onClose, onClosed, unmount, show: (visible: boolean) => rerender(sheet(visible)) };
}
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const body = () => screen.queryByText('body');

test('it reports once, when it is gone', () => {
  const { onClosed, show } = open();
  show(false);
  pass(20);
  expect(body()).not.toBeNull();
  expect(onClosed).not.toHaveBeenCalled();
  pass(1000);
  expect(body()).toBeNull();
  expect(onClosed).toHaveBeenCalledTimes(1);

  show(true);
  show(false);
  pass(1000);
  expect(onClosed).toHaveBeenCalledTimes(2);
});

test('opened again on its way out, it stays and reports nothing', () => {
  const { onClosed, show } = open();
  show(false);
  pass(20);
  show(true);
  pass(1000);
  expect(body()).not.toBeNull();
  expect(onClosed).not.toHaveBeenCalled();
});

test('the user asks, the owner decides', () => {
  const { onClose, onClosed } = open();
  expect(screen.getByRole('dialog', { name: 'Choose' })).toBeTruthy();
  fireEvent.keyDown(screen.getByRole('dialog'), { key: 'Escape' });
  pass(1000);
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(body()).not.toBeNull();
  expect(onClosed).not.toHaveBeenCalled();
});
