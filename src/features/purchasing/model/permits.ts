/*
 * Works out how far permits cover open orders and turns that into cards, bars, pills and notes.
 * permitMath splits one permit's quantity, permitCardVM wraps the result with its urgency, and the
 * summary, legend, note and brand balances read those cards rather than the raw rows. The same day
 * limits colour the product and the detail pills. Quantities and percentages share the same part
 * names, so mind which of the two a value holds.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';

import type { PoPermitDetail, PoPermitRow, PoPlanSide } from '../data/permit';
import { brandKey, groupBy } from './brand';
import { byDay, dateText } from './dayMath';
import type { BadgeTone, Toned } from './tone';

const PERMIT_SOON_DAYS = 60;
/**
 * Day 60 still counts as soon, and so does any negative number, so callers test for an ended
 * permit first. Null is not soon.
 */
export const isSoon = (days: number | null): boolean => days !== null && days <= PERMIT_SOON_DAYS;

/**
 * With total 100, used 70 and need 50, a running permit has 30 left: all 30 go to orders, none is
 * free and 20 are short. If it has ended, the 30 left cover nothing and all 50 are short.
 */
export function permitMath(total: number, used: number, need: number, ended: boolean) {
  // Use beyond the total leaves 0 rather than a negative quantity.
  const left = Math.max(0, total - used);
  const forOrders = ended ? 0 : Math.min(need, left);
  const free = ended ? 0 : left - forOrders;
  const short = need - forOrders;
  // The scale is the larger of the total and used plus need, so 100, 70 and 50 are drawn against
  // 120 and the shortage has room. The 1 prevents a division by zero when all are 0.
  const part = (quantity: number) => Math.max(0, (quantity / Math.max(total, used + need, 1)) * 100);
  const bar = {
    used: part(used),
    ended: ended ? part(left) : 0,
    forOrders: part(forOrders),
    free: part(free),
    short: part(short),
  };
  return { left, forOrders, free, short, bar };
}
export type PermitBarParts = ReturnType<typeof permitMath>['bar'];

/**
 * A negative day count ends a permit even when the flag is not set. Missing days alone do not, and
 * neither does day 0.
 */
const permitEnded = ({ ended, days_to_expiry: days }: PoPermitRow['moh']): boolean => ended || (days ?? 0) < 0;

/**
 * Up to 30 days is red, 31 to 60 amber, and more is green.
 */
const daysTone = (days: number): BadgeTone => (days <= 30 ? 'red' : isSoon(days) ? 'amber' : 'green');

export function expiryPill({ t }: ViewContext, ended: boolean, days: number | null): Toned | null {
  if (ended)
    return {
      tone: 'ink',
      text: days !== null && days < 0 ? t('po.pill_ended_days', { count: -days }) : t('po.pill_ended'),
    };
  return days === null ? null : { tone: daysTone(days), text: t('po.pill_left', { count: days }) };
}

/** A product's card counts the health ministry's permit only. */
export function permitCardVM(row: PoPermitRow) {
  const { moh, open_po_need: need, brand_id, brand_code, brand_name, brand_name_ar } = row;
  const [ended, days] = [permitEnded(moh), moh.days_to_expiry];
  const math = permitMath(moh.total, moh.consumed, need, ended);
  // The rank below is the position of the first true entry, from 0 for an ended permit that orders
  // still need. The closing true makes 4 the rank of a card without concerns, so indexOf never
  // gives -1.
  return {
    key: row.sku_key,
    name: row.sku_name,
    brand: { brand_code, brand_name, brand_name_ar },
    brandId: brand_id,
    total: moh.total,
    used: moh.consumed,
    endsOn: moh.nearest_expiry,
    need,
    ended,
    days,
    math,
    rank: [ended && need > 0, math.short > 0, ended, isSoon(days), true].indexOf(true),
    needsAction: ended || math.short > 0,
  };
}
export type PoPermitCard = ReturnType<typeof permitCardVM>;

export function permitSummary(cards: readonly PoPermitCard[]) {
  const action = cards.filter(({ needsAction }) => needsAction).length;
  return { action, fine: cards.length - action };
}

export function permitLegend({ t, lang }: ViewContext, { ended, used, math }: PoPermitCard) {
  // The shortage entry appears only when something is missing, while orders and free are listed
  // even at 0.
  const running = [
    ['forOrders', 'po.lg_orders', math.forOrders],
    ['free', 'po.lg_free', math.free],
    ...(math.short > 0 ? ([['short', 'po.lg_missing', math.short]] as const) : []),
  ] as const;
  // For an ended permit the leftover replaces the running entries, since it serves no order.
  const parts = [
    ['used', 'po.lg_used', used],
    ...(ended ? ([['ended', 'po.lg_left_ended', math.left]] as const) : running),
  ] as const;
  return parts.map(([color, key, quantity]) => ({ color, label: `${t(key)} ${formatNumber(quantity, lang)}` }));
}

