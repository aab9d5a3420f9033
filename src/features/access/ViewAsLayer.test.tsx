import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { refuseIfViewing, useViewAs } from '@/core/session/view-as/viewAs';

import { ViewAsLayer } from './ViewAsLayer';

afterEach(() => {
  vi.useRealTimers();
  act(() => useViewAs.setState(useViewAs.getInitialState(), true));
});

test('a refused write is told of for a moment', () => {
  vi.useFakeTimers();
  render(<ViewAsLayer />);
  const shown = () => screen.queryByRole('alert')?.textContent;
  expect(shown()).toBeUndefined();
  act(() => useViewAs.setState({ active: true, target: { id: '1003', name: 'سارة', jobTitle: null } }));
  expect(shown()).toBeUndefined();
  act(() => expect(refuseIfViewing).toThrow('view_only'));
  expect(shown()).toBe('view_as.refused');
  act(() => void vi.advanceTimersByTime(2500));
  expect(shown()).toBeUndefined();
});
