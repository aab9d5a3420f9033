/*
 * Words the parts of a request that the card, the list and the detail share: its title, who asked,
 * the due chip, the priority and the round of changes. `dueChip` picks its words by the urgency of
 * the row and not by comparing dates, so a row from an older answer has to pass through `onDay`
 * first. Both must be given the same `today`.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay, clock as clockOf, dayDiff } from '@/core/format/days';
import { counted, iso, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';

import { nameIn } from '../desk/requestTexts';
import { REVISION_ROUNDS } from '../desk/status';
import type { PendingRow } from './studioAnswers';

export const URGENCY_TONES = { overdue: 'red', due_today: 'amber', has_time: 'green' } as const;

/**
 * The day named by the answer wins over the clock, so that dates and urgencies of one answer are
 * measured alike.
 */
export const todayOf = (ctx: ViewContext, answer: { readonly today: string | null } | null): string =>
  answer?.today ?? baghdadDay(ctx.now);

/** Its urgency on that day: a stored answer tells that of an earlier one. */
export function onDay<Row extends PendingRow>(row: Row, today: string): Row {
  // Urgency only moves towards late: one day past the date is -1 and makes the row overdue, 0
  // lifts `has_time` to `due_today`. A row without a date keeps what it has. A changed row is a
  // copy, so the stored answer stays as it was.
  const left = row.due_date ? dayDiff(today, row.due_date) : null;
  if (left !== null && left < 0) return { ...row, urgency: 'overdue' };
  return left === 0 && row.urgency === 'has_time' ? { ...row, urgency: 'due_today' } : row;
}

/** Without a person the company itself has asked. */
export const requesterName = (ctx: ViewContext, row: PendingRow): string =>
  run(row.requester?.name, ctx.lang) || ctx.t('design.requester_tarvo');
export const requestFrom = (ctx: ViewContext, row: PendingRow): string =>
  ctx.t('design.request_from', { name: requesterName(ctx, row) });

/**
 * `revision_round` is 0 when the server gives none, and a round is never told as less than 1.
 */
export const askedChange = (ctx: ViewContext, row: PendingRow, round: number): string =>
  ctx.t('design.cm_asked_change', {
    name: requesterName(ctx, row),
    round: num(ctx, Math.max(1, round)),
    total: num(ctx, row.revision_rounds_total ?? REVISION_ROUNDS),
  });

/** The list begins with the category, Today with the brand. */
export function rowTitle(ctx: ViewContext, row: PendingRow, brandFirst = false): string {
  // The row's own title is used only if neither category nor brand gives a text, and the request
  // number only if there is no title either.
  const [category, brand] = [nameIn(ctx, row.category?.label), nameIn(ctx, row.brand?.name)];
  return (
    (brandFirst ? joined(brand, category) : joined(category, brand)) ??
    (row.title ? isolate(row.title) : (row.request_no ?? ''))
  );
}

/** Null for an instant that cannot be read. */
export const timeOfDay = (ctx: ViewContext, instant: string | null): string | null =>
  Number.isNaN(Date.parse(instant ?? '')) ? null : iso(ctx, clockOf(instant));

export function dueChip(
  ctx: ViewContext,
  { urgency, due_date: due, due_at: at }: PendingRow,
  today: string,
): PillRecord | null {
  const time = timeOfDay(ctx, at);
  // The entries are functions, so only the one for this urgency runs. Due on the 7th and seen on
  // the 10th is 3 days late; a row called overdue on its very day still says 1. With `has_time`
  // and no date there is no chip.
  const label = {
    overdue: () =>
      due ? counted(ctx, 'design.overdue_days', Math.max(1, dayDiff(due, today))) : ctx.t('design.pile_overdue'),
    due_today: () => (time ? ctx.t('design.today_at', { time }) : ctx.t('design.pile_due_today')),
    has_time: () => due && counted(ctx, 'design.in_days_count', Math.max(0, dayDiff(today, due))),
  }[urgency]();
  return label ? { label, tone: URGENCY_TONES[urgency] } : null;
}

export const priorityText = (ctx: ViewContext, { priority }: PendingRow): string | null =>
  priority === null ? null : ctx.t('design.priority_n', { n: num(ctx, priority) });
