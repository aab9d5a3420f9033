import { act, fireEvent, render, screen } from '@testing-library/react';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import type { ContextType } from 'react';
import { Text, TextInput } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { keyboard } from '@/platform/keyboard/keyboard';

import { PulseSheet } from './PulseSheet';
import { SheetsHidden } from './SheetsHidden';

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

test('it takes no touch while a second tap may belong to the button that opened it, nor on its way out', () => {
  const { show } = open();
  const isBarred = () =>
    [...screen.getByRole('dialog').querySelectorAll('div')].some(
      (each) => each.contains(body()) && getComputedStyle(each).pointerEvents === 'none',
    );
  expect(isBarred()).toBe(true);
  pass(400);
  expect(isBarred()).toBe(false);
  show(false);
  expect(isBarred()).toBe(true);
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

const page = (isFocused: boolean) =>
  ({ isFocused: () => isFocused, addListener: () => () => undefined }) as unknown as ContextType<
    typeof NavigationContext
  >;

test.each(['the lock', 'another screen'])('behind %s it is gone, and comes back as it was', (cover) => {
  const onClose = vi.fn();
  const app = (isCovered: boolean) => (
    <SheetsHidden value={isCovered && cover === 'the lock'}>
      <NavigationContext value={page(!isCovered || cover === 'the lock')}>
        <PulseSheet visible onClose={onClose} accessibilityLabel="Reason">
          <TextInput accessibilityLabel="why" />
        </PulseSheet>
      </NavigationContext>
    </SheetsHidden>
  );
  const { rerender } = render(app(false));
  const sheet = screen.getByRole<HTMLDialogElement>('dialog');
  fireEvent.change(screen.getByLabelText('why'), { target: { value: 'half a sentence' } });
  rerender(app(true));
  expect(sheet.open).toBe(false);
  rerender(app(false));
  expect(sheet.open).toBe(true);
  expect(screen.getByLabelText<HTMLInputElement>('why').value).toBe('half a sentence');
  expect(onClose).not.toHaveBeenCalled();
});

test('while somebody types, the strip that is kept free at the foot is the field’s', () => {
  const subscribe = vi.spyOn(keyboard, 'subscribe');
  open();
  const foot = () => getComputedStyle(screen.getByText('body').parentElement?.nextElementSibling as Element).height;
  expect(foot()).toBe('44px');
  act(() => subscribe.mock.lastCall?.[0](true));
  expect(foot()).toBe('12px');
});
