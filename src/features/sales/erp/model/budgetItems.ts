/*
 * Turns a parsed budget answer into the page's items: a meter of spending against budget, the
 * categories, the brands and some notes. The basis, gross or net, picks which amounts are read
 * from the same answer, so switching it needs no new data. Whether a budget is set changes the
 * wording throughout, and an answer with neither spending nor a budget gives a single message
 * instead.
 */
import { lookUp } from '@/core/feature/lookUp';
import { compact, iso, mValue } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { PaceTone } from '@/ui/chart/chartColors';
import { clamp100, ratio } from '@/ui/chart/heroVM';
import { items, section } from '@/ui/read/cells/items';
import type { Meter } from '@/ui/read/cells/MeterView';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem, ToneText } from '@/ui/read/cells/readItem';
import type { SkuRow } from '@/ui/read/cells/SkuCell';

import { chipMonth } from '../../periodLabels';
import { wholePct } from '../../skuRow';
import type { ErpBudget } from '../data/erpSchemas';
import { inMillions, withMillions } from './inMillions';

type Basis = 'gross' | 'net';
type Category = ErpBudget['by_category'][number];
type Brand = ErpBudget['by_brand'][number];

/**
 * Named once because this category is treated apart in three places: its rows, their pills and the
 * note below them.
 */
const WRITE_OFFS = 'writeoffs';
const CATEGORIES = {
  marketing: 'sales.cat_marketing',
  gifts: 'sales.cat_gifts',
  foc: 'sales.cat_free_goods',
  commissions: 'sales.cat_commissions',
  travel: 'sales.cat_travel',
  [WRITE_OFFS]: 'sales.cat_write_offs',
  advances: 'sales.cat_advances',
  salaries: 'sales.cat_salaries',
} as const;

/**
 * The name from the answer wins, then the app's own text for a known category, then an empty
 * title.
 */
const categoryName = (ctx: ViewContext, { name, category }: Category) =>
  pick(name, ctx.lang) || (tx(ctx, lookUp(CATEGORIES, category)) ?? '');

/**
 * Works on the unrounded figure: 99.6 is still amber, though its text may read 100%.
 */
export const meterTone = (used: number): PaceTone => (used >= 100 ? 'red' : used >= 75 ? 'amber' : 'green');

/**
 * Looks at gross and net together, whichever is shown, so switching the basis cannot bring up the
 * message. Null and zero amounts both count as nothing; one non-zero amount, or a set budget, is
 * enough to show the page.
 */
const noSpend = ({ basis, by_category, budget_is_set }: ErpBudget): boolean =>
  !budget_is_set &&
  ![basis?.gross?.spent, basis?.net?.spent, ...by_category.flatMap(({ gross, net }) => [gross, net])].some(
    (each) => each?.amount,
  );

function meterOf(ctx: ViewContext, body: ErpBudget, basis: Basis): Meter | null {
  // A missing basis yields four nulls, and the meter is then left out because there is no figure.
  const { spent = null, budget = null, utilization_pct: used = null, left: rest = null } = body.basis?.[basis] ?? {};
  const figure = inMillions(ctx, spent);
  if (!figure) return null;
  // The top category is only named if it is also among the rows.
  const largest = body.by_category.find(({ category }) => category === body.top_category);
  const top = largest
    ? [{ text: ctx.t('sales.top_category', { category: categoryName(ctx, largest) }), tone: null }]
    : [];
  const unit = ctx.t('sales.m_iqd');
  // Without a usable budget or percentage, the meter shows the amount alone, with no bar.
  if (!body.budget_is_set || !budget || used === null) {
    const lines = [{ text: ctx.t('sales.no_budget_set'), tone: null }, ...top];
    return {
      label: ctx.t('sales.spent_so_far'),
      figure,
      unit,
      pct: null,
      fill: null,
      tone: 'green',
      lines,
      a11y: null,
    };
  }
  const [pct, whole] = [wholePct(ctx, used), withMillions(ctx, budget)];
  // The sign is dropped here because the wording carries it: 5 million below zero reads as over
  // budget by 5 million. An unknown remainder leaves the line out altogether.
  const amount = rest && compact(ctx, { ...rest, amount: Math.abs(rest.amount) });
  const isOver = (rest?.amount ?? 0) < 0;
  const balance = {
    text: ctx.t(isOver ? 'sales.over_budget_by' : 'sales.amount_left', { amount }),
    tone: isOver ? ('red' as const) : null,
  };
  return {
    label: ctx.t('sales.spent_of_budget'),
    figure,
    unit: whole ? ctx.t('sales.of_amount', { amount: whole }) : unit,
    pct,
    fill: clamp100(used),
    tone: meterTone(used),
    lines: amount ? [balance, ...top] : top,
    a11y: ctx.t(used >= 100 ? 'sales.budget_over_a11y' : 'sales.budget_pct_a11y', { pct }),
  };
}

