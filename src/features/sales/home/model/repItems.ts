/*
 * Lays out the month of one linked representative as a list of items, from the period chips down
 * to the top pharmacies. It first settles which source the pieces come from and whether targets
 * apply, because the delta and the product rows depend on both. Every figure is asked for in
 * pieces, so the money flags passed on are all false. The order of the arguments to the final
 * items call is the order on the page.
 */
import { num } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { targetsApply } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { chipSelected, periodChips, tilesItem } from '../../itemBuilders';
import type { SalesLinks } from '../../salesLinks';
import { skuRow, wholePct } from '../../skuRow';
import type { Summary } from '../../summary';
import { largestFirst } from '../../sums';
import { alphaSourced, rowSource, shownAchievementPct, soldPieces, sourceView } from '../../targetsV2';
import { quarterItem } from '../../team/quarter';
import { sameDaysItem } from '../../team/sameDays';
import type { FaceOptions } from '../../teamItems';
import { rankRows, sixMonths, windowItems } from './plainFigures';

/**
 * A null pharmacies link keeps that section but takes the link off its heading.
 */
export type HomeLinks = SalesLinks & { readonly pharmacies: string | null };

interface Options extends FaceOptions {
  readonly links: HomeLinks;
  readonly v2: boolean;
}

/** A representative's own month: pieces, never dinars. */
export function repItems(ctx: ViewContext, me: NonNullable<Summary['me']>, options: Options): ReadItem[] {
  const { expected, current, period, links, quarter, v2 } = options;
  const view = sourceView(ctx, rowSource(me, { v2, money: false }));
  // The quarter counts as on only when it is both served and chosen. Without quarter options it is
  // off.
  const [targetsOn, quarterOn] = [targetsApply(period), Boolean(quarter?.served && quarter.on)];
  const achieved = v2 ? shownAchievementPct(me.achievement_pct) : me.achievement_pct;
  // The delta needs a month that has targets, no quarter, a source that does not hide the
  // percentage, and a known achievement. With no expected pace the figure is compared with itself
  // and so reads 'up'. Against an expected 80, 72 is 'down' and 80 is 'up'.
  const delta =
    targetsOn && !quarterOn && !view.hidePct && achieved !== null
      ? ({
          text: ctx.t('sales.pct_of_target', { pct: wholePct(ctx, achieved) }),
          tone: achieved < (expected ?? achieved) ? 'down' : 'up',
        } as const)
      : null;
  // A product whose pieces are unknown for the chosen source is dropped, while one that sold zero
  // stays and can still be listed.
  const sold = me.skus.flatMap((sku) => {
    const pieces = soldPieces(alphaSourced(v2, me), sku, sku.pieces);
    return pieces === null ? [] : { sku, pieces };
  });
  // The products are sorted before the cut, so these are the three best sellers, not the first
  // three in the answer.
  const products = largestFirst(sold, ({ pieces }) => pieces)
    .slice(0, 3)
    .map(({ sku, pieces }) =>
      skuRow(ctx, {
        key: sku.sku_code,
        title: run(sku.name, ctx.lang),
        sold: pieces,
        target: targetsOn ? sku.target_pieces : null,
        expected,
      }),
    );
  // The key falls back from the id to the pharmacy key and then to the position, so that a
  // pharmacy with neither still has a key of its own.
  const pharmacies = rankRows(ctx, me.top_pharmacies, false, (each, at) => ({
    key: each.pharmacy_id ?? each.pharmacy_key ?? String(at),
  }));
  // The server's total may exceed the pharmacies listed here; without it the label counts the rows
  // at hand.
  const all = ctx.t('sales.all_count', { count: num(ctx, me.top_pharmacies_total ?? pharmacies.length) });
  return items(
    periodChips(ctx, current, chipSelected(period, quarterOn), quarter?.served),
    tilesItem('kpis', [
      { key: 'pieces', figure: num(ctx, me.pieces), label: ctx.t('sales.pieces_sold'), delta },
      { key: 'orders', figure: num(ctx, me.orders), label: ctx.t('sales.orders') },
      { key: 'pharmacies', figure: num(ctx, me.pharmacies), label: ctx.t('sales.pharmacies') },
    ]),
    sameDaysItem(ctx, me.same_days, quarterOn),
    quarterItem(ctx, me.quarter),
    windowItems(ctx, view, false),
    sixMonths(ctx, me.trend, false),
    section(
      'top_products',
      ctx.t('sales.top_products'),
      'sku',
      products,
      links.targets ? { label: ctx.t('sales.my_targets'), target: links.targets } : null,
    ),
    section(
      'top_pharmacies',
      ctx.t('sales.top_pharmacies'),
      'rank',
      pharmacies,
      links.pharmacies ? { label: all, target: links.pharmacies } : null,
    ),
  );
}
