import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { currentQuestion } from '@/core/feature/ask';
import type { ViewContext } from '@/core/format/viewContext';
import { pickers } from '@/platform/pickers/pickers.node';
import { PulseCta } from '@/ui/button/PulseCta';

import { PhotoSourceSheet } from './PhotoSourceSheet';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  pickers.cameraAllowed = true;
});
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const buttons = () => screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'));

function Form({ missing, onPicked }: { missing?: string; onPicked: (source: string) => unknown }) {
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

test('nothing can be sent from the choice on until the photo is ready', async () => {
  const send = vi.fn();
  let ready = () => {};
  const picked = new Promise<void>((resolve) => void (ready = resolve));
  render(
    <>
      <Form onPicked={() => picked} />
      <PulseCta label="send" onPress={send} />
    </>,
  );
  const press = () => fireEvent.click(screen.getByRole('button', { name: 'send' }));
  fireEvent.click(screen.getByRole('button', { name: 'services.choose_a_photo' }));
  press();
  pass(5000);
  press();
  expect(send).not.toHaveBeenCalled();
  await act(async () => ready());
  press();
  expect(send).toHaveBeenCalledOnce();
});

test('a camera that may not be used is told, and not opened', async () => {
  const onPicked = vi.fn();
  pickers.cameraAllowed = false;
  render(<Form onPicked={onPicked} />);
  fireEvent.click(screen.getByRole('button', { name: 'services.take_a_photo' }));
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect([onPicked.mock.calls, currentQuestion()?.buttons.length]).toEqual([[], 1]);
  currentQuestion()?.answer(null);
});
