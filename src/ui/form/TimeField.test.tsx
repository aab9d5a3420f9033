import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { timePicker } from '@/platform/time-picker/timePicker.node';

import { TimeField } from './TimeField';

afterEach(() => {
  timePicker.choice = null;
  timePicker.opened.length = 0;
});

test.each([
  [null, 'From', { hour: 10, minute: 0 }, { hour: 9, minute: 3 }, [['09:03']]],
  ['00:05', 'From, 00:05', { hour: 0, minute: 5 }, { hour: 0, minute: 0 }, [['00:00']]],
  ['07:05', 'From, 07:05', { hour: 7, minute: 5 }, null, []],
])('holding %s, the clock opens once, also for a double tap', async (value, name, start, choice, changes) => {
  const onChange = vi.fn();
  timePicker.choice = choice;
  render(<TimeField label="From" value={value} onChange={onChange} />);
  const field = screen.getByRole('button', { name });
  await act(async () => [field, field].forEach((each) => fireEvent.click(each)));
  expect(timePicker.opened).toEqual([start]);
  expect(onChange.mock.calls).toEqual(changes);
});
