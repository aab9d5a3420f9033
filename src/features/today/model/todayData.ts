/*
 * Reads the untyped bootstrap into typed data for Today. `parseToday` builds the body first,
 * derives the variant from the employee and the kind of performance, and then applies the policy
 * for that variant. What concerns signing and the home extras is read apart from the body and
 * joined at the end. Only an unusable employee makes the whole result null; elsewhere the small
 * readers turn an odd field into null, zero or an empty value, or drop the one entry that it
 * spoils.
 */
import {
  dayOf,
  isRecord,
  type JsonRecord,
  listOf,
  moneyOf,
  numberOf,
  oneOf,
  recordOf,
  textOf,
  trimmedOf,
  wordsOf,
} from '@/core/feature/parse';
import { scrubMoney } from '@/core/feature/scrubMoney';
import { type TodayVariant, todayVariant } from '@/core/feature/todayVariant';
import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';
import type { CompanyEvent, TodayPost } from '@/features/news/newsVM';
import { type HomeExtras, parseHomeExtras } from '@/features/services/home';
import { type MonthKpi, parseKpi } from '@/features/targets/monthKpi';

import { type Performance, parsePerformance } from './performance';
import { parseRequestRow, type RequestRow } from './requestRows';
import { applyTodayPolicy } from './todayPolicy';

export interface TodayEmployee {
  readonly employee_id: string;
  readonly name: BilingualName;
  readonly role_code: string | null;
  readonly is_owner: boolean;
  readonly is_hr: boolean;
  readonly is_manager: boolean;
  readonly photo_url: string | null;
  /** Null without a photo; missing when the server does not say, and then `photo_url` counts. */
  readonly photo_v?: number | null;
  readonly manager: BilingualName | null;
}

/** Something that waits for the employee. */
export interface Need {
  /** `approval`, `document`, `sample_approvals`, `training`, `review360` or `alert`. */
  readonly kind: string;
  /** `<type>:<id>`. */
  readonly entity_ref: string | null;
  readonly title: BilingualName | null;
  readonly since: string | null;
  /** Parts of a course. */
  readonly done: number | null;
  readonly total: number | null;
  /** How many things one entry stands for. */
  readonly count: number | null;
}

export interface PayslipNotice {
  readonly period: string | null;
  readonly issued_at: string | null;
  readonly payslip_id: string;
}

export interface LeaveBreakdown {
  readonly opening: number;
  readonly corrections: number;
  readonly worked_days_off: number;
  readonly taken: number;
  readonly waiting: number;
}

export interface LeaveBalance {
  readonly type: 'annual' | 'sick';
  readonly remaining_days: number | null;
  readonly total_days: number | null;
  readonly used_days: number | null;
  /**
   * Null when no breakdown was sent, which is different from a breakdown whose parts are all 0.
   */
  readonly breakdown: LeaveBreakdown | null;
}

interface OpenStep {
  readonly step: string;
  readonly approver_name: BilingualName | null;
  readonly decided_at: string | null;
  /** Nobody decides after this one. */
  readonly final: boolean;
}

export interface OpenRequest extends RequestRow {
  readonly route: readonly OpenStep[];
}

/** A request that waits for the owner's signature. */
export interface OwnerWaiting {
  readonly entityRef: string;
  readonly type: string;
  readonly requester: BilingualName | null;
  readonly title: BilingualName | null;
  readonly from: string | null;
  readonly to: string | null;
  readonly workingDays: number | null;
  /** Missing for everybody but the owner. */
  readonly amount?: Money | null;
  readonly waitingSince: string | null;
}

/** Somebody who signs papers. */
export interface Signer {
  readonly kind: string;
  /** A signature is on file. */
  readonly saved: boolean;
}

/**
 * The part that the policy works on. The fields that `TodayData` adds are not in it, so the policy
 * does not cover them and `parseToday` has to settle each one itself.
 */
export interface TodayBody {
  readonly serverTime: string | null;
  readonly employee: TodayEmployee;
  readonly flags: readonly string[];
  readonly needsYou: readonly Need[];
  readonly payslip: PayslipNotice | null;
  readonly performance: Performance;
  readonly leave: readonly LeaveBalance[];
  readonly openRequests: readonly OpenRequest[];
  readonly news: readonly TodayPost[];
  readonly events: readonly CompanyEvent[];
  readonly counts: { readonly inbox_unread: number; readonly approvals_waiting: number };
  readonly kpi: MonthKpi | null;
}

/** All that the cards of Today read of the bootstrap, without the money that the employee may not see. */
export interface TodayData extends TodayBody {
  readonly variant: TodayVariant;
  readonly ownerWaiting: readonly OwnerWaiting[];
  readonly signer: Signer | null;
  readonly home: HomeExtras;
}

