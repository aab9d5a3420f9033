import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import type { NativeMaps } from '@/platform/maps/port';

import { MapBlock } from './MapBlock';
import { region } from './region';

const START = { lat: 33.31, lng: 44.36 };
const LINES = [
  { key: 's', tone: 'red', label: 'Start', value: '900 m away' },
  { key: 'c', tone: 'trust', label: 'Client', value: 'Mansour' },
] as const;

test('the region holds both points, and never less than it should', () => {
  const near = { lat: 33.3101, lng: 44.36 };
  // The latitudes lie 0.01 apart, so the span is 0.01 × 2.6 = 0.026 around 33.315. The longitudes
  // are equal, so their span of 0 is raised to the least one, 0.0015.
  expect(region([START, { lat: 33.32, lng: 44.36 }], 0.0015)).toEqual({
    latitude: expect.closeTo(33.315, 6),
    longitude: 44.36,
    latitudeDelta: expect.closeTo(0.026, 6),
    longitudeDelta: 0.0015,
  });
  // Here 0.0001 × 2.6 = 0.00026, which is below the least span.
  expect(region([START, near], 0.0015)?.latitudeDelta).toBe(0.0015);
  // A null point is dropped, and a single point gets the default span of 0.004.
  expect(region([null, START])).toMatchObject({ latitude: 33.31, latitudeDelta: 0.004 });
  expect(region([null, null])).toBeNull();
});

test('the places are told in words where there is no map, and for good once one has failed', () => {
  // React reports an error caught by a boundary on the console, which would clutter the test
  // output.
  const quiet = vi.spyOn(console, 'error').mockReturnValue(undefined);
  const maps: NativeMaps = { MapView: () => <p>map</p>, Marker: () => null };
  const broken: NativeMaps = {
    ...maps,
    MapView() {
      throw new Error('no such view');
    },
  };
  const block = (given: NativeMaps | null) => (
    <MapBlock vm={{ start: START, client: null, lines: LINES }} maps={given} />
  );
  const { rerender } = render(block(null));
  expect(screen.getByLabelText('Start, 900 m away').textContent).toBe('Start · 900 m away');
  rerender(block(maps));
  expect(screen.getByRole('button', { name: 'Start, Client' })).toBeTruthy();
  expect(screen.getByLabelText('Start').textContent).toBe('Start');
  rerender(block(broken));
  // The working maps come back to the same mounted MapBlock, so its remembered failure has to keep
  // them out.
  rerender(block(maps));
  quiet.mockRestore();
  expect([screen.queryByText('map'), screen.queryByRole('button')]).toEqual([null, null]);
  expect(screen.getByText('Client · Mansour')).toBeTruthy();
});

test('a press opens the map over the screen, and the cross closes it', () => {
  const maps: NativeMaps = { MapView: () => <p>map</p>, Marker: () => null };
  render(<MapBlock vm={{ start: START, client: START, lines: LINES }} maps={maps} />);
  fireEvent.click(screen.getByRole('button', { name: 'Start, Client' }));
  // The still map stays mounted under the opened one, hence two.
  expect(screen.getAllByText('map')).toHaveLength(2);
  fireEvent.click(screen.getByLabelText(i18n.t('card.close')));
  expect(screen.getAllByText('map')).toHaveLength(1);
});
