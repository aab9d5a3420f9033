import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, test, vi } from 'vitest';

import { GlassInput } from '@/ui/looks/glass/GlassInput';

import { Field } from './Field';
import { TextLine } from './TextLine';

const onChange = vi.fn();
const line = { label: 'field', value: '', maxLength: 40, onChange };
const glass = { accessibilityLabel: 'field', value: '', onChangeText: onChange };
const field = { label: 'field', value: '', onChangeText: onChange };

test.each<[string, () => ReactElement, string]>([
  ['a phone number', () => <TextLine {...line} keyboardType="phone-pad" />, 'A-0770'],
  ['a code', () => <TextLine {...line} code />, 'A-0770'],
  ['a phone number in glass', () => <GlassInput {...glass} keyboardType="phone-pad" />, 'A-0770'],
  ['a figure', () => <Field {...field} figure />, 'A-0770'],
  ['words', () => <TextLine {...line} />, 'A-٠٧٧٠'],
  ['a password', () => <Field {...field} secure />, '\u2066A-٠٧٧٠'],
  ['a pasted message', () => <Field {...field} figure verbatim />, '\u2066A-٠٧٧٠'],
])('what an Arabic keyboard writes for %s reaches the form as it should', (_, input, given) => {
  render(input());
  fireEvent.change(screen.getByLabelText('field'), { target: { value: '\u2066A-٠٧٧٠' } });
  expect(onChange).toHaveBeenLastCalledWith(given);
});

test('its decimal point is one to the form, too', () => {
  render(<TextLine {...line} keyboardType="decimal-pad" />);
  fireEvent.change(screen.getByLabelText('field'), { target: { value: '٧٫٥' } });
  expect(onChange).toHaveBeenLastCalledWith('7.5');
});
