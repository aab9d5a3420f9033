/*
 * Shapes leave balances for the places that show them: tiles for annual and sick leave, a full
 * card, a one-line compact card and the approved leave of a team member. `leaveFullVM` builds on
 * `leaveTiles` and adds a forecast from the leave still queued on the phone, while
 * `leaveCompactVM` reads the balances directly. Annual leave is told as days remaining and sick
 * leave as days used. Null results mean that there is nothing to draw.
 */
import { isolateNumber } from '@/core/format/bidi';
import { monthChipKey } from '@/core/format/calendarKeys';
import { baghdadParts } from '@/core/format/dates';
import { dateRange } from '@/core/format/days';
import { type BilingualName, pick, run } from '@/core/format/names';
import { MINUS } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { QueuedLeave } from './screenState';
import type { LeaveBalance, LeaveBreakdown } from './todayData';

export interface BreakdownRow {
  readonly key: keyof LeaveBreakdown;
  readonly label: string;
  readonly value: string;
}

interface TileBase {
  readonly label: string;
  readonly number: number;
  readonly unit: string;
  readonly sub: string | null;
}

/**
 * `kind` tells the tiles apart: only a ring has a fraction, so an annual tile without a positive
 * total must be 'plain'.
 */
export type LeaveTile =
  | (TileBase & { readonly kind: 'stone'; readonly key: 'sick' })
  | (TileBase & { readonly kind: 'plain'; readonly key: 'annual'; readonly breakdown: readonly BreakdownRow[] | null })
  | (TileBase & {
      readonly kind: 'ring';
      readonly key: 'annual';
      /** From 0 to 1. */
      readonly fraction: number;
      readonly breakdown: readonly BreakdownRow[] | null;
    });

/** Days with one decimal at most; the sign stays on its side in Arabic too. */
function daysText({ lang }: ViewContext, days: number, sign: '+' | typeof MINUS | ''): string {
  // The magnitude is rounded on its own and the caller supplies the sign: 1.25 becomes 12.5, then
  // 13, then '1.3'. A negative number passed with an empty sign would lose its minus.
  const text = sign + String(Math.round(Math.abs(days) * 10) / 10);
  return lang === 'ar' ? isolateNumber(text) : text;
}

/**
 * Zero would get a plus, but the caller leaves out corrections of zero before asking.
 */
const signOf = (days: number) => (days < 0 ? MINUS : '+');

/** How a balance came about; null when there is nothing to explain. */
function leaveBreakdown(ctx: ViewContext, breakdown: LeaveBreakdown | null): readonly BreakdownRow[] | null {
  if (!breakdown) return null;
  const { opening, corrections, worked_days_off: worked, taken, waiting } = breakdown;
  // Gives a list of one row or none so that the result can be spread; a key whose label text is
  // empty gives no row.
  const row = (key: keyof LeaveBreakdown, sign: '+' | typeof MINUS | '') => {
    const label = ctx.t(`today.bd_${key}`);
    return label ? [{ key, label, value: daysText(ctx, breakdown[key], sign) }] : [];
  };
  // Opening and taken are listed even at zero, the other three only when they differ from it.
  // Taken and waiting get a minus because they reduce the balance: 3 days taken reads as 3 with a
  // minus. Corrections follow their own sign.
  const rows = [
    ...row('opening', opening < 0 ? MINUS : ''),
    ...(corrections === 0 ? [] : row('corrections', signOf(corrections))),
    ...(worked === 0 ? [] : row('worked_days_off', '+')),
    ...row('taken', taken === 0 ? '' : MINUS),
    ...(waiting === 0 ? [] : row('waiting', MINUS)),
  ];
  // A single row would explain nothing. As opening and taken are always asked for, this happens
  // only when label texts are empty.
  return rows.length < 2 ? null : rows;
}

function annualTile(ctx: ViewContext, balance: LeaveBalance, remaining: number): LeaveTile {
  const { t } = ctx;
  // A missing total counts as zero and leads to the plain tile, which also keeps the division for
  // the ring away from zero.
  const total = balance.total_days ?? 0;
  const breakdown = leaveBreakdown(ctx, balance.breakdown);
  const base = {
    key: 'annual',
    label: t('common.annual'),
    number: remaining,
    unit: t('today.days_label', { count: remaining }),
    breakdown,
  } as const;
  if (total <= 0) return { ...base, kind: 'plain', sub: null };
  const sub = breakdown ? t('today.left_tap_for_details') : t('today.of_n_days_this_year', { count: total });
  // 15 of 20 days gives 0.75. A carried-over 25 of 20 is held at 1 and a balance of -2 at 0, while
  // `number` still shows the real figure.
  return { ...base, kind: 'ring', fraction: Math.min(1, Math.max(0, remaining / total)), sub };
}

/**
 * If a type occurs twice, the first entry counts, here and in `sickOf`.
 */
const annualOf = (leave: readonly LeaveBalance[]) => leave.find(({ type }) => type === 'annual');
const sickOf = (leave: readonly LeaveBalance[]) => leave.find(({ type }) => type === 'sick');

