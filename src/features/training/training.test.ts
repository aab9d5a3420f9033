/*
 * Tests the plain functions around training: rights, lesson parsing, addresses, the board switch,
 * the tile and error words. Nothing is drawn and no server is asked; each test feeds small raw
 * values and compares the result. The context is fixed at 5 March 2026 in English, so dates in the
 * texts are stable.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { managerErrorKey } from './data/actions';
import { intactPackage, parsePackage } from './data/lessonPackage';
import { AnswerResultSchema } from './data/results';
import { parseTrainingBootstrap, trainingServed } from './data/served';
import { coursesPath, lessonPath, trainingRefPath } from './links';
import { newerChoice } from './useTrainingBoardSwitch';
import { trainingTileMeta } from './useTrainingHub';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-03-05T09:00:00Z'), 'en');
const words = (en: string) => ({ ar: '', en });

test('rights need the area itself, and a change also the type that carries it', () => {
  // Builds a bootstrap answer from short names and returns the names of the rights that came out
  // true, in the order `trainingServed` lists them.
  const rights = (capabilities: string[], mutations: string[], streak?: boolean) => {
    const served = trainingServed(
      parseTrainingBootstrap({
        served_capabilities: capabilities.map((name) => `training.${name}`),
        supported_mutations: mutations.map((name) => `training.${name}`),
        notification_prefs: { training_streak: streak },
      }),
    );
    return Object.entries(served).flatMap(([name, has]) => (has ? [name] : []));
  };
  // The streak preference is false and still gives `streakPref`: what counts is that the server
  // sent the setting, not its value. 'play' is missing because none of the attempt changes is
  // supported.
  expect(rights(['learn', 'team', 'assign'], ['assign'], false)).toEqual(['learn', 'team', 'assign', 'streakPref']);
  expect(rights(['learn'], ['attempt_start', 'answer', 'attempt_finish'])).toEqual(['learn', 'play']);
  // Without 'learn', neither the supported board change nor the streak setting gives a right, and
  // 'team' and 'overview' do not count alone.
  expect(rights(['team', 'overview'], ['board'], true)).toEqual([]);
});

test('a lesson keeps what can be shown, and knows what this version cannot ask', () => {
  const option = (id: string) => ({ id, text: words(id) });
  // Each item has one thing to check, and its id mostly tells which. In 'one-left' the second
  // choice has no id, so a single usable choice remains, too few for a question.
  const body = {
    lesson_id: 'l',
    content_sha256: 'x',
    items: [
      { id: 'no-text', type: 'card_text', body: {} },
      { id: 'card', type: 'card_html', body: { text: words('t'), html_url: 'http://open.example' } },
      { id: 'newer', type: 'card_ar', body: { text: words('t') } },
      { id: 'one-left', type: 'mcq', body: { choices: [option('a'), { text: words('b') }] } },
      { id: 'mcq', type: 'mcq', body: { choices: [option('a'), option('b')], select: 'any' } },
      { id: 'hotspot', type: 'hotspot' },
    ],
  };
  const parsed = parsePackage(body);
  // The hotspot stays although it cannot be asked, so that the lesson knows of it; cards without
  // text or of an unknown type are dropped.
  expect(parsed?.items.map(({ id }) => id)).toEqual(['card', 'mcq', 'hotspot']);
  // The page address is dropped because it is plain http, and the unknown `select` value falls
  // back to 'one'.
  expect(parsed?.items).toMatchObject([{ htmlUrl: null }, { select: 'one' }, { kind: 'unknown_question' }]);
  // A package is refused if it belongs to another lesson or has an empty hash.
  expect([intactPackage(body, 'other'), intactPackage({ ...body, content_sha256: '' }, 'l')]).toEqual([null, null]);
  expect(AnswerResultSchema.parse({ correct: true })).toMatchObject({
    correct: true,
    points: null,
    right_answer: null,
  });
});

test('addresses leave out what is usual, and a reference without an id leads to the start', () => {
  expect(coursesPath({ tab: 'todo' })).toBe('/training/courses');
  expect(coursesPath({ tab: 'done', tag: 'x y' })).toBe('/training/courses?tab=done&tag=x%20y');
  // The slash inside the id is encoded; otherwise it would split into two path parts.
  expect(lessonPath('a/b', 'c')).toBe('/training/lesson/a%2Fb?course_id=c');
  expect(['training_course:c', 'training_course:', null].map((ref) => trainingRefPath(ref, true))).toEqual([
    '/training/course/c',
    '/training',
    '/training',
  ]);
});

test('the newest choice for the board wins over an older answer', () => {
  // Only the fields that `newerChoice` needs are filled, hence the cast.
  const row = (visible: boolean, status: string, at: string) =>
    ({ entity: 'training.board', status, updated_at: at, payload: { body: { visible } } }) as unknown as OutboxRow;
  const [before, after] = ['2026-03-05T08:00:00.000Z', '2026-03-05T10:00:00.000Z'];
  const read = '2026-03-05T09:00:00.000Z';
  // Taken by the server an hour after the answer came, so that answer cannot contain it yet.
  expect(newerChoice([row(false, 'done', after)], read)).toBe(false);
  // Taken before the answer came, so the answer already speaks for it and no override is needed.
  expect(newerChoice([row(false, 'done', before)], read)).toBeNull();
  // A waiting choice counts even if it is older than the answer, while a failed one does not count
  // even if it is the newest.
  expect(newerChoice([row(false, 'pending', before), row(true, 'failed', after)], read)).toBe(false);
});

test('the tile counts the courses with a day, and a refusal is told in the manager’s words', () => {
  // The entry without a day is not counted, which leaves 2. The days are out of order, and the
  // earliest is named although it has passed.
  const home = { assigned: [{ due_on: '2026-03-09' }, {}, { due_on: '2026-02-28' }] };
  expect(trainingTileMeta(ctx, home)).toBe('2 courses due, next 28 February');
  expect(trainingTileMeta(ctx, null)).toBeNull();
  const due = { field: 'due_on', code: 'invalid' };
  // The problem with the people is told first, though the due day comes first in the list.
  expect(managerErrorKey([due, { field: 'employee_ids', code: 'not_allowed' }])).toBe('training.error_not_in_team');
  expect(managerErrorKey([due])).toBe('training.error_due_out_of_range');
});
