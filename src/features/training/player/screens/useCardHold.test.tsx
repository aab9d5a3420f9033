/*
 * Checks `useCardHold` on decks of a single card, with a video and with a page. Rendering the hook
 * again under the same lesson id plays the part of a later run: its local state is new, so
 * whatever still lets the learner through must come from the stored marks. The order of the steps
 * matters for that reason, as each run builds on what the earlier one left behind.
 */
import { act, renderHook } from '@testing-library/react';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { setVideoModule } from '@/platform/video/getVideoModule.node';

import { type CardDeck, type CardMedia, cardsVM, videoLabels } from '../model/cardsVM';
import { useCardHold } from './useCardHold';

beforeAll(() => lendTexts());
beforeAll(() => setVideoModule(() => null));
afterAll(() => setVideoModule(null));

const ctx = viewContext(0, 'en');
const videoMedia = (): CardMedia => ({
  kind: 'video',
  uri: 'https://a/v.mp4',
  durationSec: 6,
  duration: '0:06',
  note: null,
  labels: videoLabels(ctx),
});
/**
 * The cast leaves out the fields that the hook does not read: it looks at the kind, and at labels
 * only for a video.
 */
const PAGE = { kind: 'html', labels: { loading: '', error: '' } } as CardMedia;

test('a video and a page hold the learner until they are done, and not in the next run; a broken page lets go', () => {
  const onWatched = vi.fn();
  const open = (lessonId: string, media: CardMedia) => {
    // An empty deck lends the button words and the index 0; the one card is then put in.
    const deck: CardDeck = {
      ...cardsVM(ctx, { cards: [], cardIndex: 0 }, [], true),
      cards: [{ id: 'c', title: null, body: '', media }],
    };
    return renderHook(() => useCardHold({ lessonId, deck, onForward: vi.fn(), onWatched })).result;
  };
  const video = open('video', videoMedia());
  expect(video.current).toMatchObject({ blocksForward: true, forward: { label: 'Play the video', enabled: true } });
  act(() => video.current.goForward());
  act(() => video.current.closeVideo({ ended: true, failed: false, pos: 6, duration: 6 }));
  // The whole 6 of 6 seconds were played, so the learner is moved on once and the hold is gone.
  expect([onWatched.mock.calls.length, video.current.blocksForward]).toEqual([1, false]);
  expect(open('video', videoMedia()).current.blocksForward).toBe(false);

  const broken = open('page', PAGE);
  expect(broken.current).toMatchObject({ blocksForward: true, forward: { enabled: false } });
  act(() => broken.current.pageFailed('c'));
  expect(broken.current.blocksForward).toBe(false);
  // A failed page is let go for that run alone. Nothing was stored, so the next run holds again
  // until `pageDone`.
  const page = open('page', PAGE); // it was not done
  expect(page.current.blocksForward).toBe(true);
  act(() => page.current.pageDone('c'));
  expect(open('page', PAGE).current.blocksForward).toBe(false);
});
