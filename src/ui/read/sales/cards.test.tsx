/*
 * Checks how the sales cards choose what to draw: nothing when empty, the hero in place of the
 * ring, a text or the lines for products, contacts or a note. The tests render finished view data
 * and look at the DOM, often gathering several findings into one array, so that a failure shows
 * them together.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { RingModel } from '@/ui/chart/Ring';
import type { TargetHero } from '@/ui/chart/TargetHeroBody';

import { KpiRowsCard } from './KpiRowsCard';
import { PharmacyHeroCard } from './PharmacyHeroCard';
import { PharmacySplitCard } from './PharmacySplitCard';
import { RepHeroCard } from './RepHeroCard';
import { RepSkusCell } from './RepSkusCell';
import { SummaryRingCard } from './SummaryRingCard';

const nothing = () => undefined;
/**
 * The label 'ring' tells the tests whether the ring was drawn; target uses 'hero' in the same way.
 */
const ring: RingModel = { pct: 68, pace: 54, value: '184', of: null, line: null, lineTone: null, a11y: 'ring' };
const hero = {
  label: null,
  tag: null,
  big: '68%',
  bigUnit: null,
  pieces: null,
  bar: null,
  needed: null,
  left: null,
} as const;
const target: TargetHero = { ...hero, paceLine: null, source: null, money: null, brands: [], a11y: 'hero' };

test('cards without anything to show take no room', () => {
  const { container } = render(
    <>
      <KpiRowsCard rows={[]} />
      <PharmacySplitCard big={null} note={null} split={[]} />
    </>,
  );
  // Both cards must return null, as even an empty box would leave markup behind.
  expect(container.innerHTML).toBe('');
});

test('a target of the team stands in for the ring', () => {
  const head = { title: 'April', delta: null, sub: null, ring, note: 'black mark', source: null, yoy: null };
  const { rerender } = render(<SummaryRingCard vm={{ ...head, hero: target }} />);
  // The ring is gone, yet the note stays, since it does not depend on the hero.
  expect([screen.queryByLabelText('ring'), screen.queryByText('black mark')].map(Boolean)).toEqual([false, true]);
  // A pace label and line are given, yet neither may appear beside the hero.
  rerender(<RepHeroCard paceLabel="Pace" vm={{ hero: target, ring, paceLine: { text: 'Behind' }, source: null }} />);
  expect(
    [screen.queryByText('Pace'), screen.queryByText('Behind'), screen.queryByLabelText('hero')].map(Boolean),
  ).toEqual([false, false, true]);
});

test('the products of a representative: on their way, told in a note, or listed', () => {
  const line = { key: '1', title: 'Omega', value: '310', stats: null, bar: null };
  // memo returns an object that keeps the inner component in type, from which the props are read.
  // Each call starts from the defaults again, so the note of one step does not carry over to the
  // next.
  const cell = (props: Partial<Parameters<typeof RepSkusCell.type>[0]>) => (
    <RepSkusCell lines={null} note={null} unit="pcs" openLabel={null} onOpen={nothing} last {...props} />
  );
  const { container, rerender } = render(cell({}));
  const texts = [container.textContent];
  for (const props of [{ lines: [line], note: 'No sales' }, { lines: [line] }, { lines: [{ ...line, value: null }] }]) {
    rerender(cell(props));
    texts.push(container.textContent);
  }
  // The marks round the title come from isolate; the last case shows that a unit without a value
  // is dropped.
  expect(texts).toEqual(['…', 'No sales', '\u2068Omega\u2069310 pcs', '\u2068Omega\u2069']);
});

test('a pharmacy is reached by what is known of it', () => {
  const onContact = vi.fn();
  const call = { kind: 'phone', label: 'Call', href: 'tel:+9647701234567' } as const;
  const vm = { status: null, days: null, late: false, rhythm: null, contacts: [call], noPhone: 'No number' };
  const { rerender } = render(<PharmacyHeroCard vm={vm} lastOrderLabel={null} onContact={onContact} />);
  fireEvent.click(screen.getByRole('button', { name: 'Call' }));
  // One call with one argument: the contact itself, not the press event.
  expect([onContact.mock.calls, screen.queryByText('No number')]).toEqual([[[call]], null]);
  rerender(<PharmacyHeroCard vm={{ ...vm, contacts: [] }} lastOrderLabel={null} onContact={onContact} />);
  expect(screen.getByText('No number')).toBeTruthy();
});
