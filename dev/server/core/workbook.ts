export const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

type Cell = string | number | Date | null;

export interface Sheet {
  readonly name: string;
  /** Merged across the columns, above their heads. */
  readonly title?: string;
  readonly columns: readonly { readonly head: string; readonly format?: string; readonly width?: number }[];
  readonly rows: readonly (readonly Cell[])[];
  readonly totals?: readonly Cell[];
  readonly hidden?: boolean;
}

/** A sheet's name has at most 31 signs, none of these, and is not taken yet. */
function nameFor(wanted: string, taken: readonly string[]): string {
  const plain = wanted.replaceAll(/[*?:\\/[\]']/g, ' ').trim();
  const isFree = (name: string) =>
    ![...taken, 'history', ''].some((other) => other.toLowerCase() === name.toLowerCase());
  let name = plain.slice(0, 31);
  for (let n = 2; !isFree(name); n++) name = `${plain.slice(0, 27)} ${n}`;
  return name;
}

/** A workbook as the servers export it; an Arabic one runs from the right. */
export async function writeWorkbook(sheets: readonly Sheet[], language: 'ar' | 'en'): Promise<Buffer> {
  const { default: Excel } = await import('exceljs'); // takes longer to load than the whole server
  const book = new Excel.Workbook();
  for (const { name, title, columns, rows, totals, hidden } of sheets) {
    const taken = book.worksheets.map((each) => each.name);
    const sheet = book.addWorksheet(nameFor(name, taken), {
      state: hidden ? 'hidden' : 'visible',
      views: [{ rightToLeft: language === 'ar', state: 'frozen', ySplit: title ? 2 : 1 }],
    });
    sheet.columns = columns.map(({ format, width = 18 }) => ({ width, style: format ? { numFmt: format } : {} }));
    if (title) {
      sheet.addRow([title]).font = { bold: true, size: 14 };
      if (columns.length > 1) sheet.mergeCells(1, 1, 1, columns.length);
    }
    sheet.addRow(columns.map(({ head }) => head)).font = { bold: true };
    for (const row of rows) sheet.addRow([...row]);
    if (totals) sheet.addRow([...totals]).font = { bold: true };
  }
  return Buffer.from(await book.xlsx.writeBuffer());
}
