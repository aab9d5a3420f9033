import { isolate, isolateNumber } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import type { EgoCustomerShare, EgoStats, Share } from '../data/answers';
import { channelLabel, day, fmt, pct, scaleOf } from './formats';
import { rankedSearch } from './search';

const shareAndPlan = ({ share, targetShare }: Share) => ({
  share: isolateNumber(pct(share)),
  plan: isolateNumber(pct(targetShare)),
});

/** The period in three sentences; null without sales. */
export function summaryText(ctx: ViewContext, { from, to, total, provinces, customers }: EgoStats): string | null {
  if (!total.net) return null;
  const [province, customer] = [provinces[0], customers[0]];
  const returned = total.returns ? ctx.t('ego.summary_returned', { n: isolateNumber(fmt(-total.returns)) }) : '';
  return [
    ctx.t('ego.summary', {
      from: day(from),
      to: day(to),
      returned,
      net: isolateNumber(fmt(total.net)),
      foc: isolateNumber(fmt(total.foc)),
      customers: isolateNumber(fmt(total.customers)),
    }),
    province?.net && ctx.t('ego.summary_province', { name: isolate(province.province), ...shareAndPlan(province) }),
    customer &&
      ctx.t('ego.summary_customer', {
        name: isolate(customer.customerName ?? customer.payerId),
        ...shareAndPlan(customer),
      }),
  ]
    .filter(Boolean)
    .join(' ');
}

/** How much of a bar is full, and where its plan stands. */
export interface PlanFigures extends Share {
  readonly scale: number;
}

export type SharesItem = { readonly key: string } & (
  | { readonly type: 'summary'; readonly text: string | null }
  | { readonly type: 'head' | 'empty' | 'legend'; readonly text: string }
  | {
      readonly type: 'share';
      readonly title: string;
      readonly sub: string;
      readonly plan: PlanFigures;
    }
  | {
      readonly type: 'customer';
      readonly row: EgoCustomerShare & { readonly rank: number };
      readonly plan: PlanFigures;
    }
);

export function sharesItems(ctx: ViewContext, stats: EgoStats, search: string): SharesItem[] {
  const { total, channels, provinces, customers } = stats;
  const summary = { type: 'summary', key: 'summary', text: summaryText(ctx, stats) } as const;
  if (!total.net) return [summary];

  const share = (
    key: string,
    title: string,
    row: Share & { readonly customers: number },
    scale: number,
  ): SharesItem => ({
    type: 'share',
    key: `s:${key}`,
    title,
    sub: ctx.t('ego.customers_count', { count: row.customers }),
    plan: { share: row.share, targetShare: row.targetShare, scale },
  });
  const head = (key: string, text: string): SharesItem => ({ type: 'head', key, text });
  const [byChannel, byProvince, byCustomer] = [channels, provinces, customers].map(scaleOf) as [number, number, number];
  const found = rankedSearch(customers, search);
  return [
    summary,
    head('types', ctx.t('ego.by_type')),
    ...channels.map((row) => share(`ch:${row.channel}`, channelLabel(ctx, row.channel), row, byChannel)),
    head('provinces', ctx.t('ego.by_province')),
    ...provinces.map((row) => share(`pr:${row.province}`, isolate(row.province), row, byProvince)),
    head('customers', ctx.t('ego.by_customer', { count: isolateNumber(fmt(customers.length)) })),
    ...(search.trim() && found.length === 0
      ? [{ type: 'empty', key: 'empty', text: ctx.t('ego.no_match', { q: isolate(search.trim()) }) } as const]
      : []),
    ...found.map((row): SharesItem => ({
      type: 'customer',
      key: `c:${row.payerId}`,
      row,
      plan: { share: row.share, targetShare: row.targetShare, scale: byCustomer },
    })),
    { type: 'legend', key: 'legend', text: ctx.t('ego.legend') },
  ];
}
