import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { FailedCard } from './FailedCard';

test('a change is lost only after a question', () => {
  const onDiscard = vi.fn();
  const vm = {
    rowId: '1',
    kind: 'failed',
    title: 'Not sent',
    body: null,
    primary: { label: 'Correct it', action: 'edit' },
    secondary: { label: 'Discard', action: 'discard' },
  } as const;
  render(<FailedCard vm={vm} cancel="Cancel" onDiscard={onDiscard} />);
  expect(screen.queryByRole('button', { name: 'Correct it' })).toBeNull();
  /** The card's own button comes first, the one of the question last. */
  const press = (name: string, at: 0 | -1) =>
    fireEvent.click(screen.getAllByRole('button', { name }).at(at) as HTMLElement);
  press('Discard', 0);
  press('Cancel', -1);
  expect(onDiscard).not.toHaveBeenCalled();
  press('Discard', 0);
  press('Discard', -1);
  expect(onDiscard).toHaveBeenCalledOnce();
});
