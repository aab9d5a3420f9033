/*
 * Checks how a lesson run turns a start, answers, a skip and a finish into queue rows, and what it
 * makes of the reply. `fakeOutbox` records the rows and the discarded ids and lets each send end
 * in the way a test asks for.
 */
import { expect, test } from 'vitest';

import type { Settled } from '@/core/feature/settle';

import type { TrainingOutbox } from '../../data/send';
import { createLessonRun, isUnsupportedClient } from './lessonRun';

type Row = Parameters<TrainingOutbox['enqueue']>[0];

/** A queue whose rows end as `ends` says. */
function fakeOutbox(ends: Settled = { kind: 'queued' }) {
  const rows: Row[] = [];
  const discarded: string[] = [];
  // `push` returns the new length, so the first row is `row1` with `uuid1`, and the numbers below
  // follow the order of enqueueing.
  const outbox = {
    enqueue: (row: Row) => ({ id: `row${rows.push(row)}`, client_uuid: `uuid${rows.length}` }),
    discard: (id: string) => void discarded.push(id),
    settle: async () => ends,
  } as unknown as TrainingOutbox;
  return { rows, discarded, run: createLessonRun(outbox, { now: () => 0 }) };
}
const refused = (fields: { field: string; code: string }[]): Settled => ({
  kind: 'refused',
  code: 'invalid',
  fields,
  details: {},
});

test('all that follows a start belongs to it, and a second start begins anew', async () => {
  const { run, rows } = fakeOutbox();
  // An answer before a start leaves no row behind, so the list below begins with the start.
  expect(await run.answer('q', { value: true }, 1)).toMatchObject({ kind: 'failed', code: 'no_attempt' });
  run.start('lesson');
  expect(await run.answer('q', { value: true }, 1234.5)).toEqual({ kind: 'queued' });
  run.skip('odd');
  run.start('lesson');
  // A negative time is sent as 0, and 1234.5 ms above as 1235.
  await run.finish(-3);
  const at = '1970-01-01T00:00:00.000Z';
  const attempt = { attempt_id: 'uuid1', answered_at_client: at };
  expect(rows.map(({ payload, dependsOn = [] }) => [dependsOn, payload])).toEqual([
    [[], { lesson_id: 'lesson', started_at_client: at }],
    [['row1'], { ...attempt, item_id: 'q', answer: { value: true }, time_ms: 1235 }],
    [['row1'], { ...attempt, item_id: 'odd', answer: { skipped: 'unsupported' }, time_ms: 0 }],
    [[], { lesson_id: 'lesson', started_at_client: at }],
    [['row4'], { attempt_id: 'uuid4', time_spent_sec: 0 }],
  ]);
});

test('a refused or unreadable end is taken out of the queue, and says when the app is too old', async () => {
  const old = fakeOutbox(refused([{ field: 'lesson', code: 'unsupported_client' }]));
  old.run.start('lesson');
  expect(isUnsupportedClient(await old.run.finish(60))).toBe(true);
  // `row1` is the start and stays; the refused finish is `row2`.
  expect(old.discarded).toEqual(['row2']);

  // The send itself succeeds here, but its data is no answer result, which counts as a failure.
  const odd = fakeOutbox({ kind: 'done', id: null, data: 'fine' });
  odd.run.start('lesson');
  expect(await odd.run.answer('q', { value: true }, 1)).toMatchObject({ kind: 'failed', code: 'bad_reply' });
});
