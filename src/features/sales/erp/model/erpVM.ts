/*
 * Turns the raw answer of each tab into the items that the screen draws. It works in two steps: a
 * parser from `ERP_VIEWS` checks the answer once and gives null if it is unreadable, and the view
 * it returns can then be called again with other settings without parsing.
 */
import type { z } from 'zod';

import { parseWith } from '@/core/feature/schema';
import type { ViewContext } from '@/core/format/viewContext';
import { items } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { type AlphaScope, notAvailableText, valueHidden } from '../../actionList';
import { piecesMarker } from '../../rights/piecesMode';
import type { SalesBase } from '../../useSalesBase';
import { BudgetSchema, ErpSchema, TAB_SCHEMAS } from '../data/erpSchemas';
import { budgetItems } from './budgetItems';
import type { ErpFilters, ScreenTab } from './erpFilters';
import { scopeStrip } from './scopeStrip';
import { stockItems } from './stockItems';
import { brandsItems, monthlyItems, provinceItems, returnsItems, skuItems } from './tabItems';

/**
 * Settings that can change while the answer stays the same, so they are passed to the view and not
 * to the parser.
 */
export interface Shown extends Pick<SalesBase, 'served' | 'brands'>, Pick<ErpFilters, 'basis'> {
  /** Dinars, and not pieces. The budget is in dinars either way. */
  readonly money: boolean;
}

/** An answer that was read, ready to be turned into items. */
export type ErpView = (ctx: ViewContext, shown: Shown) => ReadItem[];

/**
 * The fields that `scopeStrip` needs from a body, whatever else its schema holds.
 */
type Scoped = { readonly alpha_scopes: readonly AlphaScope[] };

/**
 * Builds the parser for every view but the budget: the action-list note first, if there is one,
 * then the tab's own items.
 */
function viewOf<Body extends Scoped>(
  schema: z.ZodType<Body>,
  itemsOf: (ctx: ViewContext, body: Body, money: boolean) => ReadItem[],
) {
  return (answer: unknown): ErpView | null => {
    const body = parseWith(schema, answer);
    if (!body) return null;
    return (ctx, shown) => {
      const strip = scopeStrip(ctx, shown, body);
      // Pieces win if either side asks for them: the reader's setting, or the marker looked up in
      // the raw answer.
      const own = itemsOf(ctx, body, shown.money && !piecesMarker(ctx, answer));
      // The empty message replaces only the tab's own items, so a reader with an action list still
      // sees what the page was cut to.
      return items(
        strip && { type: 'note', key: 'action-list', icon: 'scope', text: strip.lines.join('\n'), sub: strip.rule },
        own.length > 0
          ? own
          : { type: 'centre', key: 'empty', icon: 'chart', title: ctx.t('sales.erp_no_sales'), body: null },
      );
    };
  };
}

/**
 * Ignores `money`, as budgets have no pieces. If the answer or the action scope hides the value,
 * one locked note replaces all the figures.
 */
function budgetView(answer: unknown): ErpView | null {
  const body = parseWith(BudgetSchema, answer);
  if (!body) return null;
  return (ctx, { served, basis }) =>
    body.hidden || valueHidden(served['alpha.action_scope'], body, 'budget')
      ? [{ type: 'note', key: 'budget:na', icon: 'lock', text: notAvailableText(ctx) }]
      : budgetItems(ctx, body, basis);
}

/** The parser of each tab's answer. */
export const ERP_VIEWS: Readonly<Record<ScreenTab | 'overview', (answer: unknown) => ErpView | null>> = {
  overview: viewOf(ErpSchema, brandsItems),
  monthly: viewOf(TAB_SCHEMAS.monthly, monthlyItems),
  sku: viewOf(TAB_SCHEMAS.sku, skuItems),
  province: viewOf(TAB_SCHEMAS.province, provinceItems),
  returns: viewOf(TAB_SCHEMAS.returns, returnsItems),
  stock: viewOf(TAB_SCHEMAS.stock, stockItems),
  budget: budgetView,
};
