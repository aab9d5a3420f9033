/*
 * Turns a card of the server's answer into the content of a story: a kicker, a big figure, a
 * message and rows. STORY_BUILDERS pairs each card name with its builder, and a builder first
 * checks its figures, then settles on money or pieces, then writes the texts. projectedCard passes
 * its result through headingStory, while the growers and the provinces share growthOf and changed.
 * Nothing is kept between calls; the model and the card decide everything.
 */
import { oneOf } from '@/core/feature/parse';
import { stripIsolates } from '@/core/format/bidi';
import { compactNum, counted, deltaPct, deltaTone, millionsText, pct as pctText, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { batchVM } from '@/features/sales/batchVM';
import type { TeamTarget } from '@/features/sales/blocks';
import { type BiPeriod, firstMonth } from '@/features/sales/period';
import { compareName, endedSince, longMonth, periodClosed, periodTitle, yearText } from '@/features/sales/periodLabels';

import type { InsightCard, InsightItem } from '../data/answer';
import type { BigFigure, StoryContent, StoryModel, StoryRow, StoryTrack } from './story';
import {
  comparable,
  isFull,
  itemTitle,
  moneyOrPieces,
  ranksByPieces,
  rowsOf,
  smallBaseLine,
  smallRiser,
  splitCompact,
  splitPct,
} from './storyFigures';

// One function a story. Null: its figures are missing. Each decides for itself whether it speaks of dinars or of pieces,
// since each needs other members for that.

type Builder = (model: StoryModel, card: InsightCard) => StoryContent | null;

/**
 * A label never stands alone: without a figure the whole caption is null.
 */
const captioned = (label: string, figure: string | null): string | null => figure && `${label} ${figure}`;

/** Up to the target the bar fills; beyond it the bar is full, and the mark of the target moves back. */
function trackOf(ctx: ViewContext, pct: number, left: string | null, target: string | null): StoryTrack {
  // The length is the larger of pct and 100, which keeps both ends within the bar. At 80 the fill
  // is 80 and the mark 100; at 125 the fill is 100 and the mark 10,000 / 125 = 80. A negative pct
  // gives an empty bar.
  const length = Math.max(pct, 100);
  return {
    fill: (100 * Math.max(0, pct)) / length,
    mark: 10_000 / length,
    left,
    right: captioned(ctx.t('sales.bi_target'), target),
  };
}

/**
 * What headingStory needs, whichever source it came from. The percentage is required, while either
 * amount may be missing and then only its caption goes.
 */
interface Projection {
  readonly pct: number;
  readonly projected: string | null;
  readonly target: string | null;
}

/**
 * Words a projection for a period that still runs or for one that is closed. In both, exactly 100
 * counts as above the target.
 */
function headingStory(
  { ctx, period }: StoryModel,
  card: InsightCard,
  { pct, projected, target }: Projection,
): StoryContent {
  // a period that is over leads nowhere: it has ended there
  if (periodClosed(ctx, period)) {
    return {
      kick: ctx.t('insights.ended_kick'),
      big: splitPct(pct),
      msg: ctx.t(pct >= 100 ? 'insights.ended_above' : 'insights.ended_below'),
      track: trackOf(ctx, pct, captioned(ctx.t('sales.bi_achieved'), projected), target),
      rows: [],
    };
  }
  // The sentence on the days needs both numbers. If the projected amount is missing, the
  // percentage takes its place in it.
  const [gone, days] = [whole(ctx, card.days_gone), whole(ctx, card.days_in_range)];
  return {
    kick: ctx.t('insights.heading_kick'),
    big: splitPct(pct),
    msg: ctx.t(pct >= 100 ? 'insights.heading_above' : 'insights.heading_below'),
    body:
      gone && days ? ctx.t('insights.heading_body', { gone, days, projected: projected ?? pctText(ctx, pct) }) : null,
    track: trackOf(ctx, pct, captioned(ctx.t('insights.projected_label'), projected), target),
    rows: [],
  };
}

/** Where the team's target is heading: its pieces so far over the part of the time that has gone. */
export function teamProjection(target: TeamTarget | null, closed: boolean) {
  // A missing target is read as an empty object, so that the one check below covers it as well as
  // missing members.
  const { target_pieces: aim = null, achieved_pieces: done = null, expected_pct: gone = null } = target ?? {};
  // Both divisors, the aim and the part of time gone, must be above zero. A closed period does not
  // need the latter, since nothing is projected any more.
  if (!aim || aim <= 0 || done === null || (!closed && (gone === null || gone <= 0))) return null;
  // With an aim of 1,200 pieces, 300 achieved and 40 percent of the time gone, this gives 300 *
  // 100 / 40 = 750. A closed period keeps the 300.
  const projected = closed ? done : Math.round((done * 100) / (gone ?? 100));
  // Multiplying by 1000 and dividing by 10 after rounding leaves one decimal: 750 of 1,200 gives
  // 625, then 62.5.
  return { projected, pct: Math.round((1000 * projected) / aim) / 10 };
}

const projectedCard: Builder = (model, card) => {
  const { ctx, source, teamTarget, period, money } = model;
  if (endedSince(ctx, period)) return null;
  // Undefined and null differ here. Undefined falls through to the card's own projection, but null
  // means there is no team target, and the story is dropped instead of showing other figures. The
  // team's figures are in pieces, whatever the model says about money.
  if (source === 'vendaro' && teamTarget !== undefined) {
    const team = teamProjection(teamTarget, periodClosed(ctx, period));
    if (!team) return null;
    const [projected, target] = [compactNum(ctx, team.projected), compactNum(ctx, teamTarget?.target_pieces)];
    return headingStory(model, card, { pct: team.pct, projected, target });
  }
  // One choice for all three figures, so that the percentage, the projected amount and the target
  // speak of the same unit. A null projected_pct moves all of them to pieces.
  const useMoney = money && card.projected_pct !== null;
  const pct = useMoney ? card.projected_pct : card.projected_pieces_pct;
  if (pct === null) return null;
  return headingStory(model, card, {
    pct,
    projected: moneyOrPieces(ctx, useMoney, card.projected, card.projected_pieces),
    target: moneyOrPieces(ctx, useMoney, card.target, card.target_pieces),
  });
};

/**
 * A month gets its year added, because the name is set beside the same month of the year before
 * and the two would otherwise read alike.
 */
const nameOfPeriod = (ctx: ViewContext, period: BiPeriod): string =>
  period.kind === 'month'
    ? `${longMonth(ctx, firstMonth(period))} ${yearText(ctx, period.year)}`
    : periodTitle(ctx, period);

const yoyCard: Builder = (model, card) => {
  const { ctx, money, period } = model;
  // Money needs the growth and the net amount together; if either is missing, the story falls back
  // to pieces as a whole.
  const useMoney = money && !ranksByPieces(card) && card.growth_pct !== null && card.net !== null;
  const growth = useMoney ? card.growth_pct : card.pieces_growth_pct;
  if (growth === null || !comparable(card)) return null;
  // On a full basis two whole periods are compared, so the rows carry no dates and there is no
  // sentence on being ahead or behind.
  const isWhole = card.basis === 'full';
  const lastYear = { ...period, year: period.year - 1 };
  const before = nameOfPeriod(ctx, lastYear);
  // Gives the line with the last day counted, or null when whole periods are compared or the day
  // is missing.
  const upTo = (day: string | null) => {
    const date = isWhole ? null : dayMonth(ctx, day);
    return date && ctx.t('sales.bi_data_to', { date });
  };
  // This year comes first. The second row uses compare_to as its last day and falls back to
  // through when the server names none.
  const rows: StoryRow[] = [
    {
      key: 'now',
      rank: 1,
      tone: null,
      title: nameOfPeriod(ctx, period),
      meta: upTo(card.through),
      value: moneyOrPieces(ctx, useMoney, card.net, card.pieces),
    },
    {
      key: 'ly',
      rank: 2,
      tone: null,
      title: isWhole ? before : ctx.t('insights.same_days_of', { period: before }),
      meta: upTo(card.compare_to ?? card.through),
      value: moneyOrPieces(ctx, useMoney, card.ly_net, card.ly_pieces),
    },
  ];
  // A single month is called by its name alone in the message; a longer period takes the title of
  // last year's.
  const month = period.kind === 'month' ? longMonth(ctx, firstMonth(period)) : periodTitle(ctx, lastYear);
  // No growth at all, exactly 0, counts as ahead. A row without a value is dropped, so the
  // comparison can end with one row or none.
  return {
    kick: ctx.t('insights.yoy_kick'),
    big: splitPct(growth, true),
    msg: isWhole ? null : ctx.t(growth >= 0 ? 'insights.yoy_ahead' : 'insights.yoy_behind', { month }),
    rows: rows.filter(({ value }) => value),
  };
};

const weakestCard: Builder = (model, card) => {
  const { ctx, money, source } = model;
  if (card.items.length === 0) return null;
  // Money is used only for alpha, and one item with a pct is enough to switch the whole list. The
  // units are never mixed between rows.
  const useMoney = money && source === 'alpha' && !ranksByPieces(card) && card.items.some(({ pct }) => pct !== null);
  // The change against last year is in pieces even when the share of the target is in money. It is
  // left out when the card is not comparable, while the share itself still stands.
  const rows = rowsOf(model, card.items, 3, (item) => {
    const delta = comparable(card) ? deltaPct(ctx, item.pieces_growth_pct) : null;
    return {
      meta: joined(ctx.t('sales.of_target_kpi'), delta && ctx.t('insights.delta_vs_ly', { delta })),
      value: pctText(ctx, useMoney ? item.pct : item.pieces_pct),
    };
  });
  // The big figure counts the rows actually made, so with two items it says 2 and agrees with the
  // list below it.
  return {
    kick: ctx.t('insights.weakest_kick'),
    big: { value: String(rows.length), unit: null },
    msg: ctx.t('insights.weakest_msg'),
    rows,
  };
};

/** Whether a list that grew or fell is told in dinars, and by how much each item did. */
function growthOf({ money }: StoryModel, card: InsightCard, items: readonly InsightItem[]) {
  // One item with a growth in money decides for the whole list. The returned function holds on to
  // that choice, so the big figure and the rows cannot end up in different units.
  const useMoney = money && !ranksByPieces(card) && items.some(({ growth_pct }) => growth_pct !== null);
  return { useMoney, of: (item: InsightItem) => (useMoney ? item.growth_pct : item.pieces_growth_pct) };
}

/**
 * Meant to be spread into a row. An unknown growth gets no tone, so it is not coloured as a rise
 * or a fall.
 */
const changed = (ctx: ViewContext, growth: number | null) => ({
  value: deltaPct(ctx, growth),
  tone: growth === null ? null : deltaTone(growth),
});

const growersCard: Builder = (model, card) => {
  const { ctx, period } = model;
  const [first] = card.items;
  if (!first || !comparable(card)) return null;
  const growth = growthOf(model, card, card.items);
  const when = periodTitle(ctx, period);
  const topGrowth = growth.of(first);
  // The small riser is tested first: it is called new even if it has a percentage, because one on
  // so small a base would mislead. Otherwise a missing growth leaves the big figure out, and the
  // story still stands.
  const big: BigFigure | null = smallRiser(first)
    ? { value: ctx.t('insights.new_item'), unit: null }
    : topGrowth === null
      ? null
      : splitPct(topGrowth, true);
  // The headline and the rows apply the same test for small risers, so the first item reads the
  // same in both places.
  return {
    kick: ctx.t('insights.growers_kick'),
    big,
    msg: ctx.t('insights.growers_msg', { name: itemTitle(ctx, first) }),
    rows: rowsOf(model, card.items, 3, (item) =>
      smallRiser(item)
        ? {
            meta: joined(smallBaseLine(ctx, growth.useMoney, item), when),
            value: ctx.t('insights.new_item'),
            tone: 'up',
          }
        : {
            meta: joined(moneyOrPieces(ctx, growth.useMoney, item.net, item.pieces), when),
            ...changed(ctx, growth.of(item)),
          },
    ),
  };
};

const provincesCard: Builder = (model, card) => {
  const { ctx, period, source } = model;
  // Up to three of each, risers first: four risers and one faller make four items. The unit is
  // then chosen from these alone, so an item that is not shown has no say in it.
  const items = [...card.risers.slice(0, 3), ...card.fallers.slice(0, 3)];
  if (items.length === 0 || !comparable(card)) return null;
  const growth = growthOf(model, card, items);
  const what = compareName(ctx, period);
  const meta = ctx.t(isFull(model, card) ? 'sales.bi_vs' : 'sales.bi_vs_same_days', { what });
  // The message names the first faller and is left out when nothing fell.
  const [isChannel, faller] = [source === 'vendaro', card.fallers[0]];
  // The isolating marks come off before the two numbers are joined into one text, such as 7 / 12.
  // Without a total, only the number that rose is shown.
  const [rose, all] = [whole(ctx, card.rose), whole(ctx, card.provinces)].map((text) => text && stripIsolates(text));
  return {
    kick: ctx.t(isChannel ? 'insights.areas_kick' : 'insights.provinces_kick'),
    big: rose ? { value: all ? `${rose} / ${all}` : rose, unit: null } : null,
    msg: faller
      ? ctx.t(isChannel ? 'insights.areas_msg' : 'insights.provinces_msg', { name: itemTitle(ctx, faller) })
      : null,
    rows: rowsOf(model, items, 6, (item) =>
      smallRiser(item)
        ? { meta: smallBaseLine(ctx, growth.useMoney, item), value: ctx.t('insights.new_place'), tone: 'up' }
        : { meta, ...changed(ctx, growth.of(item)) },
    ),
  };
};

const BATCH_STATUSES = ['on_hold', 'sellable', 'expired'] as const;

/**
 * Borrows the chip text of the stock pages by filling in the batch that batchVM expects. What an
 * insight does not tell is null, and a batch on hold is given as held for analysis.
 */
function batchChip(ctx: ViewContext, item: InsightItem): string | null {
  const status = oneOf(item.status, BATCH_STATUSES);
  const batch = {
    batch_no: item.batch_no,
    on_hand: item.on_hand,
    expiry: item.expiry,
    status,
    hold: status === 'on_hold' ? 'analysis' : null,
    store: null,
    months_to_expiry: null,
    expiry_band: null,
  };
  return batchVM(ctx, batch, 0).chip?.text ?? null;
}

const stockCard: Builder = (model, card) => {
  const { ctx } = model;
  // Only a missing quantity drops the story; 0 is a figure and is shown.
  const qty = card.expiring_6m?.qty ?? null;
  if (qty === null) return null;
  // on_hold steps in only when under_analysis is null, so an analysis count of 0 is kept.
  const analysis = compactNum(ctx, card.under_analysis ?? card.on_hold);
  // A product can appear with several batches, so the key joins its code and the batch number.
  // Without a batch number the place in the list stands in: code A1 at index 2 becomes A1:2.
  return {
    kick: ctx.t('insights.stock_kick'),
    big: splitCompact(ctx, qty),
    msg: analysis && ctx.t('insights.stock_msg', { analysis }),
    rows: rowsOf(model, card.items, 3, (item) => ({
      key: `${item.sku_code ?? ''}:${item.batch_no ?? card.items.indexOf(item)}`,
      title: joined(itemTitle(ctx, item), item.batch_no) ?? '',
      meta: batchChip(ctx, item),
      value: compactNum(ctx, item.on_hand),
    })),
  };
};

const stoppedCard: Builder = (model, card) => {
  const { ctx, money } = model;
  if (card.count === null) return null;
  // One item with a former amount in money puts all rows in money; otherwise they show pieces.
  const useMoney = money && card.items.some(({ former_monthly_net }) => former_monthly_net !== null);
  // The big figure is the server's count of all pharmacies that stopped, not the number of rows,
  // so it can be larger than the list.
  return {
    kick: ctx.t('insights.stopped_kick'),
    big: { value: stripIsolates(whole(ctx, card.count) ?? ''), unit: null },
    msg: ctx.t('insights.stopped_msg'),
    rows: rowsOf(model, card.items, 5, (item) => ({
      meta: joined(counted(ctx, 'sales.bi_days_since', item.days_since_order), run(item.rep?.name, ctx.lang)),
      value: useMoney ? millionsText(ctx, item.former_monthly_net) : whole(ctx, item.former_monthly_pieces),
    })),
  };
};

/** By the server's names, in their usual order. */
export const STORY_BUILDERS = {
  projected_end: projectedCard,
  same_days_ly: yoyCard,
  weakest_3: weakestCard,
  top_growers: growersCard,
  provinces_same_days: provincesCard,
  stock_expiring: stockCard,
  pharmacies_stopped: stoppedCard,
} satisfies Record<string, Builder>;

/**
 * Taken from the keys above, so a new builder adds its id by itself. The table of rules in rule.ts
 * is typed by these ids and does not compile until the new story has a rule too.
 */
export type InsightId = keyof typeof STORY_BUILDERS;
