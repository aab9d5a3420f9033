import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { OnceRead } from './OnceRead';
import { PulseSheet } from './PulseSheet';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a button that decides takes no touch until somebody can have read it, and again when it decides something else', () => {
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
});

const press = { label: 'Go', onPress: vi.fn() };

test.each([
  ['in a sheet', true, <PulseCta key="" {...press} />, true],
  ['in a sheet of the field', true, <GlassCta key="" {...press} />, true],
  ['in a sheet, and takes something away', true, <GhostButton key="" {...press} danger />, true],
  ['the way out of a sheet', true, <GhostButton key="" {...press} />, false],
  ['on a page, and decides at once', false, <PulseCta key="" {...press} decides />, true],
  ['any other on a page', false, <PulseCta key="" {...press} />, false],
])('a button waits until it can have been read, or not: %s', (_, inSheet, button, waits) => {
  render(
    inSheet ? (
      <PulseSheet visible onClose={vi.fn()} accessibilityLabel="Choose">
        {button}
      </PulseSheet>
    ) : (
      button
    ),
  );
  const isBarredAfter = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms));
    return getComputedStyle(screen.getByRole('button', { name: 'Go' })).pointerEvents === 'none';
  };
  expect([isBarredAfter(400), isBarredAfter(300)]).toEqual([waits, false]);
});
