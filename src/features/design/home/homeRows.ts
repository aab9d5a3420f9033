/*
 * Words the four kinds of home row: a request from the server, one still on the phone, a campaign
 * and a boost. All of them end in the same HomeRowVM, so the list and its cells need not know
 * where a row came from. The functions are pure and are called only for rows that will be shown.
 */
import { textOf, trimmedOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import type { IconName } from '@/ui/icon/glyphs';
import type { PillRecord } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import type { LocalDesignRow } from '../desk/designOutbox';
import type { Named } from '../desk/members';
import type { RequestRow } from '../desk/requestSchemas';
import { categoryIcon, clipped, nameIn, requestedByLine, requestHead } from '../desk/requestTexts';
import { isDone, onlookerPill, type PillLook, pillOf, statusPill } from '../desk/status';
import { failureLine } from '../failureLine';
import { campaignPath, requestPath, retryRequestPath } from '../links';
import { boostLine, boostPill, boostTitle } from '../plans/boostTexts';
import { campaignPill, campaignTitle, perWeekLabel } from '../plans/campaignTexts';
import type { Campaign, SentBoost } from '../plans/planSchemas';

export interface HomeRowVM {
  readonly id: string;
  /**
   * Null for a row that leads nowhere, such as a boost, or a phone row that has neither come back
   * nor received a server id.
   */
  readonly target: string | null;
  readonly icon: IconName;
  readonly tone: TileTone;
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord | null;
  /** The day that was asked for, and the one that was promised. */
  readonly dates?: readonly string[];
  readonly requestedBy?: string | null;
  /** Why it came back. */
  readonly refused?: string | null;
}

/**
 * The promised date takes the place of the 'no confirmed date yet' line, which appears only while
 * the request is open. A closed request with neither date gives an empty array, because the filter
 * removes the null and false entries.
 */
function datesOf(ctx: ViewContext, requested: string | null, confirmed: string | null, isOpen: boolean): string[] {
  const [asked, promised] = [dateShort(ctx, requested), dateShort(ctx, confirmed)];
  return [
    asked && `${ctx.t('design.requested')} ${asked}`,
    promised ? `${ctx.t('design.confirmed')} ${promised}` : isOpen && ctx.t('design.no_confirmed_date_yet'),
  ].filter((part) => typeof part === 'string');
}

export function itemRow(ctx: ViewContext, row: RequestRow, viewerId: string | null): HomeRowVM {
  const head = requestHead(ctx, row, viewerId);
  // Someone looking at another person's request gets the onlooker's wording, unless the request
  // needs the viewer; then the ordinary status pill wins.
  const pill =
    head.requestedBy && !row.needs_you ? onlookerPill(ctx, row.status) : statusPill(ctx, row.status, row.needs_you);
  return {
    ...head,
    id: row.id,
    target: requestPath(row.id),
    pill,
    dates: datesOf(ctx, row.requested_by_date, row.confirmed_by_date, !isDone(row.status)),
  };
}

/** The names for a request that only the phone knows, from what is stored. */
export type NamesOf = (
  brandId: string | null,
  code: string | null,
) => { brand?: BilingualName | null; category?: BilingualName | null };

const SENT: PillLook = ['stone', 'services.sent', 'check'];
const CAME_BACK: PillLook = ['amber', 'design.not_sent_tap_to_fix'];
const WAITS: PillLook = ['stone', 'design.waiting_to_send', 'clock'];
const UNSURE: PillLook = ['stone', 'sync.status_unsure', 'clock'];

/**
 * Builds a row from the raw payload of a queued request. Its fields are read one by one because
 * any may be absent. The description serves as title, clipped, and without one the category name
 * does; the line below needs both brand and category.
 */
export function localRow(
  ctx: ViewContext,
  { id, payload, refused, unsure, fields, sent, sentId }: LocalDesignRow,
  namesOf: NamesOf,
): HomeRowVM {
  const [code, day, description] = [
    textOf(payload['category']),
    textOf(payload['requested_by_date']),
    trimmedOf(payload['description']),
  ];
  const names = namesOf(textOf(payload['brand_id']), code);
  const [brand, category] = [nameIn(ctx, names.brand), nameIn(ctx, names.category)];
  // The pill tests its flags in order: sent, refused, unsure, then waiting. So a row that is both
  // sent and unsure reads as sent. A refused row opens the form again, while another opens its
  // request once `sentId` is known. No date can be confirmed yet, hence the null and the `true`
  // for open.
  return {
    id,
    target: refused ? retryRequestPath(id) : sentId && requestPath(sentId),
    icon: categoryIcon(code),
    tone: refused ? 'amber' : 'stone',
    title: description ? isolateText(clipped(description)) : category,
    meta: brand && category ? ctx.t('design.brand_category_saved', { brand, category }) : null,
    pill: pillOf(ctx, sent ? SENT : refused ? CAME_BACK : unsure ? UNSURE : WAITS),
    dates: datesOf(ctx, day, null, true),
    refused: refused ? failureLine(ctx, fields, day) : null,
  };
}

/**
 * The prefix in the id keeps list keys unique, since campaigns, boosts and requests can share a
 * section and their plain ids might coincide.
 */
export const campaignRow = (ctx: ViewContext, plan: Campaign, brand: Named | null): HomeRowVM => ({
  id: `campaign:${plan.id}`,
  target: campaignPath(plan.brand_id, plan.month),
  icon: 'cal',
  tone: plan.status === 'accepted' ? 'green' : 'blue',
  title: campaignTitle(ctx, plan.month, brand),
  meta: joined(ctx.t('design.campaign_row_kind'), perWeekLabel(ctx, plan.posts_per_week)),
  pill: campaignPill(ctx, plan.status),
  requestedBy: requestedByLine(ctx, plan.requested_by),
});

/**
 * The tile takes its colour from the pill, so the two agree, and falls back to stone when the
 * state has no pill.
 */
export function boostRow(ctx: ViewContext, boost: SentBoost): HomeRowVM {
  const pill = boostPill(ctx, boost.state);
  return {
    id: `boost:${boost.id}`,
    target: null,
    icon: 'mega',
    tone: pill?.tone ?? 'stone',
    title: boostTitle(ctx, boost),
    meta: boostLine(ctx, boost),
    pill,
    requestedBy: requestedByLine(ctx, boost.requested_by),
  };
}