function categoryRow(ctx: ViewContext, row: Category, basis: Basis, hasBudget: boolean): RankRow {
  // Write-offs are shown in red and never marked as not budgeted. For other categories that mark
  // appears only if a budget is set at all. The share of the total is shown on the gross basis
  // only.
  const isLoss = row.category === WRITE_OFFS;
  return {
    key: row.category,
    rank: null,
    title: categoryName(ctx, row),
    meta: null,
    value: compact(ctx, row[basis]),
    unit: basis === 'gross' ? wholePct(ctx, row.share_pct) : null,
    valueTone: isLoss ? 'red' : null,
    subPill: hasBudget && !row.budget && !isLoss ? { text: ctx.t('sales.not_budgeted'), tone: 'stone' } : null,
    target: null,
  };
}

/**
 * A brand without a budget says so on either basis, but the variance is shown for gross only.
 */
function brandPill(ctx: ViewContext, { budget, variance_pct: variance }: Brand, basis: Basis): ToneText | null {
  if (!budget) return { text: ctx.t('sales.no_budget_chip'), tone: 'stone' };
  if (basis === 'net' || variance === null) return null;
  // Rounding comes before the choice of words, so 0.4 reads as on budget and not as over by 0%.
  // 12.6 becomes 13% over, in red; on or under budget is green.
  const off = Math.round(variance);
  const key = off > 0 ? 'sales.over_pct' : off < 0 ? 'sales.under_pct' : 'sales.on_budget';
  return { text: ctx.t(key, { pct: wholePct(ctx, Math.abs(off)) }), tone: off > 0 ? 'red' : 'green' };
}

function brandRow(ctx: ViewContext, row: Brand, basis: Basis): SkuRow {
  // Usage is computed here for the chosen basis. At 130 the bar is capped at full, while its tone
  // still sees 130 and turns red.
  const [spent, target, used] = [
    compact(ctx, row[basis]),
    compact(ctx, row.budget),
    ratio(mValue(row[basis]), mValue(row.budget)),
  ];
  return {
    key: row.brand_id,
    title: pick(row.name, ctx.lang),
    quantity: null,
    pct: null,
    meta: spent && target ? ctx.t('sales.spent_of_target', { spent, target }) : spent,
    fill: used === null ? null : clamp100(used),
    fillTone: used === null ? null : meterTone(used),
    tone: 'on',
    pace: null,
    pill: brandPill(ctx, row, basis),
    target: null,
  };
}

export function budgetItems(ctx: ViewContext, body: ErpBudget, basis: Basis): ReadItem[] {
  if (noSpend(body))
    return [
      {
        type: 'centre',
        key: 'no_spend',
        icon: 'chart',
        title: ctx.t('sales.no_spend_title'),
        body: ctx.t('sales.no_spend_body'),
      },
    ];
  const [meter, through] = [meterOf(ctx, body, basis), dayParts(body.data_through)];
  const categories = body.by_category.map((row) => categoryRow(ctx, row, basis, body.budget_is_set));
  // With one brand selected the answer is already about that brand, so the list by brand is
  // dropped.
  const brands = body.brand_id === null ? body.by_brand.map((row) => brandRow(ctx, row, basis)) : [];
  // Stays empty if the answer has no readable date, and the closing line about how far the data
  // goes is then left out.
  const day = through && { day: iso(ctx, String(through.day)), month: chipMonth(ctx, through.month) };
  // Parts that do not apply are passed as null or false, and the order here is the order on the
  // page.
  return items(
    meter && { type: 'meter', key: 'meter', meter },
    basis === 'net' && { type: 'rule', key: 'net', text: ctx.t('sales.net_basis_note') },
    section('categories', ctx.t('sales.by_category'), 'rank', categories),
    categories.some(({ key }) => key === WRITE_OFFS) && {
      type: 'rule',
      key: WRITE_OFFS,
      text: ctx.t('sales.write_offs_note'),
    },
    section('brands', ctx.t('sales.by_brand'), 'sku', brands),
    day && { type: 'meta', key: 'through', text: ctx.t('sales.budget_data_through', day) },
  );
}
