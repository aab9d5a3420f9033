import { addDays, baghdadDay, dateRange, weekdayName, weekdayOf } from '@/core/format/days';
import { num } from '@/core/format/figures';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { VisitRow } from '@/ui/read/team/VisitCell';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { flagLevel, reasonPill } from '../flagPills';
import type { VisitFlag } from '../visitFlag';
import { clockOf, isolated } from './calls';
import type { VisitListRow } from './visitList';

export type VisitRowView = VisitRow & { readonly key: string };

const REASONS_SHOWN = 2;
const rankOf = (flag: VisitFlag): number => ['strong', 'review', null].indexOf(flagLevel(flag));

export const clientTitle = (ctx: ViewContext, { client }: VisitListRow): string =>
  run(client.name, ctx.lang) || ctx.t('field.daily_unnamed_client');

export function visitStateText(ctx: ViewContext, row: Pick<VisitListRow, 'open' | 'closed_by_system'>): string | null {
  if (row.open) return ctx.t('field.visit_in_progress');
  return row.closed_by_system ? ctx.t('field.visit_left_open') : null;
}

export function notCountedPill(ctx: ViewContext, { open, counted, outside_list }: VisitListRow): PillRecord | null {
  if (open) return null;
  if (!counted || outside_list === 'rejected') return { tone: 'amber', label: ctx.t('field.flagged_not_counted') };
  return outside_list === 'pending' ? { tone: 'stone', label: ctx.t('field.waits_for_approval') } : null;
}

export function orderPill(ctx: ViewContext, check: VisitListRow['order_check']): PillRecord | null {
  if (!check) return null;
  return check.state === 'ordered'
    ? { tone: 'green', label: ctx.t('field.led_to_an_order') }
    : { tone: 'stone', label: ctx.t('field.no_order_yet') };
}

export const flagCountPill = (ctx: ViewContext, count: number): PillRecord => ({
  tone: 'red',
  label: ctx.t(count === 1 ? 'field.n1_flag' : 'field.n1_flags', { n1: num(ctx, count) }),
});

function metaOf(ctx: ViewContext, row: VisitListRow): string | null {
  const n1 = isolated(clockOf(row.started_at));
  if (!n1) return null;
  const state = visitStateText(ctx, row);
  if (state) return ctx.t('field.n1_n2_text', { n1, n2: state });
  return row.duration_min === null ? n1 : ctx.t('field.n1_n2_min', { n1, n2: num(ctx, row.duration_min) });
}

export function visitRowVM(
  ctx: ViewContext,
  row: VisitListRow,
  { flags, target }: { flags: ReadonlyMap<string, VisitFlag>; target: string | null },
): VisitRowView {
  const known = row.flag_ids.flatMap((id) => flags.get(id) ?? []).toSorted((a, b) => rankOf(a) - rankOf(b));
  const shown = known.slice(0, REASONS_SHOWN);
  const hasUnknown = known.length < row.flag_ids.length;
  const pills = [
    ...shown.map((flag) => reasonPill(ctx, flag)),
    hasUnknown ? flagCountPill(ctx, row.flag_ids.length - shown.length) : null,
    notCountedPill(ctx, row),
    orderPill(ctx, row.order_check),
  ].filter((pill) => pill !== null);
  const tone = hasUnknown || known.some((flag) => flagLevel(flag) === 'strong') ? 'red' : 'amber';
  const [title, meta] = [clientTitle(ctx, row), metaOf(ctx, row)];
  return {
    key: row.visit_id,
    title,
    meta,
    icon: row.client.type === 'doctor' ? 'person' : 'box',
    flag: row.flag_ids.length > 0 ? tone : null,
    pills,
    target,
    a11y: joinA11y(title, meta, ...pills.map(({ label }) => label)),
  };
}

export function dayTitle(ctx: ViewContext, day: string | null): string | null {
  if (!day) return null;
  const today = baghdadDay(ctx.now);
  if (day === today) return ctx.t('common.today');
  if (day === addDays(today, -1)) return ctx.t('common.yesterday');
  return `${weekdayName(ctx.t, weekdayOf(day))} ${dateRange(ctx.t, day, day)}`;
}
