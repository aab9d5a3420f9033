import { isolate } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { exact, monthYear, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonthShort } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { reasonText } from '../../flagReason';
import { clientFilePath, repVisitsPath, visitPath } from '../../links';
import { clockRange, isolated, kindLabel, verdictPills } from '../../reading/calls';
import type { FieldServed } from '../../reading/fieldServed';
import { type FieldViewer, isManager } from '../../reading/fieldViewer';
import { DASH } from '../../reading/paperText';
import type { ClientFileReport, ClientOrders, ClientSearchAnswer, ClientVisit } from '../data/clientReports';

/** One row of any list of the client's file. */
export interface ReportRow {
  readonly key: string;
  readonly title: string;
  readonly meta: string | null;
  readonly sub: string | null;
  /** At the end of the row. */
  readonly value: string | null;
  /** From 0 to 1; null draws none. */
  readonly bar: number | null;
  readonly pills: readonly PillRecord[];
  readonly notes: readonly string[];
  readonly target: string | null;
  readonly a11y: string;
}

export interface ClientTile {
  readonly key: string;
  readonly label: string;
  readonly value: string;
  readonly tone: 'amber' | 'plain';
}

type RowParts = Pick<ReportRow, 'key' | 'title'> & Partial<Omit<ReportRow, 'a11y'>>;

function rowOf(parts: RowParts): ReportRow {
  const row = { meta: null, sub: null, value: null, bar: null, pills: [], notes: [], target: null, ...parts };
  const { title, meta, sub, value, pills, notes } = row;
  return { ...row, a11y: joinA11y(title, meta, sub, value, ...pills.map(({ label }) => label), ...notes) };
}

/** "5 Mar"; of another year with it. */
function shortDay(ctx: ViewContext, day: string | null): string | null {
  const text = dayMonthShort(ctx, day);
  const year = day?.slice(0, 4) ?? '';
  return text && (year === baghdadDay(ctx.now).slice(0, 4) ? text : `${text} ${isolate(year)}`);
}

const withDay = (ctx: ViewContext, key: TextKey, day: string | null): string | null => {
  const n1 = shortDay(ctx, day);
  return n1 && ctx.t(key, { n1 });
};

const dinars = (ctx: ViewContext, iqd: number | null): string | null =>
  iqd === null ? null : exact(ctx, { amount: iqd, currency: 'IQD' });

const clientName = (ctx: ViewContext, name: string | null): string =>
  isolated(name) ?? ctx.t('field.daily_unnamed_client');

export const clientRowVM = (ctx: ViewContext, client: ClientSearchAnswer['rows'][number]): ReportRow =>
  rowOf({
    key: client.client_id,
    title: clientName(ctx, client.name),
    meta: joined(kindLabel(ctx, client.kind), isolated(client.city)),
    sub: joined(
      client.visits !== null && ctx.t('field.client_n1_visits', { n1: num(ctx, client.visits) }),
      withDay(ctx, 'field.client_last_n1', client.last_visit),
    ),
    target: clientFilePath(client.client_id),
  });

export function clientHeroVM(ctx: ViewContext, { client, all_time }: ClientFileReport) {
  const { name, kind, city, client_code: code } = client;
  const [n1, n2] = [shortDay(ctx, all_time.first_visit), shortDay(ctx, all_time.last_visit)];
  return {
    name: clientName(ctx, name),
    initials: initials({ ar: name ?? '', en: name ?? '' }, ctx.lang),
    meta: joined(kindLabel(ctx, kind), isolated(city)),
    code: isolated(code),
    span: n1 && n2 ? ctx.t('field.client_span_n1_n2', { n1, n2 }) : null,
  };
}

export type ClientHeroView = ReturnType<typeof clientHeroVM>;

const tile = (ctx: ViewContext, key: string, label: TextKey, value: string | null): ClientTile => ({
  key,
  label: ctx.t(label),
  value: value ?? DASH,
  tone: 'plain',
});

export function summaryTiles(ctx: ViewContext, { summary }: ClientFileReport): ClientTile[] {
  const { visits, avg_per_month, this_month, last_visit, notes, flagged } = summary;
  return [
    tile(ctx, 'visits', 'field.client_visits', num(ctx, visits)),
    tile(ctx, 'avg_month', 'field.client_avg_month', num(ctx, avg_per_month, 1)),
    tile(ctx, 'this_month', 'field.client_this_month', num(ctx, this_month)),
    tile(ctx, 'last_visit', 'field.client_last_visit', shortDay(ctx, last_visit)),
    tile(ctx, 'notes', 'field.client_notes_title', num(ctx, notes)),
    {
      ...tile(ctx, 'not_counted', 'field.client_not_counted', num(ctx, flagged)),
      tone: (flagged ?? 0) > 0 ? 'amber' : 'plain',
    },
  ];
}

