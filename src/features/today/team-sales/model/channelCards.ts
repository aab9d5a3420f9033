import { periodMonth } from '@/core/format/days';
import { changePct, mValue, pct, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { closedPair, currentPeriod, isClosedPeriod, periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { TeamTarget } from '@/features/sales/blocks';
import { moneyLine } from '@/features/sales/figureOf';
import { achievementShown } from '@/features/sales/period';
import { chipMonth } from '@/features/sales/periodLabels';
import { teamTargetNote } from '@/features/sales/rings';
import { heroCopy, ratio, targetBar } from '@/ui/chart/heroVM';

import type { TeamStatus } from '../../model/performance';
import type { ChannelBody } from '../data/bodies';
import {
  aboveZero,
  blockOf,
  chartOf,
  type Figures,
  headlineOf,
  inDinars,
  kpisOf,
  pieceHero,
  type RankRow,
  rankRows,
  type SpanInput,
  subLine,
} from './previewParts';

type Block = NonNullable<ChannelBody['vendaro']>;
type Path = string | null;

const chipOf = (ctx: ViewContext, period: string) => chipMonth(ctx, periodParts(period)?.month ?? 0);

/** The last two months that are over. */
function closedChange(ctx: ViewContext, trend: Block['trend']): Figures['vs'] {
  const pair = closedPair(trend, ctx.now);
  const change = pair && changePct(mValue(pair.latest.net), mValue(pair.previous.net));
  if (!pair || change === null) return null;
  const delta = pct(ctx, Math.round(change), 0, 'always');
  const [latest, previous] = [chipOf(ctx, pair.latest.period), chipOf(ctx, pair.previous.period)];
  return { text: ctx.t('sales.closed_months_delta', { latest, previous, delta }), up: change >= 0 };
}

interface MonthInput {
  readonly boot: TeamStatus | null;
  readonly body: ChannelBody | null | undefined;
  readonly link: Path;
}

/** The month stands in the bootstrap; the server's answer adds what it is made of. */
export function channelMonthCard(ctx: ViewContext, { boot, body, link }: MonthInput): Figures | null {
  const block = body?.vendaro ?? null;
  const own = inDinars(boot?.net);
  const [team, net] = own ? [boot, own] : [null, inDinars(block?.net)];
  const pace = boot?.team_pieces?.expected_pct ?? body?.expected_pct ?? null;
  const standing = { target: inDinars(team?.target), achievement: team?.achievement_pct ?? null };
  const headline = headlineOf(ctx, { boot, net, pace, ...standing });
  if (!headline) return null;
  const period = body?.period ?? boot?.period ?? currentPeriod(ctx.now);
  const pieces = boot?.team_pieces;
  return {
    ...headline,
    title: ctx.t('today.cm_sales_title', { month: periodMonth(ctx.t, period, ctx.now) }),
    sub: subLine(ctx, body?.data_through),
    vs: block && closedChange(ctx, block.trend),
    vsNote: block && !isClosedPeriod(period, ctx.now) ? ctx.t('sales.compared_once_closed') : null,
    hero: pieceHero(ctx, { sold: pieces?.pieces_sold, target: pieces?.pieces_target, pace }, net),
    kpis: block ? kpisOf(ctx, block) : [],
    chart: block && chartOf(ctx, block.trend, mValue(team?.target), period),
    brands:
      block &&
      blockOf(
        ctx,
        'today.top_brands',
        rankRows(ctx, block.by_brand, ({ brand_id }) => brand_id, false),
        link,
      ),
    regions:
      block &&
      blockOf(
        ctx,
        'today.top_regions',
        rankRows(ctx, block.top_regions, ({ key }) => key),
        link,
      ),
  };
}

/** The brands in the server's order. */
function brandRows(ctx: ViewContext, { by_brand: brands, expected_pct: pace }: TeamTarget, sold: Block['by_brand']) {
  const nets = new Map(sold.map(({ brand_id, net }) => [brand_id, net]));
  return brands.flatMap(({ brand_id, name, ...brand }): RankRow[] => {
    const share = ratio(brand.achieved_pieces, brand.target_pieces);
    if (share === null) return [];
    const reached = brand.pieces_pct ?? share;
    const title = run(name, ctx.lang);
    const [n1, n2] = [whole(ctx, brand.achieved_pieces) ?? '', whole(ctx, brand.target_pieces) ?? ''];
    const net = aboveZero(nets.get(brand_id ?? ''));
    return [
      {
        key: brand_id ?? title,
        name: title,
        sub: null,
        value: pct(ctx, Math.round(reached)) ?? '',
        fill: 0,
        bar: targetBar(reached, pace),
        meta: joined(heroCopy.pcsOf(ctx, n1, n2), moneyLine(ctx, net)),
      },
    ];
  });
}

/** Pieces count only in the months that have a target, dinars in all: side by side they must be of the same months. */
const coversSpan = ({ months_with_target: covered, months_in_range: all }: TeamTarget): boolean =>
  covered.length >= (all ?? covered.length);

export function channelSpanCard(
  ctx: ViewContext,
  { period, title, body, link }: SpanInput<ChannelBody>,
): Figures | null {
  const block = body?.vendaro;
  const net = inDinars(block?.net);
  if (!block || !net) return null;
  // null in the block says that there is none, whatever stands beside it
  const team = block.team_target === undefined ? body.team_target : block.team_target;
  const isWhole = team ? coversSpan(team) : false;
  const aim = block.target ?? body.target;
  const target = achievementShown(period, aim) ? aboveZero(aim?.value) : null;
  const headline = headlineOf(ctx, {
    boot: null,
    net,
    target,
    achievement: target && (block.achievement_pct ?? ratio(net.amount, target.amount)),
    pace: block.range?.expected_pct ?? body.range?.expected_pct ?? null,
  });
  return (
    headline && {
      ...headline,
      title,
      sub: subLine(ctx, block.data_through ?? body.data_through),
      vs: null,
      vsNote: null,
      hero: team
        ? pieceHero(
            ctx,
            {
              sold: team.achieved_pieces,
              target: team.target_pieces,
              pct: team.pieces_pct,
              pace: team.expected_pct,
              source: teamTargetNote(ctx, team),
            },
            isWhole ? net : null,
          )
        : null,
      kpis: kpisOf(ctx, block),
      chart: null,
      brands: team ? blockOf(ctx, 'today.top_brands', brandRows(ctx, team, isWhole ? block.by_brand : []), link) : null,
      regions: null,
    }
  );
}
