import type { Worksheet } from 'exceljs';

import { type BuildWorkbook, plainCell, shareWorkbook } from './shareWorkbook';

export interface XlsxColumn {
  readonly header: string;
  /** The field of each row that stands in this column. */
  readonly key: string;
  /** In letters. */
  readonly width?: number;
  /** Such as "#,##0". */
  readonly numFmt?: string;
}

/** Numbers and dates stay such in the workbook, and texts stay texts, whatever they begin with. */
export type XlsxRow = Readonly<Record<string, string | number | Date | null | undefined>>;

export interface XlsxSheet {
  readonly name: string;
  readonly columns: readonly XlsxColumn[];
  readonly rows: readonly XlsxRow[];
  readonly rtl?: boolean;
  /** The last row holds the totals. */
  readonly boldLastRow?: boolean;
}

/** The library's own; a font without a name would be replaced by any other. */
const FONT = { name: 'Calibri', size: 11, bold: true } as const;

/** For print, an Arabic sheet goes on pages of A4, as many as it needs. */
function setUpArabic(sheet: Worksheet): void {
  sheet.views = [{ rightToLeft: true, state: 'frozen', ySplit: 1 }];
  Object.assign(sheet.pageSetup, {
    paperSize: 9,
    orientation: 'portrait',
    fitToPage: true,
    fitToWidth: 1,
    fitToHeight: 0,
  });
}

function fill(sheet: Worksheet, { columns, rows, rtl, boldLastRow }: XlsxSheet): void {
  sheet.columns = columns.map(({ header, key, width = 16, numFmt }) => ({
    header,
    key,
    width,
    ...(numFmt ? { style: { numFmt } } : {}),
  }));
  sheet.addRows(rows.map((row) => columns.map(({ key }) => plainCell(row[key]))));
  const head = sheet.getRow(1);
  head.font = { ...FONT, color: { argb: 'FFFFFFFF' } };
  head.fill = { type: 'pattern', pattern: 'solid', fgColor: { argb: 'FFE11D2B' } };
  if (rtl) setUpArabic(sheet);
  if (boldLastRow && rows.length > 0) sheet.getRow(rows.length + 1).font = FONT;
}

export const tables =
  (sheets: readonly XlsxSheet[]): BuildWorkbook =>
  (addSheet) => {
    for (const sheet of sheets) fill(addSheet(sheet.name), sheet);
  };

/** A workbook of plain tables, each under a red head. */
export const generateAndShareXlsx = (fileName: string, sheets: readonly XlsxSheet[]) =>
  shareWorkbook(fileName, tables(sheets), 'Share report');
