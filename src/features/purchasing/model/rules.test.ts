/*
 * Checks the purchasing rules, many of them on small wire objects that go through the data readers
 * first, so that the parsing and the rule are tested together. The clock is one fixed instant,
 * passed to the rules as an argument, which keeps every expected day and count stable. The
 * interface texts are lent once before the tests, for the cases that compare wording.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { readHome } from '../data/account';
import { readApprovals } from '../data/approval';
import { poReason, refusalOf } from '../data/failure';
import { readLibrary } from '../data/file';
import { poEligible } from '../data/homeSync';
import { readOrderDetail } from '../data/order';
import { readPermitRows } from '../data/permit';
import { readMissingDates, readRegistrations } from '../data/registration';
import { readTask, readTaskDetail } from '../data/task';
import { readToday } from '../data/today';
import { approvalButtons, installmentOf } from './approvals';
import { fileRow, groupFiles, indexFiles, uploadName } from './files';
import { orderTimeline } from './orderStage';
import { issueAlert } from './orderWords';
import { brandBalances, permitCardVM, permitMath } from './permits';
import { regChainSteps, registrationRows } from './registration';
import { poTabs } from './rights';
import { arrivingThisWeek, datesChanged, shipRoute } from './shipRoute';
import { taskTimeline } from './taskEvents';
import { applyPatch, isApplied, revertPatch, type TaskPatch } from './taskPatch';
import { buildNewTaskBody, buildUpdateBody, happenedDate } from './tasks';
import { groupToday } from './today';

beforeAll(() => lendTexts());

// a Tuesday, half an hour after midnight in Baghdad
const NOW = Date.parse('2026-03-09T21:30:00Z');
/**
 * Supplies the id and number, so a case names only the fields it is about; the case's own fields
 * are spread last and win.
 */
const order = (wire: object) => readOrderDetail({ id: 'o', po_number: 'PO-1', ...wire })!;

test('failures: the named reason beats the status, and only a short refusal is shown as it came', () => {
  // The two 429 errors differ only in their details: the named reason wins where there is one, and
  // the bare status gives too_many_attempts.
  const errors = [
    { status: 429, details: { reason: 'app_not_linked' } },
    { status: 429 },
    { kind: 'timeout' },
    { status: 500 },
    null,
  ];
  expect(errors.map(poReason)).toEqual(['app_not_linked', 'too_many_attempts', 'offline', 'other', 'other']);
  const said = (status: number, length: number) => refusalOf({ status, serverMessage: 'x'.repeat(length) });
  // 240 characters is the longest message that comes through at status 409. A 500 gives null even
  // with five characters, so length alone does not decide.
  expect([said(409, 240), said(409, 241), said(500, 5)]).toEqual([{ text: 'x'.repeat(240) }, null, null]);
});

test('the sales force is never asked, and nobody sees a view without its permission', () => {
  const roles = ['owner', 'country_manager', 'medical_rep', 'supervisor', null];
  expect(roles.map((role) => poEligible(role))).toEqual([true, true, false, false, false]);
  const tabs = (home: object) => poTabs(readHome({ user_id: 'u', ...home }));
  // One permission opens its own tab beside today, while the owner role opens all five with no
  // permission listed.
  expect([tabs({ permissions: ['tasks.view'] }), tabs({ roles: ['owner'] }).length]).toEqual([['today', 'tasks'], 5]);
});

test.each([
  ['In transit', null, 'way', true],
  ['at_aqaba', null, 'jordan', false],
  ['delivered', 'under_analysis', 'lab', false],
  ['delivered', null, undefined, false],
])('an order %s (%s) stands at %s', (status, arrival_stage, current, isEstimated) => {
  // Every case has the same estimate for Aqaba, so the differences come from the status and the
  // arrival stage alone. The first status is written with a capital and a space to show that the
  // spelling is normalised.
  const steps = orderTimeline(order({ status, arrival_stage, eta_aqaba: '2026-03-20T08:00' }));
  // A delivered order without an arrival stage has no current step at all, hence the undefined.
  // The fifth step is an estimate only while the order is still on its way.
  expect([steps.find(({ state }) => state === 'cur')?.key, steps[4]?.estimated]).toEqual([current, isEstimated]);
});

