/*
 * Checks that training changes reach the server in the order in which they were made, even when a
 * request fails on the way. The app's real outbox and sync engine run against the dev server,
 * whose controls make a request fail and list the writes that arrived.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { DAY_MS } from '@/core/format/days';
import { setGraceSessionKind, writeGrace } from '@/core/session/grace';
import { listOutbox, updateOutboxFields } from '@/core/sync/outbox/outbox';
import { drainOutbox } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { realTrainingOutbox } from '@/features/training/data/send';
import { trainingSource } from '@/features/training/data/source';
import { installTraining } from '@/features/training/install';

import { signedInApp } from '../signedInApp';
import { CARDEVA_COURSE } from './cardevaCourse';
import { itemId, lessonsOf } from './course';

let server: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(async () => {
  server = await signedInApp(1003);
  const now = Date.now();
  writeGrace({ until: now + DAY_MS, lenMs: DAY_MS, maxServerTime: now });
  setGraceSessionKind('card');
});
// Session kind and sync store outlive a test, so they are put back before the next one.
afterEach(async () => {
  setGraceSessionKind('legacy');
  useSyncStore.setState(useSyncStore.getInitialState());
  await server.stop();
});

/**
 * The types of the writes in the order of arrival, without their prefix.
 */
const arrived = () => server.controls.writes().map(({ type }) => type.replace('training.', ''));

test('the finish waits for an answer that has to be tried again, and then the screens read anew', async () => {
  installTraining();
  const lesson = lessonsOf(CARDEVA_COURSE)[2]!;
  const send = (type: string, payload: object, dependsOn: string[] = []) =>
    realTrainingOutbox.enqueue({ type: `training.${type}`, payload, dependsOn });
  const start = send('attempt_start', { lesson_id: lesson.id });
  const attempt = { attempt_id: start.client_uuid };
  for (const at of [0, 1])
    send('answer', { ...attempt, item_id: itemId(lesson, at), answer: lesson.questions[at]!.right }, [start.id]);
  // Names only the start as a dependency and not the answers, so its wait for them has to come
  // from the outbox itself.
  send('attempt_finish', { ...attempt, time_spent_sec: 60 }, [start.id]);

  // `skip: 1` lets the start through, and the next request, with the first answer, gets the 503.
  server.controls.fail({ path: '/mutations', status: 503, skip: 1 });
  await drainOutbox();
  expect(arrived()).toEqual(['attempt_start']);

  // Taken before the second drain, so that a higher number afterwards shows that the finished sync
  // made the screens' data stale.
  const before = trainingSource.generation();
  // its wait is over
  for (const { id } of listOutbox('pending')) updateOutboxFields(id, { attempt_count: 0 });
  await drainOutbox();
  expect(arrived()).toEqual(['attempt_start', 'answer', 'answer', 'attempt_finish']);
  expect(trainingSource.generation()).toBeGreaterThan(before);
});

test.each([
  ['board', 'board'],
  ['assign', 'unassign'],
] as const)('while "%s" has to be tried again, a later "%s" waits', async (...types) => {
  installTraining();
  for (const type of types) realTrainingOutbox.enqueue({ type: `training.${type}`, payload: {} });
  server.controls.fail({ path: '/mutations', status: 503 });
  await drainOutbox();
  // Both are still there: the first because it failed, the second because it was held back and not
  // sent past it.
  expect(listOutbox('pending').length).toBe(2);
});
