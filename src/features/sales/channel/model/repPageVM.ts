/*
 * Assembles the page of one representative: ring, hero, products and pharmacy counts. The team
 * target steers it and has three states: undefined gives a short list of top products and no hero,
 * null gives the full product list without an aim on the ring, and an object gives the team's
 * ring. The standing is worked out first, because its ring feeds the hero, the pace line and the
 * marks on the product bars. Whether money is shown is settled once at the top and narrowed for
 * credited pieces.
 */
import { counted, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { paceLineOf } from '@/ui/chart/heroVM';

import type { ShareRow } from '../../bi/shareRow';
import { noTargetYet } from '../../bi/summaryHead';
import type { FigureContext } from '../../figureContext';
import { moneyLine, scale } from '../../figureOf';
import { targetHeroVM } from '../../heroes';
import { achievementShown, type BiPeriod } from '../../period';
import { endedSince, periodName } from '../../periodLabels';
import { alphaOwnOrders, ringVM, teamTargetRingVM } from '../../rings';
import { largestFirst } from '../../sums';
import type { RepBiBody } from '../data/channelSchemas';
import { splitVM } from './pharmacyVMs';
import { shareRow, targetRow, towardTarget, valueRow } from './rankedRows';

type Sku = RepBiBody['skus'][number];

function productsOf(
  ctx: ViewContext,
  { skus, team_target }: RepBiBody,
  money: boolean,
  pace: number | null,
): ShareRow[] {
  const head = (sku: Sku, at: number) => ({
    key: sku.sku_code,
    rank: at + 1,
    title: pick(sku.name, ctx.lang) || sku.sku_code,
  });
  const achieved = (sku: Sku) => sku.achieved_pieces ?? sku.pieces ?? 0;
  // The check is for undefined alone; a null team target goes on to the full list below.
  if (team_target === undefined) {
    const top = largestFirst(skus, ({ pieces }) => pieces).slice(0, 5);
    return scale(
      top.map((sku, at) => shareRow({ ...head(sku, at), ...valueRow(ctx, money, sku.net ?? sku.value, sku.pieces) })),
    );
  }
  // Products without a target weigh -1. Achieved 40, achieved 0 and an untargeted product with 90
  // pieces weigh 40, 0 and -1, so the 90 pieces come last.
  return largestFirst(
    skus,
    (sku) => (sku.target_pieces ? achieved(sku) : -1),
    ({ pieces }) => pieces,
  ).map((sku, at) => {
    const isIdle = Boolean(sku.target_pieces) && achieved(sku) === 0;
    const idle = isIdle ? ({ text: ctx.t('sales.bi_not_started'), tone: 'down' } as const) : null;
    // Reached is tested first when the note is chosen. It may rest on the row's own percentage,
    // while idle rests on the achieved pieces.
    const isReached = (towardTarget(sku) ?? 0) >= 100;
    return shareRow({
      ...head(sku, at),
      ...targetRow(ctx, sku, pace, money ? moneyLine(ctx, sku.net ?? sku.value) : null),
      metaEnd: isReached ? { text: ctx.t('sales.bi_over_target'), tone: 'up' } : idle,
    });
  });
}

function standingOf(
  ctx: FigureContext,
  { summary, team_target: tt, range, pace, target }: RepBiBody,
  money: boolean,
  period: BiPeriod,
) {
  // Either the body's range or the period itself can tell that the time is over, and one of them
  // is enough.
  const [sold, closed] = [
    { money, value: summary?.net ?? null, pieces: summary?.pieces ?? null },
    range?.closed === true || endedSince(ctx, period),
  ];
  if (tt) return { ...teamTargetRingVM(ctx, { ...sold, tt, closed }), isShown: true };
  // A team target of null keeps the aim hidden whatever the period says.
  const isShown = tt === undefined && achievementShown(period, target);
  // The money percentage falls back to the one in pieces. A closed period gets no pace. When the
  // aim is not shown, nulls replace these values and no percentage is handed to the ring.
  const aim = {
    pct: (money ? pace.achievement_pct : null) ?? pace.pieces_pct,
    pace: closed ? null : (pace.expected_pct ?? range?.expected_pct ?? null),
    target: pace.target ?? target?.value ?? null,
    targetPieces: pace.target_pieces ?? target?.pieces ?? null,
  };
  return {
    ring: ringVM(ctx, { ...sold, ...(isShown ? aim : { pace: null, target: null, targetPieces: null }) }),
    source: null,
    isShown,
  };
}

interface Options {
  readonly money: boolean;
  readonly fallbackTitle: string;
  readonly period: BiPeriod;
}

export function repPageVM(ctx: FigureContext, body: RepBiBody, { period, fallbackTitle, ...options }: Options) {
  const { summary, team_target: tt } = body;
  // Without a net amount in the summary the whole page falls back to pieces, even with money
  // switched on.
  const [money, pieces] = [options.money && Boolean(summary?.net), summary?.pieces ?? null];
  const { ring, source: note, isShown } = standingOf(ctx, body, money, period);
  // pieces that were credited from the ERP have no dinars of their own
  const isCredited = tt?.source === 'alpha_province';
  const value = money && !isCredited ? moneyLine(ctx, summary?.net) : null;
  const source = alphaOwnOrders(ctx, note, tt, pieces);
  const split = splitVM(ctx, body.pharmacy_counts);
  // `covered` is null when the body has no pharmacy counts, and the number ordered then takes its
  // place. With 40 covered and 25 ordered, the page counts 40 and adds a line for the 25; when the
  // two are equal the line is left out.
  const [covered, ordered] = [
    body.pharmacy_counts && sumOf(split, (entry) => entry.value),
    summary?.pharmacies ?? null,
  ];
  const orderedKey = period.kind === 'month' ? 'sales.bi_ordered_this_month' : 'sales.bi_ordered_in_period';
  return {
    title: pick(body.name, ctx.lang) || fallbackTitle,
    sub: joined(ctx.t('services.vendaro'), run(body.region ?? body.team_label, ctx.lang), periodName(ctx, period)),
    ring,
    hero:
      tt === undefined
        ? null
        : targetHeroVM(ctx, { tt, ring, pieces, money: value && ctx.t('sales.bi_vendaro_value', { value }), source }),
    paceLine: paceLineOf(ctx, ring),
    source:
      tt === undefined && !isShown ? noTargetYet(ctx) : source ? ({ text: source, tone: 'stone' } as const) : null,
    products: productsOf(ctx, body, money && !isCredited, ring.pace),
    productsTitle: ctx.t(tt === undefined ? 'sales.top_products' : 'sales.bi_all_products'),
    pharmacies: counted(ctx, 'sales.pharmacies_count', covered ?? ordered),
    pharmaciesOrdered:
      covered !== null && ordered !== null && covered !== ordered
        ? ctx.t(orderedKey, { n: whole(ctx, ordered), period: periodName(ctx, period) })
        : null,
    pharmaciesNote: isCredited ? ctx.t('sales.bi_alpha_to_warehouses') : null,
    split,
  };
}

export type RepPageView = ReturnType<typeof repPageVM>;
