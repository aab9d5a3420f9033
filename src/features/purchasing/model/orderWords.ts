/*
 * Puts orders into words: titles, amounts, alerts, timeline notes and payment plans. Stage and
 * cancellation come from the order stage model, and this code only picks a translation key and
 * fills it with formatted values. A null result means there is nothing to show. Names placed
 * inside a sentence are isolated, so that their writing direction does not disturb the text around
 * them.
 */
import { lookUp } from '@/core/feature/lookUp';
import { isolate } from '@/core/format/bidi';
import { baghdadParts, monthName } from '@/core/format/dates';
import { joined } from '@/core/format/joined';
import { formatNumber, formatPercent } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { PoBrand } from '../data/fields';
import type { PoOrder, PoOrderPlan } from '../data/order';
import { brandLabel } from './brand';
import { dateText, daysUntil } from './dayMath';
import { isCancelled, orderStage, type orderTimeline } from './orderStage';
import type { Toned } from './tone';

type Dated = Partial<Pick<PoOrder, 'po_date' | 'created_at'>>;

function orderMonth({ po_date, created_at }: Dated, lang: string): string | null {
  // The order date is preferred; the creation date stands in when it yields no day.
  const day = baghdadParts(po_date) ?? baghdadParts(created_at);
  return day && `${monthName(day.month, lang)} ${day.year}`;
}

export function orderTitleOf({ t, lang }: ViewContext, order: PoBrand & Dated & { po_number: string | null }): string {
  const [brand, month] = [brandLabel(order, lang), orderMonth(order, lang)];
  // Both brand and month are needed for this title; with either one missing, the order number is
  // used.
  if (brand && month) return t('po.order_of', { brand: isolate(brand), month: isolate(month) });
  return t('po.order_title', { po: isolate(order.po_number ?? '') });
}

/**
 * Null is an unknown amount and gives no text, while 0 is formatted like any other number.
 */
export const dollars = ({ t, lang }: ViewContext, amount: number | null): string | null =>
  amount === null ? null : t('po.dollars', { amount: formatNumber(amount, lang) });

export const unitsText = ({ t, lang }: ViewContext, units: number | null): string | null =>
  units === null ? null : t('po.units', { qty: formatNumber(units, lang) });

/** What stands in an order's way: its permit, or the laboratory. */
export function issueAlert(
  { t, lang, now }: ViewContext,
  order: PoOrder,
  detail = false,
): (Toned & { info?: true }) | null {
  const { open, checks } = orderStage(order.status, order.arrival_stage);
  // A finished or cancelled order no longer shows its permit issue. For an open one the permit
  // comes before the laboratory, which is mentioned only when there is no issue.
  const issue = open && !isCancelled(order) ? order.permit_issue : null;
  if (!issue) return checks ? { tone: 'amber', text: t('po.al_lab'), info: true } : null;
  const { products: count, days_left: asCounted, ends_on } = issue;
  // the orders may be those of yesterday
  const days = asCounted === null ? null : (daysUntil(ends_on, now) ?? asCounted);
  if (issue.kind !== 'ended') {
    // A limit that has passed is worded like an unknown one, so no negative count reaches the
    // text.
    const key = days === null || days < 0 ? 'po.al_short_nodays' : 'po.al_short';
    return { tone: 'amber', text: t(key, { qty: formatNumber(issue.qty, lang), count: days }) };
  }
  // The detail wording wins whether or not there is an end date; the other two differ by having a
  // date to name.
  const key = detail ? 'po.od_cant_ship' : ends_on ? 'po.al_ended' : 'po.al_ended_nodate';
  return {
    tone: 'red',
    text: t(key, { brand: isolate(brandLabel(order, lang)), date: dateText(ends_on, lang) ?? '', count }),
  };
}

export function timelineNote({ t, lang }: ViewContext, step: ReturnType<typeof orderTimeline>[number], stuck: boolean) {
  const date = dateText(step.date, lang);
  // A known date takes the place of any note, and the notes below serve only steps without one.
  if (date) return step.estimated ? t('po.tl_estimated', { date }) : date;
  const notes = {
    'cur jordan': 'po.tl_jordan_note',
    'cur ready': stuck ? 'po.tl_wait_ext' : null,
    'cur way': stuck ? 'po.tl_wait_ext' : null,
    'later way': 'po.tl_no_date',
    'later border': 'po.tl_border_note',
  } as const;
  // The key pairs state and step, such as "cur ready". Pairs that are not listed give no note, and
  // neither do the two waiting ones unless the order is stuck.
  const key = lookUp(notes, `${step.state} ${step.key}`);
  return key ? t(key) : null;
}

const WHEN_KEYS = {
  on_order: 'po.when_on_order',
  before_shipping: 'po.when_before_shipping',
  after_shipping: 'po.when_after_shipping',
  after_arrival: 'po.when_after_arrival',
} as const;

export const planLines = (ctx: ViewContext, { plan }: PoOrderPlan) =>
  plan.map(({ pct, when, offset_days, method, lc_days, amount }, key) => {
    // An unknown timing is worded as before shipping, and a missing offset counts as 0 days.
    const timing = ctx.t(lookUp(WHEN_KEYS, when) ?? 'po.when_before_shipping', { count: offset_days ?? 0 });
    // Credit days are added for the method "LC" alone; otherwise this is false and adds no words.
    const credit = method === 'LC' && ctx.t('po.pay_lc', { days: lc_days ?? 0 });
    return {
      key,
      text: joined(`${formatPercent(pct, ctx.lang)} ${timing}`, credit) ?? '',
      amount: dollars(ctx, amount),
    };
  });