/**
 * The cut comes after parsing, so an entry that cannot be read takes no place: of six posts where
 * the first has no id, the other five are all shown.
 */
const NEWS_SHOWN = 5;
const EVENTS_SHOWN = 3;

/**
 * The flags count only when they are exactly true, so 1 or 'true' gives nobody a role. `photo_v`
 * is copied only when its key was sent, which keeps a missing version apart from a null one.
 */
function employeeOf(value: unknown): TodayEmployee | null {
  const person = recordOf(value);
  const id = textOf(person['employee_id']);
  if (!id) return null; // anything else may be odd: a name must not cost somebody the day
  return {
    employee_id: id,
    name: wordsOf(person['name']) ?? { ar: '', en: '' },
    role_code: textOf(person['role_code']),
    is_owner: person['is_owner'] === true,
    is_hr: person['is_hr'] === true,
    is_manager: person['is_manager'] === true,
    photo_url: textOf(person['photo_url']),
    ...('photo_v' in person ? { photo_v: numberOf(person['photo_v']) } : {}),
    manager: wordsOf(recordOf(person['manager'])['name']),
  };
}

function needOf(value: unknown): Need | null {
  const need = recordOf(value);
  const kind = textOf(need['kind']);
  const ref = textOf(need['entity_ref']);
  // An approval has to say what it is about, so it is dropped without a reference. Other kinds may
  // come without one.
  if (!kind || (kind === 'approval' && !ref)) return null;
  return {
    kind,
    entity_ref: ref,
    title: wordsOf(need['title']),
    since: textOf(need['since']),
    done: numberOf(need['done']),
    total: numberOf(need['total']),
    count: numberOf(need['count']),
  };
}

function needsOf(value: unknown): readonly Need[] {
  const needs = listOf(value, needOf);
  // The index is taken in the list that is already parsed, the same one that is filtered below; an
  // index from the raw list could be off after a dropped entry. With sample approvals at 0 and 2,
  // the one at 0 stays. Without any, the index is -1 and the filter keeps everything.
  const samples = needs.findIndex(({ kind }) => kind === 'sample_approvals');
  return needs.filter(({ kind }, at) => kind !== 'sample_approvals' || at === samples);
}

/**
 * A notice without the id of its payslip is dropped, while a missing period or date of issue only
 * becomes null.
 */
function payslipOf(value: unknown): PayslipNotice | null {
  const { period, issued_at: at, payslip_id: payslip } = recordOf(value);
  const id = textOf(payslip);
  return id ? { period: textOf(period), issued_at: textOf(at), payslip_id: id } : null;
}

function breakdownOf(value: unknown): LeaveBreakdown | null {
  if (!isRecord(value)) return null;
  // Once there is a breakdown, a part that is missing or no number counts as 0, so the parts can
  // be added up without checks for null.
  const days = (name: string) => numberOf(value[name]) ?? 0;
  return {
    opening: days('opening'),
    corrections: days('corrections'),
    worked_days_off: days('worked_days_off'),
    taken: days('taken'),
    waiting: days('waiting'),
  };
}

function balanceOf(value: unknown): LeaveBalance | null {
  const balance = recordOf(value);
  const type = oneOf(balance['type'], ['annual', 'sick']);
  return (
    type && {
      type,
      remaining_days: numberOf(balance['remaining_days']),
      total_days: numberOf(balance['total_days']),
      used_days: numberOf(balance['used_days']),
      breakdown: breakdownOf(balance['breakdown']),
    }
  );
}

function leaveOf(value: unknown): readonly LeaveBalance[] {
  const balances = listOf(value, balanceOf);
  // Gives at most one balance of each type, annual before sick, whatever order they came in. With
  // two annual entries the first one wins; a type that was not sent adds nothing.
  return ['annual', 'sick'].flatMap((type) => balances.find((balance) => balance.type === type) ?? []);
}

function stepOf(value: unknown): OpenStep | null {
  const { step, approver_name: name, decided_at: at, final } = recordOf(value);
  // Only the type of `step` is checked, so an empty string still makes a step. `final` has to be
  // exactly true, otherwise the route is taken to go on.
  return typeof step === 'string'
    ? { step, approver_name: wordsOf(name), decided_at: textOf(at), final: final === true }
    : null;
}

function openRequestOf(value: unknown): OpenRequest | null {
  const row = parseRequestRow(value);
  // The route is read from the raw value, since `RequestRow` does not carry it. A request whose
  // row cannot be parsed goes as a whole, while a bad step costs only itself.
  return row && { ...row, route: listOf(recordOf(value)['route'], stepOf) };
}

