import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { useDebouncedValue } from './useDebouncedValue';

const Search = ({ value }: { value: string }) => <Text testID="search">{`[${useDebouncedValue(value, 150)}]`}</Text>;
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const searched = () => screen.getByTestId('search').textContent;

test('the list follows once the typing stops, and at once when the search is cleared', () => {
  const { rerender } = render(<Search value="" />);
  for (const value of ['s', 'sa', 'sar']) {
    rerender(<Search value={value} />);
    pass(100);
  }
  expect(searched()).toBe('[]');
  pass(50);
  expect(searched()).toBe('[sar]');
  rerender(<Search value="sara" />);
  pass(100);
  rerender(<Search value=" " />);
  pass(0);
  expect(searched()).toBe('[ ]');
  pass(500);
  expect(searched()).toBe('[ ]');
});
