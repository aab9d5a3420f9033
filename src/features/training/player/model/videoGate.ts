import type { CardMedia, VideoLabels, VideoMedia } from './cardsVM';

/** What was watched of a lesson's videos, by their cards. */
export interface VideoState {
  readonly done: ReadonlySet<string>;
  readonly failed: ReadonlySet<string>;
  /** Where an unfinished one was left, in seconds. */
  readonly pos: ReadonlyMap<string, number>;
}
/** Whether a card's video still holds the learner. */
export type VideoGate = 'free' | 'play' | 'resume';
/** "finish": a page that waits for the learner. */
export type Hold = VideoGate | 'finish';

/** How a video was left. */
export interface VideoOutcome {
  readonly ended: boolean;
  /** In seconds; a length of 0 is not known. */
  readonly pos: number;
  readonly duration: number;
  readonly failed: boolean;
}

export const initialVideoState = (done: readonly string[] = []): VideoState => ({
  done: new Set(done),
  failed: new Set(),
  pos: new Map(),
});

export type PlayableVideo = VideoMedia & { readonly uri: string };
export const isPlayableVideo = (media: CardMedia | null | undefined, allowed: boolean): media is PlayableVideo =>
  allowed && media?.kind === 'video' && Boolean(media.uri) && !media.note;

export function videoGate(gated: boolean, { done, failed, pos }: VideoState, cardId: string): VideoGate {
  if (!gated || done.has(cardId) || failed.has(cardId)) return 'free';
  return (pos.get(cardId) ?? 0) > 0 ? 'resume' : 'play';
}

const END_SLACK_SEC = 0.5;
export const reachedEnd = (pos: number, duration: number): boolean => duration > 0 && pos >= duration - END_SLACK_SEC;

/** `advance`: it was watched for the first time, and the learner goes on to the next card. */
export function finishSession(
  state: VideoState,
  cardId: string,
  { ended, pos, duration, failed }: VideoOutcome,
): { readonly state: VideoState; readonly advance: boolean } {
  const at = (seconds: number) => new Map([...state.pos, [cardId, seconds]]);
  if (ended || reachedEnd(pos, duration)) {
    const next = { ...state, done: new Set([...state.done, cardId]), pos: at(0) };
    return { state: next, advance: !state.done.has(cardId) };
  }
  // a broken video never traps the learner on its card
  if (failed) return { state: { ...state, failed: new Set([...state.failed, cardId]) }, advance: false };
  return { state: { ...state, pos: at(Math.max(0, pos)) }, advance: false };
}

/** The name of the label for a button that opens the video. */
export const videoButtonKey = (gate: Hold): keyof VideoLabels | null =>
  gate === 'play' || gate === 'resume' ? gate : null;

export const cardHold = (pageWaits: boolean, gate: VideoGate): Hold => (pageWaits ? 'finish' : gate);

/** Whether the forward button can be pressed, and whether it opens the card's video then. */
export const holdButton = (hold: Hold) => ({
  enabled: hold !== 'finish',
  opensVideo: hold === 'play' || hold === 'resume',
});

/** Where a swipe goes. A card that holds the learner lets go backwards only. */
export function guardSwipe(
  target: number | null,
  current: number,
  blockForward: boolean,
): { readonly to: number | null; readonly blocked: boolean } {
  const blocked = target !== null && target > current && blockForward;
  return { to: blocked ? null : target, blocked };
}
