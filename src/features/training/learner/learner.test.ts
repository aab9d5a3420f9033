/*
 * Runs server-shaped bodies through the real parsers and view-models of the learner's screens and
 * compares the resulting rows. Nothing is rendered or requested: a small builder makes a course
 * from a list of lesson states, and the lists are boiled down to short strings, so that order,
 * grouping and what can be opened show up in one comparison. The clock is fixed and the language
 * is English, which the expected texts and dates depend on.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { parseCertificate, parseCourse, parseCourses } from '../data/courses';
import { finishedLessons } from '../data/useFinishedLessons';
import { lessonPosition, lessonTheme } from '../kit/theme';
import { certificateVM } from './model/certificateVM';
import { coursesItems, coursesQuery } from './model/coursesVM';
import { pathItems } from './model/pathVM';
import { byUrgency } from './model/urgency';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-03-05T09:00:00Z'), 'en');
const words = (en: string) => ({ ar: '', en });

const lesson = (id: string, state: string) => ({ lesson_id: id, lesson_key: id, title: words(id), state });
const BLUE = { from: '#000001', to: '#000002', deep: '#000003' };
/**
 * The first two states fill the first unit and the rest the second, with the position as lesson
 * id: three states give 0 and 1, then 2. The awkward parts are deliberate test input:
 * `constructor` is a name that plain objects inherit, so a careless lookup of its theme would find
 * something, `bad` has no usable colour, and `gone` is not a lesson of the course.
 */
const course = (...states: string[]) =>
  parseCourse({
    course_id: 'c',
    title: words('Course'),
    settings: {
      certificate: true,
      theme: BLUE,
      unit_themes: { second: { ...BLUE, to: '#AAAAAA' }, bad: { to: 'red' } },
    },
    units: [
      {
        unit_key: 'constructor',
        title: words('First'),
        lessons: states.slice(0, 2).map((state, at) => lesson(`${at}`, state)),
      },
      { unit_key: 'second', lessons: states.slice(2).map((state, at) => lesson(`${at + 2}`, state)) },
    ],
    weakest_lessons: ['2', 'gone', '0'],
  });

test('a lesson has the colours of its unit, and its place in the whole course', () => {
  const parsed = course('done', 'done', 'next');
  // Lesson 0 sits in a unit without a theme and takes the course's colours, lesson 2 has those of
  // `second`, and an unknown id finds no unit and falls back to the course as well.
  expect(['0', '2', 'none'].map((id) => lessonTheme(parsed, id)?.to)).toEqual(['#000002', '#AAAAAA', '#000002']);
  expect(lessonPosition(parsed, '1')).toMatchObject({ n: 2, total: 3, next: '2' });
  expect([lessonPosition(parsed, 'none'), lessonTheme(parseCourse({}), '0')]).toEqual([null, null]);
});

test('once all is played, the weakest lessons are opened from the top alone', () => {
  const path = (...states: string[]) =>
    pathItems(ctx, {
      course: { state: 'ready', body: course(...states)! },
      assignment: null,
      play: true,
      finished: new Set(),
    }).map((item) =>
      item.type === 'lesson' ? `${item.key}${item.vm.target ? ' opens' : ''}${item.vm.weak ? ' weak' : ''}` : item.key,
    );
  // The weakest lessons keep the order they were served in, and `gone` is dropped. In their own
  // units 0 and 2 are only marked as weak, without a target, while lesson 1 is not among the
  // weakest and so opens from its unit. A lesson in state `updated` counts as played here.
  expect(path('done', 'updated', 'done')).toEqual([
    'head',
    'replay',
    'w:2 opens',
    'w:0 opens',
    'u:constructor',
    'l:0 weak',
    'l:1 opens',
    'u:second',
    'l:2 weak',
    'cert',
  ]);
  // One lesson is still to be played, so there is no replay block and no weak mark; the locked
  // lesson has no target.
  expect(path('done', 'next', 'locked')).toEqual([
    'head',
    'u:constructor',
    'l:0 opens',
    'l:1 opens',
    'u:second',
    'l:2',
    'cert',
  ]);
});

test('a lesson that was finished without a network is not offered as a new one', () => {
  const row = (type: string, uuid: string, body: object, status: OutboxRow['status'] = 'pending') =>
    ({
      entity: `training.${type}`,
      client_uuid: uuid,
      payload: { body },
      status,
      updated_at: '2026-03-05',
    }) as OutboxRow;
  // A finish names only its attempt, so the lesson has to be found through the start with that
  // uuid: `b` points to `a`, which holds lesson 1. Lesson 2 was started but has no finish, so it
  // stays out of the set.
  const rows = [
    row('attempt_start', 'a', { lesson_id: '1' }, 'done'),
    row('attempt_finish', 'b', { attempt_id: 'a' }),
    row('attempt_start', 'c', { lesson_id: '2' }),
  ];
  const finished = finishedLessons(rows, '2026-03-01');
  expect([...finished]).toEqual(['1']);
  const body = course('done', 'next', 'available')!;
  const items = pathItems(ctx, { course: { state: 'ready', body }, assignment: null, play: true, finished });
  // The course still says `next` for lesson 1, but the outbox outweighs it: no button, only the
  // hint. Lesson 2 keeps its Start.
  expect(items.flatMap((item) => (item.type === 'lesson' ? [[item.vm.cta, item.vm.hint]] : []))).toEqual([
    [null, null],
    [null, 'Finished, the result is still to come'],
    ['Start', null],
  ]);
});

test('the most urgent course comes first, and rows beside a picture close their card', () => {
  const row = (id: string, due: string | null, overdue = false) => ({ id, due_on: due, overdue });
  const rows = [row('none', null), row('late', null, true), row('soon', '2026-03-09'), row('was', '2026-03-01', true)];
  // Overdue rows lead, the dated one before the one without a date; then comes the nearest due
  // date, and a row with neither is last.
  expect(byUrgency(rows).map(({ id }) => id)).toEqual(['was', 'late', 'soon', 'none']);

  const body = parseCourses({
    items: ['a', 'b', 'c', 'd'].map((id) => ({ course_id: id, title: words(id), cover_url: id === 'c' ? 'x' : null })),
  });
  const items = coursesItems(ctx, { tab: 'explore', list: { state: 'ready', body: body! } });
  const ends = items.flatMap((item) =>
    'vm' in item ? `${item.first ? '[' : ''}${item.vm.key}${item.last ? ']' : ''}` : [],
  );
  // Only `c` has a picture, so it stands alone, closes the card of `a` and `b`, and makes `d` open
  // a new one.
  expect(ends).toEqual(['[a', 'b]', '[c]', '[d]']);
  expect(parseCourses({})).toBeNull();
  expect(coursesQuery(['done', 'done'], 'none')).toEqual({ tab: 'todo', tag: null });
});

test('the paper of a certificate is offered once it is issued, and where documents are open', () => {
  const paper = (status: string, documents: boolean) =>
    certificateVM(ctx, parseCertificate({ status, document_id: 'd' })!, { documents }).pdf?.target;
  expect([paper('issued', true), paper('issued', false), paper('draft', true)]).toEqual([
    '/documents/d',
    undefined,
    undefined,
  ]);
});
