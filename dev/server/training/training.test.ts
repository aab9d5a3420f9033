import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { parseCertificate, parseCourse, parseCourses } from '../../../src/features/training/data/courses';
import { parseHome } from '../../../src/features/training/data/home';
import { parsePackage } from '../../../src/features/training/data/lessonPackage';
import { parseOverviewCourses, parseOverviewTeams } from '../../../src/features/training/data/overview';
import { parseJourney, parseTeam } from '../../../src/features/training/data/team';
import type { Json } from '../area';
import { type Server, startServer } from '../createServer';
import { idOf } from '../people';
import { testPhone } from '../testPhone';
import { CARDEVA_COURSE } from './cardevaCourse';
import { itemId, lessonsOf } from './course';

let server: Server;
beforeAll(async () => void (server = await startServer()));
beforeEach(() => void server.controls.reset());
afterAll(() => server.close());

const as = (employee: number) => testPhone(server, employee);
const get = async (employee: number, path: string) => (await as(employee).ask('GET', `/training${path}`)).body;
const lesson = lessonsOf(CARDEVA_COURSE)[2]!;

/** Sara begins the last lesson of Cardeva. */
async function begin() {
  const phone = as(1003);
  const { id } = (await phone.change('training.attempt_start', { lesson_id: lesson.id })).body.result;
  return {
    async answer(at: number, answer: Json) {
      const payload = { attempt_id: id, item_id: itemId(lesson, at), answer };
      return (await phone.change('training.answer', payload)).body.result.data as Json;
    },
    async finish() {
      return (await phone.change('training.attempt_finish', { attempt_id: id, time_spent_sec: 90 })).body.result
        .data as Json;
    },
  };
}

test('the last lesson passes the course and brings a certificate', async () => {
  const before = parseCourse(await get(1003, '/courses/cardeva'));
  expect(before?.units.flatMap((unit) => unit.lessons.map(({ state }) => state))).toEqual(['done', 'done', 'next']);
  const pkg = parsePackage(await get(1003, `/lessons/${lesson.id}/package`));
  expect(pkg?.items.map(({ kind }) => kind)).toEqual([
    'card',
    'card',
    'card',
    'mcq',
    'true_false',
    'match_pairs',
    'order_steps',
    'unknown_question',
    'scenario',
  ]);

  const attempt = await begin();
  for (const [at, { right, type }] of lesson.questions.entries())
    await attempt.answer(at, type === 'hotspot' ? { skipped: 'unsupported' } : right);
  expect(await attempt.answer(0, {})).toMatchObject({ correct: true, points: 10, duplicate: true });
  const end = await attempt.finish();
  expect(end).toMatchObject({ correct: 5, questions: 5, points_awarded: [{ points: 50 }, { points: 20 }] });

  const { id } = (end['course'] as { certificate: { id: string } }).certificate;
  const paper = parseCertificate(await get(1003, `/certificates/${id}`));
  expect(paper).toMatchObject({ status: 'issued', course_title: { en: 'Cardeva from A to Z' } });
  expect((await as(1003).ask('GET', `/files/${paper?.document_id}/url`)).status).toBe(200);
  expect((await as(1007).ask('GET', `/training/certificates/${id}`)).status).toBe(404);
  const done = parseCourses(await get(1003, '/courses?tab=done'));
  expect(done?.items.map(({ course_id: course }) => course)).toEqual(['cardeva', 'gastera']);
});

test('without tries the attempt goes on for a phone that could not know, and counts nothing', async () => {
  const attempt = await begin();
  const wrong = [await attempt.answer(0, {}), await attempt.answer(1, {}), await attempt.answer(2, {})];
  expect(wrong.map((each) => each['tries_left'])).toEqual([2, 1, 0]);
  expect(await attempt.answer(3, lesson.questions[3]!.right)).toMatchObject({
    attempt_status: 'out_of_tries',
    points: 0,
  });
  expect(await attempt.finish()).toMatchObject({ status: 'out_of_tries' });
  expect((await as(1007).change('training.attempt_start', { lesson_id: lesson.id })).body.details).toEqual({
    fields: [{ field: 'lesson', code: 'locked' }],
  });
});