function meetingOf(value: unknown): TodayPost['meeting'] {
  const { date, start_time: start, place } = recordOf(value);
  // A meeting without a usable day is no meeting, and the post stays without it. Time and place
  // may be missing.
  const day = dayOf(date);
  return day ? { date: day, start_time: textOf(start), place: trimmedOf(place) } : null;
}

function postOf(value: unknown): TodayPost | null {
  const { id: key, kind, status, title, author, meeting } = recordOf(value);
  const id = textOf(key);
  // The id is the only thing that a post must have. Without a kind it passes as an announcement.
  if (!id) return null;
  const { display, name } = recordOf(author);
  return {
    id,
    kind: textOf(kind) ?? 'announcement',
    status: textOf(status),
    title: wordsOf(title),
    author: isRecord(author) ? { display: textOf(display), name: wordsOf(name) } : null,
    meeting: meetingOf(meeting),
  };
}

function eventOf(value: unknown): CompanyEvent | null {
  const { id: key, title, starts_at: at, place, status } = recordOf(value);
  const id = textOf(key);
  return id
    ? { id, title: wordsOf(title), starts_at: textOf(at), place: wordsOf(place), status: textOf(status) }
    : null;
}

/**
 * Missing counts become 0, so whoever reads them never has to deal with null.
 */
function countsOf(value: unknown): TodayBody['counts'] {
  const { inbox_unread: unread, approvals_waiting: waiting } = recordOf(value);
  return { inbox_unread: numberOf(unread) ?? 0, approvals_waiting: numberOf(waiting) ?? 0 };
}

/** Null without a usable employee; everything else falls back field by field. */
function parseBody(bootstrapBody: unknown): TodayBody | null {
  // The employee, the permissions, the counts and the server's time stand at the top level of the
  // bootstrap; what the cards list comes from `today` inside it. If `today` is missing, the lists
  // come out empty and the day still exists.
  const { employee: person, permissions, counts, server_time: time, ...body } = recordOf(bootstrapBody);
  const employee = employeeOf(person);
  const today = recordOf(body['today']);
  return (
    employee && {
      serverTime: textOf(time),
      employee,
      flags: listOf(recordOf(permissions)['flags'], textOf),
      needsYou: needsOf(today['needs_you']),
      payslip: payslipOf(today['payslip_ready']),
      performance: parsePerformance(today['performance']),
      leave: leaveOf(today['leave_balance']),
      openRequests: listOf(today['open_requests'], openRequestOf),
      news: listOf(today['news'], postOf).slice(0, NEWS_SHOWN),
      events: listOf(today['events'], eventOf).slice(0, EVENTS_SHOWN),
      counts: countsOf(counts),
      kpi: parseKpi(today['kpi']),
    }
  );
}

function ownerWaitingOf(value: unknown): OwnerWaiting | null {
  const row = recordOf(value);
  const ref = textOf(row['entity_ref']);
  // The reference is what ties the row to its request, so a row without one is dropped. A missing
  // type only becomes an empty string.
  if (!ref) return null;
  return {
    entityRef: ref,
    type: textOf(row['type']) ?? '',
    requester: wordsOf(row['requester']),
    title: wordsOf(row['title']),
    from: dayOf(row['from']),
    to: dayOf(row['to']),
    workingDays: numberOf(row['working_days']),
    amount: moneyOf(row['amount']),
    waitingSince: textOf(row['waiting_since']),
  };
}

/** What only those see who sign papers. */
function parseOwnerToday(today: JsonRecord): Pick<TodayData, 'ownerWaiting' | 'signer'> {
  // A signer needs a `kind` that is a string. `saved` has to be exactly true, so an unclear answer
  // reads as no signature on file.
  const { kind, saved } = recordOf(today['signer']);
  return {
    ownerWaiting: listOf(today['owner_waiting'], ownerWaitingOf),
    signer: typeof kind === 'string' ? { kind, saved: saved === true } : null,
  };
}

export function parseToday(bootstrapBody: unknown): TodayData | null {
  const body = parseBody(bootstrapBody);
  if (!body) return null;
  // Has to come before the policy, which depends on it. It takes the kind of performance as it was
  // parsed, so figures that could not be read can change the variant too.
  const variant = todayVariant(body.employee, body.performance.kind);
  const { ownerWaiting, signer } = parseOwnerToday(recordOf(recordOf(bootstrapBody)['today']));
  // The result of the policy is spread first and the fields below are added to it. `ownerWaiting`
  // does not pass through the policy, hence its own scrubbing here: a reader who is not the owner
  // keeps the rows but not their amounts.
  return {
    ...applyTodayPolicy(body, variant),
    variant,
    ownerWaiting: variant === 'owner' ? ownerWaiting : scrubMoney(ownerWaiting),
    signer,
    // after the policy: a glance goes only to those who may see its amounts
    home: parseHomeExtras(bootstrapBody),
  };
}
