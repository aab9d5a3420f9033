import type { Failure } from '@/core/feature/failureOf';
import { recordOf, textOf } from '@/core/feature/parse';
import { isBffError } from '@/core/net/BffError';
import { photoVField } from '@/ui/people/photoVField';

/** What became of the new photo on the digital card. */
type PhotoCard =
  | { readonly updated: true; readonly photo_url: string | null }
  | { readonly updated: false; readonly reason: 'no_card' | 'publish_failed' | 'stale' };

export interface PhotoResult {
  readonly photo_v: number | null;
  readonly card: PhotoCard | null;
}

function cardOf(value: unknown): PhotoCard | null {
  const { updated, photo_url: url, reason } = recordOf(value);
  if (updated === true) return { updated, photo_url: textOf(url) };
  if (updated !== false) return null;
  return { updated, reason: reason === 'no_card' || reason === 'stale' ? reason : 'publish_failed' };
}

/** What the server answers to a new photo, and to none. */
export function parsePhotoResult(data: unknown): PhotoResult {
  const { photo_v: version, card } = recordOf(data);
  return { photo_v: photoVField(version) ?? null, card: cardOf(card) };
}

/** Whoever has a card, and not yet with this photo, is told so. */
export const cardNote = (card: PhotoCard | null): 'card_later' | null =>
  card && !card.updated && card.reason !== 'no_card' ? 'card_later' : null;

const isTooLarge = (field: unknown): boolean => textOf(recordOf(field)['code'])?.startsWith('too_large') ?? false;

/** Why the server does not take a photo. */
export function refusalOf({ status, details }: Pick<Failure, 'status' | 'details'>): 'too_large' | 'server' {
  const { fields } = details;
  return status === 422 && Array.isArray(fields) && fields.some(isTooLarge) ? 'too_large' : 'server';
}

/** Why the file did not go; the photo is the old one then. */
export function photoFailureOf(error: unknown): 'offline' | 'too_large' | 'server' {
  if (!isBffError(error)) return 'server';
  return error.kind === 'http' ? refusalOf(error) : 'offline';
}
