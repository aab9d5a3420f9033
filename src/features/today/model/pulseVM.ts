/*
 * Builds the card of what waits for the employee, or null when nothing does. Needs are first
 * checked against local decisions and the approvals list, and what is left gives the count, the
 * approval told in full and the overdue line. Other kinds of work are counted from the needs and
 * get a row per kind, while HR's chips are counted from the approvals list. The label and headline
 * follow the variant unless the employee's own work is among the needs. An approvals list older
 * than the needs must be marked as not fresh, or requests it does not know yet would vanish.
 */
import type { TodayVariant } from '@/core/feature/todayVariant';
import { isolateNumber } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { baghdadDay, clock, dateRange, dayDiff, monthName, weekdayName } from '@/core/format/days';
import { initials, pick, run } from '@/core/format/names';
import { isOverdue, shortDate } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { isWaitingStatus } from '@/features/requests/approvalRows';
import { claimAmountText, ownClaimAmount } from '@/features/requests/claimAmount';
import { type PersonPhotoRef, personPhoto } from '@/ui/people/photoSources';
import type { PillRecord } from '@/ui/status/Pill';

import { requestName } from './requestName';
import type { RequestRow } from './requestRows';
import type { ItemState, TodayScreenState } from './screenState';
import type { Need } from './todayData';

/** Where the things lead that wait; null or a builder of nulls while there is no such page. */
export interface PulseLinks {
  approval(ref: string): string | null;
  readonly approvalsList: string | null;
  readonly samples: string | null;
  hrInfo(ref: string): string | null;
  readonly hrQueue: string | null;
  training(ref: string): string | null;
  readonly review360: string | null;
}

/**
 * A base to spread and override, so that a caller names only the pages that exist.
 */
export const NO_PULSE_LINKS: PulseLinks = {
  approval: () => null,
  approvalsList: null,
  samples: null,
  hrInfo: () => null,
  hrQueue: null,
  training: () => null,
  review360: null,
};

export interface InlineApproval {
  readonly person: PersonPhotoRef | null;
  readonly initials: string;
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
  /** The way to all that wait, or to the only one. */
  readonly details: { readonly count: number; readonly target: string } | null;
}

export type NeedTile = 'document' | 'samples' | 'alert' | 'training' | 'review';

export interface NeedLine {
  readonly key: string;
  readonly tile: NeedTile;
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
  readonly pill: PillRecord | null;
  /** How far a course has come, from 0 to 1. */
  readonly progress: number | null;
}

export interface PulseVM {
  readonly count: number;
  readonly label: string;
  readonly headline: string;
  /** HR's queue by kind. */
  readonly chips: readonly { readonly key: string; readonly label: string; readonly count: number }[];
  readonly inline: InlineApproval | null;
  readonly overdue: { readonly title: string; readonly meta: string | null } | null;
  readonly rows: readonly NeedLine[];
}

const LEADING: ReadonlySet<TodayVariant> = new Set(['manager', 'country_manager'] as const);

/**
 * A variant without a branch of its own, such as `none`, ends at the general wording; pulseVM
 * relies on that for mixed work.
 */
function pulseLabelKey(variant: TodayVariant): TextKey {
  if (variant === 'hr') return 'today.waiting_for_hr';
  return variant === 'owner' || LEADING.has(variant) ? 'today.waiting_for_you' : 'common.needs_you';
}

/** `before`: the working day has not begun. */
function pulseHeadlineKey(variant: TodayVariant, before = false): TextKey {
  if (variant === 'hr') return 'today.requests_in_your_queue_headline';
  if (variant === 'owner') return 'today.approvals_waiting_headline';
  if (LEADING.has(variant)) return 'today.requests_from_your_team_headline';
  return before ? 'today.needs_you_headline_before' : 'today.needs_you_headline';
}

/**
 * Counts calendar days in Baghdad, not spans of 24 hours: something from 23:59 is one day old a
 * minute later.
 */
const daysSince = ({ now }: Pick<ViewContext, 'now'>, at: string | null): number =>
  dayDiff(baghdadDay(at), baghdadDay(now));

