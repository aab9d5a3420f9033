import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { FieldError } from './FieldError';
import { TextArea } from './TextArea';
import { TextLine } from './TextLine';

test('an input takes one character too many, for the form to complain about', () => {
  const onChange = vi.fn();
  const props = { value: '', onChange };
  render(
    <>
      <TextLine {...props} label="name" maxLength={60} />
      <TextArea {...props} label="reason" />
    </>,
  );
  expect(screen.getByLabelText<HTMLInputElement>('name').maxLength).toBe(61);
  expect(screen.getByLabelText<HTMLTextAreaElement>('reason').maxLength).toBe(2001);
  fireEvent.change(screen.getByLabelText('name'), { target: { value: 'x'.repeat(61) } });
  expect(onChange.mock.calls).toEqual([['x'.repeat(61)]]);
});

test.each([
  ['too long', ['too long']],
  ['', []],
  [null, []],
])('the error "%s" is announced as %j', (text, announced) => {
  render(<FieldError text={text} />);
  expect(screen.queryAllByRole('alert').map((alert) => alert.textContent)).toEqual(announced);
});
