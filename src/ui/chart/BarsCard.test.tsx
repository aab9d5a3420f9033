import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';

import { BarsCard } from './BarsCard';
import type { MonthBar, MonthChart } from './monthChart';
import type { Isolate } from './monthFilter';

const bar = (key: string, hit: boolean | null, more: Partial<MonthBar> = {}): MonthBar => ({
  key,
  label: key,
  value: 100,
  text: '100',
  target: 90,
  ly: null,
  now: false,
  hit,
  ghost: false,
  tooltip: { title: `${key} 2026`, lines: [{ label: 'Target', value: '90', delta: null, tone: null }], a11y: key },
  ...more,
});

const CHART: MonthChart = {
  bars: [bar('Jan', true), bar('Feb', false), bar('Mar', null, { ghost: true, value: 0, text: null })],
  months: [],
  title: 'Months',
  unit: 'M IQD',
  note: null,
  hint: 'Touch a month',
  legend: [
    { key: 'hit', label: 'Hit', isolates: true },
    { key: 'target', label: 'Target line', isolates: false },
  ],
  legendHint: null,
  a11y: 'Months of 2026',
};

function Chart() {
  const [isolate, setIsolate] = useState<Isolate>(null);
  return <BarsCard vm={CHART} isolate={isolate} onIsolate={setIsolate} />;
}

const month = (name: string) => screen.getByRole('button', { name });
const lit = () => ['Jan', 'Feb', 'Mar'].filter((name) => getComputedStyle(month(name)).opacity !== '0.28');

test('a press on a month tells its figures and dims the others, and a second one undoes it', () => {
  render(<Chart />);
  expect(lit()).toEqual(['Jan', 'Feb', 'Mar']);
  fireEvent.click(month('Feb'));
  expect(lit()).toEqual(['Feb']);
  expect(screen.getByText('Feb 2026')).toBeTruthy();
  fireEvent.click(month('Feb'));
  expect([lit().length, screen.queryByText('Feb 2026')]).toEqual([3, null]);
});

test('a press on a colour lights up its months, and only what filters is a button', () => {
  render(<Chart />);
  expect(screen.queryByRole('button', { name: 'Target line' })).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Hit' }));
  expect(lit()).toEqual(['Jan']);
  fireEvent.click(month('Feb'));
  expect(lit()).toEqual([]);
  fireEvent.click(month('Feb'));
  fireEvent.click(screen.getByRole('button', { name: 'Hit' }));
  expect(lit()).toHaveLength(3);
});
