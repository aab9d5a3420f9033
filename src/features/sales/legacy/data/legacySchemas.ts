/*
 * Describes the answers of the legacy functions as zod schemas, from which the record types are
 * derived. A few small readers are combined into row shapes, so that a gap in the data becomes a
 * default and screens can add up and print without checks. Figures read by `number` instead of
 * `amount` do not get the default of `numberOrZero`.
 */
import { z } from 'zod';

import { filled, id, number } from '@/core/feature/members';
import { numberOf, numberOrZero } from '@/core/feature/parse';
import { readBy } from '@/core/feature/schema';
import { lenientList } from '@/core/feature/schema';
import { textOf } from '@/core/sync/record';

// In these answers a missing figure is 0 and a missing text empty, except where a screen shows "—".

const amount = readBy(numberOrZero);
/**
 * Text is tried first, then a number as its digits, so 12 can arrive as "12". Anything else is
 * empty, never null.
 */
const anyText = readBy((value) => textOf(value) ?? numberOf(value)?.toString() ?? '');
const list = <Shape extends z.ZodRawShape>(shape: Shape) => lenientList(z.object(shape));

export const MonthlySchema = z.object({
  rows: list({ month: anyText, month_name: anyText, net_sales: amount, net_qty: amount, target: amount }),
});
export type MonthlyRecord = z.output<typeof MonthlySchema>['rows'][number];

/**
 * `store_number` avoids `amount`, which would turn a missing store into store 0.
 */
export const AdvisorStockSchema = z.object({
  rows: list({
    item_no: id,
    item_name: anyText,
    total_qty: amount,
    earliest_expiry: anyText,
    batches: list({ expiry_date: anyText, batch_no: anyText, store_number: number, qty: amount }),
  }),
});
export type StockItem = z.output<typeof AdvisorStockSchema>['rows'][number];

/** The newest month first. */
export const HistorySchema = z.object({
  rows: list({ period: id, rank: amount, revenue: amount, quantity: amount, orders: amount }),
});

/**
 * One row shape for all three rankings. A row with only a name is valid: its revenue, orders and
 * pharmacies become 0.
 */
const ranking = list({ name: id, revenue: amount, orders: amount, pharmacies: amount });
export const LegacySummarySchema = z.object({
  period: anyText,
  totalRevenue: amount,
  topDelegates: ranking,
  topProducts: ranking,
  topRegions: ranking,
});
export type LegacySalesSummary = z.output<typeof LegacySummarySchema>;

/**
 * `products` and `pharmacies` occur twice: as counts in `summary` and as lists beside it. An order
 * line names its pharmacy by text alone, and the workbook matches it to `pharmacies` by that name.
 */
export const DelegateDetailSchema = z.object({
  summary: z.object({
    revenue: amount,
    orders: amount,
    quantity: amount,
    pharmacies: amount,
    avgOrderValue: amount,
    products: amount,
  }),
  products: list({
    name: anyText,
    brand: anyText,
    revenue: amount,
    quantity: amount,
    pharmacyCount: amount,
    regionCount: amount,
  }),
  pharmacies: list({
    name: anyText,
    region: anyText,
    orders: amount,
    quantity: amount,
    revenue: amount,
    topProducts: list({ name: anyText, revenue: amount, qty: amount }),
  }),
  orderLines: list({
    date: anyText,
    pharmacy: anyText,
    product: anyText,
    brand: anyText,
    total: amount,
    qty: amount,
    unitPrice: amount,
    orderId: anyText,
  }),
});
export type DelegateDetail = z.output<typeof DelegateDetailSchema>;

export const CompanySalesSchema = z.object({ alpha: filled({ value: number }), vendaro: filled({ value: number }) });

/**
 * A product without units counts as 0 units, while the units of a month and both values are left
 * without that default.
 */
export const AlphaSalesSchema = z.object({
  months: list({ period: id, units: number, value: number }),
  top_products: list({ name: id, units: amount, value: number }),
});
