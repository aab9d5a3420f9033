import { z } from 'zod';

import { filled, id, number } from '@/core/feature/members';
import { numberOf } from '@/core/feature/parse';
import { readBy } from '@/core/feature/schema';
import { lenientList } from '@/core/feature/schema';
import { textOf } from '@/core/sync/record';

// In these answers a missing figure is 0 and a missing text empty, except where a screen shows "—".

const amount = readBy((value) => numberOf(value) ?? 0);
const words = readBy((value) => textOf(value) ?? numberOf(value)?.toString() ?? '');
const list = <Shape extends z.ZodRawShape>(shape: Shape) => lenientList(z.object(shape));

export const MonthlySchema = z.object({
  rows: list({ month: words, month_name: words, net_sales: amount, net_qty: amount, target: amount }),
});
export type MonthlyRecord = z.output<typeof MonthlySchema>['rows'][number];

export const AdvisorStockSchema = z.object({
  rows: list({
    item_no: id,
    item_name: words,
    total_qty: amount,
    earliest_expiry: words,
    batches: list({ expiry_date: words, batch_no: words, store_number: number, qty: amount }),
  }),
});
export type StockItem = z.output<typeof AdvisorStockSchema>['rows'][number];

/** The newest month first. */
export const HistorySchema = z.object({
  rows: list({ period: id, rank: amount, revenue: amount, quantity: amount, orders: amount }),
});

const ranking = list({ name: id, revenue: amount, orders: amount, pharmacies: amount });
export const LegacySummarySchema = z.object({
  period: words,
  totalRevenue: amount,
  topDelegates: ranking,
  topProducts: ranking,
  topRegions: ranking,
});
export type LegacySalesSummary = z.output<typeof LegacySummarySchema>;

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
    name: words,
    brand: words,
    revenue: amount,
    quantity: amount,
    pharmacyCount: amount,
    regionCount: amount,
  }),
  pharmacies: list({
    name: words,
    region: words,
    orders: amount,
    quantity: amount,
    revenue: amount,
    topProducts: list({ name: words, revenue: amount, qty: amount }),
  }),
  orderLines: list({
    date: words,
    pharmacy: words,
    product: words,
    brand: words,
    total: amount,
    qty: amount,
    unitPrice: amount,
    orderId: words,
  }),
});
export type DelegateDetail = z.output<typeof DelegateDetailSchema>;

export const CompanySalesSchema = z.object({ alpha: filled({ value: number }), vendaro: filled({ value: number }) });

export const AlphaSalesSchema = z.object({
  months: list({ period: id, units: number, value: number }),
  top_products: list({ name: id, units: amount, value: number }),
});
