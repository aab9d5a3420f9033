/*
 * Checks what `Stepper` and `endTyping` agree on through their shared note about unreadable text.
 * The clock is mocked, so time passes only where the test moves it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { clock } from '@/platform/clock/clock';

import { endTyping } from './endTyping';
import { Stepper } from './Stepper';

afterEach(() => void vi.restoreAllMocks());

test('what is no number puts the old figure back, and a button waits until that was seen', () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(0);
  const onChange = vi.fn();
  const { unmount } = render(<Stepper label="CARD-5" value={176} onChange={onChange} parse={() => 'invalid'} />);
  const field = screen.getByRole<HTMLInputElement>('textbox');
  // Focus comes first, because it records 176 as the figure to go back to.
  const type = () => act(() => (field.focus(), void fireEvent.change(field, { target: { value: '1,200' } })));
  function press(): boolean {
    let waits = false;
    act(() => void (waits = endTyping()));
    return waits;
  }

  type();
  // The text still stands there, yet 176 has already been reported.
  expect([field.value, onChange.mock.lastCall]).toEqual(['1,200', [176]]);
  expect(press()).toBe(true);
  expect([field.value, press()]).toEqual(['176', false]);

  // a browser takes the focus away before the press
  type();
  act(() => field.blur());
  now.mockReturnValue(100);
  // The blur was at 0, so the wait lasts until 500, and 100 is within it.
  expect(press()).toBe(true);

  // somebody has tapped elsewhere, and has seen it
  type();
  act(() => field.blur());
  now.mockReturnValue(2000);
  expect(press()).toBe(false);

  type();
  unmount();
  // Unmounting at 2000 ends the wait at 2500; left open, it would hold this press too.
  now.mockReturnValue(4000);
  expect(press()).toBe(false);
});
