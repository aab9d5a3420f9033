/*
 * Pins the rules of the leave form: which drafts may be sent, what the form says when they may
 * not, and how a draft starts, changes its kind, is stored and opens again. Drafts come from the
 * `leave` helper, which builds on initialDraft, and stored rows from `local`. The dates are fixed
 * around Tuesday 5 May 2026, so weekdays and overlaps do not depend on when the tests run.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseOwnRequests } from '../ownRequests';
import { newFile } from './formFiles';
import {
  checkLeave,
  chooseEntry,
  draftFromLocal,
  errorsVM,
  initialDraft,
  type LeaveDraft,
  leavePayload,
  type OccupiedRange,
  occupiedRanges,
} from './leave';
import { localRows, type LocalRequestRow } from './localRequests';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-05-05T09:00:00Z'), 'en'); // a Tuesday

const file = newFile({ uri: 'file:///a.jpg', mime: 'image/jpeg' });
/**
 * One day unless `to` is given; an explicit undefined also falls back to `from`, which the case
 * with too many words uses to reach `more`. A retired or unknown kind would give a draft without
 * an entry.
 */
const leave = (kind: string, from: string, to = from, more: Partial<LeaveDraft> = {}): LeaveDraft => ({
  ...initialDraft(kind),
  from,
  to,
  ...more,
});
/**
 * The first range has no localId, so it blocks every draft. The second belongs to 'r1', the row
 * that the table below says it is editing, so it blocks none there.
 */
const TAKEN: readonly OccupiedRange[] = [
  { from: '2026-05-05', to: '2026-05-07' },
  { from: '2026-06-01', to: '2026-06-02', localId: 'r1' },
];

// The cases sit on both sides of each limit. A leave may touch two calendar years (2027 - 2026 =
// 1) but not three (2028 - 2026 = 2). Ranges include both ends, so sharing only 7 May or only 5
// May is an overlap. For sick leave, 10 to 12 May is three days and 10 to 13 May is four.
test.each<[string, LeaveDraft, readonly string[]]>([
  ['an empty form', initialDraft(null), ['kind required', 'from required', 'to required']],
  ['a day that no calendar has', leave('annual', '2026-02-30'), ['from invalid', 'to invalid']],
  ['an end before the start', leave('annual', '2026-05-06', '2026-05-05'), ['to before_from']],
  ['one New Year', leave('annual', '2026-12-28', '2027-01-03'), []],
  ['two of them', leave('annual', '2026-12-31', '2028-01-01'), ['to crosses_year']],
  ['a shared day', leave('annual', '2026-05-07', '2026-05-09'), ['from overlap']],
  ['an end on the first day of another', leave('annual', '2026-05-04', '2026-05-05'), ['from overlap']],
  ['the day after', leave('annual', '2026-05-08', '2026-05-09'), []],
  ['the days of the leave that it replaces', leave('annual', '2026-06-01'), []],
  ['work on a Saturday', leave('work_day_off', '2026-05-02'), ['from not_a_friday']],
  ['three days in bed', leave('sick', '2026-05-10', '2026-05-12'), []],
  ['four without a report', leave('sick', '2026-05-10', '2026-05-13'), ['medical required']],
  ['four with one', leave('sick', '2026-05-10', '2026-05-13', { medical: file }), []],
  ['an activity', leave('business', '2026-05-10'), ['details required', 'photos required']],
  ['a long leave', leave('long', '2026-05-10', '2026-07-10'), ['long_reason required']],
  ['too many words', leave('annual', '2026-05-10', undefined, { details: 'x'.repeat(1001) }), ['details too_long']],
])('checks %s', (_, draft, expected) => {
  const { errors } = checkLeave(draft, TAKEN, 'r1');
  // Compares the order too, which matters because errorsVM shows the first error of a field.
  expect(errors.map(({ field, code }) => `${field} ${code}`)).toEqual(expected);
});

