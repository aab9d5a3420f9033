/*
 * Writes the figures of one or more representatives into an Excel workbook and hands it to the
 * share sheet. tablesOf turns each body into plain tables of cells, buildRepWorkbook chooses which
 * of them become sheets, and fillSheet writes and styles them. Headers and cells are built apart
 * and matched only by position, so a column has to be added or moved in both. Sharing ends with
 * the removal of the local copy, whether it worked or not.
 */
import type { Worksheet } from 'exceljs';

import { quietly } from '@/core/async/quietly';
import { stripIsolates } from '@/core/format/bidi';
import { cut } from '@/core/format/cut';
import type { Money } from '@/core/format/money';
import { type BilingualName, pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';
import { files } from '@/platform/files/files';
import { paperFile } from '@/ui/paper/paperFile';
import { type BuildWorkbook, shareWorkbook } from '@/ui/paper/shareWorkbook';

import { largestFirst } from '../../sums';
import { iqdOf } from '../../targetsV2';
import type { RepBiBody } from '../data/channelSchemas';
import { areaName } from './repDetailRows';
import { REP_TABS, type RepTab } from './repSummaryVMs';

type Word = KeyAfter<'sales.mrd_x_'>;
type Cell = string | number | null | undefined;
type Table = readonly (readonly Cell[])[];

interface WorkbookOptions {
  /** Dinars are on the screen. */
  readonly money: boolean;
  readonly period: string;
}

/**
 * Three characters short of Excel's limit of 31, which leaves room for a suffix.
 */
const MAX_SHEET_NAME = 28;

/** The writer makes it unique, and mends what spreadsheet programs refuse beyond this. */
export const sheetName = (name: string): string =>
  cut(
    stripIsolates(name)
      .replace(/[[\]:*?/\\]/g, ' ')
      .trim(),
    MAX_SHEET_NAME,
  ) || 'Sheet';

function fillSheet(sheet: Worksheet, table: Table): void {
  // Numbers stay numbers so that a spreadsheet can calculate with them. Empty cells become empty
  // text, and other text loses its invisible direction marks.
  const rows = table.map((row) => row.map((cell) => (typeof cell === 'number' ? cell : stripIsolates(cell ?? ''))));
  sheet.views = [{ rightToLeft: true, state: 'frozen', ySplit: 1 }];
  sheet.addRows(rows);
  // The first row decides how many columns are styled. That is why the summary table opens with
  // two empty cells.
  rows[0]?.forEach((_, at) => {
    const longest = rows.reduce((most, row) => Math.max(most, String(row[at] ?? '').length), 0);
    // Two characters of margin, held between 10 and 48: a longest text of 4 gives 10, 30 gives 32
    // and 60 gives 48.
    sheet.getColumn(at + 1).width = Math.min(48, Math.max(10, longest + 2));
    const cell = sheet.getCell(1, at + 1);
    cell.font = { name: 'Calibri', size: 11, bold: true, color: { argb: 'FFFFFFFF' } };
    cell.fill = { type: 'pattern', pattern: 'solid', fgColor: { argb: 'FF17181B' } };
  });
}

const COUNTS = ['pieces', 'orders', 'pharmacies', 'products'] as const;

function tablesOf(ctx: ViewContext, rep: RepBiBody, { money, period }: WorkbookOptions) {
  const { summary } = rep;
  // Settled for each representative alone, so in one workbook some may have money columns and
  // others not.
  const hasMoney = money && iqdOf(summary?.net) !== null;
  const word = (key: Word) => ctx.t(`sales.mrd_x_${key}`);
  const named = (name: BilingualName | null, key: string | null) => pick(name, ctx.lang) || key;
  // Headers and amounts both pass through here, so they appear or vanish together and the columns
  // stay in line.
  const ifMoney = <Item>(...cells: Item[]) => (hasMoney ? cells : []);
  const dinars = (...amounts: (Money | null | undefined)[]) => ifMoney(...amounts.map(iqdOf));
  const head = (words: readonly Word[], inMoney: readonly Word[] = ['value']) =>
    [...words, ...ifMoney(...inMoney)].map(word);
  // The figures are paired with `labels` below by index: the four counts, cancelled, then net and
  // average order. A change to one list must be made in the other.
  const [title, figures] = [
    named(rep.name, rep.employee_id) ?? '',
    [
      ...COUNTS.map((key) => summary?.[key]),
      summary?.cancelled_orders,
      ...dinars(summary?.net, summary?.average_order),
    ],
  ];
  const labels = head([...COUNTS, 'cancelled'], ['value', 'avg_order']);
  // Tables are functions, so only the sheets that are added get built.
  const sheets: Record<RepTab, () => Table> = {
    summary: () => [
      ['', ''],
      [word('rep'), title],
      [word('period'), period],
      ...labels.map((label, at) => [label, figures[at]]),
    ],
    // A row for the pharmacy is followed by one for each of its products, with empty cells to keep
    // the columns in place. The pieces column holds both the pharmacy's total and its products, so
    // a sum over it counts them twice.
    pharmacies: () => [
      head(['pharmacy', 'area', 'product', 'pieces', 'orders', 'products', 'last_order', 'new', 'prior_pieces']),
      ...rep.pharmacies.flatMap((each) => [
        [
          named(each.name, each.pharmacy_key),
          areaName(ctx, rep, each.region),
          '',
          each.pieces,
          each.orders,
          each.products,
          each.last_order_date,
          each.is_new ? word('new') : '',
          each.prior_pieces,
          ...dinars(each.net),
        ],
        ...each.items.map(({ name, sku_code, pieces, net }) => [
          '',
          '',
          named(name, sku_code),
          pieces,
          '',
          '',
          '',
          '',
          '',
          ...dinars(net),
        ]),
      ]),
    ],
    products: () => [
      head(['product', 'pieces', 'pharmacies', 'prior_pieces', 'target']),
      ...rep.skus.map((sku) => [
        named(sku.name, sku.sku_code),
        sku.pieces,
        sku.pharmacies,
        sku.prior_pieces,
        sku.target_pieces,
        ...dinars(sku.net ?? sku.value),
      ]),
    ],
    areas: () => [
      head(['area', 'pieces', 'orders', 'pharmacies']),
      ...rep.regions.map(({ name, key, pieces, orders, pharmacies, net }) => [
        named(name, key),
        pieces,
        orders,
        pharmacies,
        ...dinars(net),
      ]),
    ],
    // One row for each item, with the order's data repeated; an order without items leaves no row.
    // An item is marked cancelled when either it or its whole order was missed.
    orders: () => [
      [word('date'), '#', ...head(['pharmacy', 'area', 'status', 'product', 'pieces'], ['unit_price', 'value'])],
      ...rep.orders.flatMap((order) =>
        order.items.map((item) => [
          order.date,
          order.order_id,
          named(order.pharmacy, null),
          areaName(ctx, rep, order.region),
          order.status === 'missed' || item.missed ? word('cancelled') : '',
          named(item.name, item.sku_code),
          item.pieces,
          ...dinars(item.unit_price, item.net),
        ]),
      ),
    ],
  };
  return { title, labels: [word('rep'), ...labels], figures, sheets };
}

/** Five sheets of one representative; of several, a list and each one's pharmacies. */
export const buildRepWorkbook =
  (ctx: ViewContext, reps: readonly RepBiBody[], options: WorkbookOptions): BuildWorkbook =>
  (addSheet) => {
    const all = reps.map((rep) => tablesOf(ctx, rep, options));
    const add = (name: string, table: Table) => fillSheet(addSheet(sheetName(name)), table);
    // Headers come from the representative with the most columns: 8 with money, 6 without. The
    // money columns stand last, so shorter rows still line up under them.
    const [widest] = largestFirst(all, ({ labels }) => labels.length);
    if (!widest) return;
    if (all.length === 1) return REP_TABS.forEach((tab) => add(ctx.t(`sales.mrd_tab_${tab}`), widest.sheets[tab]()));
    add(ctx.t('sales.mrd_x_reps'), [widest.labels, ...all.map(({ title, figures }) => [title, ...figures])]);
    for (const { title, sheets } of all) add(title, sheets.pharmacies());
  };

export async function shareRepExcel(
  ctx: ViewContext,
  reps: readonly RepBiBody[],
  options: WorkbookOptions,
): Promise<'shared' | 'failed'> {
  if (reps.length === 0) return 'failed';
  const who = reps.length > 1 ? 'reps' : pick(reps[0]?.name, ctx.lang) || 'rep';
  // A run of characters that file names can't hold, direction marks or spaces becomes one space: a
  // period of 1/2 ends up as 1 2.
  const name = `Vendaro ${who} ${options.period}`.replace(/[\\/:*?"<>|\u2066-\u2069\s]+/g, ' ').trim();
  // A rejection is turned into a value here, so the removal below also runs after a failure.
  const outcome = await shareWorkbook(name, buildRepWorkbook(ctx, reps, options)).catch(() => 'failed');
  // the share sheet has its own copy
  await quietly(() => files.remove(paperFile(`${name}.xlsx`)));
  return outcome === 'shared' ? 'shared' : 'failed';
}
