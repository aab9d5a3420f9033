import { type JsonRecord, membersOf, numberOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import type { Point } from '@/core/format/metresBetween';

import { pointOf } from '../../base/distance';

// What shows an approver where a request was made.

export const pointIn = (record: unknown): Point | null =>
  pointOf(membersOf(recordOf(record), numberOf, ['lat', 'lng']));

function photoOf(photo: JsonRecord) {
  const { url, ...texts } = membersOf(photo, textOf, ['url', 'kind', 'taken_at']);
  const figures = membersOf(photo, numberOf, ['lat', 'lng', 'accuracy_m']);
  return url ? { url, ...texts, ...figures, mocked: photo['mocked'] === true } : null;
}
export type RequestPhoto = Readonly<NonNullable<ReturnType<typeof photoOf>>>;
export const parsePhotos = (photos: unknown): RequestPhoto[] => recordsOf(photos, photoOf);

export interface Spot extends Point {
  readonly accuracy_m: number | null;
}
/** Where the representative stood. */
export interface RepAt extends Spot {
  readonly distance_m: number | null;
}

export function parseRepAt(value: unknown): RepAt | null {
  const point = pointIn(value);
  return point && { ...point, ...membersOf(recordOf(value), numberOf, ['accuracy_m', 'distance_m']) };
}

/** The place of the photo with the best fix; of equals, the first. */
export function photoSpot(photos: readonly Pick<RequestPhoto, 'lat' | 'lng' | 'accuracy_m'>[]): Spot | null {
  const spots = photos.flatMap((photo) => {
    const point = pointOf(photo);
    return point ? { ...point, accuracy_m: photo.accuracy_m } : [];
  });
  return spots.toSorted((a, b) => (a.accuracy_m ?? 9999) - (b.accuracy_m ?? 9999))[0] ?? null;
}

export const metres = (figure: number | null | undefined): string =>
  typeof figure === 'number' ? String(Math.round(figure)) : '—';
