import { z } from 'zod';

import { filled, id, money, month, number, record, text, words, yesNo } from '@/core/feature/members';
import { lenientList } from '@/core/feature/schema';

import { alphaSkuFields, sourceFields } from '../../targetsV2';

// The plain pages of the channel.

const sold = { name: words, net: money, pieces: number };
const ordered = { ...sold, orders: number, last_order_date: text };
const by_delegate = lenientList(z.object({ employee_id: text, ...ordered }));

export const DelegateSchema = z.object({
  ...sourceFields,
  name: words,
  linked: yesNo,
  period: month,
  achievement_pct: number,
  summary: filled({ net: money, pieces: number, orders: number, average_order: money, pharmacies: number }),
  skus: lenientList(
    z.object({
      sku_code: id,
      name: words,
      pieces: number,
      pharmacies: number,
      value: money,
      target_pieces: number,
      ...alphaSkuFields,
    }),
  ),
  pharmacies: lenientList(
    z.object({ pharmacy_id: text, ...sold, top_products: lenientList(z.object({ name: words })) }),
  ),
  recent_orders: lenientList(
    z.object({
      order_id: id,
      date: text,
      status: text,
      pieces: number,
      net: money,
      pharmacy: record({ name: words }),
      items: lenientList(z.object({ name: words, pieces: number })),
    }),
  ),
});

export const ProductSchema = z.object({
  ...sold,
  pharmacies: number,
  trend: lenientList(z.object({ period: id, net: money, pieces: number })),
  by_region: lenientList(z.object({ key: id, ...ordered })),
  by_delegate,
});

export const RegionSchema = z.object({
  ...sold,
  share_pct: number,
  pharmacies: number,
  by_delegate,
  by_pharmacy: lenientList(z.object({ pharmacy_id: text, ...ordered })),
});

export const LateCancellationsSchema = z.object({
  count: number,
  value_missed: money,
  by_delegate: lenientList(
    z.object({ employee_id: text, name: words, count: number, last_order_date: text, value_missed: money }),
  ),
  latest: lenientList(
    z.object({
      order_id: id,
      date: text,
      value_missed: money,
      delegate: record({ name: words }),
      pharmacy: record({ name: words }),
    }),
  ),
});
