import { beforeEach, expect, test } from 'vitest';

import { createPickers } from '@/platform/pickers/pickers.node';

import { createFeedbackDesk } from './feedbackDesk';
import type { FeedbackOutcome, OutgoingFeedback } from './sendFeedback';

const sent: OutgoingFeedback[] = [];
let answer: () => Promise<FeedbackOutcome>;
let uuids = 0;
let pickers: ReturnType<typeof createPickers>;
let desk: ReturnType<typeof createFeedbackDesk>;
beforeEach(() => {
  sent.length = uuids = 0;
  answer = async () => ({ kind: 'done', id: 'fb-1' });
  pickers = createPickers();
  desk = createFeedbackDesk({
    pickers,
    sizeOfUri: () => null,
    newUuid: () => `u-${++uuids}`,
    loadMyFeedback: async () => [],
    sendFeedback(feedback) {
      sent.push(feedback);
      return answer();
    },
  });
});

const image = (uri: string, mime = 'image/png') => ({ uri, mime, size: 5, name: null });
const uuidsSent = () => sent.map(({ clientUuid }) => clientUuid);

test('the same draft arrives once, and a corrected one is another', async () => {
  answer = async () => ({ kind: 'offline' });
  desk.edit({ kind: 'idea', body: 'first' });
  await desk.send();
  await desk.send();
  expect(desk.store.getState()).toMatchObject({
    notice: 'feedback.err_offline',
    progress: null,
    draft: { body: 'first' },
  });
  desk.edit({ body: 'corrected' });
  desk.edit({ body: 'corrected again' });
  await desk.send();
  expect(uuidsSent()).toEqual(['u-1', 'u-1', 'u-2']);

  answer = async () => ({ kind: 'done', id: 'fb-1' });
  await desk.send();
  expect(desk.store.getState()).toMatchObject({
    sent: true,
    mine: [],
    draft: { kind: null, body: '', clientUuid: 'u-3' },
  });
});

test('while it is sent nothing can be changed or sent again, also by who comes back to the page', async () => {
  let arrive: (outcome: FeedbackOutcome) => void = () => undefined;
  answer = () => new Promise((resolve) => (arrive = resolve));
  desk.edit({ kind: 'problem', body: 'broken' });
  const sending = desk.send();
  desk.open();
  desk.edit({ body: 'other' });
  await desk.send();
  expect([sent.length, desk.store.getState().draft.body]).toEqual([1, 'broken']);
  arrive({ kind: 'done', id: 'fb-1' });
  await sending;
  expect(desk.store.getState()).toMatchObject({ sent: true, draft: { body: '' } });
});

test('good files of a pick stay, and the first reason is told', async () => {
  pickers.choice = [image('1'), image('2.heic', 'image/heic'), image('3'), image('4'), image('5')];
  await desk.addImages();
  const { draft, notice } = desk.store.getState();
  expect([draft.media.length, notice]).toEqual([3, 'feedback.err_wrong_type_image']);

  pickers.choice = [image('6')];
  await desk.addImages();
  await desk.addImages();
  expect(pickers.opened.map(([, options]) => options)).toMatchObject([{ limit: 4 }, { limit: 1 }]);
  pickers.cameraAllowed = false;
  await desk.addVideo('camera');
  expect(desk.store.getState().notice).toBe('feedback.err_permission_camera');
  desk.remove('1');
  expect(desk.store.getState().draft.media).toHaveLength(3);
});
