import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { FlatFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { PulseCta } from './PulseCta';

const { brand, control } = tokens;

test.each([
  ['at rest', {}, { presses: 1, disabled: false, label: 'Send', fill: brand.red }],
  [
    'busy: red, silent and not called disabled',
    { busy: true },
    { presses: 0, disabled: false, label: '', fill: brand.red },
  ],
  ['disabled', { disabled: true }, { presses: 0, disabled: true, label: 'Send', fill: control.disabledFill }],
  ['both', { disabled: true, busy: true }, { presses: 0, disabled: true, label: '', fill: control.disabledFill }],
])('%s', (_, state, expected) => {
  const press = vi.fn();
  render(<PulseCta label="Send" onPress={press} {...state} />);
  const button = screen.getByRole('button', { name: 'Send' });
  fireEvent.click(button);
  expect({
    presses: press.mock.calls.length,
    disabled: button.getAttribute('aria-disabled') === 'true',
    label: button.textContent,
    fill: hex(getComputedStyle(button).backgroundColor),
  }).toEqual(expected);
});

test('the flat finish is a plain, less round red', () => {
  render(
    <FlatFinish>
      <PulseCta label="Send" size="big" onPress={vi.fn()} />
    </FlatFinish>,
  );
  const button = screen.getByRole('button');
  expect(getComputedStyle(button).borderRadius).toBe('18px');
  expect(button.innerHTML).not.toContain('gradient');
});

/** The browser answers "rgba(227, 6, 19, 1)" for "#E30613". */
function hex(color: string): string {
  const parts = color.match(/\d+/g)?.slice(0, 3) ?? [];
  return `#${parts.map((part) => Number(part).toString(16).padStart(2, '0')).join('')}`.toUpperCase();
}
