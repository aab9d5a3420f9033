import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { FilterPills } from '@/ui/form/FilterPills';

import { OptionSheet } from './OptionSheet';

test('any key can be chosen, and the sheet stays until its owner closes it', () => {
  const onChoose = vi.fn();
  const option = { label: 'All', key: '', count: null, selected: true };
  render(
    <OptionSheet
      visible
      title="State"
      options={[option, { ...option, label: 'New', key: 'new', count: '0', selected: false }]}
      onChoose={onChoose}
      onClose={() => undefined}
    />,
  );
  fireEvent.click(screen.getByLabelText('All'));
  fireEvent.click(screen.getByLabelText('New 0'));
  expect(onChoose.mock.calls).toEqual([[''], ['new']]);
  expect(screen.queryByRole('textbox', { hidden: true })).toBeNull();
});

test('only the day can be taken away', () => {
  const pill = (key: string) => ({ key, label: key, active: true });
  render(<FilterPills pills={[pill('day'), pill('brand')]} onPress={() => undefined} />);
  const drawings = screen.getAllByRole('button').map((button) => button.querySelector('svg')?.innerHTML);
  expect(drawings[0]).not.toBe(drawings[1]);
});
