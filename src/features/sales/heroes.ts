import { millionsText, mValue, pcs, pct as pctText, whole } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { ChangeFigure } from '@/ui/chart/DeltaPill';
import type { GaugeModel } from '@/ui/chart/Gauge';
import { clamp100, heroCopy, heroOf, progressHeroVM, ratio, remainingPcs } from '@/ui/chart/heroVM';
import type { RingModel } from '@/ui/chart/Ring';
import type { TargetSource } from '@/ui/chart/SourcePill';
import type { TargetHero } from '@/ui/chart/TargetHeroBody';
import { joinA11y } from '@/ui/text/joinA11y';

import type { TeamTarget } from './blocks';
import { moneyLine } from './figureOf';
import type { BiPeriod } from './period';
import { piecesPct, teamTargetRingVM } from './rings';

interface MoneyInput {
  readonly net: Money | null;
  readonly target: Money | null;
  readonly pct?: number | null;
  readonly pace: number | null;
  readonly tag?: string | null;
}

export function moneyHeroVM(ctx: ViewContext, { net, target, pct, pace, tag = null }: MoneyInput): TargetHero | null {
  const [n1, n2, share] = [millionsText(ctx, net), millionsText(ctx, target), ratio(mValue(net), mValue(target))];
  if (!net || !target || !n1 || !n2 || share === null) return null;
  const rest = { ...target, amount: target.amount - net.amount };
  return progressHeroVM(ctx, {
    label: ctx.t('sales.bi_hero_sales_target_label'),
    tag,
    pct: pct ?? share,
    pace,
    pieces: heroCopy.moneyOf(ctx, n1, n2),
    left: rest.amount > 0 ? ctx.t('sales.bi_remaining_m', { amount: millionsText(ctx, rest) }) : null,
  });
}

interface TargetInput {
  readonly tt: TeamTarget | null;
  readonly ring: RingModel;
  readonly pieces: number | null;
  readonly money: string | null;
  readonly source: string | null;
}

export function targetHeroVM(ctx: ViewContext, { tt, ring, pieces, money, source }: TargetInput): TargetHero {
  const inPieces = (count: number | null) => ({
    big: whole(ctx, count) ?? '',
    bigUnit: count === null ? null : ctx.t('sales.pcs'),
  });
  if (!tt) return heroOf({ label: ctx.t('sales.pieces_sold'), ...inPieces(pieces), money });
  const brands = (tt.by_brand.length > 1 ? tt.by_brand : []).flatMap((brand) => {
    const [name, pct] = [run(brand.name, ctx.lang), piecesPct(brand)];
    return name ? { key: brand.brand_id ?? name, name, pct: pctText(ctx, pct), fill: clamp100(pct ?? 0) } : [];
  });
  return progressHeroVM(ctx, {
    label: ctx.t(tt.mode === 'person' ? 'sales.bi_hero_target_label' : 'sales.bi_hero_team_label'),
    ...(ring.pct === null && inPieces(tt.achieved_pieces)),
    pct: ring.pct,
    pace: ring.pace,
    pieces: ring.of,
    left: remainingPcs(ctx, tt.left_pieces),
    brands,
    money,
    source,
  });
}

/** The card at the top of a BI screen. */
export interface HeroView {
  readonly title: string;
  readonly delta: ChangeFigure | null;
  readonly sub: string | null;
  /** In place of the gauge. */
  readonly hero: TargetHero | null;
  readonly gauge: GaugeModel;
  readonly of: string | null;
  readonly yoy: ChangeFigure | null;
  readonly foot: readonly string[];
  readonly source: TargetSource | null;
  /** It shows dinars. */
  readonly money: boolean;
}

interface TeamInput {
  readonly sales: Money | null;
  readonly pieces: number | null;
  readonly tt: TeamTarget | null;
  readonly closed: boolean | null;
  readonly period: BiPeriod;
}

/** The same card where team targets apply. */
export function teamHeroVM(
  ctx: ViewContext,
  card: HeroView,
  { sales, pieces, tt, closed, period }: TeamInput,
): HeroView {
  const { title, money } = card;
  if (!tt) {
    const centre = (money ? millionsText(ctx, sales) : whole(ctx, pieces)) ?? '';
    const gauge = { pct: null, pace: null, centre, a11y: joinA11y(title, centre) };
    return { ...card, hero: null, gauge, of: money ? moneyLine(ctx, sales) : pcs(ctx, pieces), foot: [], source: null };
  }
  const { ring, source } = teamTargetRingVM(ctx, { money, value: sales, pieces, tt, closed });
  const { pct, pace, of } = ring;
  const centre = pctText(ctx, pct) ?? ring.value;
  const paceText = pace !== null && ctx.t('sales.bi_pace', { pct: pctText(ctx, pace) });
  const left = !closed && (tt.left_pieces ?? 0) > 0 && ctx.t('sales.bi_left_pcs', { amount: pcs(ctx, tt.left_pieces) });
  const foot = period.kind === 'month' ? left : paceText;
  return {
    ...card,
    hero: null,
    gauge: { pct, pace, centre, a11y: joinA11y(title, centre, of, paceText) },
    of,
    foot: foot ? [foot] : [],
    source: source ? { text: source, tone: 'stone' } : null,
  };
}
