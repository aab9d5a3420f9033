/*
 * Schemas for the ERP overview, its tabs and its budget, with the types derived from them. Small
 * sets of fields are defined once and spread into the rows and totals that share them, so a change
 * to a set reaches several answers at once. TAB_SCHEMAS is keyed by tab, and useErpTab picks both
 * the schema and the result type by that key.
 */
import { z } from 'zod';

import { day, flag, id, money, month, number, record, text, words } from '@/core/feature/members';
import { lenientList } from '@/core/feature/schema';

import { alphaScopeFields } from '../../actionList';
import { BatchSchema } from '../../batchVM';
import { heroTotals, MonthlyTabSchema } from '../../bi/monthRows';
import { tabSchema } from '../../bi/tabSchema';
import { biBlocks } from '../../blocks';
import { PIECES_MARK } from '../../rights/piecesMode';

const sold = { sales: money, pieces: number };
const shares = { share_pct: number, pieces_share_pct: number };
/**
 * Achievement comes twice, by money and by pieces, each with its own target.
 */
const achieved = { achievement_pct: number, pieces_pct: number, target: money, target_pieces: number };
/**
 * The full set for rows that are compared with each other; the SKU and province tabs use it.
 */
const ranked = { ...sold, ...shares, ...achieved, growth_pct: number, pieces_growth_pct: number };
/**
 * Shared by the overview's returns and by both the rows and the summary figures of the returns
 * tab.
 */
const returned = { rate_pct: number, returned_pieces: number };

/** GET /sales/erp, with or without `bi`. */
export const ErpSchema = z.object({
  ...biBlocks,
  ...alphaScopeFields,
  [PIECES_MARK]: flag,
  period: month,
  totals: z.object(heroTotals),
  brands: lenientList(z.object({ brand_id: id, name: words, ...sold, ...achieved, target_units: number })),
  mine: record({ linked: flag, skus: lenientList(z.object({ sku_code: id, name: words, pieces: number })) }),
  returns: record(returned),
  provinces: record({ active_provinces: number, provinces: number }),
  stock: record({ cover_months: number }),
});
/**
 * Derived from the schema, so the type cannot drift from what is parsed.
 */
export type ErpOverview = z.output<typeof ErpSchema>;

/**
 * The first argument describes one row, the second the fields that go with the tab as a whole.
 * Salesmen and customers have none of the latter.
 */
export const TAB_SCHEMAS = {
  monthly: MonthlyTabSchema,
  sku: tabSchema(z.object({ sku_code: id, name: words, ...ranked }), { ...sold, ...achieved }),
  province: tabSchema(z.object({ province: z.object({ key: id, name: words }), ...ranked }), sold),
  returns: tabSchema(z.object({ sku_code: id, name: words, ...returned }), {
    ...returned,
    prior_rate_pct: number,
    returned_value: money,
  }),
  salesmen: tabSchema(z.object({ salesman_no: id, name: words, customers: number, ...sold, ...shares }), {}),
  customers: tabSchema(
    z.object({ cust_acc: id, name: words, last_invoice_date: text, salesman: record({ name: words }), ...sold }),
    {},
  ),
  stock: tabSchema(
    z.object({
      sku_code: id,
      name: words,
      on_hand: number,
      batch_list: lenientList(BatchSchema),
      stores: lenientList(z.object({ store: id, on_hand: number })),
      nearest_expiry: text,
    }),
    {
      on_hand: number,
      under_analysis: number,
      on_hold: number,
      expired: number,
      sellable: number,
      expiring_6m: number,
      expiring_30: number,
      expiring_120: number,
      expiring_soonest: record({ sku_code: text, batch_no: text }),
    },
  ),
};

/**
 * useErpTab casts its result to this type, which the compiler cannot check there. The two agree
 * because schema and type are looked up under the same key.
 */
export type TabBody<Tab extends keyof typeof TAB_SCHEMAS> = z.output<(typeof TAB_SCHEMAS)[Tab]>;

/**
 * One such set exists for gross and one for net. A negative `left` means the budget is overspent.
 */
const figures = record({ spent: money, budget: money, utilization_pct: number, left: money });
/**
 * Rows carry both gross and net, so switching the basis only picks another field. The budget is a
 * single figure for both.
 */
const spending = { name: words, gross: money, net: money, budget: money };

/** GET /sales/erp/budget */
export const BudgetSchema = z
  .object({
    ...alphaScopeFields,
    hidden: flag,
    reason: text,
    basis: record({ gross: figures, net: figures }),
    by_category: lenientList(z.object({ category: id, share_pct: number, ...spending })),
    by_brand: lenientList(z.object({ brand_id: id, variance_pct: number, ...spending })),
    top_category: text,
    budget_is_set: flag,
    brand_id: text,
    data_through: day,
  })
  // an answer without figures must not read as "nothing was spent"
  .refine(({ hidden, basis }) => hidden || basis !== null);
/**
 * `basis` is still nullable in this type: the check above lets a hidden answer through without
 * figures, so readers must allow for null.
 */
export type ErpBudget = z.output<typeof BudgetSchema>;
