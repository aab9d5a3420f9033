/*
 * Holds the rules of a leave request from the link that opens the form to the sending. A draft
 * starts in initialDraft or draftFromLocal, changes kind through chooseEntry, is judged by
 * checkLeave against the ranges from occupiedRanges, and leaves through sendLeave. The chosen
 * entry decides which other fields count, and that is applied again in the checks, the payload and
 * the files. Days are YYYY-MM-DD text throughout, so plain string comparison puts them in order.
 * sendLeave does not check the draft; the caller has to do that before.
 */
import { lookUp } from '@/core/feature/lookUp';
import { dayOf, textOf } from '@/core/feature/parse';
import { isLive } from '@/core/feature/writePorts';
import { baghdadDay, dateRange, dayDiff, isRealDate, weekdayOf } from '@/core/format/days';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { OwnRequestRow } from '../ownRequests';
import { entryOf, LEAVE_TYPE_OF, type LeaveChip, LONG_REASONS, RETIRED_CHIPS, SPECIAL_REASONS } from '../requestKinds';
import { type ServicesBootstrap, soleBrand } from '../requestsBootstrap';
import { type ErrorsView, required, when } from './formErrors';
import { type FormAttachment, keptFiles, outgoing } from './formFiles';
import { LEAVE_DETAILS_MAX, SICK_DAYS_WITHOUT_REPORT } from './limits';
import type { LocalRequestRow } from './localRequests';
import { type EditTarget, type Sender, type SendResult } from './requestSender';

/** A leave as its form has it. Fields that the chosen kind does not have are empty. */
export interface LeaveDraft {
  /**
   * Null until a kind is chosen, which checkLeave reports as required.
   */
  readonly entry: LeaveChip | null;
  /** Whether the form asks for one day or for two. */
  readonly span: 'one' | 'many';
  /**
   * First day of the leave. Both ends are included, so a leave of one day has the same day in
   * `from` and `to`.
   */
  readonly from: string | null;
  readonly to: string | null;
  readonly details: string;
  /**
   * Has to be a key of SPECIAL_REASONS when the entry is special. For sick leave it stays null,
   * and leavePayload fills in the reason.
   */
  readonly specialReason: string | null;
  readonly longReason: string | null;
  readonly brandId: string | null;
  /**
   * Belongs to sick leave and is needed once the leave is longer than SICK_DAYS_WITHOUT_REPORT.
   */
  readonly medical: FormAttachment | null;
  /**
   * Belongs to the business entry, which needs at least one.
   */
  readonly photos: readonly FormAttachment[];
}

const EMPTY: LeaveDraft = {
  entry: null,
  span: 'one',
  from: null,
  to: null,
  details: '',
  specialReason: null,
  longReason: null,
  brandId: null,
  medical: null,
  photos: [],
};

const ENTRIES: ReadonlySet<string> = new Set(Object.keys(LEAVE_TYPE_OF));
const isEntry = (kind: string): kind is LeaveChip => ENTRIES.has(kind);
/** Links name a kind as the server does. */
const entryOfKind = (kind: string): LeaveChip | null => (isEntry(kind) ? kind : entryOf(kind, null));

export const isDayOff = ({ entry }: Pick<LeaveDraft, 'entry'>): boolean => entry === 'work_day_off';
/**
 * Two missing days are equal as well, so a draft without dates asks for one day.
 */
const spanOf = (from: string | null, to: string | null): LeaveDraft['span'] => (from === to ? 'one' : 'many');

const FRIDAY = 5;
const isFriday = (day: string): boolean => weekdayOf(day) === FRIDAY;

const DAY_MS = 86_400_000;
/**
 * Counts from noon UTC, which is afternoon in Baghdad, so taking off whole days cannot slip into a
 * neighbouring date.
 */
const dayBefore = (day: string, days: number) => baghdadDay(Date.parse(`${day}T12:00:00Z`) - days * DAY_MS);
/** The last Friday up to that day. */
const latestFriday = (day: string): string => dayBefore(day, (weekdayOf(day) - FRIDAY + 7) % 7);