test('says what is wrong beside the fields, and the rule of the company above them', () => {
  // 6 May is a Wednesday inside the taken 5 to 7 May, so both errors land on `from`. The banner
  // still counts one field, and the Friday rule wins because checkLeave lists it before the
  // overlap.
  const { errors, overlap } = checkLeave(leave('work_day_off', '2026-05-06'), TAKEN);
  expect(errors).toHaveLength(2);
  expect(errorsVM(ctx, errors, overlap)).toEqual({
    banner: 'Not sent yet: check one field',
    byField: { from: 'This day is not a Friday' },
  });
  const taken = checkLeave(leave('annual', '2026-05-06'), TAKEN);
  const { byField } = errorsVM(ctx, taken.errors, taken.overlap);
  expect(stripIsolates(byField['from'] ?? '')).toBe('You have another leave then: 5–7 May');
  expect(errorsVM(ctx, [{ field: 'kind', code: 'policy' }])).toEqual({ banner: expect.any(String), byField: {} });
});

test.each([
  ['work_day_off', '2026-05-05', ['work_day_off', '2026-05-01']],
  ['work_day_off', '2026-05-08', ['work_day_off', '2026-05-08']],
  ['sick', '2026-05-05', ['sick', null]],
  ['special', '2026-05-05', [null, null]],
  ['brand', '2026-05-05', [null, null]],
  ['nonsense', '2026-05-05', [null, null]],
])('a link to %s on %s', (kind, today, [entry, from]) => {
  expect(initialDraft(kind, today)).toMatchObject({ entry, from, to: from });
});

test('another kind keeps the days and the words, and loses what it does not have', () => {
  // No `today` is passed, so the days here come from the test alone.
  const sick = leave('sick', '2026-05-10', undefined, { medical: file, details: 'Flu' });
  const annual = chooseEntry(sick, 'annual', null);
  expect(annual).toMatchObject({ from: '2026-05-10', details: 'Flu', medical: null });
  // Going back to sick does not bring the report back: it was dropped from the draft, not hidden.
  expect(chooseEntry(annual, 'sick', null).medical).toBeNull();
});

const local = (status: LocalRequestRow['status'], body: object, dependsOn: string[] = []) =>
  ({ id: 'r1', type: 'leave.create', status, body, dependsOn }) as unknown as LocalRequestRow;

test('what was sent opens again as it was', () => {
  const sick = leave('sick', '2026-05-10', '2026-05-14', { details: 'Flu' });
  expect(leavePayload(sick)).toMatchObject({ leave_type: 'special_paid', special_reason: 'sickness' });
  // Two things differ from what was typed: the span is worked out from the days, and the new file
  // has become a kept one, known by the id that the row depends on.
  expect(draftFromLocal(local('failed', leavePayload(sick), ['u1']))).toEqual({
    ...sick,
    span: 'many',
    medical: { kind: 'kept', dependencyId: 'u1' },
  });
  // The same row while pending offers no kept file.
  expect(draftFromLocal(local('pending', leavePayload(sick), ['u1'])).medical).toBeNull();
  expect(draftFromLocal(local('failed', { leave_type: 'brand_off', brand_id: 'b' }))).toMatchObject({
    entry: 'business',
    brandId: null,
  });
});

test('only leave that may still happen takes its days', () => {
  // Without `from` both dates are undefined, which is how request 3 drops out although its status
  // would take days.
  const item = (id: string, status: string, from?: string) => ({
    id,
    version: 2,
    updated_at: null,
    data: { id, type: 'leave', status, detail: { from_date: from, to_date: from, days: 1 } },
  });
  const requests = parseOwnRequests([
    item('1', 'approved', '2026-05-01'),
    item('2', 'rejected', '2026-05-02'),
    item('3', 'pending_hr'),
    item('5', 'pending_hr', '2026-05-03'),
    item('4', 'nonsense', '2026-05-04'),
  ]);
  const days = { from: '2026-05-05', to: '2026-05-05' };
  // All three local rows have the same days and id, yet one range is expected: a row that is not
  // live takes no days. Ranges of sent requests come first.
  const ranges = occupiedRanges(requests, [local('pending', days), local('failed', days), local('done', days)]);
  expect(ranges).toEqual([
    { from: '2026-05-01', to: '2026-05-01' },
    { from: '2026-05-03', to: '2026-05-03' },
    { ...days, localId: 'r1' },
  ]);
  expect(localRows([])).toEqual([]);
});
