import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState, type ComponentProps } from 'react';
import { afterEach, expect, test } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import { tokens } from '@/ui/theme/tokens';

import { Field } from './Field';

const { fonts, textColors } = tokens;
const rgbOf = (hex: string) =>
  hex
    .match(/\w\w/g)
    ?.map((pair) => parseInt(pair, 16))
    .join(', ');

afterEach(() => act(() => i18n.changeLanguage('ar')));

function Form({ value: start = '', ...props }: Partial<ComponentProps<typeof Field>>) {
  const [value, setValue] = useState(start);
  return <Field label="password" value={value} onChangeText={setValue} {...props} />;
}
const input = () => screen.getByLabelText<HTMLInputElement>('password');
const look = () => {
  const { fontFamily, letterSpacing } = getComputedStyle(input());
  return [input().type, fontFamily, letterSpacing];
};

test('a password is masked in the figure face until it is shown', async () => {
  render(<Form secure placeholder="******" />);
  expect(look()).toEqual(['password', fonts.arabic.regular, '0px']);

  fireEvent.change(input(), { target: { value: 'Baghdad7' } });
  expect(look()).toEqual(['password', fonts.display.semibold, '3px']);

  const toggle = screen.getByRole('button', { name: 'login.show_password' });
  expect(toggle.getAttribute('aria-pressed')).toBe('false');
  fireEvent.click(toggle);
  expect(toggle.getAttribute('aria-pressed')).toBe('true');
  expect(look()).toEqual(['text', fonts.arabic.regular, '0px']);

  await act(() => i18n.changeLanguage('en'));
  expect(look()).toEqual(['text', fonts.body.regular, '0px']);
});

test.each([
  ['nothing wrong', { error: '' }, false, null],
  ['marked by the form', { invalid: true }, true, null],
  ['with a reason', { error: 'wrong' }, true, 'wrong'],
])('the ring and the error line: %s', (_, props, red, line) => {
  render(<Form {...props} />);
  const ring = getComputedStyle(input().parentElement as Element);
  expect(ring.borderTopColor === `rgba(${rgbOf(textColors.redInk)}, 1.00)`).toBe(red);
  expect(screen.queryByRole('alert')?.textContent ?? null).toBe(line);
});

test('the caller chooses the return key, but not the look or the masking', () => {
  const props = {
    returnKeyType: 'go',
    secureTextEntry: true,
    style: { letterSpacing: 9 },
    textAlign: 'center',
  } as const;
  const { rerender } = render(<Form figure value="4471" {...props} />);
  expect(input().getAttribute('enterkeyhint')).toBe('go');
  expect(look()).toEqual(['text', fonts.display.semibold, '0px']);
  expect(getComputedStyle(input()).direction).toBe('ltr');
  expect(getComputedStyle(input()).textAlign).toBe('left');

  rerender(<Form />);
  expect(input().getAttribute('enterkeyhint')).toBe('done');
  rerender(<Form multiline />);
  expect(input().getAttribute('enterkeyhint')).not.toBe('done');
});
