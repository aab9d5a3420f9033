import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';

import { readWhole } from '@/core/format/typed';

import { useAmountText } from './useAmountText';

function useField(first: string) {
  const [value, setValue] = useState(first);
  return { amount: readWhole(value), ...useAmountText(value, setValue).input };
}

test.each([
  ['a point', '', ['8', '85', '85.', '85.5'], null, '85.5'],
  ['a decimal comma', '', ['8', '85', '85,', '85,5'], null, '85,5'],
  ['commas by hand', '85', ['85,', '85,0', '85,00', '85,000'], 85_000, '85,000'],
  ['a paste', '', ['85,000.00'], 85_000, '85,000'],
  ['digits inside', '1000', ['1,0000', '1,05000'], 105_000, '105,000'],
  ['a digit less', '85000', ['85,00'], 8500, '8,500'],
  ['a paste over an amount', '85000', ['85,5'], null, '85,5'],
])('%s: the text stays as typed until the field is left', (_, first, steps, amount, left) => {
  const { result } = renderHook(() => useField(first));
  for (const text of steps) {
    act(() => result.current.onChangeText(text));
    expect(result.current.value).toBe(text);
  }
  expect(result.current.amount).toBe(amount);
  act(() => result.current.onBlur());
  expect(result.current.value).toBe(left);
});
