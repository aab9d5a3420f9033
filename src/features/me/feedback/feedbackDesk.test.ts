import { beforeEach, expect, test } from 'vitest';

import { currentQuestion } from '@/core/feature/ask';
import { localFailure } from '@/core/feature/failureOf';
import type { SendEnd } from '@/core/feature/onlineWrite';
import { createPickers } from '@/platform/pickers/pickers.node';

import { createFeedbackDesk } from './feedbackDesk';

const DONE: SendEnd = { kind: 'done', answer: {} };
const sent: object[] = [];
let answer: () => Promise<SendEnd>;
let pickers: ReturnType<typeof createPickers>;
let desk: ReturnType<typeof createFeedbackDesk>;
beforeEach(() => {
  sent.length = 0;
  answer = async () => DONE;
  pickers = createPickers();
  desk = createFeedbackDesk({
    pickers,
    sizeOfUri: () => null,
    loadMyFeedback: async () => [],
    uploadMedia: async () => [],
    send({ body }) {
      sent.push(body);
      return answer();
    },
  });
});

const image = (uri: string, mime = 'image/png') => ({ uri, mime, size: 5, name: null });

test('a draft stays until it has arrived, and who has left is told that it did not', async () => {
  answer = async () => ({ kind: 'unsure', failure: localFailure('offline', 'network', true) });
  const leave = desk.open();
  desk.edit({ kind: 'idea', body: 'first' });
  await desk.send();
  expect(currentQuestion()).toBeNull();
  leave();
  await desk.send();
  expect(currentQuestion()?.title).toBe('sync.left_unsure');
  currentQuestion()?.answer(null);
  expect(desk.store.getState()).toMatchObject({
    notice: 'sync.write_unsure',
    progress: null,
    draft: { body: 'first' },
  });

  answer = async () => DONE;
  await desk.send();
  expect([desk.store.getState(), currentQuestion()]).toMatchObject([
    { sent: true, notice: null, draft: { body: '' } },
    null,
  ]);
});

test('while it is sent nothing can be changed or sent again, also by who comes back to the page', async () => {
  let arrive: (end: SendEnd) => void = () => undefined;
  answer = () => new Promise((resolve) => (arrive = resolve));
  desk.edit({ kind: 'problem', body: 'broken' });
  const sending = desk.send();
  desk.open();
  desk.edit({ body: 'other' });
  await desk.send();
  expect([sent.length, desk.store.getState().draft.body]).toEqual([1, 'broken']);
  arrive(DONE);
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
