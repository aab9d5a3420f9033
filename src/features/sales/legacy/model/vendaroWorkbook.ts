/*
 * Builds the channel's Excel report and hands it to the share sheet. `exportVendaroExcel` fetches
 * the delegates' details first, `generateVendaroExcel` wraps them in a build function, and
 * `shareWorkbook` receives that function. Each sheet is written through its own pen, which holds
 * the number of the last line used, so the order of the pen's calls is the order of the rows.
 * Nothing goes back to an earlier row.
 */
import type { Worksheet } from 'exceljs';

import { sumOf } from '@/core/format/sumOf';
import { formatInt } from '@/ui/looks/glass/figures';
import { type BuildWorkbook, shareWorkbook } from '@/ui/paper/shareWorkbook';

import { largestFirst } from '../../sums';
import { type ChannelScope, type DelegateEntry, fetchDelegateDetails } from '../data/legacyReads';
import type { DelegateDetail, LegacySalesSummary } from '../data/legacySchemas';

const WORKBOOK_COLORS = {
  blue: '3B82F6',
  blueDark: '1E40AF',
  bluePale: 'EFF6FF',
  green: '22C55E',
  purple: '8B5CF6',
  dark: '1F2937',
  grey: '6B7280',
  greyLight: 'F3F4F6',
  greyBorder: 'E5E7EB',
  white: 'FFFFFF',
} as const;
const TAB_COLORS = ['1E40AF', '2563EB', '3B82F6', '60A5FA', '93C5FD', 'BFDBFE', 'DBEAFE', 'EFF6FF'];
const WIDTHS = [2, 5, 26, 18, 14, 14, 18, 18, 2];

type Colour = keyof typeof WORKBOOK_COLORS;
type Values = readonly (string | number)[];
type Style = Partial<ReturnType<Worksheet['getCell']>['style']>;

/**
 * The palette has six digits; exceljs takes the opacity in front, so FF makes each colour solid.
 */
const argb = (colour: Colour) => ({ argb: `FF${WORKBOOK_COLORS[colour]}` });
const fill = (colour: Colour) => ({ type: 'pattern', pattern: 'solid', fgColor: argb(colour) }) as const;
const font = (size: number, colour: Colour, bold = true, name = 'Calibri') => ({
  name,
  size,
  bold,
  color: argb(colour),
});
const aligned = (horizontal: 'left' | 'center' | 'right', wrapText = false) =>
  ({ horizontal, vertical: 'middle', wrapText }) as const;
const WHITE_LINE = { style: 'thin', color: argb('white') } as const;

/**
 * 2 340 000 gives "2.3M IQD" and 1500 gives "2K IQD". Amounts below 1000, negative ones included,
 * are printed in full, and `|| 0` turns NaN into 0.
 */
export function fmtIQD(amount: number): string {
  if (amount >= 1e9) return `${(amount / 1e9).toFixed(1)}B IQD`;
  if (amount >= 1e6) return `${(amount / 1e6).toFixed(1)}M IQD`;
  return amount >= 1000 ? `${Math.round(amount / 1000)}K IQD` : `${amount || 0} IQD`;
}

/** The writer cuts it, and takes apostrophes off its ends. */
export const safeSheetName = (name: string): string => name.replace(/[\\/?*[\]:]/g, '');

