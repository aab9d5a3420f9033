import { lookUp } from '@/core/feature/lookUp';
import { monthChipKey } from '@/core/format/calendarKeys';
import { baghdadDay, isRealDate } from '@/core/format/days';
import { counted, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { type BilingualName, run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { isolated } from '../../reading/calls';
import type { LastVisit, PharmacyOrder, PharmacyRow } from '../data/pharmacyRecords';
import { TAG_TEXTS } from './filterBar';
import { isQuiet, ordersDirectly } from './narrowing';
import type { Mode, RowLine, Tag, TagTone } from './pharmacyItem';

const TAG_TONES: Readonly<Record<keyof typeof TAG_TEXTS, TagTone>> = {
  customer: 'green',
  opportunity: 'orange',
  colleague: 'stone',
};

/** The region, else the city. */
export const place = ({ region, city }: Pick<PharmacyRow, 'region' | 'city'>): string | null =>
  isolated(region ?? city);

/** The Baghdad day of a date or an instant. */
export const dayKey = (value: string | null): string => {
  if (!value) return '';
  return isRealDate(value) ? value : baghdadDay(value);
};

/** "15 Apr". */
export function dayMonth(ctx: ViewContext, value: string | null): string | null {
  const parts = dayParts(dayKey(value));
  return parts && `${num(ctx, parts.day)} ${ctx.t(monthChipKey(parts.month))}`;
}

export const whoText = (
  ctx: ViewContext,
  who: { readonly employee_id: string | null; readonly name: BilingualName | null },
  self: string | null,
): string | null => (self !== null && who.employee_id === self ? ctx.t('field.you') : run(who.name, ctx.lang) || null);

export const quietTag = (
  ctx: ViewContext,
  { quiet, days_since_order: days }: { readonly quiet: boolean; readonly days_since_order: number | null },
): Tag | null =>
  quiet
    ? { tone: 'amber', text: counted(ctx, 'field.no_order_for_days', days) ?? ctx.t('field.no_order_60_days') }
    : null;

export const brandTags = (ctx: ViewContext, brands: readonly BilingualName[]): Tag[] =>
  brands.map((brand) => ({ tone: 'plum', text: run(brand, ctx.lang) }));

export function tagPill(
  ctx: ViewContext,
  { tag, colleague, last_order }: Pick<PharmacyRow, 'tag' | 'colleague' | 'last_order'>,
  team: boolean,
): Tag | null {
  if (tag === 'colleague') {
    const name = run(colleague?.name ?? last_order?.via?.name, ctx.lang);
    return name ? { tone: 'stone', text: ctx.t('field.via_name', { name }) } : null;
  }
  const [texts, tone] = [lookUp(TAG_TEXTS, tag), lookUp(TAG_TONES, tag)];
  return texts && tone ? { tone, text: ctx.t(texts[team ? 0 : 1]) } : null;
}

/** The product and the pieces of an order. */
export const orderParts = (ctx: ViewContext, order: PharmacyOrder | null) =>
  [run(order?.sku_name, ctx.lang), pcs(ctx, order?.pieces)] as const;

/** When the pharmacy last ordered. */
export function lastOrder(ctx: ViewContext, order: PharmacyOrder | null): string | null {
  const date = dayMonth(ctx, order?.at ?? null);
  return date && ctx.t('field.last_order_on', { date });
}

export function orderLine(ctx: ViewContext, row: PharmacyRow, { team, self }: Mode): RowLine | null {
  const { last_order: order, days_since_order: days } = row;
  if (row.never_ordered && !(row.tag === 'opportunity' && order)) {
    const text = ctx.t(team ? 'field.never_ordered_via_team' : 'field.never_ordered_via_you');
    return { kind: 'never', text, aside: ordersDirectly(row) ? ctx.t('field.orders_our_brands_directly') : null };
  }
  const [date, parts] = [dayMonth(ctx, order?.at ?? null), orderParts(ctx, order)];
  if (isQuiet(row)) {
    const last = date && ctx.t('field.last_one_on', { date });
    const text = joined(counted(ctx, 'field.no_order_for_days', days), last, ...parts);
    return text ? { kind: 'quiet', text, aside: null } : null;
  }
  if (!order || !date) return null;
  const key = team ? 'field.ordered_directly_on' : 'field.last_direct_order_on';
  return {
    kind: 'order',
    text: joined(ctx.t(order.direct ? key : 'field.last_order_on', { date }), ...parts) ?? '',
    aside: !order.direct && order.via ? whoText(ctx, order.via, self) : null,
  };
}

export function visitLine(
  ctx: ViewContext,
  { last_visit: visit, in_repzo_list }: Pick<PharmacyRow, 'last_visit' | 'in_repzo_list'>,
  { self }: Mode,
): RowLine | null {
  if (!visit)
    return in_repzo_list === null ? null : { kind: 'never', text: ctx.t('field.no_team_visit_yet'), aside: null };
  const date = dayMonth(ctx, visit.at);
  return date
    ? { kind: 'visit', text: ctx.t('field.last_visit_on', { date }), aside: whoText(ctx, visit, self) }
    : null;
}

export function lastVisitLine(ctx: ViewContext, visit: LastVisit): string | null {
  const date = dayMonth(ctx, visit?.at ?? null);
  return date && joined(ctx.t('field.last_visit_on', { date }), run(visit?.name, ctx.lang));
}
