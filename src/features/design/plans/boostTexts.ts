import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { sumOf } from '@/core/format/sumOf';
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';
import type { InvalidField } from '@/core/sync/pull/readState';

import { firstRefusal, refusalText, type RefusalRule } from '../desk/failureText';
import { clipped, nameIn } from '../desk/requestTexts';
import { type PillLook, pillOf } from '../desk/status';
import { boostable, boostBrandId, type BoostDraft, type BoostItem, budgetOf } from './boostRules';
import { budgetLine, cents, money, monthWord } from './dollars';
import type { BoostsBody, SentBoost } from './planSchemas';

export const formatLabel = (ctx: ViewContext, format: string | null): string | null =>
  serverText(ctx, `design.posts_format_${format ?? 'post'}`);

export function requestBudgetLine(ctx: ViewContext, data: BoostsBody, draft: BoostDraft): string | null {
  const { budget, month } = budgetOf(draft, data);
  return boostBrandId(draft, data) && budgetLine(ctx, budget, month);
}

export const campaignChoices = (ctx: ViewContext, data: BoostsBody, draft: BoostDraft) =>
  boostable(draft, data).campaigns.map(({ id, month, budget }) => ({
    value: id,
    selected: id === draft.campaignId,
    label: ctx.t('design.boost_campaign_of', { month: monthWord(ctx, month) }),
    desc: budget
      ? ctx.t('design.boost_left_that_month', { remaining: money(budget.remaining) })
      : ctx.t('design.boost_no_budget'),
  }));

/** Without the posts of the other cards. */
export const postChoices = (ctx: ViewContext, data: BoostsBody, draft: BoostDraft, item: BoostItem) =>
  boostable(draft, data)
    .posts.filter(
      ({ id }) =>
        !draft.items.some((other) => other.key !== item.key && other.source === 'post' && other.postId === id),
    )
    .map(({ id, format, brand, caption, at }) => ({
      value: id,
      selected: id === item.postId,
      label: formatLabel(ctx, format) ?? nameIn(ctx, brand.name),
      desc: joined(caption && isolate(clipped(caption)), when(ctx, at)),
    }));

export const boostTitle = (ctx: ViewContext, { brand, amount_usd: amount }: SentBoost): string =>
  joined(ctx.t('design.tab_boost'), nameIn(ctx, brand?.name), amount !== null && money(amount)) ?? '';

const PILLS = {
  running: ['amber', 'design.boost_state_running'],
  done: ['green', 'design.boost_state_done'],
  returned: ['stone', 'design.boost_state_returned'],
} satisfies Record<string, PillLook>;
export const boostPill = (ctx: ViewContext, state: string | null) => pillOf(ctx, lookUp(PILLS, state));

export function boostLine(
  ctx: ViewContext,
  { campaign_month: month, state, reason, ...boost }: SentBoost,
): string | null {
  const { t } = ctx;
  const since = state === 'done' && when(ctx, boost.live_at);
  return joined(
    month && t('design.boost_whole_campaign_of', { month: monthWord(ctx, month) }),
    since && t('design.boost_live_since', { when: since }),
    state === 'returned' &&
      (reason ? t('design.boost_returned_reason', { reason: isolate(reason) }) : t('design.boost_state_returned')),
    Boolean(boost.screenshot) && !boost.post_url && t('design.boost_image_of_post'),
  );
}

/** Of all brands this month; null when none has a budget. */
export const budgetLeftTotal = ({ brands }: BoostsBody): number | null =>
  brands.some(({ budget }) => budget) ? sumOf(brands, ({ budget }) => cents(budget?.remaining)) / 100 : null;

const OF_CARD: readonly RefusalRule[] = [
  [/\.amount_usd$/, 'over_budget', 'design.boost_err_over_budget'],
  [/\.amount_usd$/, null, 'design.boost_err_amount'],
  [/\.post_id$/, 'other_brand', 'design.boost_err_other_brand'],
  [/\.post_id$/, null, 'design.boost_err_post'],
  [/\.post_url$/, null, 'design.boost_err_url'],
  [/./, null, 'design.boost_err_image'],
];

export const itemRefusal = (ctx: ViewContext, fields: readonly InvalidField[], index: number): string | null =>
  tx(ctx, firstRefusal(fields.filter(({ field }) => field.startsWith(`items.${index}.`)).slice(0, 1), OF_CARD));

const OF_BOOST: readonly RefusalRule[] = [
  [/^items\.\d+\.amount_usd$/, 'over_budget', 'design.boost_err_over_budget'],
  ['items.0.campaign_id', 'already_boosted', 'design.boost_err_campaign_boosted'],
  ['items.0.campaign_id', null, 'design.boost_err_campaign'],
  [/^items\.\d+\./, null, 'design.boost_err_check_cards'],
  ['items', null, 'design.boost_err_too_many'],
  ['brand_id', null, 'design.boost_err_brand'],
  ['starts_on', 'in_past', 'design.boost_err_in_past'],
  [/^(starts_on|ends_on|duration)$/, null, 'design.boost_err_dates'],
  ['note', null, 'design.boost_err_note'],
];

/** Null leaves it to the shared words. */
export function boostRefusal(ctx: ViewContext, failure: Failure): string | null {
  if (failure.code === 'upload_failed') return ctx.t('design.boost_err_upload');
  if (failure.kind === 'conflict') return ctx.t('design.boost_err_already_boosted');
  return tx(ctx, firstRefusal(failure.fields, OF_BOOST)) ?? refusalText(ctx, failure);
}
