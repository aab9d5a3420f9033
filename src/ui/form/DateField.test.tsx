import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { i18n } from '@/core/lang/i18n';

import { DateField } from './DateField';

const days = () => screen.queryAllByRole('radio');
const day = (number: number) => screen.getByRole('radio', { name: new RegExp(` ${number} `) });

test('a day is picked within its bounds, and the sheet closes', async () => {
  const onChange = vi.fn();
  render(
    <DateField
      label="From"
      value="2026-04-12"
      display="12 Apr"
      minimumDate="2026-04-05T12:00:00Z"
      maximumDate={Date.UTC(2026, 3, 25, 12)}
      onChange={onChange}
    />,
  );
  expect(days()).toHaveLength(0);
  fireEvent.click(screen.getByRole('button', { name: 'From, 12 Apr' }));
  expect(days()).toHaveLength(30);
  expect(day(12).getAttribute('aria-checked')).toBe('true');

  fireEvent.click(day(4));
  fireEvent.click(day(26));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.click(day(25));
  expect(onChange.mock.calls).toEqual([['2026-04-25']]);
  await waitFor(() => expect(days()).toHaveLength(0));
});

test('another month is reached by the year, as far as there are days', () => {
  const onChange = vi.fn();
  render(<DateField label="Expiry" value={null} minimumDate="2031-11-20T12:00:00Z" onChange={onChange} />);
  fireEvent.click(screen.getByRole('button', { name: /^Expiry/ }));
  expect(screen.queryByRole('button', { name: i18n.t('shared.date_previous_month') })).toBeNull();

  fireEvent.click(screen.getByRole('button', { name: /2031/ }));
  fireEvent.click(screen.getByRole('button', { name: i18n.t('shared.date_next_year') }));
  fireEvent.click(screen.getByRole('radio', { name: i18n.t('common.month_2') }));
  fireEvent.click(day(29));
  expect(onChange.mock.calls).toEqual([['2032-02-29']]);
});
