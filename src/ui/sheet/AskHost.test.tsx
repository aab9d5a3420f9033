import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';

import { ask } from '@/core/feature/ask';

import { AskHost } from './AskHost';

test('questions come one after the other, and a double tap answers only the first', async () => {
  render(<AskHost />);
  const answers: (string | null)[] = [];
  const buttons = [
    { key: 'no', label: 'Keep', style: 'cancel' },
    { key: 'yes', label: 'Delete', style: 'destructive' },
  ] as const;
  act(() => {
    for (const title of ['First?', 'Second?']) void ask({ title, buttons }).then((key) => answers.push(key));
  });
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(['Delete', 'Keep']);
  const [remove, keep] = screen.getAllByRole('button') as [HTMLElement, HTMLElement];
  fireEvent.click(remove);
  fireEvent.click(keep);
  await screen.findByText('Second?');
  expect(answers).toEqual(['yes']);
  fireEvent.click(screen.getByRole('button', { name: 'Keep' }));
  await expect.poll(() => answers).toEqual(['yes', 'no']);
});
