/*
 * Holds the draft of a manager's request about somebody, checks it, and builds the body that is
 * sent. The chosen kind decides through `fieldsOf` which extra fields count, for the checks and
 * for the body alike. Check first: `teamRequestPayload` does not look for faults itself. The form
 * takes its month choices and day limits from the same functions as the checks, so it offers what
 * they accept.
 */
import { addDays, baghdadDay, isRealDate } from '@/core/format/days';
import type { BilingualName } from '@/core/format/names';
import { currentPeriod, shiftPeriod } from '@/core/format/periods';
import { readWhole } from '@/core/format/typed';
import type { InvalidField } from '@/core/sync/pull/readState';

import { required, when } from '../../data/formErrors';
import {
  AMOUNT_MAX,
  type KindField,
  LAST_DAY,
  OCCASION_MAX,
  REASON_MAX,
  START_MONTH,
  TEAM_KIND_FIELDS,
  type TeamKind,
  TITLE_MAX,
} from '../limits';

/** Somebody a manager may file a request about. */
export interface TeamPerson {
  readonly id: string;
  readonly name: BilingualName;
  readonly jobTitle: BilingualName | null;
  readonly teamLabel: string | null;
  /** The manager's own report. */
  readonly direct: boolean;
}

/** The form holds every field at once. What the chosen kind does not ask for is neither checked nor sent. */
export interface TeamRequestDraft {
  readonly person: TeamPerson | null;
  readonly kind: TeamKind | null;
  readonly reason: string;
  readonly occasion: string;
  /** Dinars, as typed. */
  readonly amountDigits: string;
  readonly newTitle: string;
  readonly newSalaryDigits: string;
  /** 2026-03 */
  readonly startMonth: string | null;
  readonly lastDay: string | null;
}

export const EMPTY_TEAM_DRAFT: TeamRequestDraft = {
  person: null,
  kind: null,
  reason: '',
  occasion: '',
  amountDigits: '',
  newTitle: '',
  newSalaryDigits: '',
  startMonth: null,
  lastDay: null,
};

/** As the server names them, in the order of the form. */
const TEAM_FIELDS = [
  'subject_employee_id',
  'kind',
  'reason',
  'occasion',
  'amount_iqd',
  'new_title',
  'new_salary_iqd',
  'start_month',
  'last_day',
] as const;
type TeamField = (typeof TEAM_FIELDS)[number];
export type TeamFieldError = InvalidField & { readonly field: TeamField };

/**
 * Without a kind there are no extra fields, so the checks report only the missing kind and the
 * faults of the person and the reason.
 */
export const fieldsOf = (kind: TeamKind | null): readonly KindField[] => (kind ? TEAM_KIND_FIELDS[kind] : []);

/**
 * Narrows by the field's name alone; the code of the error is not looked at.
 */
const isTeamField = (error: InvalidField): error is TeamFieldError =>
  (TEAM_FIELDS as readonly string[]).includes(error.field);
/** The errors that the form can show. */
export const teamFieldErrors = (errors: readonly InvalidField[]): readonly TeamFieldError[] =>
  errors.filter(isTeamField);

/** Null for what is no amount. */
function iqdValue(typed: string): number | null {
  // Zero, text that is no whole number and anything above the maximum all end as null.
  const amount = readWhole(typed);
  return amount !== null && amount >= 1 && amount <= AMOUNT_MAX ? amount : null;
}

/**
 * The months in rising order, from one back to twelve ahead, 14 in all: in March 2026 they run
 * from 2026-02 to 2027-03.
 */
export function startMonthOptions(now: number): readonly string[] {
  const month = currentPeriod(now);
  const { back, ahead } = START_MONTH;
  return Array.from({ length: back + 1 + ahead }, (_, at) => shiftPeriod(month, at - back));
}

/**
 * Both ends are allowed. Counted from the day in Baghdad, not on the phone: on 2026-03-10 they are
 * 2026-02-07 and 2027-03-11.
 */