export function permitNote({ t, lang }: ViewContext, { ended, endsOn, need, math }: PoPermitCard): Toned | null {
  const [needed, short] = [formatNumber(need, lang), formatNumber(math.short, lang)];
  if (!ended) return math.short > 0 ? { tone: 'red', text: t('po.note_short', { need: needed, short }) } : null;
  const end = endsOn ? t('po.note_ended', { date: dateText(endsOn, lang) }) : t('po.note_ended_nodate');
  // The text carries a line break and bold markup of its own, so whatever displays it must
  // understand both.
  return { tone: 'stone', text: need > 0 ? `${end}\n<b>${t('po.note_ended_need', { qty: needed })}</b>` : end };
}

export function sidePill({ t, lang }: ViewContext, side: PoPermitDetail['items'][number]): Toned {
  const { total, consumed, free, frozen, days_to_expiry: days } = side;
  // Being used up is tested before the end date, so an expired side with nothing left reads as
  // used up, not as ended.
  if (consumed >= total) return { tone: 'stone', text: t('po.pd_all_used') };
  // An ended side reports its free and frozen quantities together, a running one below only what
  // is free.
  if (side.is_expired) return { tone: 'ink', text: t('po.pd_ended_left', { qty: formatNumber(free + frozen, lang) }) };
  return { tone: days === null ? 'amber' : daysTone(days), text: t('po.pd_left', { qty: formatNumber(free, lang) }) };
}

/** Each as a percentage of all together. */
function barOf(parts: PermitBarParts): PermitBarParts {
  // If all parts are 0, dividing by 1 keeps them at 0 instead of producing NaN.
  const whole = sumOf(Object.values(parts), (quantity) => quantity) || 1;
  const percents = Object.entries(parts).map(([part, quantity]) => [part, (quantity / whole) * 100]);
  return Object.fromEntries(percents) as PermitBarParts;
}

/** The most urgent brand first. */
export function brandBalances(cards: readonly PoPermitCard[]) {
  const balances = [...groupBy(cards, ({ brand }) => brandKey(brand)).values()].map((own) => {
    // Only running permits with a known end count here, so an ended product does not set the
    // brand's remaining days.
    const liveDays = own.flatMap(({ ended, days }) => (ended || days === null ? [] : [days]));
    // each product has its own permits: what is left on one covers nothing that another lacks
    const parts = {
      used: sumOf(own, ({ used }) => used),
      ended: sumOf(own, ({ ended, math }) => (ended ? math.left : 0)),
      forOrders: sumOf(own, ({ math }) => math.forOrders),
      free: sumOf(own, ({ math }) => math.free),
      short: sumOf(own, ({ math }) => math.short),
    };
    return {
      brand: own[0].brand,
      free: parts.free,
      bar: barOf(parts),
      days: liveDays.length > 0 ? Math.min(...liveDays) : null,
      allEnded: own.every(({ ended }) => ended),
      short: parts.short > 0,
    };
  });
  // Brands whose products have all ended come first, then those that are short, then those ending
  // soon. Brands of equal rank keep the order of their first card.
  const rank = ({ allEnded, short, days }: (typeof balances)[number]) =>
    [allEnded, short, isSoon(days), true].indexOf(true);
  return balances.toSorted((a, b) => rank(a) - rank(b));
}

export function drawTags(permits: PoPlanSide['permits']) {
  // The oldest issue date goes first, and equal ones are ordered by the earlier end. Missing dates
  // go last.
  const sorted = permits.toSorted((a, b) => byDay(a.issue_date, b.issue_date) || byDay(a.expires_on, b.expires_on));
  // The first permit that really gives something gets the "oldest_first" tag, which need not be
  // the oldest in the list: one set aside or with no draw is passed over.
  const first = sorted.find(({ set_aside, draw }) => !set_aside && draw > 0);
  const tagOf = (permit: PoPlanSide['permits'][number]) => {
    if (permit.set_aside) return 'set_aside';
    if (permit.draw <= 0) return 'none';
    // Comparing by identity works because sorting copies the list but keeps the same permit
    // objects.
    return permit === first ? 'oldest_first' : 'for_rest';
  };
  return sorted.map((permit) => ({ permit, tag: tagOf(permit) }) as const);
}

/**
 * A note of spaces alone is left out, so the request carries no empty details.
 */
export const permitLetterBody = (title: string, note: string) => ({
  title,
  type: 'permit_request',
  assignee_role: 'permits',
  ...(note.trim() && { details: note.trim() }),
});
