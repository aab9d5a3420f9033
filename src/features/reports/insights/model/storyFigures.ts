/*
 * Small helpers that turn raw numbers and items of an insight card into texts, split figures and
 * ranked rows. They keep no state: the view context or the story model is passed in where it is
 * needed. Amounts go through one switch between money and pieces, and the line for a small base
 * builds on it.
 */
import { stripIsolates } from '@/core/format/bidi';
import { compactNum, pcs } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { run } from '@/core/format/names';
import { plain } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { moneyLine } from '@/features/sales/figureOf';
import { periodClosed } from '@/features/sales/periodLabels';

import type { InsightCard, InsightItem } from '../data/answer';
import type { BigFigure, StoryModel, StoryRow } from './story';

type MaybeNumber = number | null;

/**
 * With `useMoney` false the money amount is not looked at, so a caller that may not show dinars
 * gets pieces.
 */
export const moneyOrPieces = (
  ctx: ViewContext,
  useMoney: boolean,
  money: Money | null,
  pieces: MaybeNumber,
): string | null => (useMoney ? moneyLine(ctx, money) : pcs(ctx, pieces));

/** A whole percentage. What falls short of 100 never reads as 100. */
export function splitPct(pct: number, isChange = false): BigFigure {
  const rounded = Math.round(pct);
  // 99.6 rounds to 100 but is shown as 99, while 100.2 is shown as 100.
  const shown = rounded === 100 && pct < 100 ? 99 : rounded;
  return { value: plain(shown, 0, isChange ? 'always' : 'auto'), unit: '%' };
}

/** "12" and "k". */
export function splitCompact(ctx: ViewContext, n: number): BigFigure {
  // The isolates go first, since a closing mark after the "k" would keep the pattern from matching
  // at the end of the text.
  const text = stripIsolates(compactNum(ctx, n) ?? '');
  // Without a match the defaults apply: "950" becomes the value "950" with a null unit, and a
  // missing figure becomes an empty value.
  const [, value = text, unit = null] = /^(.*)([kM])$/.exec(text) ?? [];
  return { value, unit };
}

/** The server says by what it has chosen and ordered the rows. */
export const ranksByPieces = ({ rank_basis, rank_by }: InsightCard): boolean =>
  (rank_basis ?? rank_by ?? 'value') === 'pieces';
/**
 * A card that names no basis counts as comparable.
 */
export const comparable = ({ basis }: InsightCard): boolean => basis !== 'none';
/** Whole periods are compared, and not the same days of both. */
export const isFull = ({ ctx, period }: StoryModel, { basis }: InsightCard): boolean =>
  basis === 'full' || (basis !== 'same_days' && periodClosed(ctx, period));

export const smallRiser = ({ small_base }: InsightItem): boolean => small_base === true;

export function smallBaseLine(ctx: ViewContext, useMoney: boolean, item: InsightItem): string | null {
  const amount = moneyOrPieces(ctx, useMoney, item.net, item.pieces);
  // Zero pieces before count as no earlier figure, just like null, so the line then gives the
  // present amount alone.
  const before = item.prior_pieces ? moneyOrPieces(ctx, useMoney, item.prior_net, item.prior_pieces) : null;
  return amount && before ? ctx.t('insights.small_base', { amount, before }) : amount;
}

/**
 * An empty name falls through to the province's name, then to the first code that is not null.
 */
export const itemTitle = ({ lang }: ViewContext, { name, province, sku_code, pharmacy_key }: InsightItem): string =>
  run(name, lang) || run(province?.name, lang) || (sku_code ?? province?.key ?? pharmacy_key ?? '');

/** The first so many items as ranked rows. */
export const rowsOf = (
  { ctx }: StoryModel,
  items: readonly InsightItem[],
  count: number,
  toRow: (item: InsightItem) => Pick<StoryRow, 'meta' | 'value'> & Partial<StoryRow>,
): StoryRow[] =>
  items.slice(0, count).map((item, at) => {
    // The position serves as key when an item has no code at all.
    const key = item.sku_code ?? item.province?.key ?? item.pharmacy_key ?? String(at);
    // What `toRow` returns is assigned last, so it can replace the tone, the title or even the key
    // set here.
    return Object.assign({ key, rank: at + 1, title: itemTitle(ctx, item), tone: null }, toRow(item));
  });
