/*
 * Runs the app's purchasing reads and writes against the sample server and checks both ends: what
 * the app keeps and shows, and what the server's desk holds. A test signs a member in, loads the
 * purchasing home, makes chosen paths fail through app.controls, and then acts. The failures are
 * the point of most tests: slow, refused or lost answers must not lose, repeat or misplace a
 * change.
 */
import { afterEach, expect, test } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { loadApproval } from '@/features/purchasing/approvals/loadApproval';
import { refusalOf } from '@/features/purchasing/data/failure';
import { refreshPoHome } from '@/features/purchasing/data/homeSync';
import { TASKS_KEY, TODAY_KEY } from '@/features/purchasing/data/keptReads';
import { UPLOAD_MAX_BYTES } from '@/features/purchasing/data/poApi';
import { poWrites } from '@/features/purchasing/data/poWrites';
import { poSession } from '@/features/purchasing/data/session';
import { approvalButtons, decisionBody } from '@/features/purchasing/model/approvals';
import { letterSender } from '@/features/purchasing/permits/letterSender';
import { loadTasks } from '@/features/purchasing/reads/lists';
import { loadToday } from '@/features/purchasing/reads/loadToday';
import { markDone } from '@/features/purchasing/tasks/markDone';

import { filesOf } from '../core/files';
import { personOf } from '../people';
import { signedInApp } from '../signedInApp';
import { deskOf } from './desk';
import { BASIM, memberOf, ZAID } from './members';

/**
 * Shared so that afterEach can stop it; a test must sign in before anything else, or the app of
 * the test before is stopped again.
 */
let app: Awaited<ReturnType<typeof signedInApp>>;
afterEach(() => app.stop());

/**
 * The home must be refreshed before the session is read, since `home` exists only in the linked
 * state. The throw also narrows the type for the return.
 */
async function asZaid() {
  app = await signedInApp(ZAID);
  await refreshPoHome();
  const { cache, memo } = poSession().state();
  if (cache?.state !== 'linked') throw new Error('not linked');
  return { home: cache.home, memo, desk: deskOf(app.state) };
}

// The last column is what the server's task must record: both changes in order when "done" is
// slow, and none when it is refused. In both cases the task ends open.
test.each([
  ['slow', { delayMs: 80 }, ['open -> done', 'done -> open']],
  ['refused', { status: 500 }, []],
])('an undo never overtakes a %s "done"', async (_, fault, changes) => {
  const { memo, desk } = await asZaid();
  // Fills the kept list that `shown` looks in; without it there is no value to find the task in.
  await memo.read(TASKS_KEY, loadTasks);
  const shown = () =>
    memo.get<Awaited<ReturnType<typeof loadTasks>>>(TASKS_KEY).value!.mine.find(({ id }) => id === 't-quote')!;
  app.controls.fail({ path: '/po/work-tasks/t-quote/status', ...fault });
  // Not awaited: the task must show as done at once, while the request is still out.
  const { undo } = markDone(shown(), createSender());
  expect(shown().status).toBe('done');
  await undo();
  const { status, events } = desk.tasks.find(({ id }) => id === 't-quote')!;
  // The first event was there before the test's changes, so it is cut off.
  expect([shown().status, status, events.slice(1).map(({ text }) => text)]).toEqual(['open', 'open', changes]);
});

test('without the endpoint Today is built from the older lists; with no answer at all it fails, and an approval is not gone', async () => {
  const { home, desk } = await asZaid();
  const served = await loadToday(home);
  // Makes the server stop offering Today, so the next load has to build it; its three counts must
  // equal the served ones.
  desk.servesToday = false;
  const built = await loadToday(home);
  expect([built.late, built.not_updating, built.with_zoren]).toEqual([
    served.late,
    served.not_updating,
    served.with_zoren,
  ]);
  // Null means that the approval does not exist. The 500 below must reject instead, or a server
  // failure would look like a vanished approval.
  expect(await loadApproval('nothing')).toBeNull();

  for (const path of ['/po/work-tasks', '/po/approvals']) app.controls.fail({ path, status: 500, times: 9 });
  await expect(loadToday(home)).rejects.toMatchObject({ status: 500 });
  await expect(loadApproval('ap-t-pay-pay_1')).rejects.toMatchObject({ status: 500 });
});

test('a Today that is refused together with its older lists leaves the phone', async () => {
  const { home, memo } = await asZaid();
  async function today() {
    await memo.read(TODAY_KEY, () => loadToday(home));
    return memo.get(TODAY_KEY).value;
  }
  expect(await today()).toBeDefined();
  // The older lists are refused too, because loadToday could otherwise build Today from them.
  for (const path of ['/po/today', '/po/work-tasks', '/po/approvals', '/po/orders'])
    app.controls.fail({ path, status: 403, body: { error: 'forbidden' }, times: 0 });
  // The value kept by the first read must be gone, not shown as stale data.
  expect(await today()).toBeUndefined();
});

