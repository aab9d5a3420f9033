import { LEAVE_DETAILS_MAX, PHOTOS_MAX, SICK_DAYS_WITHOUT_REPORT } from '../../../src/features/requests/data/limits';
import type { Json, State } from '../area';
import { filesOf } from '../core/files';
import type { FieldError } from '../http/refuse';
import type { Person } from '../people';
import { BALANCE } from './approverFacts';
import { type StepName, requestsOf } from './request';

/** Which way a leave of each type takes, and why. Annual leave depends on the month. */
const WAYS: Readonly<Record<string, { readonly steps: readonly StepName[]; readonly reason: string }>> = {
  unpaid: { steps: ['manager', 'hr'], reason: 'unpaid_needs_hr' },
  special_paid: { steps: ['manager', 'hr'], reason: 'kind_needs_hr' },
  work_leave: { steps: ['manager', 'hr'], reason: 'kind_needs_hr' },
  brand_off: { steps: ['manager'], reason: 'kind_needs_hr' },
  long: { steps: ['manager', 'hr'], reason: 'long_needs_hr' },
  work_day_off: { steps: ['manager'], reason: 'day_off' },
};

const DAY = /^\d{4}-\d{2}-\d{2}$/;
const DAY_MS = 86_400_000;
const FRIDAY = 5;
const isDay = (value: unknown): value is string => typeof value === 'string' && DAY.test(value);
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

function daysOf(from: string, to: string): readonly string[] {
  const length = Math.round((Date.parse(to) - Date.parse(from)) / DAY_MS) + 1;
  return Array.from({ length }, (_, at) => new Date(Date.parse(from) + at * DAY_MS).toISOString().slice(0, 10));
}
const workingDays = (days: readonly string[]) => days.filter((day) => new Date(day).getUTCDay() !== FRIDAY).length;

/** What is wrong with the days. The form asks before it sends, so this runs for the quote as well. */
export function faultsInDays(state: State, caller: Person, { leave_type: type, from, to }: Json): FieldError[] {
  if (type !== 'annual' && !(textOf(type) in WAYS)) return [{ field: 'kind', code: type ? 'invalid' : 'required' }];
  if (!isDay(from)) return [{ field: 'from', code: 'required' }];
  if (!isDay(to)) return [{ field: 'to', code: 'required' }];
  if (to < from) return [{ field: 'to', code: 'before_from' }];
  if (Number(to.slice(0, 4)) - Number(from.slice(0, 4)) > 1) return [{ field: 'to', code: 'crosses_year' }];
  const taken = [...requestsOf(state).values()].some(
    ({ type: of, requester, status, detail }) =>
      of === 'leave' &&
      requester === caller.id &&
      status !== 'rejected' &&
      status !== 'withdrawn' &&
      textOf(detail['from']) <= to &&
      textOf(detail['to']) >= from,
  );
  return taken ? [{ field: 'from', code: 'overlap' }] : [];
}

/** What is wrong with the rest of a leave that was sent. */
export function faultsInLeave(state: State, caller: Person, payload: Json): FieldError[] {
  const faults: FieldError[] = [];
  const { leave_type: type, from, to, description, special_reason: special, medical_report_file_id: report } = payload;
  const photos = Array.isArray(payload['file_ids']) ? payload['file_ids'] : [];
  const isThere = (id: unknown) => {
    const file = filesOf(state).get(String(id));
    return file?.complete === true && file.owner === caller.id;
  };
  const isSick = type === 'special_paid' && special === 'sickness';
  if (isSick && !report && daysOf(String(from), String(to)).length > SICK_DAYS_WITHOUT_REPORT)
    faults.push({ field: 'medical', code: 'required' });
  if (report && !isThere(report)) faults.push({ field: 'medical', code: 'not_found' });
  if (photos.length > PHOTOS_MAX) faults.push({ field: 'photos', code: 'file_count' });
  if (!photos.every(isThere)) faults.push({ field: 'photos', code: 'not_found' });
  if (textOf(description).length > LEAVE_DETAILS_MAX) faults.push({ field: 'details', code: 'too_long' });
  return faults;
}

interface Part {
  readonly from: string;
  readonly to: string;
  readonly year: number;
  readonly working_days: number;
  readonly balance_after: number | null;
  readonly unpaid_days: number;
}

/** What a leave comes to: one part a year, since each year has a balance of its own. */
export function planLeave({ leave_type: type, from, to }: Json) {
  const days = daysOf(String(from), String(to));
  const years = [...new Set(days.map((day) => Number(day.slice(0, 4))))];
  const parts = years.map((year): Part => {
    const own = days.filter((day) => day.startsWith(`${year}-`));
    const working = workingDays(own);
    const left = BALANCE - working;
    return {
      from: own[0] ?? '',
      to: own.at(-1) ?? '',
      year,
      working_days: working,
      balance_after: type === 'annual' ? Math.max(0, left) : null,
      unpaid_days: type === 'annual' ? Math.max(0, -left) : 0,
    };
  });
  const working = parts.reduce((sum, part) => sum + part.working_days, 0);
  const annual: (typeof WAYS)[string] =
    working > 2
      ? { steps: ['manager', 'hr'], reason: 'short_rule_over' }
      : { steps: ['manager'], reason: 'short_rule_within' };
  const { steps, reason } = WAYS[String(type)] ?? annual;
  return { parts, working, steps, reasons: [reason], credit: type === 'work_day_off' ? days.length : 0 };
}