test('what was read yesterday counts its days from today', () => {
  const task = (id: string, due_date: string) => ({ id, title: id, status: 'open', due_date });
  // NOW is already 10 March in Baghdad. The wire still lists the task of 9 March as waiting, and
  // the grouping has to move it to late.
  const wire = {
    late: [task('old', '2026-03-01')],
    waiting_for_me: [task('fell due', '2026-03-09'), task('due', '2026-03-10')],
  };
  const { late, waiting } = groupToday(readToday(wire), NOW);
  expect([late, waiting].map((tasks) => tasks.map(({ id }) => id))).toEqual([['old', 'fell due'], ['due']]);
  // From 10 to 29 March is 19 days, so the text must be counted from ends_on and not taken from
  // the days_left of 20, which was true a day earlier.
  const short = order({ permit_issue: { kind: 'short', ends_on: '2026-03-29', days_left: 20, products: 1, qty: 9 } });
  expect(issueAlert(viewContext(NOW, 'ar'), short)?.text).toContain('19');
});

test('containers: where they are, which arrive within a week, and which dates moved lately', () => {
  // The shipment is read as part of its order, since the route needs the status of both.
  const tracked = (status: string, ship: object) => {
    const of = order({ status, shipments: [{ id: 's', ...ship }] });
    return { order: of, ship: of.shipments[0]! };
  };
  const places = [
    tracked('confirmed', { status: 'at trebil' }),
    tracked('at_trebil', {}),
    tracked('at_aqaba', { status: 'delivered' }),
    tracked('delivered', {}),
  ];
  // A shipment ahead of its order sets the step (5). The spelling at_trebil is known for shipments
  // only, so as an order status it counts as 0. A delivered shipment of an undelivered order stops
  // at 6, and a delivered order with no arrival stage reaches 7.
  expect(places.map((each) => shipRoute(each.ship, each.order).index)).toEqual([5, 0, 6, 7]);
  // Counted from 10 March these dates are 7, -1, 8 and 0 days away. Both ends of the week are
  // included, and the result is sorted by day, not by input order.
  const due = ['2026-03-17', '2026-03-09', '2026-03-18', '2026-03-10'].map((eta_aqaba) =>
    tracked('in_transit', { eta_aqaba }),
  );
  expect(arrivingThisWeek(due, NOW).map(({ days }) => days)).toEqual([0, 7]);
  // The changes were recorded 7 and 8 days ago, and only the first of these is recent enough.
  const moved = ['2026-03-03', '2026-03-02'].map((at) => {
    // The newest change has no valid new day, so it must be skipped in favour of the next one,
    // which moves the date from 1 to 10 April, 9 days.
    const noDay = { at, old: '2026-04-01', new: '2026-99-99' };
    return tracked('in_transit', { eta_changes: [noDay, { at, old: '2026-04-01', new: '2026-04-10' }] });
  });
  expect(datesChanged(moved, NOW).map(({ shiftDays }) => shiftDays)).toEqual([9]);
});

test.each([
  [50, false, { forOrders: 50, free: 20, short: 0 }],
  [90, false, { forOrders: 70, free: 0, short: 20, bar: { used: 25 } }],
  [50, true, { forOrders: 0, free: 0, short: 50, bar: { ended: 70 } }],
])('a permit with 70 of 100 left, %i needed, ended %s', (need, ended, sums) => {
  // With 50 needed, the 70 left cover it and 20 stay free; with 90 needed, 20 are short. The 25 is
  // 30 used out of 120, the total plus the shortage. Once the permit has ended, none of the 70
  // counts for orders, so the whole need of 50 is short.
  expect(permitMath(100, 30, need, ended)).toMatchObject(sums);
});

test("what one product's ended permit has left is not free for another's orders", () => {
  const card = (sku_key: string, moh: object, open_po_need: number) =>
    permitCardVM(readPermitRows([{ sku_key, moh, open_po_need }])[0]!);
  const cards = [
    card('ended', { total: 100, consumed: 20, days_to_expiry: -3 }, 0),
    card('short', { total: 80, consumed: 80, days_to_expiry: 90 }, 20),
  ];
  // Together the two products have 180 on permits, 100 used, 80 left on the ended one and 20
  // short. Of a whole of 200 that makes 50, 40 and 10 percent. The 80 must not cover the 20,
  // although both cards belong to the same brand.
  expect(brandBalances(cards)).toMatchObject([
    { free: 0, short: true, bar: { used: 50, ended: 40, forOrders: 0, free: 0, short: 10 } },
  ]);
});