/** The last Fridays, the latest first. */
export const recentFridays = (today: string, count: number): readonly string[] =>
  Array.from({ length: count }, (_, at) => dayBefore(latestFriday(today), at * 7));

/** A new leave. `kind`: what the link asked for. */
export function initialDraft(kind: string | null | undefined, today: string | null = null): LeaveDraft {
  const entry = kind ? entryOfKind(kind) : null;
  // A link to a retired kind opens the same empty form as a link to an unknown one.
  if (!entry || RETIRED_CHIPS.includes(entry)) return EMPTY;
  if (entry !== 'work_day_off' || !today) return { ...EMPTY, entry };
  // Work on a day off is reported for a Friday, so the nearest one is filled in. On Tuesday 5 May
  // that is (2 - 5 + 7) % 7 = 4 days back, 1 May; on a Friday it is 0 days back, the day itself.
  const friday = latestFriday(today);
  return { ...EMPTY, entry, from: friday, to: friday };
}

/** Another kind of leave keeps the days and the words, and drops what it does not have. */
export const chooseEntry = (draft: LeaveDraft, entry: LeaveChip, services: ServicesBootstrap | null): LeaveDraft => ({
  ...draft,
  entry,
  specialReason: entry === 'special' ? draft.specialReason : null,
  longReason: entry === 'long' ? draft.longReason : null,
  brandId: entry === 'brand' ? soleBrand(services) : null,
  medical: entry === 'sick' ? draft.medical : null,
  photos: entry === 'business' ? draft.photos : [],
});

/** Days on which the employee has another leave. */
export interface OccupiedRange {
  readonly from: string;
  readonly to: string;
  /** Of a leave that is not sent yet. */
  readonly localId?: string;
}

/**
 * A request in another state, such as a rejected one, leaves its days free.
 */
const TAKES_DAYS: ReadonlySet<string> = new Set(['pending_manager', 'pending_hr', 'approved']);

export function occupiedRanges(
  requests: readonly OwnRequestRow[],
  local: readonly LocalRequestRow[],
): readonly OccupiedRange[] {
  const sent = requests.flatMap(({ type, status, detail }) =>
    type === 'leave' && TAKES_DAYS.has(status) && detail?.from && detail.to
      ? [{ from: detail.from, to: detail.to }]
      : [],
  );
  // The row id goes along so that checkLeave can leave out the request being edited, which would
  // otherwise overlap with itself.
  const unsent = local.flatMap(({ id, type, status, body }) => {
    const [from, to] = [textOf(body['from']), textOf(body['to'])];
    return type === 'leave.create' && isLive(status) && from && to ? [{ from, to, localId: id }] : [];
  });
  return [...sent, ...unsent];
}

/** How many days the leave lasts, free days included. */
const calendarDays = ({ from, to }: Pick<LeaveDraft, 'from' | 'to'>): number =>
  from && to ? dayDiff(from, to) + 1 : 0;

/**
 * Both ends count: 10 to 13 May is 3 + 1 = 4 days. While a day is missing the length is 0, so no
 * report is asked for yet.
 */
export const medicalRequired = (draft: LeaveDraft): boolean =>
  draft.entry === 'sick' && calendarDays(draft) > SICK_DAYS_WITHOUT_REPORT;

/** The text that says why the employee has to write something; null when it is up to him. */
export const detailsRule = ({ entry }: LeaveDraft): TextKey | null =>
  entry === 'business' ? 'services.details_required_business' : null;

export interface LeaveCheck {
  readonly errors: readonly InvalidField[];
  /** The leave that has some of the days already. */
  readonly overlap: OccupiedRange | null;
}

function dayError(field: string, day: string | null): InvalidField[] {
  // Tested apart from the real-date check so that an empty field reads as required, not as
  // invalid.
  if (!day) return [{ field, code: 'required' }];
  return isRealDate(day) ? [] : [{ field, code: 'invalid' }];
}

