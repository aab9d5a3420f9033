import { holding } from './boostRules';
import { cents, parseAmount } from './dollars';
import type { Campaign, CampaignBrand, CampaignsBody } from './planSchemas';

export const CAMPAIGN_NOTES_MAX = 2000;

export interface CampaignDraft {
  readonly brandId: string;
  readonly month: string;
  readonly productIds: readonly string[];
  readonly perWeek: number;
  readonly notes: string;
  /** Dollars, as typed. Always empty at first: a plan is boosted once. */
  readonly boost: string;
}

export const brandOf = (body: CampaignsBody, brandId: string | null) =>
  body.brands.find((brand) => brand.id === brandId) ?? null;
export const campaignOf = (body: CampaignsBody, brandId: string | null, month: string) =>
  body.campaigns.find((plan) => plan.brand_id === brandId && plan.month === month) ?? null;
export const boostBudgetOf = (brand: CampaignBrand | null, month: string) =>
  brand?.budgets.find((budget) => budget.month === month) ?? null;
export const maxPerWeek = (brand: CampaignBrand | null): number => brand?.max_per_week ?? 1;

export function draftFor(body: CampaignsBody, brandId: string, month: string): CampaignDraft {
  const plan = campaignOf(body, brandId, month);
  const perWeek = Math.min(Math.max(1, plan?.posts_per_week ?? 1), maxPerWeek(brandOf(body, brandId)));
  return { brandId, month, productIds: plan?.product_ids ?? [], perWeek, notes: plan?.notes ?? '', boost: '' };
}

export function campaignProblems(
  { productIds, perWeek, notes, boost, month }: CampaignDraft,
  brand: CampaignBrand | null,
) {
  const amount = parseAmount(boost);
  return holding({
    products:
      productIds.length === 0 || productIds.some((each) => !brand?.products.some((product) => product.id === each)),
    per_week: !Number.isInteger(perWeek) || perWeek < 1 || perWeek > maxPerWeek(brand),
    notes: notes.length > CAMPAIGN_NOTES_MAX,
    boost: boost.trim() && amount === null,
    boost_over: amount !== null && cents(amount) > cents(boostBudgetOf(brand, month)?.remaining),
  });
}

export function campaignBody(draft: CampaignDraft, existing: Campaign | null) {
  const notes = draft.notes.trim();
  const amount = existing?.boost ? null : parseAmount(draft.boost);
  // empty notes are sent only to clear the old ones
  return {
    brand_id: draft.brandId,
    month: draft.month,
    product_ids: draft.productIds,
    posts_per_week: draft.perWeek,
    ...(notes || existing?.notes ? { notes } : {}),
    ...(amount !== null && { boost_usd: amount }),
  };
}