test('a payment is held up by a blocking check, then the bank, then the currency', () => {
  const why = (wire: object, bankId: string | null, currency: string | null) => {
    const [approval] = readApprovals([
      { id: 'a', po_id: 'o', kind: 'payment', status: 'pending', can_decide: true, ...wire },
    ]);
    // Only the first obstacle is named, which is what makes the order of the checks visible here.
    return approvalButtons(approval!, { note: '', bankId, currency }).approveWhy?.kind;
  };
  const blocked = { checks: [{ key: 'permit', state: 'block' }] };
  // The first call has all three obstacles and must name the check. The later ones have no
  // blocking check, and the last has nothing left to object to.
  expect([why(blocked, null, null), why({}, null, 'USD'), why({}, 'b', null), why({}, 'b', 'USD')]).toEqual([
    'check',
    'bank',
    'currency',
    undefined,
  ]);
  // A decision already taken is the reason even when bank and currency are filled in.
  expect(why({ status: 'approved' }, 'b', 'USD')).toBe('decided');
  // Zero, a fraction, infinity and a missing value all fall back to the first installment.
  expect(['2', '0', '1.5', 'Infinity', undefined].map(installmentOf)).toEqual([2, 1, 1, 1, 1]);
});

test('a registration has passed "questions" only when it was there', () => {
  const questions = (stage: string, passed: string[]) => regChainSteps(stage, passed)[3]?.state;
  // An approved registration without a recorded visit keeps the step at later, so the chain does
  // not claim it was passed. One that went back to review shows it as later too, despite the
  // earlier visit.
  expect([questions('approved', []), questions('approved', ['questions']), questions('review', ['questions'])]).toEqual(
    ['later', 'done', 'later'],
  );
});

test('the dates of a product that has only its last day can still be entered', () => {
  const registrations = readRegistrations([
    { id: '1', sku_id: 'a', expires_on: '2030-01-01' },
    { id: '2', sku_id: 'b', approved_on: '2026-01-01', expires_on: '2030-01-01' },
  ]);
  // Product a is in both lists, c only among the missing dates and b only among the registrations.
  // The missing ones come first, and a keeps its known last day while its pill stays none.
  const rows = registrationRows(registrations, readMissingDates({ products: [{ sku_id: 'a' }, { sku_id: 'c' }] }));
  expect(rows.map(({ skuId, pill, expires }) => [skuId, pill, expires])).toEqual([
    ['a', 'none', '2030-01-01'],
    ['c', 'none', null],
    ['b', 'valid', '2030-01-01'],
  ]);
});

test('bodies of a new task and of an update', () => {
  // The overlaps are deliberate: "me" becomes the assignee and must drop out of the helpers, and
  // "a" is already a helper and must drop out of the followers.
  const people = { who: { kind: 'me' }, helperIds: ['me', 'a'], followerIds: ['a', 'b'] } as const;
  const form = {
    title: ' Call ',
    when: 'this_week',
    picked: null,
    remind: 'none',
    brandId: null,
    poId: null,
    startedOn: '2026-03-10',
  } as const;
  // The Thursday of that week is 12 March. The start day equals today, so no started_on is
  // expected.
  expect(buildNewTaskBody({ ...form, ...people }, 'me', NOW)).toEqual({
    title: 'Call',
    assignee_user_id: 'me',
    due_date: '2026-03-12',
    remind_every_days: null,
    helper_ids: ['a'],
    follower_ids: ['b'],
  });
  // Moving a promised day with a blank reason refuses the whole update, even though it has a
  // comment. Setting a first day, as in the next check, needs no reason.
  expect(buildUpdateBody('a comment', '2026-03-12', '2026-03-15', ' ')).toBeNull();
  expect(buildUpdateBody(' ', null, '2026-03-15', '')).toEqual({ due_date: '2026-03-15' });
  // 11 March 2023 is exactly 1095 days before 10 March 2026 and is the earliest day accepted. One
  // day earlier is refused, and picking today gives null, which stands for today.
  expect(['2023-03-11', '2023-03-10', '2026-03-10'].map((day) => happenedDate('pick', day, NOW))).toEqual([
    '2023-03-11',
    null,
    null,
  ]);
});