const yearOf = (day: string) => Number(day.slice(0, 4));

/**
 * Needs two real days. It stops at the first problem, so a range gives one error at most.
 */
function rangeCheck({ from, to }: { from: string; to: string }, taken: readonly OccupiedRange[]): LeaveCheck {
  // The year and overlap tests after this rely on `from` not being later than `to`.
  if (to < from) return { errors: [{ field: 'to', code: 'before_from' }], overlap: null };
  // one New Year is fine: the server makes two requests of it
  if (yearOf(to) - yearOf(from) > 1) return { errors: [{ field: 'to', code: 'crosses_year' }], overlap: null };
  // Two ranges meet when each starts no later than the other ends. For 7 to 9 May against 5 to 7
  // May, 5 <= 9 and 7 >= 7 both hold, so they overlap. With several matches the first in the list
  // is reported.
  const overlap = taken.find((range) => range.from <= to && range.to >= from) ?? null;
  return { errors: overlap ? [{ field: 'from', code: 'overlap' }] : [], overlap };
}

/** What keeps a leave from being sent. `editingRowId`: the request that this one replaces. */
export function checkLeave(
  draft: LeaveDraft,
  occupied: readonly OccupiedRange[],
  editingRowId: string | null = null,
): LeaveCheck {
  const { entry, from, to, details } = draft;
  const fromErrors = dayError('from', from);
  const toErrors = dayError('to', to);
  // Asked only of a real day, so a missing or invalid date does not get a second error about
  // Fridays.
  const isWorkday = isDayOff(draft) && from !== null && fromErrors.length === 0 && !isFriday(from);
  // Ranges without a localId stay in whatever is edited. With no editingRowId nothing is left out.
  const taken = occupied.filter(({ localId }) => !localId || localId !== editingRowId);
  // The range is judged once both days are good by themselves; until then their own errors are
  // enough.
  const range =
    from && to && fromErrors.length + toErrors.length === 0
      ? rangeCheck({ from, to }, taken)
      : { errors: [], overlap: null };
  // Worked out first so that `details` gets one error at most: an overlong text of spaces is
  // too_long and not required as well.
  const isTooLong = details.length > LEAVE_DETAILS_MAX;
  // The order carries meaning, because errorsVM keeps the first error of each field: not_a_friday
  // goes before the overlap, which is also put on `from`. The reasons are tested with
  // Object.hasOwn so that names inherited by every object do not pass as reasons.
  const errors = [
    ...required('kind', !entry),
    ...fromErrors,
    ...toErrors,
    ...when('from', 'not_a_friday', isWorkday),
    ...range.errors,
    ...when('details', 'too_long', isTooLong),
    ...required('details', !isTooLong && detailsRule(draft) !== null && !details.trim()),
    ...required('special_reason', entry === 'special' && !Object.hasOwn(SPECIAL_REASONS, draft.specialReason ?? '')),
    ...required('long_reason', entry === 'long' && !Object.hasOwn(LONG_REASONS, draft.longReason ?? '')),
    ...required('brand', entry === 'brand' && !draft.brandId),
    ...required('medical', medicalRequired(draft) && !draft.medical),
    ...required('photos', entry === 'business' && draft.photos.length === 0),
  ];
  return { errors, overlap: range.overlap };
}

/**
 * Codes without an entry get the general text for invalid input. too_long is handled apart because
 * its text needs the limit.
 */
const ERROR_KEYS: Readonly<Record<string, TextKey>> = {
  required: 'services.error_required',
  before_from: 'services.error_before_from',
  crosses_year: 'services.error_crosses_year',
  not_a_friday: 'services.error_not_a_friday',
  overlap: 'services.error_overlap',
  file_count: 'services.error_file_count',
  not_found: 'services.error_file_gone',
  policy: 'services.error_policy',
};

