import { act, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';

import { refuseIfViewing, useViewAs } from '@/core/session/view-as/viewAs';

import { ViewAsLayer } from './ViewAsLayer';

afterEach(() => {
  vi.useRealTimers();
  act(() => useViewAs.setState(useViewAs.getInitialState(), true));
});

let screens = 0;
function Screen() {
  const [number] = useState(() => ++screens);
  return <p>screen {number}</p>;
}

test('a refused write is told of for a moment, and a switch draws the screens anew', () => {
  vi.useFakeTimers();
  render(
    <ViewAsLayer>
      <Screen />
    </ViewAsLayer>,
  );
  const shown = () => [screen.queryByRole('alert')?.textContent, screen.queryByText('screen 1') !== null];
  expect(shown()).toEqual([undefined, true]);
  act(() => useViewAs.setState({ active: true, target: { id: '1003', name: 'سارة', jobTitle: null } }));
  expect(shown()).toEqual([undefined, true]);
  act(() => expect(refuseIfViewing).toThrow('view_only'));
  expect(shown()).toEqual(['view_as.refused', true]);
  act(() => void vi.advanceTimersByTime(2500));
  expect(shown()).toEqual([undefined, true]);
  act(() => useViewAs.setState({ epoch: 1 }));
  expect(shown()).toEqual([undefined, false]);
});
