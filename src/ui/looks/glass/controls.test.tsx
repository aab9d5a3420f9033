import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { played } from '@/platform/haptics/haptics.node';

import { Button } from './Button';
import { ANDROID_FROST, Frost, frostBlurs } from './Frost';
import { GlassCard } from './GlassCard';
import { GlassCta } from './GlassCta';
import { GlassIconBtn } from './GlassIconBtn';
import { GlassInput } from './GlassInput';
import { MonthStepper } from './MonthStepper';
import { Ring } from './Ring';

beforeEach(() => void (played.length = 0));
const nothing = () => undefined;
const bare = (color: string) => color.replaceAll(' ', '');
const box = () => getComputedStyle(screen.getByText('in it').parentElement as Element);
const inIt = <Text>in it</Text>;

test('frost is a plain fill, over which the caller may put another', () => {
  expect([frostBlurs(), frostBlurs('ios')]).toEqual([false, true]);
  const { rerender } = render(<Frost tint="dark">{inIt}</Frost>);
  expect(bare(box().backgroundColor)).toBe(ANDROID_FROST.dark);
  rerender(<Frost style={{ backgroundColor: 'rgba(1,2,3,0.50)' }}>{inIt}</Frost>);
  expect(bare(box().backgroundColor)).toBe('rgba(1,2,3,0.50)');
});

test.each([
  [{}, '26px', ANDROID_FROST.light],
  [{ variant: 'soft' }, '20px', ANDROID_FROST.light],
  [{ variant: 'soft', radius: 18 }, '18px', ANDROID_FROST.light],
  [{ variant: 'dark' }, '26px', ANDROID_FROST.dark],
] as const)('a card of %j', (props, radius, fill) => {
  render(<GlassCard {...props}>{inIt}</GlassCard>);
  expect([box().borderTopLeftRadius, bare(box().backgroundColor)]).toEqual([radius, fill]);
});

test('a badge of 0 is a badge', () => {
  const { rerender } = render(<GlassIconBtn icon="add" onPress={nothing} badge={0} />);
  expect(screen.getByRole('button').textContent).toBe('0');
  rerender(<GlassIconBtn icon="add" onPress={nothing} />);
  expect(screen.getByRole('button').textContent).toBe('');
});

test('what is off does not answer', () => {
  const press = vi.fn();
  const { rerender } = render(<GlassCta disabled label="Start" onPress={press} />);
  fireEvent.click(screen.getByRole('button'));
  rerender(<Button loading label="Save" onPress={press} />);
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  expect([press.mock.calls.length, played, screen.queryByText('Save')]).toEqual([0, [], null]);
  // the hand feels a press that nobody listens to as well
  rerender(<Button label="Save" />);
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  expect(played).toEqual(['light']);
});

test('a field of many lines has a key for a new one', () => {
  const { rerender } = render(<GlassInput placeholder="Note" />);
  const key = () => screen.getByPlaceholderText('Note').getAttribute('enterkeyhint');
  const before = key();
  rerender(<GlassInput multiline placeholder="Note" />);
  expect([before, key()]).toEqual(['done', null]);
});

test('a month without a next one keeps the way back where it was', () => {
  const back = vi.fn();
  render(<MonthStepper label="April" onPrev={back} prevLabel="Previous" nextLabel="Next" />);
  fireEvent.click(screen.getByRole('button', { name: 'Previous' }));
  expect(back).toHaveBeenCalledOnce();
  expect(screen.queryByRole('button', { name: 'Next' })).toBeNull();
  expect(screen.getByLabelText('Next')).toBeTruthy();
});

test('a ring is as full as it can be', () => {
  const arcs = (pct: number | undefined) => {
    const { container, unmount } = render(<Ring pct={pct} color="#111111" track="#EEEEEE" />);
    const found = [...container.querySelectorAll('circle')].map((arc) => Number(arc.getAttribute('stroke-dashoffset')));
    unmount();
    return found.slice(1).map((offset) => Math.round(offset * 100) / 100);
  };
  // 43 is the radius of the default ring
  expect([arcs(25), arcs(150), arcs(-20), arcs(NaN), arcs(undefined)]).toEqual([[202.63], [0], [], [], []]);
});
