/*
 * Builds the hero card and, if there are bars, the months card below it from one monthly tab.
 */
import { pct as pctText } from '@/core/format/figures';

import type { FigureContext } from '../figureContext';
import { barsVM } from './barsVM';
import { type BiRow, cardRow } from './biRows';
import { HeroCard } from './HeroCard';
import { heroFromErp, heroVM } from './heroVM';
import { type MonthlyTab, periodYoy, sumRange } from './monthRows';
import { MonthsCard } from './MonthsCard';
import type { BiBase } from './useBiBase';

/** The hero and the bars of one product or province, out of its monthly tab. */
export function drillHero(
  ctx: FigureContext,
  { s: { period }, figures }: BiBase,
  monthly: MonthlyTab,
  subject: string,
): BiRow[] {
  const { rows, totals } = monthly;
  const sums = sumRange(rows, period);
  // The tab's own totals win, and the sums of the rows only fill what they leave null.
  const [sales, pieces] = [totals.sales ?? sums.sales, totals.pieces ?? sums.pieces];
  // Without a sales figure the hero, its growth and its share turn to pieces. The chart goes by
  // `figures.money` alone.
  const money = figures.money && sales !== null;
  const yoy = periodYoy(ctx, rows, period, money);
  // The spread comes first, so that the figures completed above replace those of the totals.
  const hero = heroVM(ctx, { ...heroFromErp(monthly), sales, pieces, period, money, subject, yoy });
  const pct = pctText(ctx, money ? totals.share_of_filtered_pct : totals.pieces_share_of_filtered_pct);
  const share = pct ? [ctx.t(money ? 'sales.bi_share_of_brand' : 'sales.bi_share_of_brand_pcs', { pct })] : [];
  const vm = { ...hero, foot: [...hero.foot, ...share] };
  // A single month is drawn with `take` 3, other periods without a limit.
  const chart = barsVM(ctx, { rows, period, money: figures.money, take: period.kind === 'month' ? 3 : undefined });
  const bars = chart.bars.length > 0 ? [cardRow('d:bars', () => <MonthsCard vm={chart} />)] : [];
  return [cardRow('d:hero', () => <HeroCard vm={vm} />), ...bars];
}
