import { act, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { appState } from '../app-state/appState.node';
import type * as Phone from './stamp';

const { stamp } = await vi.importActual<typeof Phone>('./stamp.tsx'); // not the browser's form

test('a photo whose stamp waited behind another app is still stamped when the employee is back', async () => {
  vi.useFakeTimers();
  render(<stamp.Host />);
  const fail = vi.fn();
  const pass = (ms: number) => act(async () => vi.advanceTimersByTime(ms));
  await act(async () => void stamp.draw('file:///a.jpg', { label: [], band: [], rtl: true }).catch(fail));
  appState.move('background');
  await pass(5000);
  appState.move('active');
  await pass(5000);
  expect(fail).not.toHaveBeenCalled();
  await pass(2000); // a photo that does not load holds nobody up
  expect(fail).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