/** Writes a sheet from top to bottom. Tables begin in column B; `grouped` names the columns with thousands. */
function penOf(sheet: Worksheet) {
  sheet.views = [{ showGridLines: false }];
  WIDTHS.forEach((width, at) => (sheet.getColumn(at + 1).width = width));
  // Each writer counts up before it writes, so row 1 stays empty and the first band lands in row
  // 2.
  let line = 1;
  function row(values: Values, height: number, style: Style, grouped = ''): void {
    const own = sheet.getRow(++line);
    own.height = height;
    'ABCDEFGH'.split('').forEach((column, at) => {
      const cell = own.getCell(column);
      // Column A is at 0 and gets `values[-1]`, hence an empty text; B gets the first value. A
      // short row is filled up with empty texts, so its colour still runs to H.
      cell.value = values[at - 1] ?? '';
      cell.style = { ...style, ...(grouped.includes(column) && { numFmt: '#,##0' }) };
    });
  }
  function band(text: string, height: number, style: Style): void {
    // Merges C to H; the text and the style go to the first cell of the merge.
    sheet.mergeCells(++line, 3, line, 8);
    sheet.getRow(line).height = height;
    Object.assign(sheet.getCell(line, 3), { value: text, style });
  }
  return {
    band,
    // Only the count moves on, which leaves a blank row.
    skip: () => void line++,
    sectionTitle: (text: string) => band(text, 26, { font: font(13, 'blue'), alignment: aligned('left') }),
    headerRow: (values: Values, colour: Colour = 'blue') =>
      row(values, 28, {
        font: font(10, 'white'),
        fill: fill(colour),
        alignment: aligned('center', true),
        border: { bottom: WHITE_LINE },
      }),
    // The rows alternate between white and grey, starting with white in every table.
    dataRows: (rows: readonly Values[], grouped: string) =>
      rows.forEach((values, at) => {
        const border = { bottom: { style: 'hair', color: argb('greyBorder') } } as const;
        row(
          values,
          22,
          {
            font: font(9.5, 'dark', false),
            fill: fill(at % 2 ? 'greyLight' : 'white'),
            alignment: aligned('center'),
            border,
          },
          grouped,
        );
      }),
    // D and E are grouped because the totals of revenue and quantity stand there.
    totalRow: (values: Values) =>
      row(values, 26, { font: font(10, 'white'), fill: fill('dark'), alignment: aligned('center') }, 'DE'),
    // All tiles of a call share one row, from C to the right, so six fill the width of the bands.
    kpis(tiles: readonly (readonly [label: string, value: string | number, colour?: Colour])[]): void {
      sheet.getRow(++line).height = 44;
      const border = { top: WHITE_LINE, bottom: WHITE_LINE, left: WHITE_LINE, right: WHITE_LINE }; // physical
      tiles.forEach(([label, value, colour = 'blue'], at) => {
        // Wrapping has to be on, or the line break between label and value would not show.
        const style = { font: font(11, 'white'), fill: fill(colour), alignment: aligned('center', true), border };
        Object.assign(sheet.getCell(line, 3 + at), { value: `${label}\n${value}`, style });
      });
    },
  };
}
type Pen = ReturnType<typeof penOf>;

/**
 * Takes up four rows: title, facts, a thin blue line and a blank one. What follows starts in row
 * 6.
 */
function heading(pen: Pen, title: string, ...facts: string[]): void {
  pen.band(title, 32, { font: font(18, 'blue', true, 'Tajawal'), alignment: aligned('right') });
  pen.band(facts.join('  |  '), 16, { font: font(9, 'grey', false) });
  pen.band('', 3, { fill: fill('blue') });
  pen.skip();
}

function pharmacyBreakdown(pen: Pen, { pharmacies, orderLines }: DelegateDetail): void {
  pen.sectionTitle('Pharmacy Breakdown');
  for (const { name, region, orders, revenue, topProducts } of largestFirst(pharmacies, (each) => each.revenue)) {
    pen.band(`${name}  —  ${region}  |  ${orders} orders  |  ${fmtIQD(revenue)}`, 24, {
      font: font(10, 'blue', true, 'Tajawal'),
      fill: fill('bluePale'),
      alignment: aligned('right'),
    });
    // Newest first, by comparing texts: this is the order of time only for dates written with the
    // year first. The lines are matched by name, so two pharmacies with one name would both show
    // the lines of both.
    const lines = orderLines
      .filter(({ pharmacy }) => pharmacy === name)
      .toSorted((a, b) => b.date.localeCompare(a.date));
    // Order lines are preferred and the top products are second choice. With neither, the pharmacy
    // has only its band.
    if (lines.length > 0) {
      pen.headerRow(['Date', 'Product', 'Revenue (IQD)', 'Qty', 'Unit Price', 'Order ID'], 'blueDark');
      pen.dataRows(
        lines.map(({ date, product, total, qty, unitPrice, orderId }) => [
          date,
          product,
          total,
          qty,
          unitPrice,
          orderId,
        ]),
        'DF',
      );
    } else if (topProducts.length > 0) {
      // The empty first column keeps product, revenue and quantity under the same columns as in
      // the table of order lines.
      pen.headerRow(['', 'Product', 'Revenue (IQD)', 'Qty'], 'blueDark');
      pen.dataRows(
        topProducts.map((each) => ['', each.name, each.revenue, each.qty]),
        'D',
      );
    }
    pen.skip();
  }
}