export function lastDayBounds(now: number): { readonly min: string; readonly max: string } {
  const today = baghdadDay(now);
  return { min: addDays(today, -LAST_DAY.back), max: addDays(today, LAST_DAY.ahead) };
}

/**
 * Measures the trimmed text, which is also what gets sent. Spaces alone count as missing.
 */
function textFaults(field: TeamField, typed: string, most: number): readonly InvalidField[] {
  const text = typed.trim();
  return text ? when(field, 'too_long', text.length > most) : required(field, true);
}

/**
 * An empty field is missing, but "0" is out of range: the user did type something.
 */
const amountFaults = (field: TeamField, typed: string): readonly InvalidField[] =>
  typed.trim() ? when(field, 'out_of_range', iqdValue(typed) === null) : required(field, true);

function monthFaults(month: string | null, now: number): readonly InvalidField[] {
  if (!month) return required('start_month', true);
  // Also refuses a month that was valid when it was picked, if `now` has moved on since.
  return when('start_month', 'out_of_range', !startMonthOptions(now).includes(month));
}

function dayFaults(day: string | null, now: number): readonly InvalidField[] {
  if (!day) return required('last_day', true);
  // Has to come before the range, which compares text and would let a day such as 2026-02-30
  // through.
  if (!isRealDate(day)) return when('last_day', 'invalid', true);
  const { min, max } = lastDayBounds(now);
  // Days written as year, month and day with leading zeros sort as text in the order of the
  // calendar.
  return when('last_day', 'out_of_range', day < min || day > max);
}

type Check = (draft: TeamRequestDraft, now: number) => readonly InvalidField[];
/**
 * Keyed by `KindField`, so a field added to a kind does not compile until it has a check here.
 */
const CHECKS: Readonly<Record<KindField, Check>> = {
  occasion: ({ occasion }) => textFaults('occasion', occasion, OCCASION_MAX),
  amount_iqd: ({ amountDigits }) => amountFaults('amount_iqd', amountDigits),
  new_title: ({ newTitle }) => textFaults('new_title', newTitle, TITLE_MAX),
  new_salary_iqd: ({ newSalaryDigits }) => amountFaults('new_salary_iqd', newSalaryDigits),
  start_month: ({ startMonth }, now) => monthFaults(startMonth, now),
  last_day: ({ lastDay }, now) => dayFaults(lastDay, now),
};

/** At most one fault a field; empty when the draft may be sent. */
export const checkTeamRequest = (draft: TeamRequestDraft, now: number): readonly TeamFieldError[] =>
  teamFieldErrors([
    ...required('subject_employee_id', !draft.person),
    ...required('kind', !draft.kind),
    ...textFaults('reason', draft.reason, REASON_MAX),
    ...fieldsOf(draft.kind).flatMap((field) => CHECKS[field](draft, now)),
  ]);

/** The body of "team_request.create", from a draft without faults. */
export function teamRequestPayload(draft: TeamRequestDraft) {
  // Worked out for every field, whatever the kind; only those of the chosen kind are copied into
  // the body below.
  const values: Readonly<Record<KindField, string | number | null>> = {
    occasion: draft.occasion.trim(),
    amount_iqd: iqdValue(draft.amountDigits),
    new_title: draft.newTitle.trim(),
    new_salary_iqd: iqdValue(draft.newSalaryDigits),
    start_month: draft.startMonth,
    last_day: draft.lastDay,
  };
  // A title typed before the kind was switched to "raise" stays behind: beside the person, kind
  // and reason, a raise sends only `new_salary_iqd` and `start_month`.
  return {
    subject_employee_id: draft.person?.id,
    kind: draft.kind,
    reason: draft.reason.trim(),
    ...Object.fromEntries(fieldsOf(draft.kind).map((field) => [field, values[field]])),
  };
}
