/*
 * Turns an ERP answer into the figures of a sales card, one builder for the month and one for a
 * quarter or a year. Both give null unless the totals hold sales in dinars, then pass net, target,
 * achievement and pace through `headlineOf`, whose null also ends the card. The brand ranking and
 * the money hero are laid over that headline.
 */
import { periodMonth } from '@/core/format/days';
import { millionsText, mValue, pct } from '@/core/format/figures';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { moneyLine } from '@/features/sales/figureOf';
import { moneyHeroVM } from '@/features/sales/heroes';
import { achievementShown } from '@/features/sales/period';
import { largestFirst } from '@/features/sales/sums';
import { heroCopy, ratio, targetBar } from '@/ui/chart/heroVM';

import type { TeamStatus } from '../../model/performance';
import type { ErpBody } from '../data/bodies';
import {
  aboveZero,
  blockOf,
  type Figures,
  headlineOf,
  inDinars,
  type RankRow,
  type SpanInput,
  subLine,
  TOP_ROWS,
} from './previewParts';

/**
 * Spread into both cards so that they satisfy `Figures`, although the ERP cards carry no
 * comparison, tiles, chart or regions.
 */
const NO_DETAILS = { vs: null, vsNote: null, kpis: [], chart: null, regions: null } as const;

function brandRows(
  ctx: ViewContext,
  brands: ErpBody['brands'],
  pace: number | null,
  isMeasured = true,
): readonly RankRow[] {
  // Brands without a dinar value go before the sort: 99 in dollars would otherwise lead a list of
  // 9, 7 and 5.
  const known = largestFirst(
    brands.filter(({ sales }) => mValue(sales) !== null),
    ({ sales }) => mValue(sales),
  );
  return known.slice(0, TOP_ROWS).map(({ brand_id: key, name, sales, target, achievement_pct }) => {
    // Unmeasured brands lose their percentage here, and with it the bar and the meta line; the
    // value then falls back to the sales themselves.
    const reached = isMeasured ? achievement_pct : null;
    const [n1, n2] = [millionsText(ctx, sales), millionsText(ctx, aboveZero(target))];
    return {
      key,
      name: run(name, ctx.lang) || key,
      sub: null,
      value: (reached === null ? moneyLine(ctx, sales) : pct(ctx, Math.round(reached))) ?? '',
      fill: 0,
      bar: reached === null ? null : targetBar(reached, pace),
      meta: reached !== null && n1 && n2 ? heroCopy.moneyOf(ctx, n1, n2) : null,
    };
  });
}

interface MonthInput {
  readonly boot: TeamStatus | null;
  readonly body: ErpBody | null | undefined;
  /** The channel's, which counts where the bootstrap has none. */
  readonly pace: number | null | undefined;
  readonly link: string | null;
}

/**
 * Takes the achievement as the ERP gives it, with no ratio worked out when it is missing. The hero
 * gets `headline.marker` and not the raw pace, so it has no pace where the headline has no fill.
 */
export function erpMonthCard(ctx: ViewContext, { boot, body, link, ...input }: MonthInput): Figures | null {
  const totals = body?.totals;
  const net = inDinars(totals?.sales);
  if (!totals || !net) return null;
  // The `??` chain keeps a pace of 0; just null or undefined moves on to the channel's.
  const pace = boot?.team_pieces?.expected_pct ?? input.pace ?? null;
  const [target, achievement] = [inDinars(totals.target), totals.achievement_pct];
  const headline = headlineOf(ctx, { boot, net, target, achievement, pace });
  return (
    headline && {
      ...headline,
      ...NO_DETAILS,
      title: ctx.t('today.cm_sales_title', { month: periodMonth(ctx.t, body.period, ctx.now) }),
      sub: subLine(ctx, body.data_through),
      hero: moneyHeroVM(ctx, { net, target, pct: achievement && Math.round(achievement), pace: headline.marker }),
      brands: blockOf(ctx, 'today.top_brands', brandRows(ctx, body.brands, pace), link),
    }
  );
}

export function erpSpanCard(ctx: ViewContext, { period, title, body, link }: SpanInput<ErpBody>): Figures | null {
  const totals = body?.totals;
  const net = inDinars(totals?.sales);
  if (!totals || !net) return null;
  const isMeasured = achievementShown(period, body.target);
  // Without a measurable target this is null, which also makes the achievement null, even if the
  // ERP sent a percentage.
  const target = isMeasured ? aboveZero(totals.target ?? body.target?.value) : null;
  const pace = totals.range?.expected_pct ?? body.range?.expected_pct ?? null;
  // The ERP's own percentage wins; otherwise 300 sold of 400 gives 75.
  const achievement = target && (totals.achievement_pct ?? ratio(net.amount, target.amount));
  const headline = headlineOf(ctx, { boot: null, net, target, achievement, pace });
  return (
    headline && {
      ...headline,
      ...NO_DETAILS,
      title,
      sub: subLine(ctx, body.data_through),
      hero: moneyHeroVM(ctx, { net, target, pct: achievement, pace }),
      brands: blockOf(ctx, 'today.top_brands', brandRows(ctx, body.brands, pace, isMeasured), link),
    }
  );
}
