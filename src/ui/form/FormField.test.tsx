import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { Chips } from './Chips';
import { FormField } from './FormField';
import { TextLine } from './TextLine';

test('an input says that it is required, that it is invalid, and why', () => {
  render(
    <FormField label="Amount" required="required" error="Write the amount">
      <TextLine label="Amount" value="" onChange={() => {}} maxLength={9} />
    </FormField>,
  );
  const input = screen.getByRole('textbox', { name: 'Amount', description: 'Write the amount' });
  expect([input.getAttribute('aria-required'), input.getAttribute('aria-invalid')]).toEqual(['true', 'true']);
});

test('Space chooses a chip, once however long it is held', () => {
  const onSelect = vi.fn<(value: string) => void>();
  render(<Chips a11yLabel="Kind" chips={[{ value: 'sick', label: 'Sick', selected: false }]} onSelect={onSelect} />);
  for (const repeat of [false, true]) fireEvent.keyDown(screen.getByRole('radio'), { key: ' ', repeat });
  expect(onSelect.mock.calls).toEqual([['sick']]);
});