export function monthRows(ctx: ViewContext, months: ClientFileReport['months']): ReportRow[] {
  const best = Math.max(0, ...months.map(({ visits }) => visits));
  return months.map(({ month, visits, counted }) =>
    rowOf({
      key: `month:${month}`,
      title: monthYear(ctx, month) ?? month,
      value: num(ctx, visits),
      sub: visits > 0 ? ctx.t('field.client_n1_counted', { n1: num(ctx, counted) }) : null,
      bar: best > 0 ? visits / best : 0,
    }),
  );
}

/** The notes of the visits, the newest first. */
export function noteRows(ctx: ViewContext, visits: readonly ClientVisit[]): ReportRow[] {
  const notes = visits.flatMap((visit, at) =>
    visit.notes.map((note, no) => ({
      visit,
      text: note.text,
      key: `note:${visit.visit_id}:${at}:${no}`,
      written: Date.parse(note.at ?? visit.start_at ?? '') || 0,
    })),
  );
  return notes
    .toSorted((a, b) => b.written - a.written)
    .map(({ key, visit, text }) =>
      rowOf({
        key,
        title: joined(shortDay(ctx, visit.date), run(visit.name, ctx.lang)) ?? '',
        notes: [isolate(text)],
      }),
    );
}

function lengthOf(ctx: ViewContext, { open, duration_min: minutes }: ClientVisit): string | null {
  if (open) return ctx.t('field.visit_in_progress');
  return minutes === null ? null : ctx.t('field.n1_min', { n1: num(ctx, minutes) });
}

interface Rights {
  readonly served: FieldServed;
  readonly viewer: FieldViewer;
}

export const visitRows = (ctx: ViewContext, visits: readonly ClientVisit[], { served }: Pick<Rights, 'served'>) =>
  visits.map((visit, at) => {
    const { visit_id: id, open, counted, not_counted_rule: rule } = visit;
    const clock = isolated(clockRange(visit.start_at, open ? null : visit.end_at));
    return rowOf({
      key: `visit:${id}:${at}`,
      title: shortDay(ctx, visit.date) ?? DASH,
      meta: joined(clock, lengthOf(ctx, visit), run(visit.name, ctx.lang)),
      sub: !open && counted === false && rule ? reasonText(ctx, rule) : null,
      pills: verdictPills(ctx, visit),
      notes: visit.notes.map(({ text }) => isolate(text)),
      target: served.visits ? visitPath(id, visit.employee_id) : null,
    });
  });

export const peopleRows = (ctx: ViewContext, people: ClientFileReport['people'], { served, viewer }: Rights) =>
  people.map(({ employee_id: id, name, visits, flagged, last_visit }) =>
    rowOf({
      key: `person:${id}`,
      title: run(name, ctx.lang) || DASH,
      meta: withDay(ctx, 'field.client_last_n1', last_visit),
      value: num(ctx, visits),
      pills:
        (flagged ?? 0) > 0
          ? [{ tone: 'amber', label: ctx.t('field.daily_n1_not_counted', { n1: num(ctx, flagged) }) }]
          : [],
      target: served.visits && isManager(viewer) ? repVisitsPath(id) : null,
    }),
  );

export function ordersVM(ctx: ViewContext, orders: ClientOrders) {
  if (!orders.matched) return { tiles: [], skus: [], recent: [], unmatched: ctx.t('field.client_orders_unmatched') };
  const value = dinars(ctx, orders.iqd);
  return {
    unmatched: null,
    tiles: [
      tile(ctx, 'orders', 'field.client_orders_title', num(ctx, orders.orders)),
      tile(ctx, 'pieces', 'field.client_pieces', num(ctx, orders.pieces)),
      tile(ctx, 'last_order', 'field.client_last_order', shortDay(ctx, orders.last_order)),
      ...(value ? [tile(ctx, 'value', 'field.client_value', value)] : []),
    ],
    skus: orders.skus.map((sku, at) =>
      rowOf({
        key: `sku:${sku.sku_code ?? 'sku'}:${at}`,
        title: isolated(sku.name ?? sku.sku_code) ?? DASH,
        meta: withDay(ctx, 'field.client_last_order_n1', sku.last_order),
        value: pcs(ctx, sku.pieces),
        sub: dinars(ctx, sku.iqd),
      }),
    ),
    recent: orders.recent.map((order, at) =>
      rowOf({
        key: `order:${order.order_id ?? 'o'}:${at}`,
        title: shortDay(ctx, order.date) ?? DASH,
        meta: isolated(order.rep),
        value: pcs(ctx, order.pieces),
        sub: dinars(ctx, order.iqd),
      }),
    ),
  };
}
