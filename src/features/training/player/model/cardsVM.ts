/*
 * Turns the lesson's cards and the place in them into translated, ready-to-draw data. `cardsVM`
 * builds the deck, and for each card the media entry is looked up by its id; the card's type and
 * the entry's kind together decide between an image, a video, a page and nothing. The connection
 * matters here too: offline a video stays, with a note, while a page is left out. No state is kept
 * between calls, so a new position or connection shows after the next call.
 */
import { iso } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import type { LessonCard, LessonMedia } from '../../data/lessonPackage';
import { text } from '../../kit/words';
import { cardPage, type CardPage } from './cardPage';
import type { PlayerState } from './playerReducer';

/**
 * These names are both the keys of the result and the ends of the text keys under
 * `training_video.`, so a new one needs a text as well.
 */
const VIDEO_LABELS = [
  'play',
  'pause',
  'loading',
  'error',
  'resume',
  'again',
  'blocked',
  'close',
  'retry',
  'continue',
] as const;
export type VideoLabels = Readonly<Record<(typeof VIDEO_LABELS)[number], string>>;

/**
 * The cast is needed because `Object.fromEntries` forgets the key names; it holds as long as the
 * type and the object are both made from `VIDEO_LABELS`.
 */
export const videoLabels = ({ t }: ViewContext): VideoLabels =>
  Object.fromEntries(VIDEO_LABELS.map((name) => [name, t(`training_video.${name}`)])) as VideoLabels;

export interface ImageMedia {
  readonly kind: 'image';
  readonly uri: string | null;
  /** Its width by its height. */
  readonly aspect: number | null;
}
export interface VideoMedia {
  readonly kind: 'video';
  readonly uri: string | null;
  readonly durationSec: number | null;
  /** "2:05" */
  readonly duration: string | null;
  /** Why it cannot be played now. */
  readonly note: string | null;
  readonly labels: VideoLabels;
}
export interface HtmlMedia extends CardPage {
  readonly kind: 'html';
  readonly labels: { readonly loading: string; readonly error: string };
}
export type CardMedia = ImageMedia | VideoMedia | HtmlMedia;

/** In a story an image without an address counts as none, and a page is no face. */
export function shownMedia(media: CardMedia | null): CardMedia | null {
  if (media?.kind === 'image') return media.uri ? media : null;
  return media?.kind === 'video' ? media : null;
}

export interface Card {
  readonly id: string;
  readonly title: string | null;
  readonly body: string;
  readonly media: CardMedia | null;
}

/** One isolate around the whole: in Arabic the minutes would otherwise change places with the seconds. */
function durationText(ctx: ViewContext, seconds: number | null): string | null {
  if (seconds === null || seconds < 0) return null;
  // Rounded before it is split, so that 59.6 seconds become 60 and read "1:00"; rounding the rest
  // alone would give "0:60".
  const whole = Math.round(seconds);
  return iso(ctx, `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`);
}

function imageOf({ url, width, height }: LessonMedia): ImageMedia {
  // A missing or zero side gives no aspect, which keeps a division by zero out of the layout.
  const isSized = width !== null && height !== null && width > 0 && height > 0;
  return { kind: 'image', uri: url, aspect: isSized ? width / height : null };
}

function mediaOf(
  ctx: ViewContext,
  { type, htmlUrl }: LessonCard,
  entry: LessonMedia | undefined,
  online: boolean,
): CardMedia | null {
  const { t, lang } = ctx;
  if (type === 'card_image' && entry?.kind === 'image') return imageOf(entry);
  // An offline page card falls through to the check for videos below and ends without media.
  if (type === 'card_html' && online) {
    // The address of a matching entry comes first, then the card's own. If `cardPage` turns the
    // address down, the card has no media.
    const page = cardPage((entry?.kind === 'html' && entry.url) || htmlUrl, lang);
    const labels = { loading: t('training_html.loading'), error: t('training_html.error') };
    return page && { kind: 'html', ...page, labels };
  }
  // Also reached when type and entry disagree, such as an image card whose entry is a video.
  if (type !== 'card_video' || entry?.kind !== 'video') return null;
  return {
    kind: 'video',
    uri: entry.url,
    durationSec: entry.duration_sec,
    duration: durationText(ctx, entry.duration_sec),
    note: online ? null : t('training.video_needs_connection'),
    labels: videoLabels(ctx),
  };
}

function cardVM(ctx: ViewContext, card: LessonCard, media: readonly LessonMedia[], online: boolean): Card {
  // Without a match the entry is undefined, which a page card can still survive through its own
  // address.
  const entry = media.find(({ media_id: id }) => id === card.mediaId);
  return {
    id: card.id,
    title: text(ctx, card.title) || null,
    body: text(ctx, card.text),
    media: mediaOf(ctx, card, entry, online),
  };
}

export interface CardDeck {
  readonly cards: readonly Card[];
  readonly index: number;
  readonly last: boolean;
  readonly hint: string | null;
  readonly forward: string;
  /** Null on the first card. */
  readonly back: string | null;
  /** In place of `forward` while a page waits for the learner. */
  readonly finish: string;
  readonly finishHint: string;
}

export function cardsVM(
  ctx: ViewContext,
  { cards, cardIndex: index }: Pick<PlayerState, 'cards' | 'cardIndex'>,
  media: readonly LessonMedia[],
  online: boolean,
): CardDeck {
  const { t } = ctx;
  // An empty deck counts as being on its last card too, as 0 >= -1.
  const last = index >= cards.length - 1;
  return {
    cards: cards.map((card) => cardVM(ctx, card, media, online)),
    index,
    last,
    hint: last ? null : t('training.swipe_next'),
    forward: t(last ? 'training.start_quiz' : 'training.next'),
    back: index > 0 ? t('training.previous_card') : null,
    finish: t('training_html.finish'),
    finishHint: t('training_html.hint'),
  };
}
