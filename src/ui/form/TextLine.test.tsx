import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { direction } from '@/platform/direction/direction';

import { Field } from './Field';
import { FieldError } from './FieldError';
import { TextArea } from './TextArea';
import { TextLine } from './TextLine';

afterEach(() => vi.restoreAllMocks());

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

test('in an Arabic layout a figure in parts runs from the left, and all else from the right', () => {
  vi.spyOn(direction, 'isRTL').mockReturnValue(true);
  const props = { onChange: vi.fn(), maxLength: 20 };
  render(
    <>
      <TextLine {...props} label="phone" keyboardType="number-pad" value="0770 123 4567" />
      <TextLine {...props} label="invoice" code value="12 345" />
      <TextLine {...props} label="one part" keyboardType="number-pad" value="07701234567" />
      <TextLine {...props} label="name" value="12 345" />
      <Field figure label="register" value="12 345" />
      <Field figure label="empty" placeholder="4 أرقام" value="" />
    </>,
  );
  const look = (label: string) => screen.getByLabelText(label).style.direction;
  expect(['phone', 'invoice', 'register'].map(look)).toEqual(['ltr', 'ltr', 'ltr']);
  expect(['one part', 'name', 'empty'].map(look)).toEqual(['', '', 'rtl']);
});
