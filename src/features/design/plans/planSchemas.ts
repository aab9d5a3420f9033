import { z } from 'zod';

import { lenient, lenientList, parserOf, WordsSchema } from '@/core/feature/schema';

import { count, flag, id, NamedSchema, rowsOf, text, texts, words } from '../desk/members';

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
  status: text,
  posts_per_week: count,
  product_ids: texts,
  products: lenientList(WordsSchema),
  notes: text,
  boost: lenient(z.object({ amount_usd: count })),
  requested_by: words,
  sent_at: text,
  updated_at: text,
  editable: flag,
  has_voice: flag,
  voice_url: text,
  posts: lenientList(z.object({ id, at: text, format: text, published: flag })),
});
export type Campaign = z.output<typeof CampaignSchema>;

const CampaignBrandSchema = NamedSchema.extend({
  max_per_week: count,
  products: lenientList(NamedSchema),
  budgets: lenientList(BudgetSchema.extend({ month })),
});
export type CampaignBrand = z.output<typeof CampaignBrandSchema>;

/** Also the answer to a save, which names the plan in `saved`. */
export const CampaignsSchema = z.object({
  campaigns: rowsOf(CampaignSchema),
  brands: lenientList(CampaignBrandSchema),
  months: lenientList(month),
  saved: text,
});
export type CampaignsBody = z.output<typeof CampaignsSchema>;
export const parseCampaigns = parserOf(CampaignsSchema);

const SentBoostSchema = z.object({
  id,
  state: text,
  brand: lenient(NamedSchema),
  amount_usd: count,
  created_at: text,
  requested_by: words,
  live_at: text,
  reason: text,
  screenshot: z.unknown().optional(),
  post_url: text,
  campaign_month: lenient(month),
});
export type SentBoost = z.output<typeof SentBoostSchema>;

export const BoostsSchema = z.object({
  month,
  boosts: rowsOf(SentBoostSchema),
  brands: lenientList(NamedSchema.extend({ budget: lenient(BudgetSchema) })),
  posts: lenientList(z.object({ id, boosted: flag, brand: NamedSchema, format: text, at: text, caption: text })),
  campaigns: lenientList(z.object({ id, brand_id: id, month, boosted: flag, budget: lenient(BudgetSchema) })),
});
export type BoostsBody = z.output<typeof BoostsSchema>;
export const parseBoosts = parserOf(BoostsSchema);