function delegateSheet(pen: Pen, detail: DelegateDetail, totalRevenue: number): void {
  const { revenue, orders, quantity, pharmacies, avgOrderValue, products } = detail.summary;
  // Measured against the channel's total, not the sum of the listed delegates: 1500 of 3000 is
  // "50.0%". The check keeps a total of 0 from being divided by.
  const share = totalRevenue > 0 ? `${((100 * revenue) / totalRevenue).toFixed(1)}%` : '0%';
  pen.kpis([
    ['Revenue', fmtIQD(revenue)],
    ['Orders', orders],
    ['Qty Sold', formatInt(quantity)],
    ['Pharmacies', pharmacies],
    ['% of Total', share, 'green'],
    ['Avg Order', fmtIQD(avgOrderValue)],
  ]);
  // The empty pair still paints a tile, in the default blue.
  pen.kpis([
    ['Products', products, 'purple'],
    ['', ''],
  ]);
  pen.skip();
  pen.sectionTitle('Products Sold');
  pen.headerRow(['#', 'Product', 'Revenue (IQD)', 'Qty Sold', 'Unit Price', 'Pharmacies']);
  const sold = largestFirst(detail.products, (each) => each.revenue);
  // A quantity of 0 is itself the unit price, so nothing is divided by 0; 1000 for 3 pieces gives
  // 333.
  pen.dataRows(
    sold.map((each, at) => [
      at + 1,
      each.name,
      each.revenue,
      each.quantity,
      each.quantity && Math.round(each.revenue / each.quantity),
      each.pharmacyCount,
    ]),
    'DF',
  );
  // Without products the table ends at its header, with no total of 0.
  if (sold.length > 0)
    pen.totalRow(['', 'Total', sumOf(sold, (each) => each.revenue), sumOf(sold, (each) => each.quantity)]);
  pen.skip();
  pharmacyBreakdown(pen, detail);
}

/** All top delegates on the first sheet, also those who could not be read; then a sheet for each who could. */
export const generateVendaroExcel =
  (
    { period, totalRevenue, topDelegates }: LegacySalesSummary,
    { brand, excludeCancelled }: ChannelScope,
    entries: readonly DelegateEntry[],
  ): BuildWorkbook =>
  (addSheet) => {
    const scope = `${brand ?? 'All brands'}, ${excludeCancelled ? 'without' : 'with'} cancelled orders`;
    const first = penOf(addSheet('Summary'));
    heading(first, 'Vendaro', scope, period);
    first.headerRow(['#', 'Delegate', 'Revenue (IQD)']);
    first.dataRows(
      topDelegates.map(({ name, revenue }, at) => [at + 1, name, revenue]),
      'D',
    );
    // The total comes from the summary and may exceed the sum of the rows above, which are only
    // the top delegates.
    first.totalRow(['', 'Channel total', totalRevenue]);
    entries.forEach(({ name, detail }, at) => {
      // The number is the place among `entries`, so it closes up where a delegate is missing.
      // Standing in front, it also keeps two delegates with the same name apart, even after the
      // name is cut.
      const sheet = addSheet(safeSheetName(`${at + 1}. ${name}`));
      // The tabs grow paler with the place; from the ninth on they share the last colour.
      sheet.properties.tabColor = { argb: `FF${TAB_COLORS[at] ?? TAB_COLORS.at(-1)}` };
      const pen = penOf(sheet);
      heading(pen, name, `Rank #${at + 1}`, scope, period);
      delegateSheet(pen, detail, totalRevenue);
    });
  };

/** `shareWorkbook` keeps it inside the folder of papers, whatever the brand is called. */
export const buildFilename = (period: string, brand: string | null): string =>
  `vendaro_report_${period.replaceAll('-', '') || 'all'}_${brand?.replace(/\s+/g, '_') || 'All'}.xlsx`;

export async function exportVendaroExcel(summary: LegacySalesSummary, chosen: ChannelScope): Promise<void> {
  // The summary's own month replaces the chosen one, so the details belong to the same month as
  // the ranking they are listed under.
  const scope = { ...chosen, period: summary.period };
  const name = buildFilename(summary.period, scope.brand);
  // All details are awaited before the build function is made, so building needs no network.
  const build = generateVendaroExcel(summary, scope, await fetchDelegateDetails(summary.topDelegates, scope));
  // Only 'unavailable' is turned into an error for the caller; any other outcome ends quietly.
  if ((await shareWorkbook(name, build, name)) === 'unavailable') throw new Error('sharing_unavailable');
}
