import { z } from 'zod';

import { isolate } from '@/core/format/bidi';
import { baghdadDay, dayDiff } from '@/core/format/days';
import { compact, counted, num, pcs, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { agoText, dayRange } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { KpiFigure } from '@/ui/read/cells/Kpis';
import type { NavRow } from '@/ui/read/cells/NavCell';
import type { ToneText } from '@/ui/read/cells/readItem';
import type { PillTone } from '@/ui/theme/tones';

import { baghdadMonth } from '../../period';
import { yearText } from '../../periodLabels';
import type { SalesLinks } from '../../salesLinks';
import { VendaroAlertsSchema } from '../data/stockSchemas';

export const ALERT_TABS = ['out', 'expiring', 'offers'] as const;
export type AlertTab = (typeof ALERT_TABS)[number];

export interface AlertEntry {
  readonly key: string;
  readonly title: string;
  readonly sub?: string | null;
  readonly chips: readonly ToneText[];
  readonly meta: string | null;
}
export interface AlertCard extends AlertEntry {
  readonly rows: readonly AlertEntry[];
}

type Reply = z.output<typeof VendaroAlertsSchema>;

/** The year only when it is another one. */
export function dateText(ctx: ViewContext, day: string | null): string | null {
  const [text, year] = [dayRange(ctx, day, day), dayParts(day)?.year];
  return text && year && year !== baghdadMonth(ctx.now).year ? `${text} ${yearText(ctx, year)}` : text;
}

function dated(ctx: ViewContext, key: TextKey, day: string | null): string | null {
  const date = dateText(ctx, day);
  return date && ctx.t(key, { date });
}

export function expiryChips(ctx: ViewContext, day: string | null, status: string | null = null): ToneText[] {
  const days = day && dayParts(day) ? dayDiff(baghdadDay(ctx.now), day) : Number.NaN;
  if (status === 'expired' || days < 0) return [{ text: ctx.t('sales.va_expired'), tone: 'red' }];
  if (days <= 92) return [{ text: ctx.t('sales.va_within_3m'), tone: 'red' }];
  return days <= 183 ? [{ text: ctx.t('sales.va_within_6m'), tone: 'amber' }] : [];
}

const perDay = (ctx: ViewContext, rate: number | null) =>
  Math.round(rate ?? 0) !== 0 && ctx.t('sales.va_per_day', { n: whole(ctx, rate) });
const quantity = (ctx: ViewContext, count: number | null) => pcs(ctx, count) ?? ctx.t('sales.va_qty_unknown');
const named = (key: string | number, title: string | null) => ({ key: String(key), title: isolate(title ?? '') });

function outCard(ctx: ViewContext, product: Reply['running_out'][number]): AlertCard {
  const chip = (key: TextKey, count: number | null, tone: PillTone) =>
    (count ?? 0) > 0 ? [{ text: ctx.t(key, { n: num(ctx, count) }), tone }] : [];
  const rows = product.distributors.map(
    ({ distributor_name, status, days_of_cover: days, stock, daily_sales_30_days }, at): AlertEntry => {
      const left =
        days === null ? 'sales.va_row_soon' : Math.round(days) === 0 ? 'sales.va_row_today' : 'sales.va_row_days_left';
      return Object.assign(named(at, distributor_name), {
        chips: [
          status === 'out'
            ? { text: ctx.t('sales.va_row_out'), tone: 'red' as const }
            : { text: ctx.t(left, { n: whole(ctx, days) }), tone: 'amber' as const },
        ],
        meta: joined(
          ctx.t('sales.va_row_stock', { n: whole(ctx, stock) ?? ctx.t('sales.va_unknown') }),
          perDay(ctx, daily_sales_30_days),
        ),
      });
    },
  );
  return {
    ...named(product.item_id, product.item_name),
    chips: [
      ...chip('sales.va_out_at', product.out_count, 'red'),
      ...chip('sales.va_running_at', product.alert_count, 'amber'),
    ],
    meta: joined(dated(ctx, 'sales.va_soonest', product.soonest_run_out), perDay(ctx, product.pieces_per_day)),
    rows,
  };
}

function expiringCard(ctx: ViewContext, product: Reply['expiring'][number], money: boolean): AlertCard {
  const amount = money && compact(ctx, product.value);
  return {
    ...named(product.item_id, product.item_name),
    chips: expiryChips(ctx, product.soonest_expiry),
    meta: joined(
      quantity(ctx, product.total_qty),
      dated(ctx, 'sales.va_expires', product.soonest_expiry),
      amount && ctx.t('sales.va_value', { amount }),
    ),
    rows: product.distributors.map((row, at) =>
      Object.assign(named(at, row.distributor_name), {
        sub: row.city_name,
        chips: expiryChips(ctx, row.nearest_expiry_date, row.expiry_status),
        meta: joined(quantity(ctx, row.quantity), dated(ctx, 'sales.va_expires', row.nearest_expiry_date)),
      }),
    ),
  };
}

const offersCard = (ctx: ViewContext, { item_id, item_name, offers }: Reply['offers'][number]): AlertCard => ({
  ...named(item_id, item_name),
  chips: [{ text: counted(ctx, 'sales.va_offers_count', offers.length) ?? '', tone: 'stone' }],
  meta: null,
  rows: offers.map(({ distributor_name, start_date, offer_text }, at) =>
    Object.assign(named(at, distributor_name), {
      sub: dated(ctx, 'sales.va_since', start_date),
      chips: offer_text?.trim() ? [{ text: isolate(offer_text.trim()), tone: 'stone' as const }] : [],
      meta: null,
    }),
  ),
});

export function vendaroAlertsVM(ctx: ViewContext, reply: Reply, viewer: { readonly money: boolean }) {
  const [{ summary }, money] = [reply, viewer.money && reply.money_visible];
  const [oldest] = Object.values(reply.updated)
    .filter((stamp) => stamp !== null)
    .toSorted();
  const [when, value, lost] = [
    agoText(ctx, oldest),
    money && compact(ctx, summary.expiring_value),
    Math.round(summary.lost_pieces_per_day ?? 0),
  ];
  const tile = (key: 'out' | 'running' | 'expiring' | 'offers', count: number | null): KpiFigure => ({
    key,
    figure: num(ctx, count ?? 0) ?? '0',
    label: ctx.t(`sales.va_kpi_${key}`),
    delta: key === 'expiring' && value ? { text: value, tone: 'neutral' } : null,
  });
  return {
    updated: when && ctx.t('sales.va_updated', { when }),
    kpis: [
      tile('out', summary.out_count),
      tile('running', summary.running_out_count),
      tile('expiring', summary.expiring_count),
      tile('offers', summary.offers_count),
    ],
    insight: lost > 0 ? ctx.t('sales.va_lost_per_day', { n: num(ctx, lost) }) : null,
    lists: {
      out: reply.running_out.map((product) => outCard(ctx, product)),
      expiring: reply.expiring.map((product) => expiringCard(ctx, product, money)),
      offers: reply.offers.map((product) => offersCard(ctx, product)),
    },
  };
}

export function alertsEntry(
  ctx: ViewContext,
  reply: Reply | null,
  { vendaroAlerts: target }: SalesLinks,
): NavRow | null {
  const counts = reply && !reply.hidden && reply.summary;
  const [out, running, offers] = counts
    ? [counts.out_count, counts.running_out_count, counts.offers_count].map((count) => num(ctx, count ?? 0))
    : [];
  const meta = counts ? ctx.t('sales.va_card_meta', { out, running, offers }) : null;
  return target
    ? { key: 'vendaro_alerts', icon: 'alert', tone: 'amber', title: ctx.t('sales.vendaro_alerts'), meta, target }
    : null;
}
