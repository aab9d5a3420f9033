import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { FlatFinish } from '@/ui/theme/finish';

import { Cell } from './Cell';
import type { ItemHandlers, ReadItem } from './readItem';

const handlers = () => ({ open: vi.fn(), chip: vi.fn(), action: vi.fn(), toggle: vi.fn() }) satisfies ItemHandlers;
const draw = (item: ReadItem, h: ItemHandlers = handlers()) => render(<Cell item={item} h={h} />);

const rank = { key: 'a', rank: 1, title: 'Sara', meta: null, value: '38', unit: 'M', target: null };
const sku = {
  key: 'a',
  title: 'Vitamin D',
  quantity: '410',
  pct: '27%',
  meta: null,
  fill: 27,
  tone: 'on',
  pace: 54,
  target: null,
} as const;
const trow = { key: 'a', rank: '1', title: 'Baghdad', value: '91', chip: null, target: '/baghdad' };
const place = { key: 'k', first: true, last: true };
const pill = { text: 'Behind', tone: 'amber' } as const;

test.each<[string, ReadItem, string]>([
  ['a figure', { type: 'kpis', key: 'k', cols: 2, tiles: [{ key: 'a', figure: '12', label: 'orders' }] }, '12, orders'],
  [
    'a figure with a change',
    {
      type: 'kpis',
      key: 'k',
      cols: 2,
      tiles: [{ key: 'a', figure: '12', unit: 'of 18', label: 'provinces', delta: { text: '+3', tone: 'up' } }],
    },
    '12, of 18, provinces, +3',
  ],
  [
    'a faded rank',
    { type: 'rank', ...place, row: { ...rank, faded: true, fadedA11y: 'Not ranked' } },
    'Sara, 38, M, Not ranked',
  ],
  [
    'a batch that is held back',
    {
      type: 'rank',
      ...place,
      row: {
        ...rank,
        value: null,
        unit: null,
        lines: [
          { key: '1', text: 'A22', expiry: { text: 'Expired', tone: 'red' }, hold: { text: 'Held', tone: 'stone' } },
        ],
      },
    },
    'Sara, A22, Expired, Held',
  ],
  // the pill takes the place of the quantity for the eye only
  ['a product with a pill', { type: 'sku', ...place, row: { ...sku, pill } }, 'Vitamin D, 410, Behind, 27%'],
  [
    'a meter',
    {
      type: 'meter',
      key: 'k',
      meter: {
        label: 'Samples',
        figure: '12',
        unit: 'M',
        pct: '62%',
        fill: null,
        tone: 'red',
        lines: [{ text: 'Over', tone: 'red' }],
        a11y: null,
      },
    },
    'Samples, 12, M, 62%, Over',
  ],
  [
    'a quarter without targets',
    {
      type: 'quarter',
      key: 'k',
      card: { title: 'Q3', meta: null, pct: null, lines: [], fill: 20, marker: 10, note: 'No targets yet' },
    },
    'Q3, No targets yet',
  ],
])('%s is read as one', (_, item, label) => {
  draw(item);
  expect(screen.getByLabelText(label)).toBeTruthy();
});

test('rows lead where their target says, and a column heading never does', () => {
  const h = handlers();
  const { rerender } = draw({ type: 'trow', ...place, row: trow }, h);
  fireEvent.click(screen.getByRole('button', { name: '1, Baghdad, 91' }));
  expect(h.open).toHaveBeenCalledWith('/baghdad');
  rerender(<Cell h={h} item={{ type: 'trow', ...place, row: { ...trow, head: true } }} />);
  expect([screen.queryByRole('button'), screen.getByRole('heading')].map(Boolean)).toEqual([false, true]);
});

test('chips, links and buttons report to their own handler', () => {
  const h = handlers();
  const item: ReadItem = {
    type: 'chips',
    key: 'k',
    name: 'period',
    chips: [{ value: 'q', label: 'Quarter', selected: false }],
  };
  const { rerender } = draw(item, h);
  fireEvent.click(screen.getByRole('radio', { name: 'Quarter' }));
  rerender(
    <FlatFinish>
      <Cell item={item} h={h} />
    </FlatFinish>,
  );
  fireEvent.click(screen.getByRole('tab', { name: 'Quarter' }));
  expect(h.chip.mock.calls).toEqual([
    ['period', 'q'],
    ['period', 'q'],
  ]);

  rerender(
    <Cell h={h} item={{ type: 'section', key: 's', title: 'Reps', link: { label: 'See all', target: '/reps' } }} />,
  );
  fireEvent.click(screen.getByText('See all'));
  rerender(<Cell h={h} item={{ type: 'ghost', key: 'g', label: 'Add', icon: 'plus', id: 'add', target: '/add' }} />);
  fireEvent.click(screen.getByRole('button', { name: 'Add' }));
  rerender(<Cell h={h} item={{ type: 'ghost', key: 'g', label: 'Copy', icon: 'sync', id: 'copy', target: null }} />);
  fireEvent.click(screen.getByRole('button', { name: 'Copy' }));
  rerender(
    <Cell
      h={h}
      item={{
        type: 'centre',
        key: 'c',
        icon: 'chart',
        title: 'None',
        body: null,
        action: { label: 'Clear', id: 'clear_filters' },
      }}
    />,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Clear' }));
  expect(h.open.mock.calls).toEqual([['/reps'], ['/add']]);
  expect(h.action.mock.calls).toEqual([['copy'], ['clear_filters']]);
});

test('an item of an earlier question is dimmed', () => {
  const item: ReadItem = { type: 'meta', key: 'm', text: 'Latest invoice 14:20' };
  const { container, rerender } = draw(item);
  const opacity = () => getComputedStyle(container.firstElementChild as Element).opacity;
  const before = opacity();
  rerender(<Cell item={item} h={handlers()} dimmed />);
  expect([before, opacity()]).toEqual(['', '0.45']);
});
