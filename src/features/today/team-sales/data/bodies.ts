import { z } from 'zod';

import { id, money, month, number, text, words } from '@/core/feature/members';
import { moneyOf, recordOf } from '@/core/feature/parse';
import { lenient, lenientList, readBy } from '@/core/feature/schema';
import { alphaScopeFields } from '@/features/sales/actionList';
import { biBlocks, RangeSchema } from '@/features/sales/blocks';

const sold = { name: words, net: money };

/** What the ordering channel says of a month, a quarter or a year. */
export const ChannelSchema = z.object({
  ...biBlocks,
  period: month,
  expected_pct: number,
  vendaro: lenient(
    z.object({
      ...biBlocks,
      net: money,
      achievement_pct: number,
      trend: lenientList(z.object({ period: id, net: money })),
      orders: number,
      pharmacies: number,
      average_order: money,
      by_brand: lenientList(z.object({ brand_id: id, ...sold })),
      top_regions: lenientList(z.object({ key: id, ...sold })),
    }),
  ),
});
export type ChannelBody = z.output<typeof ChannelSchema>;

/** An amount for a month, and for a longer span a record around it. */
const target = readBy((value) => moneyOf(value) ?? moneyOf(recordOf(value)['value']));
const standing = { sales: money, target, achievement_pct: number };

/** The same from the company's own invoices. */
export const ErpSchema = z.object({
  period: month,
  data_through: text,
  alpha_scopes: alphaScopeFields.alpha_scopes,
  target: biBlocks.target,
  range: lenient(RangeSchema),
  totals: lenient(z.object({ ...standing, range: lenient(RangeSchema) })),
  brands: lenientList(z.object({ brand_id: id, name: words, ...standing })),
});
export type ErpBody = z.output<typeof ErpSchema>;
