/*
 * Builds the view of the sheet that opens for a tapped product or province. `barePeek` gives the
 * part that needs no figures: title, filter label and link. `peekOf` spreads that result first and
 * then sets `sub` and `stats` over its empty ones, so the spread has to stay on top.
 */
import { isolate } from '@/core/format/bidi';
import { pct as pctText } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import type { ViewContext } from '@/core/format/viewContext';

import type { FigureContext } from '../figureContext';
import { figureOf } from '../figureOf';
import type { BiPeriod } from '../period';
import { compareName, periodClosed, periodName } from '../periodLabels';
import { changeOf } from './summaryHead';

/** What a sheet tells of a tapped product or province. */
export interface PeekView {
  readonly dim: 'sku' | 'province';
  readonly key: string;
  readonly title: string;
  readonly sub: string | null;
  readonly stats: readonly { readonly label: string; readonly value: string; readonly tone: 'up' | 'down' | null }[];
  readonly filterLabel: string;
  readonly openLabel: string | null;
  readonly openTarget: string | null;
}

interface Subject extends Pick<PeekView, 'dim' | 'key' | 'title'> {
  /** Its own page; null offers none. */
  readonly link: string | null;
}

/**
 * A null `link` passes through to both `openLabel` and `openTarget`, so a subject without a page
 * has neither.
 */
export const barePeek = (ctx: ViewContext, { dim, key, title, link }: Subject): PeekView => ({
  dim,
  key,
  title,
  sub: null,
  stats: [],
  filterLabel: ctx.t('sales.bi_filter_all_by', { name: isolate(title) }),
  openLabel: link && ctx.t('sales.bi_open', { name: isolate(title) }),
  openTarget: link,
});

interface Input extends Subject {
  readonly period: BiPeriod;
  readonly money: boolean;
  readonly sales: Money | null;
  readonly pieces: number | null;
  readonly pct: number | null;
  readonly growth: number | null;
}

export function peekOf(ctx: FigureContext, input: Input): PeekView {
  const { period, money } = input;
  // Growth is told for a closed period only. Otherwise `change` is null, and the optional chaining
  // below hands `stat` an undefined text, which drops the line.
  const change = periodClosed(ctx, period) ? changeOf(ctx, input.growth) : null;
  // Gives a list of one or of none, so spreading it leaves out a figure whose text is null,
  // undefined or empty.
  const stat = (label: string, value: string | null | undefined, tone: 'up' | 'down' | null = null) =>
    value ? [{ label, value, tone }] : [];
  return {
    ...barePeek(ctx, input),
    sub: ctx.t(money ? 'sales.bi_hero_net' : 'sales.bi_hero_pieces', { subject: periodName(ctx, period) }),
    stats: [
      ...stat(ctx.t('sales.bi_sales'), figureOf(ctx, money, input.sales, input.pieces).exact),
      ...stat(ctx.t('sales.of_target_kpi'), pctText(ctx, input.pct)),
      ...stat(ctx.t('sales.bi_vs', { what: compareName(ctx, period) }), change?.text, change?.tone),
    ],
  };
}