test('a payment whose answer was lost is decided once, with its bank and currency', async () => {
  app = await signedInApp(BASIM);
  await refreshPoHome();
  const { memo } = poSession().state();
  const { approval } = (await loadApproval('ap-t-pay-pay_1'))!;
  const form = { note: '', bankId: 'bank-2', currency: 'USD' };
  // The form is complete in both cases, so can_decide alone makes the difference.
  const mayApprove = (can_decide: boolean) => approvalButtons({ ...approval, can_decide }, form).approve;
  expect([mayApprove(approval.can_decide), mayApprove(false)]).toEqual([true, false]);

  // Each call makes a new sender, so the repeat cannot lean on what the first one remembers.
  const decide = () => createSender()(poWrites.decide(approval.id, decisionBody(approval, 'approve', form)));
  const before = memo.writes();
  // The server carries out the decision but answers 504, so the app can only call it unsure.
  app.controls.fail({ path: `/po/approvals/${approval.id}/decide`, status: 504, applied: true });
  expect([(await decide()).kind, memo.writes() - before]).toEqual(['unsure', 1]);
  // The repeat meets an approval already decided and is refused; bank and currency below therefore
  // come from the first try.
  const repeated = await decide();
  expect(repeated.kind === 'refused' && refusalOf(repeated.failure)).toEqual({ key: 'po.no_decided' });
  expect(deskOf(app.state).approvals.find(({ id }) => id === approval.id)).toMatchObject({
    status: 'approved',
    bank: 'bank-2',
    currency: 'USD',
  });
});

test('a file arrives as it is, under its Arabic name; one byte too many is not sent', async () => {
  const { desk } = await asZaid();
  const target = { entityType: 'po', entityId: 'po-sea' } as const;
  // The byte 255 is not valid in UTF-8, so a body handled as text would not come back equal. The
  // quotes in the name arrive as underscores.
  const file = { name: 'بوليصة "1".pdf', mime: 'application/pdf', bytes: Uint8Array.of(13, 10, 45, 45, 0, 255) };
  const send = createSender();
  await send(poWrites.upload(target, file, 'bill_of_lading'));
  const huge = await send(poWrites.upload(target, { ...file, bytes: new Uint8Array(UPLOAD_MAX_BYTES + 1) }, 'other'));
  expect(huge).toMatchObject({ kind: 'refused', failure: { status: 413 } });
  // The last document is still the small file, which shows that the huge one was not filed after
  // it.
  const { id, name } = desk.documents.at(-1)!;
  expect([name, filesOf(app.state).get(id)?.bytes]).toEqual(['بوليصة _1_.pdf', Buffer.from(file.bytes)]);
  // Set because the upload was a bill of lading, which the server answers with shipment_tracking.
  expect(poSession().state().trackingAt).toBeGreaterThan(0);
});

test('a letter whose file failed stays one task, and another letter gets its own', async () => {
  const { desk } = await asZaid();
  const file = { name: 'letter.pdf', mime: 'application/pdf', bytes: Uint8Array.of(1) };
  // One letter and one sender serve the whole test, so what they remember from a failed upload
  // carries over to the next call.
  const [letter, sender] = [letterSender(), createSender()];
  const send = async (note: string) => (await letter.deliver({ title: 'Letter', note, file }, sender))?.kind;
  for (const note of ['Gastera', 'Dermalin']) {
    app.controls.fail({ path: '/po/documents/upload', status: 500 });
    expect(await send(note)).toBe('unsure');
    // Only Gastera is tried again, and its file joins the task already made. Dermalin's task stays
    // without a file, and Cardeva must not take it over: hence 1, 0, 1.
    if (note === 'Gastera') expect(await send(note)).toBe('done');
  }
  expect(await send('Cardeva')).toBe('done');
  const letters = desk.tasks.filter(({ title }) => title === 'Letter');
  const files = letters.map(({ id }) => desk.documents.filter(({ entityId }) => entityId === id).length);
  expect([letters.map(({ details }) => details), files]).toEqual([
    ['Gastera', 'Dermalin', 'Cardeva'],
    [1, 0, 1],
  ]);
});

test('after a lost answer and a closed sheet, another letter joins no task that has one', async () => {
  const { desk } = await asZaid();
  const letter = letterSender();
  const send = async (name: string, sender: ReturnType<typeof createSender>) => {
    const file = { name, mime: 'application/pdf', bytes: Uint8Array.of(1) };
    return (await letter.deliver({ title: 'Letter', note: '', file }, sender))?.kind;
  };
  // The upload reaches the server and only its answer is lost, so the first task already has its
  // file.
  app.controls.fail({ path: '/po/documents/upload', drop: 'after' });
  expect(await send('one.pdf', createSender())).toBe('unsure');
  // A new sender stands for the reopened sheet, while `letter` still remembers the first task. The
  // first send of two.pdf reports the earlier letter, and the second makes a task of its own.
  const reopened = createSender();
  expect([await send('two.pdf', reopened), await send('two.pdf', reopened)]).toEqual(['earlier', 'done']);
  const letters = desk.tasks.filter(({ title }) => title === 'Letter');
  expect(letters.map(({ id }) => desk.documents.filter(({ entityId }) => entityId === id).length)).toEqual([1, 1]);
});

test('only "not linked" closes the area', async () => {
  await asZaid();
  // A plain 403 gives no reason about linking, so the area must stay open.
  app.controls.fail({ path: '/po/home', status: 403 });
  await refreshPoHome(true);
  expect(poSession().state().cache?.state).toBe('linked');
  memberOf(app.state, personOf(app.state, ZAID))!.linked = false;
  await refreshPoHome(true);
  expect(poSession().state().cache?.state).toBe('not_linked');
});