/**
 * The wording gets coarser with age: a time for today, then yesterday, a weekday up to six days
 * back, and a date from the seventh, when a weekday would be ambiguous. A moment ahead of now is
 * treated like today.
 */
export function oldestSince(ctx: ViewContext, at: string): string {
  const { t } = ctx;
  const days = daysSince(ctx, at);
  const { weekday = 0, day, month = 1 } = baghdadParts(at) ?? {};
  if (days <= 0) return t('today.oldest_since_time', { time: clock(at) });
  if (days === 1) return t('today.oldest_since_yesterday');
  if (days < 7) return t('today.oldest_since_weekday', { weekday: weekdayName(t, weekday) });
  return t('today.oldest_since_date', { day, month: monthName(t, month) });
}

/** The employee has done their part, and nothing came back. */
export const isDecidedHere = (state: ItemState | undefined): boolean =>
  state === 'queued' || state === 'syncing' || state === 'completed';

/**
 * Only for these types does absence from the list mean anything. An approval of another type stays
 * waiting even when no row is found for it.
 */
const LISTED: ReadonlySet<string> = new Set(['leave', 'reimbursement', 'hr_request', 'bonus', 'design_request']);

/** Somebody else has decided: the server lists the item no more. */
function goneFromList(ref: string, rows: readonly RequestRow[]): boolean {
  const [type = ''] = ref.split(':');
  return LISTED.has(type) && !rows.some((row) => `${row.type}:${row.id}` === ref);
}

/** An older list may lack what the bootstrap knows already. */
export const approvalsFreshFor = (pulledAt: string | null, receivedAt: string | null): boolean =>
  Date.parse(pulledAt ?? '') >= Date.parse(receivedAt ?? '');

/**
 * Several items lead to the list, or to the first item when there is no list page. A single one
 * leads to itself and never to the list, so without a target of its own it has no details.
 */
export function detailsFor(
  count: number,
  itemTarget: string | null,
  listTarget: string | null,
): InlineApproval['details'] {
  const target = count > 1 ? (listTarget ?? itemTarget) : itemTarget;
  return target && count > 0 ? { count, target } : null;
}

function designMeta(
  ctx: ViewContext,
  { brand_name: brand, requested_by_date: due }: RequestRow['detail'],
): string | null {
  const date = shortDate(ctx, due);
  // Brand and date can each be missing; the join below skips empty parts, so no separator is left
  // over.
  const parts = [pick(brand, ctx.lang), date && tx(ctx, 'inbox.design_needed_meta', { date })];
  return parts.filter(Boolean).join(' · ') || null;
}

/** The fact that decides: how much, or when. */
function approvalMeta(ctx: ViewContext, { type, detail }: RequestRow): string | null {
  const { from, to, working_days: days, amount } = detail;
  if (type === 'design_request') return designMeta(ctx, detail);
  // A claim without a readable amount falls through to the dates below, and gives null if it has
  // none.
  const claimed = type === 'reimbursement' ? ownClaimAmount(amount) : null;
  if (claimed !== null) return claimAmountText(ctx, claimed);
  if (!from || days === null) return null;
  // One working day is not enough: a leave from the 10th to the 12th with a single working day has
  // to show its dates. A missing end counts as the same day.
  const isToday = days === 1 && from === baghdadDay(ctx.now) && (to ?? from) === from;
  if (isToday) return ctx.t('today.days_today', { count: days });
  return ctx.t('today.days_dates', { count: days, dates: dateRange(ctx.t, from, to) });
}

function typeText(ctx: ViewContext, need: Need, row: RequestRow | null): string {
  const [type = ''] = need.entity_ref?.split(':') ?? [];
  // The list row is preferred because it carries the details; without it, the type from the ref
  // and the title of the need have to do.
  const label = requestName(ctx, row ?? { type, title: need.title, detail: null });
  return label || (type === 'design_request' ? ctx.t('inbox.design_request') : '');
}

/** Who asks for what. */
function approvalTitle(ctx: ViewContext, need: Need, row: RequestRow | null): string {
  const type = typeText(ctx, need, row);
  const name = run(row?.detail.requester?.name, ctx.lang);
  return name ? ctx.t('today.name_request_type', { name, type }) : type;
}

