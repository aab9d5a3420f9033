import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { FlatFinish } from '@/ui/theme/finish';

import { Chips } from './Chips';
import { KindList } from './KindList';
import { Segmented } from './Segmented';

const annual = { value: 'annual', label: 'Annual', selected: true };
const sick = { value: 'sick', label: 'Sick', selected: false };

test('chips are one choice, and report each press', () => {
  const onSelect = vi.fn();
  render(<Chips label="Kind" a11yLabel="unused" chips={[annual, sick]} onSelect={onSelect} />);
  expect(screen.getByRole('radiogroup', { name: 'Kind' })).toBeTruthy();
  fireEvent.click(screen.getByRole('radio', { name: 'Annual', checked: true }));
  fireEvent.click(screen.getByRole('radio', { name: 'Sick', checked: false }));
  expect(onSelect.mock.calls).toEqual([['annual'], ['sick']]);
});

test('a kind is read with its description', () => {
  render(<KindList rows={[{ ...annual, desc: 'From your balance' }, sick]} onSelect={() => undefined} />);
  expect(screen.getAllByRole('radio').map((kind) => kind.getAttribute('aria-label'))).toEqual([
    'Annual. From your balance',
    'Sick',
  ]);
});

test.each([
  ['raised', false],
  ['flat', true],
])('segments in the %s look are tabs that say their count, also when it is 0', (_, flat) => {
  const onSelect = vi.fn();
  const tabs = (
    <Segmented
      segments={[
        { ...annual, count: 3 },
        { ...sick, count: 0 },
      ]}
      onSelect={onSelect}
    />
  );
  render(flat ? <FlatFinish>{tabs}</FlatFinish> : tabs);
  expect(screen.getByRole('tab', { name: 'Annual 3', selected: true })).toBeTruthy();
  fireEvent.click(screen.getByRole('tab', { name: 'Sick 0', selected: false }));
  expect(onSelect.mock.calls).toEqual([['sick']]);
});
