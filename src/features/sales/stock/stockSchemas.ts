/*
 * Checks the stock and alert replies with zod. Field groups such as stockHeader, cover and line
 * are plain objects spread into the schemas that need them, so a change to one reaches each schema
 * that uses it. The supplier schema goes beyond describing fields and sorts one mixed list into
 * two.
 */
import { z } from 'zod';

import { listOf } from '@/core/feature/parse';
import { lenient, lenientList, parseWith } from '@/core/feature/schema';

import { filled, flag, id, money, name, number, record, text } from '../members';

export const stockHeader = {
  brand_id: text,
  province: text,
  data_age: filled({ state: text, vendaro_as_of: text, alpha_as_of: text }),
};

export const supplier = record({ key: id, name, province: text });
const cover = { pieces: number, stranded_pieces: number, months_cover: number, sells_per_month: number };
const line = { supplier, sku_code: text, name, sku_name: name, value: money, ...cover };

/** `kind` tells the two apart. */
export const AlertRowSchema = z.object({ ...line, kind: z.enum(['out', 'low', 'stranded']) });
/**
 * Being nullish lets a row without a kind count as overstock, while a row marked out, low or
 * stranded fails here.
 */
export const OverstockRowSchema = z.object({ ...line, kind: z.literal('overstock').nullish() });

export const supplierTotals = {
  out: number,
  low: number,
  stranded: number,
  items: number,
  pieces: number,
  value: money,
};

export const SupplierStockProductSchema = z.object({
  ...stockHeader,
  sku_code: id,
  name,
  rows: lenientList(z.object({ supplier, ...cover, reported_at: text, stale: flag })),
  rows_total: number,
});

/**
 * The rows stay unknown until the transform, which tries the list against both row schemas. A row
 * of kind 'low' fits only AlertRowSchema, one with a null kind only OverstockRowSchema, and the
 * raw rows are left out of the result.
 */
export const SupplierStockSupplierSchema = z
  .object({
    ...stockHeader,
    ...supplierTotals,
    view: lenient(z.enum(['shortage', 'overstock'])),
    supplier,
    rows: z.unknown().optional(),
    rows_total: number,
  })
  .transform(({ rows, ...reply }) => ({
    ...reply,
    alerts: listOf(rows, (row) => parseWith(AlertRowSchema, row)),
    overstock: listOf(rows, (row) => parseWith(OverstockRowSchema, row)),
  }));

/**
 * An item_id may come as a number; 17 becomes '17', so later code deals with strings.
 */
const item = { item_id: z.union([id, z.number()]).transform(String), item_name: text };
/**
 * Adds the given fields to distributor_name, in one lenient list per item; the offers use it too,
 * under another field name.
 */
const byDistributor = <Shape extends z.ZodRawShape>(shape: Shape) =>
  lenientList(z.object({ distributor_name: text }).extend(shape));

export const VendaroAlertsSchema = z.object({
  hidden: flag,
  money_visible: flag,
  updated: filled({ stock_alerts: text, expiry: text, offers: text }),
  summary: filled({
    out_count: number,
    running_out_count: number,
    expiring_count: number,
    offers_count: number,
    lost_pieces_per_day: number,
    expiring_value: money,
  }),
  running_out: lenientList(
    z.object({
      ...item,
      out_count: number,
      alert_count: number,
      soonest_run_out: text,
      pieces_per_day: number,
      distributors: byDistributor({ status: text, days_of_cover: number, stock: number, daily_sales_30_days: number }),
    }),
  ),
  expiring: lenientList(
    z.object({
      ...item,
      total_qty: number,
      soonest_expiry: text,
      value: money,
      distributors: byDistributor({
        city_name: text,
        nearest_expiry_date: text,
        expiry_status: text,
        quantity: number,
      }),
    }),
  ),
  offers: lenientList(z.object({ ...item, offers: byDistributor({ start_date: text, offer_text: text }) })),
});
