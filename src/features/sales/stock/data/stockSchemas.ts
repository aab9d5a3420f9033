import { z } from 'zod';

import { filled, flag, id, money, number, record, text, words } from '@/core/feature/members';
import { listOf } from '@/core/feature/parse';
import { readBy } from '@/core/feature/schema';
import { lenient, lenientList, parseWith } from '@/core/feature/schema';
import { isRecord } from '@/core/sync/record';

const stockHeader = {
  brand_id: text,
  province: text,
  data_age: filled({ state: text, vendaro_as_of: text, alpha_as_of: text }),
};

export const supplier = record({ key: id, name: words, province: text });
const cover = { pieces: number, stranded_pieces: number, months_cover: number, sells_per_month: number };
const line = { supplier, sku_code: text, name: words, sku_name: words, value: money, ...cover };

/** `kind` tells the two apart. */
const AlertRowSchema = z.object({ ...line, kind: z.enum(['out', 'low', 'stranded']) });
const OverstockRowSchema = z.object({ ...line, kind: z.literal('overstock').nullish() });

const supplierTotals = {
  out: number,
  low: number,
  stranded: number,
  items: number,
  pieces: number,
  value: money,
};

export type AlertLine = z.output<typeof AlertRowSchema>;
export type StockLine = Omit<AlertLine, 'kind'>;

const GroupSchema = z.object({ supplier, ...supplierTotals, worst: lenient(AlertRowSchema.shape.kind) });
export type SupplierGroup = z.output<typeof GroupSchema>;

export const SupplierStockSchema = z.object({
  ...stockHeader,
  // without it an answer is unreadable: it would pass for one without alerts
  data_age: z.object({ state: text, vendaro_as_of: text, alpha_as_of: text }),
  view: text,
  topup: record({ pieces: number, value: money, suppliers: number }),
  kpis: record({
    units_at_suppliers: number,
    suppliers_covered: number,
    out: number,
    low: number,
    stranded_units: number,
    our_sellable_units: number,
    under_analysis_units: number,
  }),
  alerts: lenientList(AlertRowSchema),
  alerts_total: number,
  /** A list, even an empty one, groups by supplier; null lists each line. */
  suppliers: readBy((value) => (Array.isArray(value) ? listOf(value, (group) => parseWith(GroupSchema, group)) : null)),
  suppliers_total: number,
  by_product: lenientList(z.object({ sku_code: text, name: words, out_at: number, low_at: number, ...cover })),
  overstock: lenientList(OverstockRowSchema),
});
export type StockReply = z.output<typeof SupplierStockSchema>;
export type ProductReply = z.output<typeof SupplierStockProductSchema>;

export const SupplierStockProductSchema = z.object({
  ...stockHeader,
  sku_code: id,
  name: words,
  rows: lenientList(z.object({ supplier, ...cover, reported_at: text, stale: flag })),
  rows_total: number,
});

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

const item = { item_id: z.union([id, z.number()]).transform(String), item_name: text };
const byDistributor = <Shape extends z.ZodRawShape>(shape: Shape) =>
  lenientList(z.object({ distributor_name: text }).extend(shape));

const AlertsSchema = z.object({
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

/** Without its three lists an answer is unreadable: it must not pass for one in which nothing is out. */
export const VendaroAlertsSchema = z
  .unknown()
  .refine(
    (body) =>
      isRecord(body) &&
      (body['hidden'] === true || ['running_out', 'expiring', 'offers'].every((list) => Array.isArray(body[list]))),
  )
  .pipe(AlertsSchema);
