/*
 * Turns leave balances and leave requests into ready texts for display. leaveHeroVM picks the
 * annual and the sick balance and builds a headline with small figures beside it. leaveListsVM
 * joins leave that is still on the phone with the server's rows and splits them into coming and
 * past. Rows travel with their start day until they are sorted and lose it when the sections are
 * made. Nothing is kept between calls: the time and the language come in with the context.
 */
import { textOf } from '@/core/feature/parse';
import { isLive } from '@/core/feature/writePorts';
import { baghdadDay, dateRange } from '@/core/format/days';
import { signed } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { HeroMini } from '@/ui/list/HeroMinis';
import type { PillRecord } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import type { LocalRequestRow } from '../data/localRequests';
import type { OwnRequestRow } from '../ownRequests';
import { localNoun } from '../requestNoun';
import { declinedReason, localPill, serverPill } from '../requestPills';
import type { LeaveBalance } from '../requestsBootstrap';
import { lastReason, requestDates, requestTitle } from './requestTexts';

const balanceOf = (balances: readonly LeaveBalance[], type: string) => balances.find((each) => each.type === type);

/**
 * Without a known remaining_days there is no annual view, and null makes balancesVM supply the
 * missing text. The fraction is held between 0 and 1: 25 left of 20 gives 1, and -2 of 20 gives 0
 * while remainingText is still made from -2. A total of zero or null gives no fraction, so nothing
 * is divided by zero.
 */
function annualVM(ctx: ViewContext, balance: LeaveBalance | undefined) {
  const { remaining_days: remaining = null, total_days: total = null, pending_days: pending = null } = balance ?? {};
  if (remaining === null) return null;
  return {
    label: tx(ctx, 'common.annual'),
    fraction: total !== null && total > 0 ? Math.min(1, Math.max(0, remaining / total)) : null,
    remaining,
    remainingText: signed(remaining, ctx.lang),
    unit: tx(ctx, 'services.days_unit', { count: Math.abs(remaining) }),
    ofTotal: total === null ? null : tx(ctx, 'today.of_n_days_this_year', { count: total }),
    pending: pending !== null && pending > 0 ? tx(ctx, 'services.days_awaiting_decision', { count: pending }) : null,
  };
}

/**
 * A used_days of 0 is a real figure and gives a view; null or a missing balance gives none.
 */
function sickVM(ctx: ViewContext, balance: LeaveBalance | undefined) {
  const used = balance?.used_days ?? null;
  if (used === null) return null;
  return {
    label: tx(ctx, 'services.sick'),
    used,
    unit: tx(ctx, 'services.days_unit', { count: used }),
    caption: tx(ctx, 'services.used_this_year'),
  };
}

function balancesVM(ctx: ViewContext, balances: readonly LeaveBalance[]) {
  const annual = annualVM(ctx, balanceOf(balances, 'annual'));
  return {
    annual,
    annualMissing: annual ? null : tx(ctx, 'services.balance_appears_once_hr_posts'),
    annualLabel: tx(ctx, 'common.annual'),
    sick: sickVM(ctx, balanceOf(balances, 'sick')),
  };
}

/** What is left of the annual leave, and how the year went so far. */
export function leaveHeroVM(ctx: ViewContext, balances: readonly LeaveBalance[]) {
  const { annual, annualMissing, sick } = balancesVM(ctx, balances);
  const { total_days: total = null, used_days: used, pending_days: pending } = balanceOf(balances, 'annual') ?? {};
  const unitOf = (count: number) => tx(ctx, 'services.days_unit_after_numeral', { count });
  // Returns a list of none or one, ready to be spread. A figure of 0 is kept, while null,
  // undefined or an empty label leaves it out. Awaiting days are also held back by annual.pending,
  // which is null unless they are above 0.
  const mini = (key: string, textKey: TextKey, days: number | null | undefined): HeroMini[] => {
    const label = tx(ctx, textKey);
    return label && typeof days === 'number' ? [{ key, label, value: String(days), unit: unitOf(days) }] : [];
  };
  const count = Math.abs(annual?.remaining ?? 0);
  return {
    label: ctx.t('services.annual_leave'),
    annual: annual && {
      remainingText: annual.remainingText,
      unit: total === null ? unitOf(count) : tx(ctx, 'services.days_left_of_total', { count, total }),
      fraction: annual.fraction,
    },
    missing: annualMissing,
    minis: [
      ...(annual ? mini('used', 'services.used', used) : []),
      ...(annual?.pending ? mini('awaiting', 'services.awaiting', pending) : []),
      ...mini('sick', 'services.sick_this_year', sick?.used),
    ],
  };
}

