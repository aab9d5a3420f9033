import { lookUp } from '@/core/feature/lookUp';
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { DeliveryCalendar } from '../desk/catalog';

export type DayReason = 'past' | 'day_off' | 'after_cutoff' | 'team_full' | 'share_used' | 'beyond' | 'lead_time';

/** Why a day cannot be picked; null when it can. The order of the tests decides which reason is told. */
export function dayReason(calendar: DeliveryCalendar, day: string): DayReason | null {
  const isBefore = (first: string | null) => first === null || day < first;
  if (!/^\d{4}-\d{2}-\d{2}$/.test(day) || day < calendar.today) return 'past';
  if (calendar.off_days.includes(day)) return 'day_off';
  if (day === calendar.today && calendar.after_cutoff) return 'after_cutoff';
  if (isBefore(calendar.team_earliest) || calendar.full_days.includes(day)) return 'team_full';
  if (isBefore(calendar.share_earliest) || calendar.share_days.includes(day)) return 'share_used';
  if (calendar.horizon_end && day > calendar.horizon_end) return 'beyond';
  return isBefore(calendar.earliest) ? 'lead_time' : null;
}

export const pickable = (calendar: DeliveryCalendar | null, day: string | null): day is string =>
  calendar !== null && day !== null && dayReason(calendar, day) === null;

const DATE_CODE_KEY = {
  past: 'design.reason_past',
  day_off: 'design.reason_day_off',
  after_cutoff: 'design.reason_after_cutoff',
  team_full: 'design.reason_team_full',
  share_used: 'design.reason_share_used',
  lead_time: 'design.reason_lead_time',
} as const;

/** Of a closed day, or of one that the server has refused. */
export function reasonText(ctx: ViewContext, code: string, leadDays?: number | null): string {
  if (code === 'lead_time' && !leadDays) return ctx.t('design.reason_too_soon');
  return ctx.t(lookUp(DATE_CODE_KEY, code) ?? 'design.reason_taken', { days: num(ctx, leadDays) });
}

export const dateRefusal = (fields: readonly InvalidField[]): string | null =>
  fields.find(({ field }) => field === 'requested_by_date')?.code ?? null;
