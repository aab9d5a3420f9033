/*
 * Works out whether the current card keeps the learner, and what the forward button says and does
 * meanwhile. Finished cards are loaded from two stores, one for videos and one for pages, into
 * local state; the gate is then derived from that state on each render. Pressing forward either
 * opens the video or calls `onForward`. Closing the video or finishing the page updates the state,
 * and with it the gate, and a real finish is also written to the store for later runs.
 */
import { useState } from 'react';

import { getVideoModule } from '@/platform/video/getVideoModule';

import { createDoneStore, htmlDoneKey, videoDoneKey } from '../media/doneStore';
import type { VideoActions } from '../media/VideoCard';
import type { CardDeck } from '../model/cardsVM';
import {
  cardHold,
  finishSession,
  holdButton,
  initialVideoState,
  isPlayableVideo,
  type PlayableVideo,
  videoButtonKey,
  videoGate,
  type VideoOutcome,
} from '../model/videoGate';
import type { ForwardVM } from '../parts/CardControls';

const videosDone = createDoneStore(videoDoneKey);
const pagesDone = createDoneStore(htmlDoneKey);

interface Options {
  readonly lessonId: string;
  readonly deck: CardDeck;
  /** On from this card. */
  onForward(): void;
  /** A video was watched for the first time. */
  onWatched(): void;
}

/** A video and a page hold the learner until they are done, once for all times; a broken one holds nobody. */
export function useCardHold({ lessonId, deck, onForward, onWatched }: Options) {
  const { cards, index } = deck;
  // Takes either store and reads the marks for this deck's card ids. It runs inside the state
  // initialisers, so the stores are read once per mount and later cards of another deck would not
  // be looked up.
  const load = ({ load: done }: typeof videosDone) =>
    done(
      lessonId,
      cards.map(({ id }) => id),
    );
  // Without a video module no video counts as playable; the gate is told so through
  // `isPlayableVideo`.
  const [hasPlayer] = useState(() => getVideoModule() !== null);
  const [videos, setVideos] = useState(() => initialVideoState(load(videosDone)));
  const [pages, setPages] = useState<ReadonlySet<string>>(() => new Set(load(pagesDone)));
  const [pulse, setPulse] = useState(0);
  const [playing, setPlaying] = useState<{ readonly cardId: string; readonly media: PlayableVideo } | null>(null);

  // Takes an id rather than the current card, because video cards ask about themselves through
  // `actions`.
  function gateOf(cardId: string) {
    const media = cards.find(({ id }) => id === cardId)?.media;
    return videoGate(isPlayableVideo(media, hasPlayer), videos, cardId);
  }
  const card = cards[index];
  const media = card?.media;
  // A page holds until its id is in `pages`. With no card at this index the media is undefined, so
  // the page part is false.
  const hold = cardHold(media?.kind === 'html' && !pages.has(card?.id ?? ''), gateOf(card?.id ?? ''));
  const { enabled, opensVideo } = holdButton(hold);
  const labels = media?.kind === 'video' ? media.labels : null;

  const actions: VideoActions = {
    watched: (cardId) => videos.done.has(cardId),
    gate: gateOf,
    open(cardId) {
      const video = cards.find(({ id }) => id === cardId)?.media;
      if (isPlayableVideo(video, hasPlayer)) setPlaying({ cardId, media: video });
    },
  };
  const videoLabel = videoButtonKey(hold);
  // On the last free card the finish words win. Otherwise a video's own label comes first, and the
  // deck's usual word stands in where there is none.
  const forward: ForwardVM = {
    label: hold === 'finish' ? deck.finish : ((videoLabel && labels?.[videoLabel]) ?? deck.forward),
    enabled,
    hint: hold === 'finish' ? deck.finishHint : opensVideo ? (labels?.blocked ?? null) : null,
    pulse,
  };
  // Copies into a new set, as React would skip the render if the same set were changed in place.
  const release = (cardId: string) => setPages((known) => new Set([...known, cardId]));
  return {
    forward,
    actions,
    playing: playing && { ...playing.media, startAt: videos.pos.get(playing.cardId) ?? 0 },
    blocksForward: hold !== 'free',
    // A count instead of a flag: a second blocked try gives 2 after 1, a change that can be
    // noticed again.
    blocked: () => setPulse((count) => count + 1),
    goForward: () => (opensVideo && card ? actions.open(card.id) : onForward()),
    pageFailed: release,
    // Unlike `pageFailed`, this also stores the mark, so the page holds nobody in the next run.
    pageDone(cardId: string): void {
      pagesDone.mark(lessonId, cardId);
      release(cardId);
    },
    // The player closes and its position is kept whether or not the end was reached. Only with
    // `advance` is the card marked as done and the learner moved on; a call with nothing playing
    // is ignored.
    closeVideo(outcome: VideoOutcome): void {
      if (!playing) return;
      const { state, advance } = finishSession(videos, playing.cardId, outcome);
      setVideos(state);
      setPlaying(null);
      if (!advance) return;
      videosDone.mark(lessonId, playing.cardId);
      onWatched();
    },
  };
}