export function leaveTiles(ctx: ViewContext, leave: readonly LeaveBalance[]): readonly LeaveTile[] {
  const { t } = ctx;
  const annual = annualOf(leave);
  // Null means unknown and leaves the tile out; a balance of 0 is a real answer and keeps it. The
  // same holds for the used sick days.
  const remaining = annual?.remaining_days ?? null;
  const used = sickOf(leave)?.used_days ?? null;
  return [
    ...(annual && remaining !== null ? [annualTile(ctx, annual, remaining)] : []),
    ...(used === null
      ? []
      : [
          {
            kind: 'stone',
            key: 'sick',
            label: t('today.sick'),
            number: used,
            unit: t('today.days_label', { count: used }),
            sub: t('today.used_this_year'),
          } as const,
        ]),
  ];
}

/** The balance once everything on the phone is sent and approved; null when that changes nothing. */
function leaveAfterQueued(remaining: number | null, queued: readonly Pick<QueuedLeave, 'days'>[]): number | null {
  // Queued leaves of 3 and 2 days against 10 remaining give 5; against 4 they give 0, not -1. An
  // empty queue sums to 0 and so gives null.
  const days = queued.reduce((sum, leave) => sum + leave.days, 0);
  return days === 0 || remaining === null ? null : Math.max(0, remaining - days);
}

interface FullOptions {
  /** Says why a new employee has so little. */
  readonly emptyNote?: boolean;
  readonly requestLeave?: boolean;
}

/**
 * Taken from the function's own return type, so a field added there reaches the users of this type
 * without a second edit.
 */
export type LeaveFullVM = NonNullable<ReturnType<typeof leaveFullVM>>;

export function leaveFullVM(
  ctx: ViewContext,
  leave: readonly LeaveBalance[],
  queued: readonly Pick<QueuedLeave, 'days'>[],
  { emptyNote = false, requestLeave = false }: FullOptions = {},
) {
  const { t } = ctx;
  const tiles = leaveTiles(ctx, leave);
  if (tiles.length === 0) return null;
  const after = leaveAfterQueued(annualOf(leave)?.remaining_days ?? null, queued);
  // Shown only when there is no forecast: a balance that queued leave will change is the more
  // pressing news. A forecast of 0 days still counts as one.
  const note = emptyNote ? t('today.your_balance_grows_with_every_month') : null;
  return {
    header: t('today.leave_balance'),
    tiles,
    note: after === null ? note : t('today.becomes_days_once_waiting_sent', { count: after }),
    cta: requestLeave ? t('today.request_leave') : null,
  };
}

interface CompactOptions {
  /** Names the days without saying what became of them. */
  readonly first?: boolean;
  readonly header?: string;
  readonly target?: string | null;
}

export type LeaveCompactVM = NonNullable<ReturnType<typeof leaveCompactVM>>;

export function leaveCompactVM(
  { t }: ViewContext,
  leave: readonly LeaveBalance[],
  { first = false, header, target }: CompactOptions = {},
) {
  const annual = annualOf(leave)?.remaining_days ?? null;
  const sick = sickOf(leave)?.used_days ?? null;
  const typed = (key: TextKey, count: number) => t('today.leave_type_days', { type: t(key), count });
  // With both figures known, one sentence holds them together. With one of them, the title names
  // that type alone, and sick days get the words that they were used, since a bare count could be
  // read as days left.
  let title: string | null = null;
  if (annual !== null && sick !== null) {
    title = t(first ? 'today.annual_days_sick_days' : 'today.annual_left_sick_used', { annual, sick });
  } else if (annual !== null) title = typed('common.annual', annual);
  else if (sick !== null) title = `${typed('today.sick', sick)} · ${t('today.used_this_year')}`;
  if (!title) return null;
  // The target itself is not passed on; it only decides whether the line that invites a tap
  // appears.
  const meta = target ? t('today.request_leave_or_see_history') : null;
  return { header: header ?? t('today.leave_balance'), title, meta };
}

interface TeamLeave {
  readonly requester: { readonly name: BilingualName } | null;
  readonly title: BilingualName | null;
  readonly from: string | null;
  readonly to: string | null;
  readonly working_days: number | null;
  readonly route: readonly { readonly decided_by: BilingualName | null; readonly decided_at: string | null }[];
}

/** The approved leave of somebody in the team, and who approved it. */
export function teamLeaveVM(ctx: ViewContext, { requester, title, from, to, working_days: count, route }: TeamLeave) {
  const { t, lang } = ctx;
  // A leave without a last day is treated as a single day by repeating the first.
  const dates = dateRange(t, from, to ?? from);
  // A count of 0 or null leaves the dates by themselves, and without dates the count is not shown
  // either.
  return {
    name: run(requester?.name, lang),
    title: pick(title, lang) || t('today.leave_type_generic'),
    dates: (count && dates ? t('today.days_dates', { count, dates }) : dates) || null,
    approvals: route.flatMap(({ decided_by: by, decided_at: at }) => {
      // A step without a decider's name drops out of the approvals. A named one whose date can't
      // be read stays, with an empty date.
      const name = run(by, lang);
      const parts = baghdadParts(at);
      const date = parts ? `${parts.day} ${t(monthChipKey(parts.month))}` : '';
      return name ? [t('today.team_leave_approved_by', { name, date })] : [];
    }),
  };
}
