import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { resetLaunch } from '@/core/launch/launchMarks';
import { reporter } from '@/platform/reporter/reporter.node';

import { ErrorBoundary } from './ErrorBoundary';

afterEach(() => {
  vi.restoreAllMocks();
  resetLaunch();
});

test('a screen that fails says what happened, and comes back', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  reporter.reports.length = 0;
  const error = Object.assign(new Error('the list is empty'), { stack: `STACK${'s'.repeat(700)}` });
  let fails = true;
  function Screen() {
    if (fails) throw error;
    return <p>ready</p>;
  }
  render(
    <ErrorBoundary>
      <Screen />
    </ErrorBoundary>,
  );
  expect(screen.getByRole('heading').textContent).toBe('Something went wrong');
  const text = screen.getByText(/^the list is empty/).textContent;
  expect(text).toContain('\n\n— component stack —');
  expect(text?.split('\n\n').at(-1)).toBe(error.stack.slice(0, 600));
  expect(reporter.reports).toMatchObject([{ kind: 'error' }]);
  fails = false;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  expect(screen.getByText('ready')).toBeTruthy();
});
