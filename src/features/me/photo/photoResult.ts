import { recordOf, textOf } from '@/core/feature/parse';
import { type BffError, isBffError } from '@/core/net/BffError';
import { photoVField } from '@/ui/people/photoVField';

/** What became of the new photo on the digital card. */
export type PhotoCard =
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

function photoFailure(error?: BffError | null): 'offline' | 'too_large' | 'server' {
  if (!error) return 'server';
  if (error.kind !== 'http') return 'offline';
  const { fields } = error.details;
  return error.status === 422 && Array.isArray(fields) && fields.some(isTooLarge) ? 'too_large' : 'server';
}

export const photoFailureOf = (error: unknown) => photoFailure(isBffError(error) ? error : null);
