/*
 * Checks the team features from outside, through requests that test phones send to one running
 * server. The server is started once and reset before each test, so the tests lean on the sample
 * data and not on one another. Answers are often read with the app's own parsers, which makes a
 * mismatch between server and app fail here too. Within a test the order of calls matters, since
 * later answers depend on what earlier ones stored.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { addDays, baghdadDay } from '../../../src/core/format/days';
import { parseReviewForm, parseReviewList } from '../../../src/features/team/reviews/data/parseReviews';
import { parseTeamRules } from '../../../src/features/team/rules/data/parseTeamRules';
import { parseStructure } from '../../../src/features/team/structure/data/parseStructure';
import { parseTasks } from '../../../src/features/team/tasks/data/parseTasks';
import { workdayFrom } from '../company/calendar';
import { type Server, startServer } from '../createServer';
import { GASTERA, KARKH, idOf } from '../people';
import { testPhone } from '../testPhone';

let server: Server;
beforeAll(async () => void (server = await startServer()));
beforeEach(() => void server.controls.reset());
afterAll(() => server.close());

const as = (employee: number) => testPhone(server, employee);
const get = async (employee: number, path: string) => (await as(employee).ask('GET', path)).body;
/**
 * Days count from the real current day in Baghdad, so no test goes stale with a fixed date.
 */
const day = (shift: number) => workdayFrom(addDays(baghdadDay(Date.now()), shift));
const leave = (employee: number, on: string) =>
  as(employee).change('leave.create', { leave_type: 'annual', from: on, to: on });
/**
 * Sends a real leave and reads the first step of its route, so asking twice for one person takes
 * two leaves.
 */
async function approverOfLeave(employee: number, on: string): Promise<unknown> {
  const { data } = (await leave(employee, on)).body.result;
  return (data as { route: { approver_name: { en: string } }[] }).route[0]?.approver_name.en;
}

test('proof and the others’ reports are for those who manage the task', async () => {
  // The sample with three people is the one wanted: its first person, 1007, has reported with
  // files and waits for a decision.
  const given = parseTasks(await get(1002, '/tasks'))?.created.find(({ people }) => people.length === 3);
  const own = parseTasks(await get(1003, '/tasks'))?.assigned.find(({ id }) => id === given?.id);
  expect(own?.people.map(({ person }) => person.id)).toEqual([idOf(1003)]);
  const link = `/files/${given?.people[0]?.files[0]?.file_id}/url`;
  const answers = await Promise.all([1007, 1002, 1001, 1003, 1004].map((each) => as(each).ask('GET', link)));
  // The sender, the giver and the person above the giver can open the file. 1003 shares the task
  // but does not manage it, and gets the same 404 as 1004, who has no part in it.
  expect(answers.map(({ status }) => status)).toEqual([200, 200, 200, 404, 404]);
  const decision = { task_id: given?.id, employee_id: idOf(1007), approve: true };
  const decide = async (employee: number) => (await as(employee).change('task.decide', decision)).status;
  // The calls run one after the other. 1007 has a share but no right to decide, 1002 approves it,
  // and the second try meets a share that is no longer done.
  expect([await decide(1007), await decide(1002), await decide(1002)]).toEqual([403, 200, 409]);
});

test('the rules refuse a leave on a blocked day, and choose who decides a short one', async () => {
  // The label has to equal a stored one, as saveRules ignores rows with labels it does not know.
  const rule = { team_label: KARKH.ar, mode: 'person', person_id: idOf(1004) };
  await as(1001).ask('PUT', '/team-rules', { blocked_days: [day(40)] });
  await as(1001).ask('PUT', '/team-rules', { short_leave: [rule] });
  expect((await leave(1003, day(40))).body.details['fields']).toEqual([{ field: 'from', code: 'policy' }]);
  expect(await approverOfLeave(1003, day(50))).toBe('Zainab Abbas');
  // toMatchObject also compares the length of arrays, so exactly two entries are expected. The
  // later change comes first, and the empty object accepts whatever the older one holds.
  expect(parseTeamRules(await get(1000, '/team-rules'))).toMatchObject({
    kind: 'view',
    history: [{ area: 'short_leave' }, {}],
  });
});

test('a standin may set the country manager’s brand days, and nothing else', async () => {
  const brandDay = { brand_id: GASTERA.id, from: day(9), to: day(9), reason: 'مؤتمر', applies: 'team', people: [] };
  const forLayla = { ...brandDay, cm_id: idOf(1001) };
  // The array awaits its calls in order. The third is refused by saveRules before its body is
  // read, so 1002 is still the standin when the last call succeeds. The first and the last differ
  // just in cm_id, which names the country manager being stood in for.
  const answers = [
    await as(1002).ask('POST', '/team-rules/brand-days', brandDay),
    await as(1000).ask('POST', '/team-rules/brand-days', forLayla),
    await as(1002).ask('PUT', '/team-rules', { standin: null }),
    await as(1003).ask('GET', '/team-rules'),
    await as(1002).ask('POST', '/team-rules/brand-days/cancel', { id: 'bd-a' }),
    await as(1002).ask('POST', '/team-rules/brand-days', forLayla),
  ];
  expect(answers.map(({ status }) => status)).toEqual([403, 403, 403, 403, 422, 200]);
});

test('a move changes who gets the next leave, and can be undone for a quarter of an hour', async () => {
  async function move(employee: number, mode: string) {
    const asked = { employee_id: idOf(employee), manager_id: idOf(1004), mode };
    const body = parseStructure((await as(1001).ask('POST', '/team-rules/structure/move', asked)).body);
    // Returns the undo bound to this move's own batch. It has to be taken from this answer,
    // because the view offers the latest batch and the next move would replace it.
    return () => as(1001).ask('POST', '/team-rules/structure/undo', body?.kind === 'edit' && body.undo);
  }
  const undoAli = await move(1007, 'person');
  expect(await approverOfLeave(1007, day(40))).toBe('Zainab Abbas');
  // Moves the team of 1002 and undoes that at once. 1007 already sits under 1004, so this batch
  // does not touch that person and the first move stays intact.
  await (
    await move(1002, 'team')
  )();
  expect(await approverOfLeave(1003, day(40))).toBe('Omar Nasser');
  server.controls.setClock({ offsetMs: 16 * 60_000 });
  // Sixteen minutes are past the limit of fifteen. undo looks at whether the batch is intact
  // before it looks at the time, so this reason also shows that nothing else stood in the way.
  expect((await undoAli()).body.details).toEqual({ reason: 'undo_expired' });
});

test('a review is its reviewer’s alone, and is taken once', async () => {
  const path = `/review360/forms/${parseReviewList(await get(1003, '/review360'))?.items[0]?.assignment_id}`;
  const questions = parseReviewForm(await get(1003, path))?.questions ?? [];
  const body = { answers: Object.fromEntries(questions.map(({ key }) => [key, 4])), overall: 4 };
  const send = async (employee: number, sent: object) =>
    (await as(employee).ask('POST', `${path}/submit`, sent)).status;
  // Again in order: a complete form from the wrong person is not found, and one without answers is
  // refused but does not use the review up, since the full one after it is accepted. The repeat
  // then conflicts.
  expect([
    await send(1007, body),
    await send(1003, { overall: 4 }),
    await send(1003, body),
    await send(1003, body),
  ]).toEqual([404, 422, 200, 409]);
});
