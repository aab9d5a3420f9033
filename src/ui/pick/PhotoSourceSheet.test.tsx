import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import type { ViewContext } from '@/core/format/viewContext';

import { PhotoSourceSheet } from './PhotoSourceSheet';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const buttons = () => screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'));

function Form({ missing, onPicked }: { missing?: string; onPicked: (source: string) => void }) {
  const [open, setOpen] = useState(true);
  const ctx: ViewContext = { t: (key) => key, lang: 'en', now: 0, has: (key) => key !== missing };
  return <PhotoSourceSheet ctx={ctx} visible={open} onClose={() => setOpen(false)} onPicked={onPicked} />;
}

test('the choice is handed over once the sheet is gone, to whoever wants it then', () => {
  const [before, after] = [vi.fn(), vi.fn()];
  const { rerender } = render(<Form onPicked={before} />);
  fireEvent.click(screen.getByRole('button', { name: 'services.choose_a_photo' }));
  rerender(<Form onPicked={after} />);
  pass(250);
  expect([buttons(), after.mock.calls]).toEqual([[], []]);
  pass(300);
  expect([before.mock.calls, after.mock.calls]).toEqual([[], [['library']]]);
});

test('a choice without a text is not offered', () => {
  render(<Form missing="services.choose_a_photo" onPicked={vi.fn()} />);
  expect(buttons()).toEqual(['services.take_a_photo']);
});
