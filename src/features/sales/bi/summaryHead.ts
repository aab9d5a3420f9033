/*
 * Turns a block of BI figures into the head card of a period: ring, target, change against the
 * period before and change against last year. `summaryHeadVM` fills the gaps of a summary's block
 * and hands it to `headOf`, which settles money or pieces and which comparisons may be told.
 * `standingOf` then builds the ring from the team target or from the plain one. That choice rests
 * on `team_target`, where undefined and null mean different things.
 */
import { deltaPct, deltaTone } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { ChangeFigure } from '@/ui/chart/DeltaPill';
import type { TargetSource } from '@/ui/chart/SourcePill';
import type { SummaryHead } from '@/ui/read/sales/SummaryRingCard';

import type { FigureContext } from '../figureContext';
import { moneyLine } from '../figureOf';
import { targetHeroVM } from '../heroes';
import { achievementShown, type BiPeriod, firstMonth, quarterOf } from '../period';
import { compareName, endedSince, longMonth, periodClosed, periodName, quarterName, yearText } from '../periodLabels';
import { ringVM, teamTargetRingVM } from '../rings';
import { type BiSummary, type BiSummaryBlock, summaryBlock } from '../summary';

export const noTargetYet = (ctx: ViewContext): TargetSource => ({
  text: ctx.t('sales.bi_no_target_yet'),
  tone: 'stone',
});

/**
 * The text decides: where `deltaPct` gives none there is no change to show, whatever the tone
 * would be.
 */
export function changeOf(ctx: ViewContext, growth: number | null | undefined): ChangeFigure | null {
  const text = deltaPct(ctx, growth);
  return text ? { text, tone: deltaTone(growth ?? 0) } : null;
}

/**
 * Last year's change is worded for a single month or quarter only; other kinds of period give
 * null. The year named is the one before, so a period in 2025 is set against 2024.
 */
function yoyOf(ctx: ViewContext, period: BiPeriod, yoy: number | null | undefined): ChangeFigure | null {
  const change = changeOf(ctx, yoy);
  if (!change || (period.kind !== 'month' && period.kind !== 'quarter')) return null;
  const first = firstMonth(period);
  const month = period.kind === 'month' ? longMonth(ctx, first) : quarterName(ctx, quarterOf(first));
  return {
    ...change,
    text: ctx.t('insights.yoy_pill', { delta: change.text, month, year: yearText(ctx, period.year - 1) }),
  };
}

interface Shown {
  readonly money: boolean;
  readonly period: BiPeriod;
  /** Growth against last year, in percent. */
  readonly yoy?: number | null;
}

/**
 * Both the calendar and the server have a say. A range that is missing, or does not tell whether
 * it is closed, does not stand in the way; only an explicit false does.
 */
export const isWhole = (ctx: FigureContext, period: BiPeriod, range: BiSummaryBlock['range']): boolean =>
  periodClosed(ctx, period) && range?.closed !== false;

export type HeadFigures = Omit<BiSummaryBlock, 'data_through' | 'empty_reason'>;

function standingOf(ctx: FigureContext, block: HeadFigures, money: boolean, period: BiPeriod) {
  const { net: value, pieces, range, target, team_target: tt } = block;
  // Either sign is enough here, unlike in `isWhole`. A closed period gets no expected pace on the
  // plain ring.
  const closed = range?.closed === true || endedSince(ctx, period);
  // The plain target counts only where team targets do not apply. With `team_target` null it is
  // ignored, so the ring below is drawn without a target.
  const hasTarget = tt === undefined && target !== null && target.source !== 'none';
  const shown = hasTarget && achievementShown(period, target) ? target : null;
  const { ring, source } = tt
    ? teamTargetRingVM(ctx, { money, value, pieces, tt, closed })
    : {
        source: null,
        ring: ringVM(ctx, {
          money,
          value,
          pieces,
          pct: money ? block.achievement_pct : block.pieces_pct,
          pace: closed ? null : (range?.expected_pct ?? null),
          target: shown?.value ?? null,
          targetPieces: shown?.pieces ?? null,
        }),
      };
  // Without team targets there is no hero, and the pill explains a target that is not shown: stone
  // when one exists but cannot be measured against yet, amber when there is none. With a team
  // target of null the code goes on and still builds a hero.
  if (tt === undefined) {
    const none = hasTarget ? noTargetYet(ctx) : ({ text: ctx.t('sales.bi_no_target'), tone: 'amber' } as const);
    return { ring, hero: null, source: shown ? null : none };
  }
  const net = money && moneyLine(ctx, value);
  const line = net ? ctx.t('sales.bi_net_sales_value', { value: net }) : null;
  const hero = targetHeroVM(ctx, { tt, ring, pieces, money: line, source });
  return { ring, hero, source: source ? ({ text: source, tone: 'stone' } as const) : null };
}

/** How a period's figures stand: against their target, the period before, and last year. */
export function headOf(
  ctx: FigureContext,
  block: HeadFigures,
  { period, yoy, ...shown }: Shown,
): SummaryHead & { money: boolean } {
  const { range, compare } = block;
  // Falls back to pieces when the block has no net, even if money was asked for. The result
  // carries this `money`, so a caller can follow what was really used.
  const money = shown.money && block.net !== null;
  // A month is open when the range says so. If the range does not say, a `through` date is taken
  // as the sign; with neither, the title stays the plain name.
  const isOpenMonth =
    period.kind === 'month' &&
    !endedSince(ctx, period) &&
    (range?.closed === false || (range?.closed !== true && Boolean(range?.through)));
  const [isClosed, isSameDays] = [isWhole(ctx, period, range), compare?.basis === 'same_days_prev_period'];
  // A running period may be compared only if the server has matched it to the same days of the
  // previous one. Otherwise part of a period would stand against a whole one.
  const delta = isClosed || isSameDays ? changeOf(ctx, money ? compare?.growth_pct : compare?.pieces_growth_pct) : null;
  const against = ctx.t(isSameDays ? 'sales.bi_vs_same_days' : 'sales.bi_vs', { what: compareName(ctx, period) });
  const standing = standingOf(ctx, block, money, period);
  const name = periodName(ctx, period);
  return {
    ...standing,
    title: isOpenMonth ? ctx.t('sales.bi_so_far', { period: name }) : name,
    delta,
    sub: joined((delta !== null || isClosed) && against, ctx.t(money ? 'sales.net_sales' : 'sales.pieces_sold')),
    note: !standing.hero && standing.ring.pace !== null ? ctx.t('sales.bi_black_mark') : null,
    yoy: isClosed ? yoyOf(ctx, period, yoy) : null,
    money,
  };
}

/** The head card of the channel's BI. */
export function summaryHeadVM(
  ctx: FigureContext,
  { summary, ...shown }: Shown & { readonly summary: BiSummary | null },
) {
  const block = summaryBlock(summary);
  if (!summary || !block) return null;
  // The block's own figures win and the summary's fill the gaps. `team_target` is tested for
  // undefined instead of using `??`, because null is an answer of its own and must not be replaced
  // by the summary's.
  const figures = {
    ...block,
    range: block.range ?? summary.range,
    target: block.target ?? summary.target,
    compare: block.compare ?? summary.compare,
    team_target: block.team_target === undefined ? summary.team_target : block.team_target,
  };
  const head = headOf(ctx, figures, shown);
  const date = endedSince(ctx, shown.period) && dayMonth(ctx, figures.range?.through ?? null);
  return date ? { ...head, sub: joined(head.sub, ctx.t('sales.bi_data_through', { date })) } : head;
}