const fieldErrorMessage = (ctx: ViewContext, code: string): string | null =>
  code === 'too_long'
    ? tx(ctx, 'services.error_too_long', { max: LEAVE_DETAILS_MAX })
    : tx(ctx, lookUp(ERROR_KEYS, code) ?? 'services.error_invalid');

/** The texts of what is wrong, whether the phone or the server has found it. */
export function errorsVM(
  ctx: ViewContext,
  errors: readonly InvalidField[],
  overlap: OccupiedRange | null = null,
): ErrorsView {
  const byField: Record<string, string> = {};
  for (const { field, code } of errors) {
    // A policy error is about the whole request and goes into the banner alone. For the rest the
    // first error of a field wins.
    if (code === 'policy' || Object.hasOwn(byField, field)) continue;
    // The dates can be named when the range is known. An overlap that comes without one gets the
    // general overlap text.
    const dates = code === 'overlap' && overlap ? dateRange(ctx.t, overlap.from, overlap.to) : null;
    const text = dates ? tx(ctx, 'services.overlaps_your_request_dates', { dates }) : fieldErrorMessage(ctx, code);
    if (text) byField[field] = text;
  }
  // Counts fields with a text, not errors, so two errors on `from` count once.
  const count = Object.keys(byField).length;
  const isPolicy = errors.some(({ code }) => code === 'policy');
  const counted = count > 0 ? tx(ctx, 'services.cant_send_yet_check_fields', { count }) : null;
  // The policy text takes the place of the count, but the texts beside the fields stay. Without
  // errors the banner is null.
  return { banner: isPolicy ? tx(ctx, 'services.error_policy') : counted, byField };
}

/** What the server gets. The ids of the files are added when they are there. */
export const leavePayload = ({ entry, from, to, details, ...draft }: LeaveDraft) => ({
  leave_type: entry && LEAVE_TYPE_OF[entry],
  from,
  to,
  reason: null,
  description: details.trim() || null,
  special_reason: entry === 'sick' ? 'sickness' : entry === 'special' ? draft.specialReason : null,
  long_reason: entry === 'long' ? draft.longReason : null,
  brand_id: entry === 'brand' ? draft.brandId : null,
});

/** The form of a leave that the server does not have, to correct it. */
export function draftFromLocal(row: LocalRequestRow): LeaveDraft {
  const { body } = row;
  const text = (name: string) => textOf(body[name]);
  // Takes both values, since the type alone is not enough: sick leave is stored as special_paid
  // with the reason sickness.
  const stored = entryOf(text('leave_type'), text('special_reason'));
  // A stored brand leave is opened as business. Its brand is not taken over, so brandId keeps the
  // null from EMPTY.
  const entry = stored === 'brand' ? 'business' : stored;
  const [from, to] = [dayOf(body['from']), dayOf(body['to'])];
  // The row does not say which field a file came from, so the entry decides: sick leave takes the
  // first file as its report, business takes all as photos, and other kinds take none.
  const files = keptFiles(row);
  return {
    ...EMPTY,
    entry,
    span: spanOf(from, to),
    from,
    to,
    details: text('description') ?? text('reason') ?? '',
    specialReason: entry === 'special' ? text('special_reason') : null,
    longReason: entry === 'long' ? text('long_reason') : null,
    medical: entry === 'sick' ? (files[0] ?? null) : null,
    photos: entry === 'business' ? files : [],
  };
}

export function sendLeave(sender: Sender, draft: LeaveDraft, edit: EditTarget | null = null): SendResult {
  const { entry, medical, photos } = draft;
  // Filtered by entry once more, so a file left in a draft of another kind is not sent. Without a
  // report the list is empty.
  const report = entry === 'sick' && medical ? [medical] : [];
  const files = entry === 'business' ? outgoing(photos, 'activity_photo') : outgoing(report, 'document');
  return sender.send({ type: 'leave.create', payload: leavePayload(draft), ...files }, edit);
}
