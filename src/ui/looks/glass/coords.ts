import { toLatinDigits } from '@/core/format/bidi';

export interface LatLng {
  readonly lat: number;
  readonly lng: number;
}

/** Why a text gives no place. */
export type CoordsError =
  /** A shortened link has no coordinates in it, and following it needs a browser. */
  'empty' | 'short_link' | 'not_found' | 'outside';
export type CoordsResult = LatLng | { readonly error: CoordsError };

export const isLatLng = (result: CoordsResult): result is LatLng => 'lat' in result;

const IRAQ = { south: 28, north: 38.5, west: 38, east: 49.5 } as const;

export const insideIraq = ({ lat, lng }: LatLng): boolean =>
  lat >= IRAQ.south && lat <= IRAQ.north && lng >= IRAQ.west && lng <= IRAQ.east;

/** Reads what somebody types or pastes as the place of a client: a map link, a pair of numbers, or degrees. */
export function parseCoordsInput(text: string | null | undefined): CoordsResult {
  const input = prepared(text ?? '');
  if (!input) return { error: 'empty' };
  if (SHORT_LINK.test(input)) return { error: 'short_link' };
  const place = placeIn(input);
  if (!place || !Number.isFinite(place.lat) || !Number.isFinite(place.lng)) return { error: 'not_found' };
  if (insideIraq(place)) return place;
  // many people write the longitude first
  const swapped = { lat: place.lng, lng: place.lat };
  return insideIraq(swapped) ? swapped : { error: 'outside' };
}

function prepared(text: string): string {
  const bare = text.trim();
  return toLatinDigits(decoded(bare))
    .replaceAll('\u066B', '.')
    .replaceAll(/[\u060C\u066C]/g, ',')
    .trim();
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

const SHORT_LINK = /maps\.app\.goo\.gl|goo\.gl\/maps/i;
const LINK = /https?:\/\/|maps\.|www\./i;

function placeIn(input: string): LatLng | null {
  if (LINK.test(input)) return firstMatch(LINK_FORMS, input);
  if (input.includes('°')) return fromDegrees(input);
  return firstMatch([PAIR], input);
}

const NUMBER = String.raw`(-?\d{1,3}(?:\.\d+)?)`;
const COMMA = String.raw`\s*,\s*`;
/** The marked place comes before the middle of the map, which is only what happened to be in view. */
const LINK_FORMS = [
  new RegExp(`!3d${NUMBER}!4d${NUMBER}`),
  new RegExp(`[?&](?:q|query|ll|daddr|destination|center)=${NUMBER}${COMMA}\\+?${NUMBER}`),
  new RegExp(`/(?:place|search|dir)/${NUMBER}${COMMA}\\+?${NUMBER}`),
  new RegExp(`@${NUMBER},${NUMBER}`),
];
const PAIR = new RegExp(String.raw`^\(?\s*${NUMBER}(?:${COMMA}|\s+)${NUMBER}\s*\)?$`);

function firstMatch(forms: readonly RegExp[], input: string): LatLng | null {
  for (const form of forms) {
    const match = form.exec(input);
    if (match) return { lat: Number(match[1]), lng: Number(match[2]) };
  }
  return null;
}

const MINUTES = String.raw`(?:(\d{1,2}(?:\.\d+)?)\s*['\u2032\u2019]\s*)?`;
const SECONDS = String.raw`(?:(\d{1,2}(?:\.\d+)?)\s*(?:["\u2033\u201D]|''|\u2032\u2032)\s*)?`;
const GROUP = String.raw`([NSEW])?\s*(\d{1,3})\s*°\s*${MINUTES}${SECONDS}([NSEW])?`;
const DEGREES = new RegExp(String.raw`^${GROUP}(?:\s*[,;]\s*|\s+)${GROUP}$`, 'i');

function fromDegrees(input: string): LatLng | null {
  const match = DEGREES.exec(input);
  if (!match) return null;
  const first = degreeGroup(match.slice(1, 6));
  const second = degreeGroup(match.slice(6, 11));
  const isLongitudeFirst = /[EW]/.test(first.side) && !/[EW]/.test(second.side);
  const [lat, lng] = isLongitudeFirst ? [second, first] : [first, second];
  return { lat: lat.value, lng: lng.value };
}

function degreeGroup([before, degrees, minutes = '0', seconds = '0', after]: readonly (string | undefined)[]) {
  const side = (after ?? before ?? '').toUpperCase();
  const size = Number(degrees) + Number(minutes) / 60 + Number(seconds) / 3600;
  return { side, value: /[SW]/.test(side) ? -size : size };
}
