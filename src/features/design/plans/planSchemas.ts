import { z } from 'zod';

import { flag, id, number, trimmed, words } from '@/core/feature/members';
import { lenient, lenientList, parserOf, WordsSchema } from '@/core/feature/schema';

import { NamedSchema, rowsOf, texts } from '../desk/members';

/** As 2026-03, also when the server writes a whole day. */
const month = z
  .string()
  .min(7)
  .transform((value) => value.slice(0, 7));

const BudgetSchema = z.object({ allocated: z.number(), remaining: z.number() });
/** Of one brand and month, in dollars. */
export type Budget = z.output<typeof BudgetSchema>;

const CampaignSchema = z.object({
  id,
  brand_id: id,
  month,
  status: trimmed,
  posts_per_week: number,
  product_ids: texts,
  products: lenientList(WordsSchema),
  notes: trimmed,
  boost: lenient(z.object({ amount_usd: number })),
  requested_by: words,
  sent_at: trimmed,
  updated_at: trimmed,
  editable: flag,
  has_voice: flag,
  voice_url: trimmed,
  posts: lenientList(z.object({ id, at: trimmed, format: trimmed, published: flag })),
});
export type Campaign = z.output<typeof CampaignSchema>;

const CampaignBrandSchema = NamedSchema.extend({
  max_per_week: number,
  products: lenientList(NamedSchema),
  budgets: lenientList(BudgetSchema.extend({ month })),
});
export type CampaignBrand = z.output<typeof CampaignBrandSchema>;

/** Also the answer to a save, which names the plan in `saved`. */
export const CampaignsSchema = z.object({
  campaigns: rowsOf(CampaignSchema),
  brands: lenientList(CampaignBrandSchema),
  months: lenientList(month),
  saved: trimmed,
});
export type CampaignsBody = z.output<typeof CampaignsSchema>;
export const parseCampaigns = parserOf(CampaignsSchema);

const SentBoostSchema = z.object({
  id,
  state: trimmed,
  brand: lenient(NamedSchema),
  amount_usd: number,
  created_at: trimmed,
  requested_by: words,
  live_at: trimmed,
  reason: trimmed,
  screenshot: z.unknown().optional(),
  post_url: trimmed,
  campaign_month: lenient(month),
});
export type SentBoost = z.output<typeof SentBoostSchema>;

export const BoostsSchema = z.object({
  month,
  boosts: rowsOf(SentBoostSchema),
  brands: lenientList(NamedSchema.extend({ budget: lenient(BudgetSchema) })),
  posts: lenientList(
    z.object({ id, boosted: flag, brand: NamedSchema, format: trimmed, at: trimmed, caption: trimmed }),
  ),
  campaigns: lenientList(z.object({ id, brand_id: id, month, boosted: flag, budget: lenient(BudgetSchema) })),
});
export type BoostsBody = z.output<typeof BoostsSchema>;
export const parseBoosts = parserOf(BoostsSchema);
