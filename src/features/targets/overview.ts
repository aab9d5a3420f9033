import { listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { ReadState } from '@/core/feature/usePathRead';
import { num, pct as percent, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { type BilingualName, run } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { PaceTone } from '@/ui/chart/chartColors';
import { joinA11y } from '@/ui/text/joinA11y';

import { teamTargetsPath } from './links';

// Today's first frame loads this file, so it leads to no schema and no screen.

/** Pieces of a month against its target. */
export interface Progress {
  readonly target_pieces: number | null;
  readonly achieved_pieces: number;
  /** May pass 100. */
  readonly pct: number | null;
  /** The percentage that is expected by today. */
  readonly pace: number | null;
}

export interface OverviewBrand extends Progress {
  readonly brand_id: string;
  readonly name: BilingualName;
}

export interface TargetsOverview {
  readonly month: string;
  /** The last day whose sales are in it. */
  readonly data_through: string | null;
  /** The viewer's own brands, or all of them. */
  readonly scope: 'assigned' | 'company' | null;
  readonly brands: readonly OverviewBrand[];
  readonly total: Progress;
}

function progressOf(value: unknown): Progress {
  const { target_pieces: target, achieved_pieces: achieved, pct, pace } = recordOf(value);
  return {
    target_pieces: numberOf(target),
    achieved_pieces: numberOf(achieved) ?? 0,
    pct: numberOf(pct),
    pace: numberOf(pace),
  };
}

function brandOf(value: unknown): OverviewBrand | null {
  const { brand_id, name } = recordOf(value);
  const [id, words] = [textOf(brand_id), wordsOf(name)];
  return id && words ? { brand_id: id, name: words, ...progressOf(value) } : null;
}

export function parseTargetsOverview(body: unknown): TargetsOverview | null {
  const { month, data_through, scope, brands, total } = recordOf(body);
  const period = textOf(month);
  if (!period || !periodParts(period) || typeof total !== 'object' || total === null) return null;
  return {
    month: period,
    data_through: textOf(data_through),
    scope: oneOf(scope, ['assigned', 'company']),
    brands: listOf(brands, brandOf),
    total: progressOf(total),
  };
}

export type OverviewState =
  | { readonly kind: 'gated' | 'hidden' | 'no_data' | 'loading' | 'offline' | 'error' }
  | { readonly kind: 'ready'; readonly data: TargetsOverview };

type OverviewRead = Pick<ReadState<TargetsOverview>, 'status' | 'data' | 'dimmed' | 'refused' | 'stale' | 'online'>;

/** What a read has come to for one month. Another month's figures never count. */
export function overviewState(read: OverviewRead, month: string): OverviewState {
  const { status, data, dimmed, refused, stale, online } = read;
  switch (status) {
    case 'gated':
    case 'loading':
      return { kind: status };
    case 'hidden':
    case 'forbidden':
      return { kind: 'hidden' };
    case 'not_found':
      return { kind: 'no_data' };
    case 'offline_empty':
      return { kind: 'offline' };
    case 'error':
      return { kind: refused ? 'no_data' : 'error' };
    case 'ready':
      if (dimmed) return { kind: 'loading' };
      if (data?.month === month) return { kind: 'ready', data };
      if (refused) return { kind: 'no_data' };
      return { kind: stale && !online ? 'offline' : 'error' };
  }
}

const wholePct = (ctx: ViewContext, value: number) => percent(ctx, Math.round(value)) ?? '';

/** Green from the pace on, amber up to 15 points below it. Both are rounded first, as they are shown. */
export function overviewTone(pct: number, pace: number | null): PaceTone {
  const ahead = Math.round(pct) - (pace === null ? 100 : Math.round(pace));
  if (ahead >= 0) return 'green';
  return ahead >= -15 ? 'amber' : 'red';
}

/** Null without a target: there is no percentage either. */
export function pillOf(ctx: ViewContext, { target_pieces: target, pct, pace }: Progress) {
  if (target === null || pct === null) return null;
  const fill = Math.min(100, Math.max(0, pct));
  return { pct: { text: wholePct(ctx, pct), tone: overviewTone(pct, pace) }, fill, marker: pace };
}

export const ofTarget = (ctx: ViewContext, { target_pieces: target, achieved_pieces: achieved }: Progress): string =>
  target === null
    ? ctx.t('team_targets.state_none')
    : ctx.t('sales.bi_of_target_pcs', { value: whole(ctx, achieved), target: whole(ctx, target) });

function paceLine(ctx: ViewContext, pct: number | null, pace: number | null): string | null {
  if (pct === null || pace === null) return null;
  const ahead = Math.round(pct) - Math.round(pace);
  if (ahead === 0) return ctx.t('sales.bi_on_pace');
  const key = ahead > 0 ? 'sales.bi_ahead_pace' : 'sales.bi_behind_pace';
  return ctx.t(key, { pct: wholePct(ctx, Math.abs(ahead)) });
}

const SCOPES = { assigned: 'design.your_brands', company: 'news.whole_company' } as const;

export const scopeLine = (ctx: ViewContext, scope: TargetsOverview['scope']): string | null =>
  joined(scope && ctx.t(SCOPES[scope]), ctx.t('sales.vendaro_short'), ctx.t('sales.pieces_only'));

/** Today's card of the month against its target. */
export function myTargetsCardVM(ctx: ViewContext, { total, scope }: TargetsOverview) {
  const progress = pillOf(ctx, total);
  const card = {
    title: ctx.t('sales.my_targets'),
    sub: ctx.t('sales.this_month'),
    figure: num(ctx, Math.round(total.achieved_pieces)) ?? '',
    unit: ctx.t('sales.pcs'),
    pct: progress && progress.pct,
    fill: progress && progress.fill,
    marker: progress && progress.marker,
    line: joined(ofTarget(ctx, total), progress && paceLine(ctx, total.pct, total.pace)),
    scope: scopeLine(ctx, scope),
  };
  const { title, sub, figure, unit, pct, line } = card;
  return { ...card, a11y: joinA11y(title, sub, figure, unit, pct?.text, line, card.scope) };
}

export type MyTargetsCard = ReturnType<typeof myTargetsCardVM>;

/** Today's card of the team, brand by brand. Null when no brand has a target. */
export function cmProgressVM(ctx: ViewContext, overview: TargetsOverview | null) {
  const title = ctx.t('today.team_progress');
  const rows = (overview?.brands ?? []).flatMap((brand) => {
    const progress = pillOf(ctx, brand);
    if (!progress || !overview) return [];
    const [name, meta] = [run(brand.name, ctx.lang), ofTarget(ctx, brand)];
    const target = teamTargetsPath(brand.brand_id, overview.month);
    return [
      { key: brand.brand_id, title: name, ...progress, meta, target, a11y: joinA11y(name, progress.pct.text, meta) },
    ];
  });
  return rows.length > 0 ? { title, rows } : null;
}

export type TeamProgressCard = NonNullable<ReturnType<typeof cmProgressVM>>;
