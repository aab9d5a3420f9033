import { oneOf } from '@/core/feature/parse';
import { counted, millionsText, mValue, num, pcs, whole } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import { phoneLinks } from '@/core/format/phoneLinks';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { PharmacyStatus } from '@/ui/chart/chartColors';
import type { SplitEntry } from '@/ui/chart/SplitBar';
import { items } from '@/ui/read/cells/items';
import type { Contact } from '@/ui/read/sales/PharmacyHeroCard';
import type { PharmacyRow } from '@/ui/read/sales/PharmacyRowCell';
import { joinA11y } from '@/ui/text/joinA11y';

import type { PharmaciesTabBody, PharmacyCounts } from '../../channelTabs';
import { scale } from '../../figureOf';
import { vendaroLinks } from '../../links';
import type { ChannelSummary, PharmacyBiBody } from '../data/channelSchemas';
import { shareRow, valueRow } from './rankedRows';
import { shortMillions } from './shortMillions';

export const PHARMACY_STATUSES = ['active', 'quiet', 'stopped'] as const;
const TONE = { active: 'green', quiet: 'amber', stopped: 'red' } as const;
const QUIET_DAYS = 30;
const STOPPED_DAYS = 60;

export function pharmacyStatus(days: number | null, status: string | null): PharmacyStatus | null {
  const byDays = days === null ? null : days >= STOPPED_DAYS ? 'stopped' : days >= QUIET_DAYS ? 'quiet' : 'active';
  return oneOf(status, PHARMACY_STATUSES) ?? byDays;
}

export const statusLabel = (ctx: ViewContext, status: PharmacyStatus): string => ctx.t(`sales.bi_ph_${status}`);

const daysText = (ctx: ViewContext, days: number | null) =>
  days === null ? null : counted(ctx, 'sales.bi_days_since', Math.max(0, Math.round(days)));

export function lastOrderText(ctx: ViewContext, days: number | null): string | null {
  const date = daysText(ctx, days);
  return date && ctx.t('sales.mrd_last_order', { date });
}

export const splitVM = (ctx: ViewContext, counts: PharmacyCounts): SplitEntry[] =>
  PHARMACY_STATUSES.flatMap((key) => {
    const value = counts?.[key] ?? null;
    const sub = key === 'active' ? null : ctx.t(`sales.bi_${key}_days`);
    return value === null ? [] : { key, label: statusLabel(ctx, key), sub, count: whole(ctx, value) ?? '', value };
  });

interface Shown {
  readonly money: boolean;
}

export function topPharmaciesVM(
  ctx: ViewContext,
  { top_pharmacies, top_pharmacies_total: total }: ChannelSummary,
  shown: Shown,
) {
  const top = top_pharmacies.slice(0, 20);
  const money = shown.money && top.some(({ net }) => net !== null);
  const rows = top.map(({ pharmacy_key: key, pharmacy_id: id, name, net, pieces }, at) => {
    const title = pick(name, ctx.lang) || (key ?? id ?? '');
    return shareRow({
      key: key ?? id ?? String(at),
      rank: at + 1,
      title,
      ...valueRow(ctx, money, net, pieces),
      target: key && vendaroLinks.pharmacy(key, title),
    });
  });
  return { rows: scale(rows), allLabel: total ? ctx.t('sales.all_count', { count: whole(ctx, total) }) : null };
}