test('the home, Today and the course agree, and who is hidden is missing on the others’ board', async () => {
  const home = parseHome(await get(1003, '/home'));
  expect(home?.assigned.map(({ course_id, overdue, progress_pct }) => [course_id, overdue, progress_pct])).toEqual([
    ['cardeva', true, 67],
    ['safety', false, 38],
  ]);
  expect(home).toMatchObject({ streak: { current: 3 }, continue: { lesson_id: lesson.id, unit_no: 2, lesson_no: 1 } });
  const { today } = (await as(1003).ask('GET', '/bootstrap')).body as unknown as { today: { needs_you: Json[] } };
  expect(today.needs_you.find(({ kind }) => kind === 'training')).toMatchObject({
    entity_ref: 'training_course:safety',
    done: 3,
    total: 8,
  });
  const onBoard = async () =>
    parseHome(await get(1007, '/home'))?.team_board?.rows.some((row) => row.employee_id === idOf(1003));
  expect(await onBoard()).toBe(true);
  await as(1003).change('training.board', { visible: false });
  expect(await onBoard()).toBe(false);
});

test('a manager assigns, sees and reminds the own people only', async () => {
  const omar = as(1002);
  const assign = async (employee: number, due: string) =>
    (await omar.change('training.assign', { course_id: 'campaigns', employee_ids: [idOf(employee)], due_on: due }))
      .body;
  const [soon, never] = [new Date(Date.now() + 864e5).toISOString().slice(0, 10), '2001-01-01'];
  expect((await assign(1062, never)).details['fields']).toEqual([
    { field: 'employee_ids', code: 'not_allowed' },
    { field: 'due_on', code: 'out_of_range' },
  ]);
  expect([await assign(1007, soon), await assign(1007, soon)].map(({ result }) => result.data)).toEqual([
    { assigned: 1 },
    { assigned: 0 },
  ]);
  const board = parseTeam(await get(1002, '/team'));
  const ali = board?.people.find(({ employee }) => employee.employee_id === idOf(1007));
  const given = ali?.assignments.find(({ course_id: course }) => course === 'campaigns');
  expect(given).toMatchObject({ assigned_by_me: true, status: 'active' });
  expect(board?.courses.find(({ course_id: course }) => course === 'campaigns')).toMatchObject({
    assigned: 1,
    done: 0,
  });

  expect(parseJourney(await get(1002, `/team/${idOf(1007)}`))).toMatchObject({
    stopped: true,
    days_since_learning: 12,
  });
  await omar.change('training.nudge', { employee_id: idOf(1007) });
  const after = parseJourney(await get(1002, `/team/${idOf(1007)}`));
  expect(after?.nudge).toEqual({ sent_today: true, can_send: false });
  const refused = await Promise.all([
    as(1025).change('training.nudge', { employee_id: idOf(1045) }),
    as(1001).change('training.unassign', { assignment_id: given?.assignment_id }),
    as(1003).ask('GET', '/training/team'),
    as(1050).ask('GET', '/training/home'),
  ]);
  expect(refused.map(({ status }) => status)).toEqual([403, 403, 403, 404]);
});

test('the company’s overview equals the managers’ boards and comes in pages', async () => {
  const [teams, layla] = [
    parseOverviewTeams(await get(1000, '/overview')),
    parseTeam(await get(1001, '/team?team=karkh')),
  ];
  expect(teams?.teams.map(({ team_key: key }) => key).toSorted()).toEqual(['basra', 'karkh', 'rusafa']);
  expect(layla?.people.length).toBe(4);
  await as(1000).ask('POST', '/__control/training/people', { count: 47 });
  const pages = [];
  for (let cursor: string | null | undefined = ''; cursor !== null && cursor !== undefined;) {
    const page = parseOverviewTeams(await get(1000, `/overview?tab=teams&limit=20&cursor=${cursor}`));
    pages.push(...(page?.not_started ?? []));
    cursor = page?.next_cursor;
  }
  const keys = pages.map(({ employee, course_id: course }) => `${employee.employee_id}/${course}`);
  expect(new Set(keys).size).toBe(keys.length);
  expect(keys.length).toBeGreaterThan(47);
  expect(parseOverviewCourses(await get(1030, '/overview?tab=courses'))?.courses[0]).toMatchObject({
    course_id: 'safety',
  });
});
