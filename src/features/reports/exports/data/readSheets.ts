import type { Cell, CellValue, Worksheet } from 'exceljs';

import { isRecord, recordOf } from '@/core/feature/parse';
import { loadExcel } from '@/ui/paper/loadExcel';

export const PREVIEW_MAX_ROWS = 500;
export const PREVIEW_MAX_COLS = 30;

/** One sheet as the preview shows it: every row has as many cells as the others, and the first is the head. */
export interface PreviewSheet {
  readonly name: string;
  readonly rows: readonly (readonly string[])[];
  /** The sheet has more than is shown. */
  readonly truncated: boolean;
}

type Format = (pattern: string, value: unknown, options?: object) => string;

/** What a formula came to; any other value is itself. */
const resultOf = (value: CellValue): unknown => (isRecord(value) && 'result' in value ? value['result'] : value);

/** As a spreadsheet program would write it. The reader itself gives 0.4567 for a cell that shows "45.7%". */
function cellText(cell: Cell, format: Format): string {
  try {
    if (cell.isMerged && cell.master !== cell) return '';
    const value = resultOf(cell.value);
    // the reader's dates are in UTC, whatever zone the phone is in
    const isFigure = typeof value === 'number' || value instanceof Date;
    if (isFigure) return format(cell.numFmt || 'General', value, { ignoreTimezone: true });
    // of a formula that failed, the reader gives "[object Object]"
    const text = typeof value === 'string' ? value : (recordOf(value)['error'] ?? cell.text);
    return typeof text === 'string' ? text : '';
  } catch {
    return '';
  }
}

const upTo = (count: number): number[] => Array.from({ length: count }, (_, at) => at + 1);

function sheetOf(sheet: Worksheet, format: Format): PreviewSheet {
  const columns = upTo(Math.min(sheet.columnCount, PREVIEW_MAX_COLS));
  const rows = upTo(Math.min(sheet.rowCount, PREVIEW_MAX_ROWS)).map((n) => {
    const row = sheet.getRow(n);
    return columns.map((column) => cellText(row.getCell(column), format));
  });
  const truncated = sheet.rowCount > PREVIEW_MAX_ROWS || sheet.columnCount > PREVIEW_MAX_COLS;
  return { name: sheet.name, rows, truncated };
}

/** The visible sheets of a workbook. Throws for what is none. */
export async function readXlsxSheets(bytes: Uint8Array): Promise<PreviewSheet[]> {
  const [{ Workbook }, { format }] = await Promise.all([loadExcel(), import('numfmt')]);
  const book = new Workbook();
  // the bytes may be a part of a larger buffer, and the reader takes the whole of what it is given
  await book.xlsx.load(bytes.slice().buffer);
  return book.worksheets.filter(({ state }) => state === 'visible').map((sheet) => sheetOf(sheet, format as Format));
}
