import { render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, test } from 'vitest';

import { Hatch } from './Hatch';
import { Progress } from './Progress';
import { SplitBar, type SplitEntry } from './SplitBar';
import { StockSplit } from './StockSplit';
import { TargetBar } from './TargetBar';
import { TargetHeroBody, type TargetHero } from './TargetHeroBody';

/** The widths of what is filled, and the place of the mark. */
function bar(element: ReactElement) {
  const { container, unmount } = render(element);
  const styles = [...container.querySelectorAll('*')].map((node) => getComputedStyle(node));
  const found = {
    fill: styles.map(({ width }) => width).find((width) => width.endsWith('%')),
    mark: styles.map(({ left }) => left).find((left) => left.endsWith('%')),
  };
  unmount();
  return found;
}

test.each([
  ['nothing reached', <TargetBar key="" bar={{ fill: 0, mark: 54, tone: 'up' }} />, { fill: undefined, mark: '54%' }],
  ['hardly anything', <TargetBar key="" bar={{ fill: 1, mark: null, tone: 'up' }} />, { fill: '2%', mark: undefined }],
  [
    'more than all',
    <TargetBar key="" bar={{ fill: 130, mark: null, tone: 'up' }} />,
    { fill: '100%', mark: undefined },
  ],
  ['a count at zero', <Progress key="" fill={0} mark={null} />, { fill: '2%', mark: undefined }],
  ['no count', <Progress key="" fill={null} mark={20} />, { fill: undefined, mark: '20%' }],
])('a bar with %s', (_, element, expected) => expect(bar(element)).toEqual(expected));

const part = (key: SplitEntry['key'], value: number): SplitEntry => ({
  key,
  value,
  label: key,
  sub: null,
  count: String(value),
});

test('an empty split draws nothing, and an empty part of one keeps its words', () => {
  const { container, rerender } = render(<SplitBar split={[part('active', 0), part('quiet', 0)]} />);
  expect(container.innerHTML).toBe('');
  rerender(<SplitBar split={[part('active', 0), part('quiet', 5)]} />);
  expect([screen.getByLabelText('active, 0'), screen.getByLabelText('quiet, 5')]).toHaveLength(2);
});

test('stock that only expires soon has no bar, but its figures', () => {
  const soon = { key: 'soon', label: 'Soon', figure: '12k', value: 12 } as const;
  const { container } = render(
    <StockSplit split={[soon, { ...soon, key: 'analysis', label: 'In analysis', value: 0 }]} />,
  );
  expect(screen.getByLabelText('Soon, 12k')).toBeTruthy();
  // the swatch alone is striped
  expect(container.querySelectorAll('pattern')).toHaveLength(1);
});

test('each striped ground has a pattern of its own', () => {
  const { container } = render([1, 2].map((key) => <Hatch key={key} colors={['#000000', '#FFFFFF']} />));
  const ids = [...container.querySelectorAll('pattern')].map(({ id }) => id);
  expect(new Set(ids).size).toBe(2);
  expect(ids.every((id) => /^h[A-Za-z0-9]+$/.test(id))).toBe(true);
});

test('a hero shows only what it is given', () => {
  const hero: TargetHero = {
    label: null,
    tag: 'All brands',
    big: '68%',
    bigUnit: null,
    pieces: null,
    bar: null,
    needed: null,
    left: null,
    paceLine: null,
    source: 'Team targets',
    money: null,
    brands: [],
    a11y: 'April, 68%',
  };
  render(<TargetHeroBody h={hero} />);
  expect(screen.getByLabelText('April, 68%').textContent).toBe('68%Team targets');
});
