import { isolateText } from '@/core/format/bidi';
import { monthKey } from '@/core/format/calendarKeys';
import { dateRange } from '@/core/format/days';
import { num } from '@/core/format/figures';
import { periodParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { RequestDetail } from '@/features/requests/requestDetail';
import { requestNoun } from '@/features/requests/requestNoun';

import type { Fact } from './fact';

/** Halves go up. */
export const oneDecimal = (days: number): number => Math.round(days * 10) / 10;
/** Days of leave come in halves and quarters: "3", "2.5". */
export function dayCount(ctx: ViewContext, days: number): string {
  const rounded = oneDecimal(days);
  return num(ctx, rounded, Number.isInteger(rounded) ? 0 : 1) ?? '';
}

const daysText = (ctx: ViewContext, days: number): string | null =>
  tx(ctx, 'services.working_days_count', { days: dayCount(ctx, days), count: oneDecimal(days) });
const workingDays = (ctx: ViewContext, days: number | null): string | null => (days ? daysText(ctx, days) : null);

/** What the requester has taken in the month of the leave. */
export function monthTaken(ctx: ViewContext, detail: RequestDetail): readonly Fact[] {
  const taken = detail.month_taken || null;
  const month = periodParts(taken?.month)?.month;
  const label = month && tx(ctx, 'inbox.taken_in_month', { month: tx(ctx, monthKey(month)) });
  const value = taken && (workingDays(ctx, taken.days) ?? tx(ctx, 'inbox.none_taken'));
  if (!taken || !label || !value) return [];
  const rows = taken.items.map(({ id, kind, from, to, days, description }) => ({
    key: id,
    kind: requestNoun(ctx, { type: 'leave', detail: { leave_type: kind } }),
    dates: dateRange(ctx.t, from, to),
    days: workingDays(ctx, days),
    description: isolateText(description?.trim() ?? '') || null,
  }));
  const details = { title: label, a11yHint: tx(ctx, 'inbox.see_taken_details_a11y') ?? '', rows };
  return [{ key: 'month_taken', label, value, ...(rows.length > 0 ? { details } : {}) }];
}

/** The requester's annual leave, before and after. The owner's step says the same in its own way. */
export function requesterBalance(
  ctx: ViewContext,
  { requester_balance: balance, owner }: RequestDetail,
): readonly Fact[] {
  if (!balance || balance.before === null || owner.ownerStep) return [];
  const label = tx(ctx, 'inbox.annual_balance_year', { year: balance.year });
  const before = daysText(ctx, balance.before);
  if (!label || !before) return [];
  const left =
    balance.after === null
      ? null
      : tx(ctx, 'inbox.balance_left_after_approval', { days: dayCount(ctx, balance.after) });
  return [{ key: 'requester_balance', label, value: [before, left].filter(Boolean).join(' · '), wide: true }];
}

/** A leave over the turn of the year is two requests: where the other one is. */
export function linkedPartNote(ctx: ViewContext, { linked_part: part, from }: RequestDetail): string | null {
  if (!part?.from) return null;
  const key = from && part.from < from ? 'inbox.linked_part_started' : 'inbox.linked_part_continues';
  const { year, working_days: days, before, after } = part;
  const text = tx(ctx, key, {
    dates: dateRange(ctx.t, part.from, part.to),
    days: days === null ? '' : dayCount(ctx, days),
    year,
  });
  const balance =
    before === null || after === null
      ? null
      : tx(ctx, 'inbox.linked_part_balance', { before: dayCount(ctx, before), after: dayCount(ctx, after) });
  return text && [text, balance].filter(Boolean).join(' ');
}