export function pharmaciesVM(ctx: ViewContext, { rows, totals }: PharmaciesTabBody, shown: Shown) {
  const money = shown.money && rows.some(({ net_12m }) => net_12m !== null);
  const split = splitVM(ctx, totals.counts);
  const views = rows.map((row): PharmacyRow => {
    const [title, status] = [
      pick(row.name, ctx.lang) || row.pharmacy_key,
      pharmacyStatus(row.days_since_order, row.status),
    ];
    const meta = joined(lastOrderText(ctx, row.days_since_order), run(row.reps[0]?.name, ctx.lang));
    const year = money ? mValue(row.net_12m) : row.pieces_12m;
    const month = year === null ? null : year / 12;
    const amount = money ? num(ctx, month, month !== null && month < 10 ? 1 : 0) : pcs(ctx, month);
    const value = amount && ctx.t(money ? 'sales.bi_m_month_before' : 'sales.bi_pcs_month_before', { amount });
    const a11y = joinA11y(title, status && statusLabel(ctx, status), meta, value);
    return {
      key: row.pharmacy_key,
      title,
      meta,
      value,
      status,
      target: vendaroLinks.pharmacy(row.pharmacy_key, title),
      a11y,
    };
  });
  const isWorthACall = ({ status }: PharmacyRow) => status === 'quiet' || status === 'stopped';
  return {
    big: whole(ctx, totals.counts?.active),
    bigNote: counted(
      ctx,
      'sales.bi_ph_of_registered',
      totals.registered ?? (split.length > 0 ? sumOf(split, ({ value }) => value) : null),
    ),
    split,
    worth: views.filter(isWorthACall),
    active: views.filter((view) => !isWorthACall(view)),
  };
}

function contactsOf(ctx: ViewContext, contact: PharmacyBiBody['contact']): Contact[] {
  const [{ e164, call }, { chat }] = [phoneLinks(contact.phone), phoneLinks(contact.whatsapp)];
  return items<Contact>(
    e164 && call ? { kind: 'phone', label: ctx.t('card.call'), href: call } : null,
    chat ? { kind: 'whatsapp', label: ctx.t('card.whatsapp'), href: chat } : null,
  );
}

export function pharmacyPageVM(
  ctx: ViewContext,
  body: PharmacyBiBody,
  shown: Shown & { readonly fallbackTitle: string },
) {
  const money = shown.money && body.recent_orders.some(({ net }) => net !== null);
  const [days, usual] = [body.days_since_order, body.usual_interval_days ?? 0];
  const [status, rep, contacts] = [
    pharmacyStatus(days, body.status),
    run(body.reps[0]?.name, ctx.lang),
    contactsOf(ctx, body.contact),
  ];
  return {
    title: pick(body.name, ctx.lang) || shown.fallbackTitle,
    sub: joined(
      ctx.t('services.vendaro'),
      run(body.region ?? body.province?.name, ctx.lang),
      rep && ctx.t('sales.bi_rep_is', { name: rep }),
    ),
    status: status && { label: statusLabel(ctx, status), tone: TONE[status] },
    days: daysText(ctx, days),
    rhythm: usual > 0 ? counted(ctx, 'sales.bi_usual_every', Math.round(usual)) : null,
    late: status === 'quiet' || status === 'stopped' || (usual > 0 && (days ?? 0) >= 2 * usual),
    contacts,
    noPhone: contacts.length > 0 ? null : ctx.t('sales.bi_no_phone'),
    orders: body.recent_orders.slice(0, 10).map((order, at) =>
      shareRow({
        key: `${order.order_id}:${at}`,
        rank: null,
        title: dayMonth(ctx, order.date) ?? order.date ?? '',
        meta:
          joinNames(
            order.items
              .map(({ name }) => run(name, ctx.lang))
              .filter(Boolean)
              .slice(0, 2),
            ctx.lang,
          ) || null,
        value: pcs(ctx, order.pieces),
        share: money ? shortMillions(ctx, order.net) : null,
      }),
    ),
    usual: body.usual_products.slice(0, 5).map(({ sku_code, name, pieces, net }, at) =>
      shareRow({
        key: sku_code ?? String(at),
        rank: at + 1,
        title: pick(name, ctx.lang) || (sku_code ?? ''),
        meta: pcs(ctx, pieces),
        value: money ? millionsText(ctx, net) : null,
        unit: ctx.t('sales.bi_m_short'),
      }),
    ),
  };
}
