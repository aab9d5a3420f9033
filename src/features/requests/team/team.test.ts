/*
 * Tests the checks of a draft, the months and days on offer, the payload, the error texts and the
 * reading of a new request's id. Everything that depends on time uses one fixed moment, at which
 * UTC and Baghdad are in different months, so counting in UTC would fail here.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { createdRequestId } from './data/sendTeamRequest';
import {
  checkTeamRequest,
  EMPTY_TEAM_DRAFT,
  lastDayBounds,
  startMonthOptions,
  type TeamRequestDraft,
  teamRequestPayload,
} from './data/teamRequest';
import { teamErrorsVM } from './model/teamFormVM';

// The banner test compares English sentences, so the texts have to be there before it runs.
beforeAll(() => lendTexts());

/** 31 January in London, and already February in Baghdad. */
const NOW = Date.parse('2026-01-31T21:30:00Z');
const ali = { id: 'e-7', name: { ar: 'علي', en: 'Ali' }, jobTitle: null, teamLabel: null, direct: true };
/**
 * Person and reason are filled in, so that a case names only what it is about. The first case
 * passes the whole empty draft, which overwrites both again.
 */
const draft = (part: Partial<TeamRequestDraft>) => ({ ...EMPTY_TEAM_DRAFT, person: ali, reason: 'why', ...part });
const codes = (part: Partial<TeamRequestDraft>) =>
  checkTeamRequest(draft(part), NOW).map(({ field, code }) => `${field} ${code}`);

// The limits are tested on both sides: 1,000,000,000 passes and one more does not. It is 1
// February in Baghdad, so January is still allowed as last month and December is not. `2026-1-5`
// is invalid rather than out of range, because its form is wrong.
test.each<[string, Partial<TeamRequestDraft>, string[]]>([
  ['nothing', EMPTY_TEAM_DRAFT, ['subject_employee_id required', 'kind required', 'reason required']],
  ['a long reason', { kind: 'other', reason: 'a'.repeat(2001) }, ['reason too_long']],
  ['a gift without more', { kind: 'gift' }, ['occasion required', 'amount_iqd required']],
  ['a broken amount', { kind: 'gift', occasion: 'x', amountDigits: '1500.5' }, ['amount_iqd out_of_range']],
  ['too much', { kind: 'gift', occasion: 'x', amountDigits: '1000000001' }, ['amount_iqd out_of_range']],
  ['the most', { kind: 'gift', occasion: 'x', amountDigits: '1,000,000,000' }, []],
  ['last month', { kind: 'raise', newSalaryDigits: '٩٠٠٠٠٠', startMonth: '2026-01' }, []],
  ['an earlier one', { kind: 'raise', newSalaryDigits: '1', startMonth: '2025-12' }, ['start_month out_of_range']],
  ['the first day', { kind: 'termination', lastDay: '2026-01-01' }, []],
  ['a day before', { kind: 'termination', lastDay: '2025-12-31' }, ['last_day out_of_range']],
  ['no day', { kind: 'termination', lastDay: '2026-1-5' }, ['last_day invalid']],
])('the form finds fault with %s', (_, part, expected) => expect(codes(part)).toEqual(expected));

test('months and days are counted in Baghdad, and what the kind does not ask for stays here', () => {
  // Counted from February, the 14 months run from one before to twelve after, and the days from 31
  // before 1 February to 366 after it.
  const months = startMonthOptions(NOW);
  expect([months.length, months[0], months.at(-1)]).toEqual([14, '2026-01', '2027-02']);
  expect(lastDayBounds(NOW)).toEqual({ min: '2026-01-01', max: '2027-02-02' });
  const payload = teamRequestPayload(
    draft({ kind: 'deduction', amountDigits: '5000', startMonth: '2026-02', occasion: 'x' }),
  );
  // Compared as text, so that a leftover key such as `occasion` or another order of keys would
  // fail.
  expect(JSON.stringify(payload)).toBe(
    '{"subject_employee_id":"e-7","kind":"deduction","reason":"why","amount_iqd":5000,"start_month":"2026-02"}',
  );
});

test('each field shows one text, and the banner counts fields', () => {
  const { banner, byField } = teamErrorsVM(viewContext(NOW, 'en'), [
    { field: 'kind', code: 'duplicate_open' },
    { field: 'kind', code: 'required' },
    { field: 'start_month', code: 'unheard_of' },
  ]);
  expect(Object.keys(byField)).toEqual(['kind', 'start_month']);
  expect([byField['kind'], banner]).toEqual([expect.stringContaining('still waiting'), 'Not sent yet: check 2 fields']);
});

test('only a text tells which request was made', () => {
  // The second answer has a number as its own `id`, which gives null and does not fall back to the
  // `r1` inside it.
  expect([{ request: { id: 'r1' } }, { id: 7, request: { id: 'r1' } }, null, {}].map(createdRequestId)).toEqual([
    'r1',
    null,
    null,
    null,
  ]);
});