/**
 * needs says what waits, approvals adds the details and status of requests, and items holds what
 * was done on this device. They are matched by `type:id`.
 */
interface Inputs {
  readonly variant: TodayVariant;
  readonly needs: readonly Need[];
  readonly approvals: readonly RequestRow[];
  readonly items: TodayScreenState['items'];
  /** Whether an item that is missing from `approvals` is gone. */
  readonly isListFresh: boolean;
  readonly links: PulseLinks;
}

/**
 * row is null when the list has no entry for the need; the approval is then told from the need
 * alone, without requester or facts.
 */
type Waiting = readonly { readonly need: Need; readonly row: RequestRow | null }[];

/**
 * A need is dropped when it was decided here, is gone from a fresh list, or stands there with a
 * status that no longer waits. The last two apply only to a fresh list. The order of the needs is
 * kept, and the first one left becomes the approval told in full.
 */
function waitingApprovals({ needs, approvals, items, isListFresh }: Inputs): Waiting {
  return needs.flatMap((need) => {
    const { kind, entity_ref: ref } = need;
    // A failed decision does not count as decided, so the request comes back to the card.
    if (kind !== 'approval' || !ref || isDecidedHere(items.get(ref))) return [];
    if (isListFresh && goneFromList(ref, approvals)) return [];
    const row = approvals.find(({ type, id }) => `${type}:${id}` === ref) ?? null;
    // the list keeps what was decided
    return isListFresh && row && !isWaitingStatus(row.status) ? [] : { need, row };
  });
}

const sinceText = (ctx: ViewContext, { since }: Need): string | null => since && oldestSince(ctx, since);

/** Those that have waited too long, the oldest first. */
const overdueIn = (ctx: ViewContext, waiting: Waiting): readonly Need[] =>
  waiting
    .flatMap(({ need }) => (isOverdue(ctx.now, need.since) ? need : []))
    .toSorted((a, b) => Date.parse(a.since ?? '') - Date.parse(b.since ?? ''));

/**
 * Tells the first approval in the order of the needs, which need not be the oldest. Its age is
 * added only when isOldest says so; otherwise the overdue line carries it.
 */
function inlineOf(
  ctx: ViewContext,
  waiting: Waiting,
  isOldest: boolean,
  { variant, links }: Inputs,
): InlineApproval | null {
  const [first] = waiting;
  const ref = first?.need.entity_ref;
  if (!first || !ref) return null;
  const { need, row } = first;
  const requester = row?.detail.requester;
  const target = links.approval(ref);
  const facts = [row && approvalMeta(ctx, row), isOldest && sinceText(ctx, need)];
  return {
    person: personPhoto(requester?.employee_id, requester?.photo_v),
    initials: initials(requester?.name, ctx.lang),
    title: approvalTitle(ctx, need, row),
    meta: facts.filter(Boolean).join(' · ') || null,
    target,
    details: detailsFor(waiting.length, target, variant === 'hr' ? links.hrQueue : links.approvalsList),
  };
}

/**
 * Sets the order of the chips. Other types in the queue, such as a bonus, get none.
 */
const HR_KINDS = [
  ['leave', 'today.leave'],
  ['reimbursement', 'today.claims'],
  ['hr_request', 'today.documents'],
] as const;

/** One kind alone would only say the number again. */
function chipsOf({ t }: ViewContext, { variant, approvals, items }: Inputs): PulseVM['chips'] {
  if (variant !== 'hr') return [];
  // Counted from the list and not from the needs, so the chips need not add up to the card's
  // count. What was decided here is left out, as it is from the count.
  const queue = approvals.filter(
    ({ id, type, status }) => status === 'pending_hr' && !isDecidedHere(items.get(`${type}:${id}`)),
  );
  const chips = HR_KINDS.map(([key, label]) => ({
    key,
    label: t(label),
    count: queue.filter(({ type }) => type === key).length,
  })).filter(({ count }) => count > 0);
  return chips.length > 1 ? chips : [];
}

