/*
 * Describes the server's answers for the channel: the summary, a product's or region's page, a
 * pharmacy's page and a representative's page. Small shapes such as `item` and `kpis` are spread
 * into many objects, so a change to one of them reaches several answers. Row schemas come from the
 * tabs and `biBlocks` from the shared blocks, which lets the pages read the same members as the
 * lists do. `parseRepBody` is the entry for a representative and adds a flag that the parsed body
 * alone does not carry.
 */
import { z } from 'zod';

import { filled, flag, id, money, number, record, text, words, yesNo } from '@/core/feature/members';
import { lenient, lenientList, parseWith } from '@/core/feature/schema';
import { recordOf } from '@/core/sync/record';

import { biBlocks } from '../../blocks';
import {
  label,
  pharmacyCounts,
  VendaroMonthRowSchema,
  VendaroRegionRowSchema,
  VendaroRepRowSchema,
  VendaroSkuRowSchema,
} from '../../channelTabs';
import { BiSummaryBlockSchema } from '../../summary';

const item = { name: words, net: money, pieces: number };
/**
 * Used for a block, for its `prior` figures and for each point of its `trend`, so the three can be
 * compared member by member.
 */
const kpis = { pharmacies: number, orders: number, average_order: money };

/**
 * Adds the counts and lists of this page to the common summary block, and keeps all that the block
 * already has.
 */
const BlockSchema = BiSummaryBlockSchema.extend({
  ...kpis,
  prior: filled(kpis),
  trend: lenientList(z.object({ period: id, ...kpis })),
  top_products: lenientList(z.object({ sku_code: text, key: text, orders: number, ...item })),
});
export type KpiBlock = z.output<typeof BlockSchema>;

/**
 * The points carry running totals, money in `cum_net` and pieces in `cum_pieces`, and not the
 * amount of each step.
 */
const cumulative = record({
  grain: text,
  points: lenientList(z.object({ key: id, cum_net: money, cum_pieces: number })),
});
export type CumulativeSeries = z.output<typeof cumulative>;

/** GET /sales/summary?bi=1 */
export const ChannelSummarySchema = z
  .object({
    ...biBlocks,
    vendaro: lenient(BlockSchema),
    team: lenient(BlockSchema),
    cumulative,
    top_pharmacies: lenientList(z.object({ pharmacy_key: text, pharmacy_id: text, ...item })),
    top_pharmacies_total: number,
  })
  .refine((body) => (body.vendaro ?? body.team ?? body.empty_reason) !== null);
/**
 * At least one of `vendaro`, `team` and `empty_reason` is there, because the refinement above
 * turns away a body in which all three are null. Which one it is still has to be checked.
 */
export type ChannelSummary = z.output<typeof ChannelSummarySchema>;

/** A product's or a region's page. */
export const DrillSchema = z.object({
  ...biBlocks,
  ...item,
  pieces_pct: number,
  monthly: lenientList(VendaroMonthRowSchema),
  regions: lenientList(VendaroRegionRowSchema),
  products: lenientList(VendaroSkuRowSchema),
  reps: lenientList(VendaroRepRowSchema),
});

/**
 * Does not spread `biBlocks`: this answer has no range, target or comparison of a period.
 */
export const PharmacyBiSchema = z.object({
  name: words,
  status: text,
  days_since_order: number,
  usual_interval_days: number,
  region: label,
  province: record({ name: words }),
  reps: lenientList(z.object({ name: words })),
  contact: filled({ phone: text, whatsapp: text }),
  recent_orders: lenientList(
    z.object({ order_id: text, date: text, pieces: number, net: money, items: lenientList(z.object({ name: words })) }),
  ),
  usual_products: lenientList(z.object({ sku_code: text, ...item })),
});
export type PharmacyBiBody = z.output<typeof PharmacyBiSchema>;

/**
 * One reader for `summary` and `prior_summary`, so that each figure has its counterpart.
 */
const repSummary = record({
  ...kpis,
  net: money,
  pieces: number,
  products: number,
  cancelled_orders: number,
  all_orders: number,
});
/**
 * Common to the pharmacies that ordered and those that stopped. In `pharmacies` it meets `item`,
 * which repeats `name` with the same reader, so the order of the two spreads makes no difference.
 */
const pharmacy = { pharmacy_key: text, name: words, region: text, prior_pieces: number, last_order_date: text };

/**
 * An order's `order_id` may arrive as text or as a number and leaves as text: 1042 becomes '1042',
 * so later code can compare ids without minding their type.
 */
const RepBiSchema = z.object({
  ...biBlocks,
  employee_id: id,
  name: words,
  region: label,
  team_label: label,
  summary: repSummary,
  prior_summary: repSummary,
  pace: filled({
    expected_pct: number,
    achievement_pct: number,
    pieces_pct: number,
    target: money,
    target_pieces: number,
  }),
  pharmacy_counts: pharmacyCounts,
  skus: lenientList(
    VendaroSkuRowSchema.extend({
      value: money,
      by_pharmacy: lenientList(z.object({ pharmacy_key: text, name: words, pieces: number })),
    }),
  ),
  pharmacies: lenientList(
    z.object({
      ...pharmacy,
      ...item,
      orders: number,
      products: number,
      is_new: yesNo,
      items: lenientList(z.object({ sku_code: text, ...item })),
    }),
  ),
  stopped_pharmacies: lenientList(z.object({ ...pharmacy, days_since_order: number })),
  regions: lenientList(z.object({ key: id, ...item, orders: number, pharmacies: number, prior_pharmacies: number })),
  orders: lenientList(
    z.object({
      order_id: z.union([id, z.number()]).transform(String),
      date: text,
      pharmacy: words,
      pharmacy_key: text,
      region: text,
      status: text,
      pieces: number,
      net: money,
      items: lenientList(z.object({ sku_code: text, ...item, unit_price: money, missed: flag })),
    }),
  ),
  trend6: lenientList(z.object({ period: id, pieces: number, net: money })),
});

/** `detailed`: the server has sent the orders, which the tabs and the workbook are made of. */
export type RepBiBody = z.output<typeof RepBiSchema> & { readonly detailed: boolean };

/**
 * Gives null when the body does not fit the schema, and otherwise the parsed body with `detailed`.
 */
export function parseRepBody(body: unknown): RepBiBody | null {
  const parsed = parseWith(RepBiSchema, body);
  // Looks at the raw body, because the question is whether the server sent a list and not how many
  // orders it holds. `orders: []` is detailed; a body without `orders` is not.
  return parsed && { ...parsed, detailed: Array.isArray(recordOf(body)['orders']) };
}
