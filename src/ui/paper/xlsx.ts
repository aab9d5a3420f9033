import type { Worksheet } from 'exceljs';

import { files } from '@/platform/files/files';
import { sharing } from '@/platform/share/sharing';

import { loadExcel } from './loadExcel';
import { paperFile } from './paperFile';
import { XLSX_MIME } from './shareExcel';

export interface XlsxColumn {
  readonly header: string;
  /** The field of each row that stands in this column. */
  readonly key: string;
  /** In letters. */
  readonly width?: number;
  /** Such as "#,##0". */
  readonly numFmt?: string;
}

/** Numbers stay numbers in the workbook, and texts stay texts, whatever they begin with. */
export type XlsxRow = Readonly<Record<string, string | number | null | undefined>>;

export interface XlsxSheet {
  readonly name: string;
  readonly columns: readonly XlsxColumn[];
  readonly rows: readonly XlsxRow[];
  readonly rtl?: boolean;
  /** The last row holds the totals. */
  readonly boldLastRow?: boolean;
}

const MAX_NAME = 31;
/** The library's own; a font without a name would be replaced by any other. */
const FONT = { name: 'Calibri', size: 11, bold: true } as const;

/** A workbook with a name that is empty, too long, taken, or that holds one of these signs, does not open. */
export function sheetNames(names: readonly string[]): string[] {
  const taken = new Set<string>();
  return names.map((name) => {
    const plain = name.replace(/[/\\?*:[\]]/g, '-').replace(/^['\s]+|['\s]+$/g, '') || 'Sheet';
    let free = plain.slice(0, MAX_NAME);
    for (let n = 2; taken.has(free.toLowerCase()); n++) free = `${plain.slice(0, MAX_NAME - 4)} ${n}`;
    taken.add(free.toLowerCase());
    return free;
  });
}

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
  sheet.addRows([...rows]);
  const head = sheet.getRow(1);
  head.font = { ...FONT, color: { argb: 'FFFFFFFF' } };
  head.fill = { type: 'pattern', pattern: 'solid', fgColor: { argb: 'FFE11D2B' } };
  if (rtl) setUpArabic(sheet);
  if (boldLastRow && rows.length > 0) sheet.getRow(rows.length + 1).font = FONT;
}

export async function writeXlsx(sheets: readonly XlsxSheet[]): Promise<Uint8Array> {
  const { Workbook } = await loadExcel();
  const workbook = new Workbook();
  workbook.creator = 'Tarvo';
  workbook.created = new Date();
  const names = sheetNames(sheets.map(({ name }) => name));
  for (const [index, sheet] of sheets.entries()) fill(workbook.addWorksheet(names[index]), sheet);
  return new Uint8Array(await workbook.xlsx.writeBuffer());
}

/**
 * Writes a workbook and opens the share sheet on it; "unavailable" on a phone that has none. Throws when the workbook cannot
 * be made.
 */
export async function generateAndShareXlsx(
  fileName: string,
  sheets: readonly XlsxSheet[],
): Promise<'shared' | 'unavailable'> {
  const file = paperFile(fileName.endsWith('.xlsx') ? fileName : `${fileName}.xlsx`);
  files.write(file, await writeXlsx(sheets));
  if (!(await sharing.isAvailable())) return 'unavailable';
  await sharing.share(file, { mime: XLSX_MIME, title: 'Share report' });
  return 'shared';
}
