import type { Failure } from '@/core/feature/failureOf';
import { isolateText } from '@/core/format/bidi';
import { compareStamps } from '@/core/format/compareStamps';
import { baghdadDay } from '@/core/format/days';
import { counted, plus } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dayMonth, when } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';

import { firstRefusal, refusalText, type RefusalRule } from '../desk/failureText';
import type { Named } from '../desk/members';
import { fact, nameIn, requestedByLine } from '../desk/requestTexts';
import { formatLabel } from './boostTexts';
import { campaignOf } from './campaignRules';
import { money, monthWord } from './dollars';
import type { Campaign, CampaignBrand, CampaignsBody } from './planSchemas';

export const perWeekLabel = (ctx: ViewContext, n: number | null) => counted(ctx, 'design.per_week_count', n);

export const campaignTitle = (ctx: ViewContext, month: string, brand: Named | null): string =>
  joined(nameIn(ctx, brand?.name), ctx.t('design.boost_campaign_of', { month: monthWord(ctx, month) })) ?? '';

export const campaignPill = ({ t }: ViewContext, status: string | null): PillRecord =>
  status === 'accepted'
    ? { tone: 'green', label: t('design.campaign_status_accepted') }
    : { tone: 'blue', label: t('design.campaign_status_sent') };

/** The first two of the chosen products; null when there is none. */
export function productsField(ctx: ViewContext, brand: CampaignBrand, selected: readonly string[]): string | null {
  const names = brand.products
    .filter((product) => selected.includes(product.id))
    .map(({ name }) => run(name, ctx.lang));
  return joinNames(names.slice(0, 2), ctx.lang) + (names.length > 2 ? ` ${plus(ctx, names.length - 2)}` : '') || null;
}

export const brandRows = (ctx: ViewContext, body: CampaignsBody, month: string, chosen: string | null) =>
  body.brands.map((brand) => {
    const plan = campaignOf(body, brand.id, month);
    const status = plan && campaignPill(ctx, plan.status).label;
    return {
      value: brand.id,
      label: nameIn(ctx, brand.name),
      selected: brand.id === chosen,
      desc: plan?.editable
        ? ctx.t('design.campaign_row_edit', { status })
        : (status ?? ctx.t('design.campaign_none_yet')),
    };
  });

export function campaignView(ctx: ViewContext, plan: Campaign, brand: CampaignBrand | null) {
  const date = plan.sent_at && dayMonth(ctx, baghdadDay(plan.sent_at));
  return {
    title: campaignTitle(ctx, plan.month, brand),
    pill: campaignPill(ctx, plan.status),
    sentLine: joined(date && ctx.t('design.campaign_sent_on', { date }), requestedByLine(ctx, plan.requested_by)),
    facts: [
      ...fact(
        ctx,
        'design.campaign_products',
        joinNames(
          plan.products.map((name) => run(name, ctx.lang)),
          ctx.lang,
        ),
      ),
      ...fact(ctx, 'design.campaign_per_week', perWeekLabel(ctx, plan.posts_per_week)),
      ...fact(ctx, 'design.campaign_notes', plan.notes && isolateText(plan.notes)),
      ...fact(ctx, 'design.campaign_boost', plan.boost?.amount_usd ? money(plan.boost.amount_usd) : null),
    ],
    posts: plan.posts
      .toSorted((a, b) => compareStamps(a.at ?? '', b.at ?? ''))
      .map(({ id, at, format, published }) => {
        const time = when(ctx, at);
        return {
          key: id,
          title: formatLabel(ctx, format) ?? formatLabel(ctx, null),
          line:
            time && ctx.t(published ? 'design.campaign_post_published' : 'design.campaign_post_done', { when: time }),
        };
      }),
  };
}

const REFUSALS: readonly RefusalRule[] = [
  ['brand_id', null, 'design.campaign_err_brand'],
  ['month', null, 'design.campaign_err_month'],
  ['product_ids', null, 'design.campaign_err_products'],
  ['posts_per_week', null, 'design.campaign_err_per_week'],
  ['notes', null, 'design.campaign_err_notes'],
  ['boost_usd', 'over_budget', 'design.boost_err_over_budget'],
  ['boost_usd', 'already_boosted', 'design.boost_err_campaign_boosted'],
  ['boost_usd', null, 'design.boost_err_amount'],
];

export const campaignRefusal = (ctx: ViewContext, failure: Failure): string | null =>
  tx(ctx, firstRefusal(failure.fields, REFUSALS)) ??
  (failure.kind === 'conflict' ? ctx.t('design.campaign_closed') : refusalText(ctx, failure));
