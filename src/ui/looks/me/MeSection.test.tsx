import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { ConfirmSheet } from './ConfirmSheet';
import { donutDash } from './Donut';
import { MeSection, type MeRowModel } from './MeSection';
import { PhotoSheet } from './PhotoSheet';

const buttons = () => screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'));

test('while something runs nothing can be confirmed or picked again', () => {
  const [onConfirm, onPick, onClose] = [vi.fn(), vi.fn(), vi.fn()];
  const ask = (busy: string | null) => (
    <ConfirmSheet visible title="Sure?" confirm="Yes" cancel="No" busy={busy} onConfirm={onConfirm} onClose={onClose} />
  );
  const { rerender } = render(ask(null));
  expect(buttons()).toEqual(['Yes', 'No']);
  rerender(ask('Working'));
  expect([buttons(), screen.queryByText('Working') === null]).toEqual([[], false]);

  const photo = (state: object) => (
    <PhotoSheet
      visible
      title="Photo"
      cancel="No"
      onPick={onPick}
      onClose={onClose}
      {...state}
      choices={[{ key: 'camera', label: 'Take' }]}
    />
  );
  rerender(photo({ busy: 'Saving' }));
  expect(buttons()).toEqual([]);
  rerender(photo({ offline: 'Needs a line' }));
  fireEvent.click(screen.getByRole('button', { name: 'Take' }));
  expect(onPick).not.toHaveBeenCalled();
  rerender(photo({}));
  fireEvent.click(screen.getByRole('button', { name: 'Take' }));
  expect(onPick).toHaveBeenCalledWith('camera');
});

test('a row switches, acts or leads somewhere, as far as its page can', () => {
  const row = { key: 'a', icon: 'lock', tone: 'blue', title: 'Row', meta: null, target: '/there' } as const;
  const rows: readonly MeRowModel[] = [{ ...row, toggle: { on: true, action: 'x' }, action: 'go' }];
  const section = { key: 's', title: null, rows };
  const [onToggle, onAction, onOpen] = [vi.fn(), vi.fn(), vi.fn()];
  const { rerender } = render(<MeSection section={section} onToggle={onToggle} onAction={onAction} onOpen={onOpen} />);
  fireEvent.click(screen.getByRole('switch', { name: 'Row', checked: true }));
  expect(onToggle).toHaveBeenCalledWith('a', false);
  rerender(<MeSection section={section} onAction={onAction} onOpen={onOpen} />);
  fireEvent.click(screen.getByRole('button'));
  expect(onAction).toHaveBeenCalledWith('go');
  rerender(<MeSection section={section} onOpen={onOpen} />);
  fireEvent.click(screen.getByRole('button'));
  expect(onOpen).toHaveBeenCalledWith('/there');
});

test('the ring stays a ring', () => {
  expect([1.4, -0.2, 0.5].map(donutDash)).toEqual(['88.0 88.0', '0.0 88.0', '44.0 88.0']);
});
