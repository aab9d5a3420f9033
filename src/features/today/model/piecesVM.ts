/*
 * Turns a month's sales in pieces into the data of a card, and visits into the same kind of
 * progress hero. The rep and team builders only choose the words; piecesCard then works out the
 * share of the target, the SKU lines and the hero for both. A missing share switches the whole
 * card to its form without a target, where the progress fields are null. Language and current time
 * come in through ctx, so the builders keep no state of their own.
 */
import { baghdadParts } from '@/core/format/dates';
import { periodMonth } from '@/core/format/days';
import { counted, num } from '@/core/format/figures';
import { type BilingualName, run } from '@/core/format/names';
import { formatPercent } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { toneAt } from '@/features/sales/skuRow';
import { heroCopy, progressHeroVM, ratio, remainingPcs } from '@/ui/chart/heroVM';
import type { TargetHero } from '@/ui/chart/TargetHeroBody';

// Today's cards of a month in pieces.

interface Pieces {
  readonly pieces_sold: number;
  readonly pieces_target: number | null;
}

interface TopSku extends Pieces {
  readonly sku_id: string;
  readonly name: BilingualName | null;
}

export interface MonthPieces extends Pieces {
  readonly period?: string | null;
  readonly expected_pct: number | null;
  readonly top_skus: readonly TopSku[];
}

/**
 * The share of the SKU's own target decides the form: without one the line is a plain count with a
 * neutral tone and no bar. With one, the bar stops at 100 while the tone is judged on the uncapped
 * share, so 130 sold of 100 fills the bar and is still rated as 130%.
 */
export function skuLine(
  ctx: ViewContext,
  { sku_id, name, pieces_sold: sold, pieces_target }: TopSku,
  expected: number | null,
) {
  const share = ratio(sold, pieces_target);
  return {
    key: sku_id,
    name: run(name, ctx.lang),
    quantity:
      share === null
        ? counted(ctx, 'today.n_pcs', sold)
        : ctx.t('today.n1_n2', { n1: num(ctx, sold), n2: num(ctx, pieces_target) }),
    sold,
    fill: share === null ? null : Math.min(100, share),
    tone: share === null ? ('on' as const) : toneAt(share, expected),
  };
}

/**
 * The gap is in percentage points, and a rounded gap of zero counts as on pace. Without an
 * expected value there is no text at all.
 */
export function paceText(ctx: ViewContext, pct: number, expected: number | null): string | null {
  if (expected === null) return null;
  const gap = pct - expected;
  if (Math.round(gap) >= 1) return ctx.t('today.n1_ahead_of_pace', { n1: formatPercent(Math.round(gap), ctx.lang) });
  // The gap is negated before rounding because Math.round takes halves upwards: -1.5 would become
  // -1, whereas 1.5 becomes 2.
  if (Math.round(gap) <= -1) return ctx.t('today.pct_behind_pace', { pct: formatPercent(Math.round(-gap), ctx.lang) });
  return ctx.t('today.on_pace');
}

interface Words {
  readonly header: string;
  readonly scope: string;
  readonly label: string;
  readonly foot: string | null;
}

/**
 * Spread into the card so that both forms have the same keys and a reader can test each for null.
 */
const NO_TARGET = {
  unit: null,
  pct: null,
  pctText: null,
  fill: null,
  marker: null,
  legend: null,
  pace: null,
  a11y: null,
  hero: null,
};