export interface LeaveListRow {
  readonly key: string;
  /** Of the request, or of its row on the phone. */
  readonly id: string;
  readonly tone: TileTone;
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord | null;
}

interface Dated {
  readonly start: string;
  readonly row: LeaveListRow;
}

function serverRow(ctx: ViewContext, request: OwnRequestRow): Dated {
  const { id, status, route, detail } = request;
  const reason = status === 'rejected' ? lastReason(route) : null;
  const pill = serverPill(ctx, 'leave', status);
  // The reason for a refusal takes the place of the dates; they come back when there is no reason
  // or no text for it.
  const meta = (reason && declinedReason(ctx, 'leave', reason)) || requestDates(ctx, request);
  // The prefixes s: and l: keep server rows and phone rows apart in one list, even if two ids were
  // equal.
  const row = { key: `s:${id}`, id, tone: pill?.tone ?? 'blue', title: requestTitle(ctx, request), meta, pill };
  return { start: detail?.from ?? '', row };
}

function unsentRow(ctx: ViewContext, { id, type, status, isUnsure, body }: LocalRequestRow): Dated {
  const [from, to] = [textOf(body['from']), textOf(body['to'])];
  const pill = localPill(ctx, status, isUnsure);
  const meta = dateRange(ctx.t, from, to) || null;
  return {
    start: from ?? '',
    row: { key: `l:${id}`, id, tone: pill?.tone ?? 'stone', title: localNoun(ctx, type, body), meta, pill },
  };
}

const COMING_UP_MAX = 3;

/**
 * Meant for day texts such as 2026-12-30, where order by text is order by time. An empty start is
 * less than any day, so it leads the coming rows and ends the past ones.
 */
const compare = (a: string, b: string) => (a < b ? -1 : Number(a > b));

/** Leave that is still to come or not sent yet, and all that is over. */
export function leaveListsVM(ctx: ViewContext, requests: readonly OwnRequestRow[], local: readonly LocalRequestRow[]) {
  const today = baghdadDay(ctx.now);
  const leaves = requests.filter(({ type }) => type === 'leave');
  // The last day decides, or the first when no last is known, so leave that ends today is still
  // coming. With neither, the empty text is before today and the request falls into history, as
  // rejected and withdrawn ones do whatever their dates.
  const isComing = ({ status, detail }: OwnRequestRow) =>
    status !== 'rejected' && status !== 'withdrawn' && (detail?.to ?? detail?.from ?? '') >= today;
  const unsent = local.filter(({ type, status }) => type === 'leave.create' && isLive(status));

  // The phone's rows are put in first, and as the sort is stable they stay ahead of server rows
  // with the same start.
  const coming = [
    ...unsent.map((row) => unsentRow(ctx, row)),
    ...leaves.filter(isComing).map((request) => serverRow(ctx, request)),
  ].toSorted((a, b) => compare(a.start, b.start));
  const past = leaves
    .filter((request) => !isComing(request))
    .map((request) => serverRow(ctx, request))
    .toSorted((a, b) => compare(b.start, a.start));

  const section = (titleKey: TextKey, rows: readonly Dated[], hasMore: boolean) => {
    const title = tx(ctx, titleKey);
    if (!title || rows.length === 0) return null;
    return { title, all: hasMore ? tx(ctx, 'common.all') : null, rows: rows.map(({ row }) => row) };
  };
  // Four coming rows give three shown and the text for all; three give none. History passes true,
  // so its text does not depend on the number of rows.
  return {
    comingUp: section('services.coming_up', coming.slice(0, COMING_UP_MAX), coming.length > COMING_UP_MAX),
    history: section('common.history', past, true),
  };
}