/**
 * The order here is the order of the rows. A kind that is not listed is neither counted nor shown,
 * so a new one from the server stays invisible until it is added.
 */
const OTHER_KINDS: readonly {
  readonly kind: string;
  readonly tile: NeedTile;
  readonly target: (links: PulseLinks, ref: string) => string | null;
}[] = [
  { kind: 'sample_approvals', tile: 'samples', target: ({ samples }) => samples },
  { kind: 'document', tile: 'document', target: (links, ref) => links.hrInfo(ref) },
  { kind: 'review360', tile: 'review', target: ({ review360 }) => review360 },
  { kind: 'training', tile: 'training', target: (links, ref) => links.training(ref) },
  { kind: 'alert', tile: 'alert', target: () => null },
];

const isOther = ({ kind }: Need) => OTHER_KINDS.some((other) => other.kind === kind);

/**
 * How many more there are goes before progress, since one pill has room for one of them. A total
 * of null or 0 gives no progress pill.
 */
function pillOf({ done, total }: Need, more: number): PillRecord | null {
  if (more > 0) return { tone: 'stone', label: isolateNumber(`+${more}`) };
  return done !== null && total ? { tone: 'green', label: isolateNumber(`${done}/${total}`) } : null;
}

/** One row for each kind: the first thing of it, and how many more there are. */
function rowsOf(ctx: ViewContext, { needs, links }: Inputs): readonly NeedLine[] {
  // Walks the kinds and not the needs, so each kind gives at most one row, whatever order the
  // needs come in.
  return OTHER_KINDS.flatMap(({ kind, tile, target }) => {
    const same = needs.filter((need) => need.kind === kind);
    const [first] = same;
    const title = pick(first?.title, ctx.lang);
    if (!first || !title) return [];
    // The need's own count goes before the number of needs found: a first need with a count of 5
    // shows +4. The check on total also keeps the division from running on 0.
    return {
      key: kind,
      tile,
      title,
      meta: sinceText(ctx, first),
      target: target(links, first.entity_ref ?? ''),
      pill: pillOf(first, (first.count ?? same.length) - 1),
      progress: first.done !== null && first.total ? first.done / first.total : null,
    };
  });
}

/** The hours in Baghdad in which people look at the phone before they set out. */
const EARLY = { from: 5, to: 9 } as const;

/** What waits for the employee; null when all of it is done. */
export function pulseVM(ctx: ViewContext, inputs: Inputs): PulseVM | null {
  const { variant, needs } = inputs;
  const waiting = waitingApprovals(inputs);
  // A need of another kind may stand for several things by its count, and for one without it. Two
  // approvals and samples with a count of 3 give 5.
  const count = waiting.length + needs.filter(isOther).reduce((sum, need) => sum + (need.count ?? 1), 0);
  if (count === 0) return null;
  const late = overdueIn(ctx, waiting);
  const [oldest] = late;
  // the card says once how long the oldest has waited: in its own line when it is the first
  const isFirst = oldest === waiting[0]?.need;
  // An unreadable time becomes hour 0, outside the early hours. The upper end is excluded: 8:59 is
  // still early, 9:00 is not.
  const hour = baghdadParts(ctx.now)?.hour ?? 0;
  const chips = chipsOf(ctx, inputs);
  // the employee's own work is no signature and in no queue: with some of it among them, the heading says neither
  const face = needs.some((need) => isOther(need) && need.kind !== 'sample_approvals') ? 'none' : variant;
  // The overdue number includes the oldest, whose age stands below it. When the first approval is
  // the oldest, the line is left out even if others are late too.
  return {
    count,
    label: ctx.t(pulseLabelKey(face)),
    headline: ctx.t(pulseHeadlineKey(face, hour >= EARLY.from && hour < EARLY.to), { count }),
    chips,
    inline: inlineOf(ctx, waiting, isFirst, inputs),
    overdue:
      oldest && !isFirst
        ? { title: ctx.t('today.overdue', { count: late.length }), meta: sinceText(ctx, oldest) }
        : null,
    rows: rowsOf(ctx, inputs),
  };
}