function piecesCard(ctx: ViewContext, record: MonthPieces, { header, scope, label, foot }: Words) {
  const { pieces_sold: sold, pieces_target: target, expected_pct: expected } = record;
  const source = ctx.t('today.vendaro');
  const card = {
    header,
    scope,
    source,
    skus: record.top_skus.map((sku) => skuLine(ctx, sku, expected)),
    figure: num(ctx, sold) ?? '',
  };
  const share = ratio(sold, target);
  // A target of 0 ends here too, as it gives no share. The check on target itself lets the
  // subtraction below work on a number.
  if (share === null || target === null) {
    const figureLine = counted(ctx, 'today.pcs_sold_this_month', sold);
    return { ...card, ...NO_TARGET, figureLine, noTargetNote: ctx.t('today.no_target_set_this_month') };
  }
  const [unit, pct] = [counted(ctx, 'today.of_n_pcs', target), Math.round(share)];
  // 20,000 less 12,345 leaves 7,655; the difference turns negative once more than the target is
  // sold.
  const left = remainingPcs(ctx, target - sold);
  // Only pct is rounded, for text. The bar, the hero and the pace use the exact share, so 61.725
  // reads as 62% but is compared with the expected value unrounded. A foot, when given, takes the
  // place of the pace text.
  return {
    ...card,
    unit,
    figureLine: null,
    pct,
    pctText: formatPercent(pct, ctx.lang),
    fill: Math.min(100, share),
    marker: expected,
    legend: {
      target: counted(ctx, 'today.target_n_pcs', target),
      expected:
        expected === null ? null : ctx.t('today.expected_by_today_n1', { n1: formatPercent(expected, ctx.lang) }),
    },
    noTargetNote: null,
    pace: foot ?? paceText(ctx, share, expected),
    a11y: ctx.t('today.pieces_target_a11y', { pct, expected: expected ?? 0 }),
    hero: progressHeroVM(ctx, {
      label,
      tag: source,
      pct: share,
      pace: expected,
      pieces: `${card.figure} ${unit}`,
      left,
      source: foot,
    }),
  };
}

export type PiecesCard = ReturnType<typeof piecesCard>;

const mySalesIn = (ctx: ViewContext, period: string | null | undefined) =>
  ctx.t('today.my_sales_in_month', { month: periodMonth(ctx.t, period, ctx.now) });

/**
 * The header follows the record's period, while the scope is built from today's date in Baghdad.
 * With foot null, the card words its own pace.
 */
export function repPiecesVM(ctx: ViewContext, record: MonthPieces): PiecesCard {
  const today = { day: baghdadParts(ctx.now)?.day, month: periodMonth(ctx.t, null, ctx.now) };
  const scope = ctx.t('today.to_day_month_in_pieces', today);
  return piecesCard(ctx, record, {
    header: mySalesIn(ctx, record.period),
    scope,
    label: heroCopy.mySales(ctx),
    foot: null,
  });
}

/**
 * The header's month comes from the period argument, not from the record. With no reps the foot is
 * null, and the card falls back to the pace of the team's total.
 */
export function teamPiecesVM(
  ctx: ViewContext,
  record: MonthPieces & { readonly reps: number; readonly reps_on_pace: number },
  period: string | null | undefined,
): PiecesCard {
  const { reps, reps_on_pace: n1 } = record;
  const header = ctx.t('today.my_team_in_month', { month: periodMonth(ctx.t, period, ctx.now) });
  const foot = reps > 0 ? ctx.t('today.n1_of_n2_on_or_ahead', { n1, n2: reps }) : null;
  return piecesCard(ctx, record, {
    header,
    label: header,
    scope: ctx.t('team_targets.reps_count', { count: reps }),
    foot,
  });
}

export const unlinkedVM = (ctx: ViewContext, period: string | null | undefined) => ({
  header: mySalesIn(ctx, period),
  note: ctx.t('sales.no_sales_account_linked_yet'),
});

/**
 * No hero without a positive target and a known number of visits. The percentage is passed on as
 * given, not worked out from done and target.
 */
export function visitsHeroVM(
  ctx: ViewContext,
  { target, done, pct }: Readonly<Record<'target' | 'done' | 'pct', number | null>>,
  pace: number | null,
): TargetHero | null {
  if (target === null || target <= 0 || done === null) return null;
  const pieces = heroCopy.visitsOf(ctx, done, target);
  return progressHeroVM(ctx, { label: heroCopy.myVisits(ctx), tag: 'Repzo', pct, pace, pieces });
}
