import { scriptJson } from '@/ui/paper/html';

import { type MapPin, pagePins } from './mapPin';

/** Calls a function of the live page; nothing happens on a page that has none, as without its library. */
const call = (name: 'tarvoSetPins' | 'tarvoSetUser' | 'tarvoFlyTo', ...values: readonly unknown[]): string =>
  `window.${name} && window.${name}(${values.map(scriptJson).join(',')}); true;`;

/** All pins: those that are missing here leave the map. */
export const liveSetPinsScript = (pins: readonly MapPin[]): string => call('tarvoSetPins', pagePins(pins));

/** The own position. `accuracy` is in metres; without one there is no circle. */
export const liveSetUserScript = (lat: number, lng: number, accuracy?: number | null): string =>
  call('tarvoSetUser', lat, lng, Number.isFinite(accuracy) && (accuracy as number) > 0 ? accuracy : null);

export const liveFlyToScript = (lat: number, lng: number, zoom: number): string => call('tarvoFlyTo', lat, lng, zoom);

/** The zoom that shows a span of so many degrees. */
export function zoomForDelta(delta: number): number {
  const zoom = Math.round(Math.log2(360 / Math.max(delta, 0.0005)));
  return Math.min(18, Math.max(3, zoom));
}
