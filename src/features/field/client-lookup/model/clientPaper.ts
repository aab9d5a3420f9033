import { baghdadDay } from '@/core/format/days';
import { monthYear } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { PdfFont } from '@/ui/paper/fontFace';

import { clockRange, kindLabel } from '../../reading/calls';
import { DASH, numberText, paperMoney, safeId, shortDay, statusLines } from '../../reading/paperText';
import {
  type CellValue,
  noteHtml,
  type PaperColumn,
  pdfDocument,
  sectionHtml,
  tableHtml,
  tilesHtml,
} from '../../reading/reportPaper';
import type { ClientFileReport, ClientOrders } from '../data/clientReports';
import { summaryTiles } from './clientRows';

export const clientPdfName = (clientId: string, now: number): string =>
  `Tarvo-client-${safeId(clientId)}-${baghdadDay(now)}.pdf`;

function visitsSection(ctx: ViewContext, { visits, visits_truncated }: ClientFileReport): string {
  const columns = [
    { label: ctx.t('field.pdf_col_date'), w: 13 },
    { label: ctx.t('field.pdf_col_time'), num: true, w: 14 },
    { label: ctx.t('field.pdf_col_minutes'), num: true, w: 8 },
    { label: ctx.t('field.pdf_col_rep'), w: 17 },
    { label: ctx.t('field.pdf_col_status'), w: 19 },
    { label: ctx.t('field.client_notes_title'), w: 29 },
  ];
  const rows = visits.map((visit) => [
    shortDay(visit.date),
    clockRange(visit.start_at, visit.open ? null : visit.end_at, '-') ?? DASH,
    numberText(visit.open ? null : visit.duration_min),
    pick(visit.name, ctx.lang) || DASH,
    statusLines(ctx, visit),
    visit.notes.map(({ text }) => text),
  ]);
  const table = tableHtml(ctx, columns, rows) || noteHtml(ctx, ctx.t('field.client_no_visits'));
  const cut = visits_truncated ? noteHtml(ctx, ctx.t('field.client_truncated')) : '';
  return sectionHtml(ctx.t('field.client_visits_title'), table + cut);
}

function ordersSections(ctx: ViewContext, orders: ClientOrders): string[] {
  const title = ctx.t('field.client_orders_title');
  if (!orders.matched) return [sectionHtml(title, noteHtml(ctx, ctx.t('field.client_orders_unmatched')))];
  const tile = (label: TextKey, value: string) => ({ label: ctx.t(label), value });
  const tiles = [
    tile('field.client_orders_title', numberText(orders.orders)),
    tile('field.client_pieces', numberText(orders.pieces)),
    tile('field.client_last_order', shortDay(orders.last_order)),
    ...(orders.iqd === null ? [] : [tile('field.client_value', paperMoney(ctx, orders.iqd))]),
  ];
  /** The last column is money, and goes when there is none. */
  function table(columns: readonly PaperColumn[], rows: readonly { iqd: number | null; cells: CellValue[] }[]): string {
    const hasMoney = rows.some(({ iqd }) => iqd !== null);
    return tableHtml(
      ctx,
      hasMoney ? [...columns, { label: ctx.t('field.client_value'), num: true }] : columns,
      rows.map(({ iqd, cells }) => [...cells, paperMoney(ctx, iqd)]),
    );
  }
  const pieces = { label: ctx.t('field.client_pieces'), num: true };
  const skus = table(
    [{ label: ctx.t('field.pdf_col_product') }, pieces, { label: ctx.t('field.client_last_order') }],
    orders.skus.map(({ iqd, name, sku_code, ...sku }) => ({
      iqd,
      cells: [name ?? sku_code ?? DASH, numberText(sku.pieces), shortDay(sku.last_order)],
    })),
  );
  const recent = table(
    [{ label: ctx.t('field.pdf_col_date') }, { label: ctx.t('field.pdf_col_rep') }, pieces],
    orders.recent.map(({ iqd, ...order }) => ({
      iqd,
      cells: [shortDay(order.date), order.rep ?? DASH, numberText(order.pieces)],
    })),
  );
  return [
    sectionHtml(title, tilesHtml(ctx, tiles)),
    sectionHtml(ctx.t('field.client_top_products'), skus),
    sectionHtml(ctx.t('field.client_recent_orders'), recent),
  ];
}

interface Source {
  readonly ctx: ViewContext;
  readonly body: ClientFileReport;
  readonly fonts: readonly PdfFont[];
}

export function clientPdfHtml({ ctx, body, fonts }: Source): string {
  const { client, from, to, months, people, orders } = body;
  const monthColumns = [
    { label: ctx.t('field.pdf_col_month_name') },
    { label: ctx.t('field.client_visits'), num: true },
    { label: ctx.t('field.pdf_col_counted'), num: true },
  ];
  const peopleColumns = [
    { label: ctx.t('field.pdf_col_rep') },
    { label: ctx.t('field.client_visits'), num: true },
    { label: ctx.t('field.client_not_counted'), num: true },
    { label: ctx.t('field.client_last_visit') },
  ];
  const period = from ? `${shortDay(from)} - ${shortDay(to)}` : ctx.t('field.client_period_all');
  return pdfDocument({
    ctx,
    fonts,
    title: client.name ?? ctx.t('field.daily_unnamed_client'),
    subtitle: joined(
      kindLabel(ctx, client.kind),
      client.city,
      client.client_code,
      `${ctx.t('field.client_file_title')}: ${period}`,
    ),
    tiles: summaryTiles(ctx, body),
    sections: [
      sectionHtml(
        ctx.t('field.client_months_title'),
        tableHtml(
          ctx,
          monthColumns,
          months.map(({ month, visits, counted }) => [
            monthYear(ctx, month) ?? month,
            numberText(visits),
            numberText(counted),
          ]),
        ),
      ),
      visitsSection(ctx, body),
      sectionHtml(
        ctx.t('field.client_people_title'),
        tableHtml(
          ctx,
          peopleColumns,
          people.map(({ name, visits, flagged, last_visit }) => [
            pick(name, ctx.lang) || DASH,
            numberText(visits),
            numberText(flagged),
            shortDay(last_visit),
          ]),
        ),
      ),
      ...(orders ? ordersSections(ctx, orders) : []),
    ],
  });
}