test.each<TaskPatch>([
  { kind: 'assignee', user: null, role: 'finance' },
  { kind: 'addPerson', list: 'followers', person: { id: 'a', name: null, name_ar: null } },
  { kind: 'removePerson', id: 'a' },
  { kind: 'result', result: 'failed' },
])('a refused edit ($kind) goes, and a later one stays', (patch) => {
  // Person "a" starts as a helper, so adding "a" to the followers also moves them out of the
  // helpers, and taking it back has to restore them there.
  const task = readTask({ id: 't', assignee_user_id: 'z', helpers: [{ id: 'a' }] })!;
  const edited = applyPatch(task, patch);
  expect([task, edited].map((each) => isApplied(each, patch))).toEqual([false, true]);
  // The status changes after the patch, and the revert must leave it at done while every other
  // field returns to its first value.
  expect(revertPatch(applyPatch(edited, { kind: 'status', status: 'done' }), task, patch)).toEqual({
    ...task,
    status: 'done',
  });
});

test("the history words older events, and keeps the day of one that was written after Baghdad's midnight", () => {
  // The events run from oldest to newest. The second tests case and spacing, and the third is a
  // name that plain objects inherit, which must not be taken for an entry of the text table. The
  // fourth has no text and yields no row.
  const events = [
    { id: '1', event_type: 'due', text: 'None -> 2026-03-12 | ship | late' },
    { id: '2', event_type: 'system', text: ' LAB RESULT:   not set ' },
    { id: '3', event_type: 'system', text: 'constructor' },
    { id: '4', event_type: 'system' },
    {
      id: '5',
      event_type: 'comment',
      text: 'Called',
      meta: { date: '2026-03-09' },
      created_at: new Date(NOW).toISOString(),
    },
  ];
  const rows = taskTimeline(viewContext(NOW, 'en'), readTaskDetail({ id: 't', events })!.events);
  expect(rows.map(({ text }) => stripIsolates(text))).toEqual([
    'Called',
    'constructor',
    'Lab result cleared',
    expect.stringMatching(/^Due date set to 12/),
  ]);
  // Only the first separator divides days from reason, so a reason may contain one itself. The
  // comment tells of 9 March but was written on the 10th in Baghdad, so its day is shown.
  expect([rows[0]?.meta, rows[3]?.note]).toEqual([expect.stringContaining('happened on'), 'ship | late']);
});

test('files: grouped, found by brand or order, opened only by a web link, named by their type', () => {
  const ctx = viewContext(NOW, 'ar');
  const files = readLibrary([
    { id: 'a', document_type: 'permit', po_id: 'o', brand_name_ar: 'كارديفا', drive_file_url: 'intent://scan' },
    { id: 'b', uploaded_at: '2026-03-01', drive_file_url: 'https://files.example/b' },
    { id: 'c', po_id: 'o', po_number: 'PO-7' },
  ]);
  const found = (query: string) => groupFiles(indexFiles(ctx, files), query, 'all').map(({ key }) => key);
  // File a has an order, yet its permit type puts it under permits, so the search for the order's
  // number finds only c's group. The search also ignores case.
  expect([found(''), found('po-7'), found('كارديفا')]).toEqual([['po:o', 'permits', 'other'], ['po:o'], ['permits']]);
  // The first link has a scheme other than the web's and the third file has no link, so neither
  // can be opened.
  expect(files.map((file) => fileRow(ctx, file).url)).toEqual([null, 'https://files.example/b', null]);
  // The extension follows the media type and not the old name, and the slash cannot stay in a file
  // name. Without a name, the Baghdad day and time are used.
  expect([uploadName('وصل/1.png', 'image/jpeg', NOW), uploadName(null, 'application/pdf', NOW)]).toEqual([
    'وصل 1.jpg',
    'scan-2026-03-10-0030.pdf',
  ]);
});
