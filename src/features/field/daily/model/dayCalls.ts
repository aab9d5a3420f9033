import { isolate } from '@/core/format/bidi';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { reasonPill } from '../../flagPills';
import { clientFilePath, visitCommentsPath, visitPath } from '../../links';
import { clockRange, commentsLinkLabel, isolated, kindLabel, markPills, verdictPills } from '../../reading/calls';
import type { FieldServed } from '../../reading/fieldServed';
import type { DayCall } from '../data/dayRecords';

/** A shorter pause is the way to the next client. */
const LEAST_GAP_MIN = 15;

const startOf = ({ start_at }: DayCall): number => Date.parse(start_at ?? '') || Number.MAX_VALUE;

/** Earliest first, and those without a start last. */
export const sortCalls = (calls: readonly DayCall[]): DayCall[] => calls.toSorted((a, b) => startOf(a) - startOf(b));

/** Each group in visit order, and the groups in that of their first visits. */
export function groupCalls(calls: readonly DayCall[], keyOf: (call: DayCall) => string): Map<string, DayCall[]> {
  const groups = new Map<string, DayCall[]>();
  for (const call of sortCalls(calls)) {
    const group = groups.get(keyOf(call));
    if (group) group.push(call);
    else groups.set(keyOf(call), [call]);
  }
  return groups;
}

export const groupByDay = (calls: readonly DayCall[]): [day: string, calls: DayCall[]][] =>
  [...groupCalls(calls, ({ day }) => day ?? '')].toSorted(([a], [b]) => (a < b ? -1 : 1));

export const customerOf = ({ client_id, client_name }: DayCall): string =>
  client_id ?? client_name?.toLowerCase() ?? '';

/** For the tabs and for the paper, which so agree. */
export const countCalls = (calls: readonly DayCall[]) => ({
  visits: calls.length,
  customers: new Set(calls.map(customerOf)).size,
  notes: calls.reduce((count, { notes }) => count + notes.length, 0),
});

export const sourceLabel = (ctx: ViewContext, source: DayCall['source']): string => ctx.t(`field.mt_source_${source}`);

export function dotOf({ open, closed_by_system, counted }: DayCall) {
  if (open || closed_by_system) return open ? 'live' : 'open';
  if (counted === null) return 'plain';
  return counted ? 'counted' : 'not_counted';
}

export function gapMinutes(endAt: string | null, startAt: string | null): number | null {
  const minutes = Math.round((Date.parse(startAt ?? '') - Date.parse(endAt ?? '')) / 60_000);
  return minutes >= LEAST_GAP_MIN ? minutes : null;
}

export function gapLabel(ctx: ViewContext, minutes: number): string {
  if (minutes < 60) return ctx.t('field.mt_gap_min', { n1: num(ctx, minutes) });
  const m = minutes % 60;
  return ctx.t(m > 0 ? 'field.mt_gap_h_m' : 'field.mt_gap_h', {
    h: num(ctx, Math.floor(minutes / 60)),
    m: num(ctx, m),
  });
}

function targetOf(call: DayCall, served: FieldServed): string | null {
  if (served.clients && call.client_id) return clientFilePath(call.client_id);
  const isJudged = !call.open && !call.closed_by_system && call.counted !== null;
  return served.visits && (call.source === 'repzo' || isJudged) ? visitPath(call.visit_id, call.employee_id) : null;
}

function stateText(ctx: ViewContext, { open, closed_by_system, duration_min }: DayCall): string | null {
  if (open || closed_by_system) return ctx.t(open ? 'field.mt_live_short' : 'field.visit_left_open');
  return duration_min === null ? null : ctx.t('field.n1_min', { n1: num(ctx, duration_min) });
}

export function dailyCallVM(ctx: ViewContext, call: DayCall, served: FieldServed) {
  const { source, visit_id: visitId, employee_id: employeeId, day: date, comments_n: n, notes_n } = call;
  const time = isolated(clockRange(call.start_at, call.open ? null : call.end_at));
  const title = isolated(call.client_name) ?? ctx.t('field.daily_unnamed_client');
  const kind = kindLabel(ctx, call.client_kind);
  const meta = joined(kind, stateText(ctx, call), sourceLabel(ctx, source));
  const pills: PillRecord[] = [
    ...verdictPills(ctx, call),
    ...call.app_flags.flatMap((rule_code) => reasonPill(ctx, { rule_code, tier: null }) ?? []),
    ...markPills(ctx, call.my_mark),
  ];
  const notes = call.notes.map(isolate);
  const missing =
    notes_n > 0 ? ctx.t('field.daily_repzo_notes_n1', { n1: num(ctx, notes_n) }) : ctx.t('field.teamday_no_note');
  const noNote = notes.length > 0 ? null : missing;
  const thread = employeeId && date && visitCommentsPath({ source, visitId, employeeId, date });
  return {
    key: `${source}:${visitId}`,
    time,
    title,
    kind,
    meta,
    pills,
    notes,
    noNote,
    target: targetOf(call, served),
    comments: thread ? { label: commentsLinkLabel(ctx, n), target: thread, n } : null,
    a11y: joinA11y(time, title, meta, ...pills.map(({ label }) => label), ...notes, noNote),
  };
}

export type CallView = ReturnType<typeof dailyCallVM>;
