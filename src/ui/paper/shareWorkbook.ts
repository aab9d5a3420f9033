import type { Worksheet } from 'exceljs';

import { files } from '@/platform/files/files';
import { sharing } from '@/platform/share/sharing';

import { followSharer } from './followSharer';
import { loadExcel } from './loadExcel';
import { paperFile } from './paperFile';
import { XLSX_MIME, XLSX_UTI } from './shareExcel';

/** Fills a workbook. `addSheet` takes any name. */
export type BuildWorkbook = (addSheet: (name: string) => Worksheet) => void;

const MAX_NAME = 31;
/** Of a name that is taken: a number follows. */
const MAX_REPEATED = 25;
/** Spreadsheet programs keep this one for themselves. */
const RESERVED = 'history';

/** A workbook with a name that is empty, too long, taken, or that holds one of these signs, does not open. */
function createSheetNamer(): (name: string) => string {
  const taken = new Set([RESERVED]);
  // also the first half of an emoji that the cut has left
  const cut = (name: string, length: number) => name.slice(0, length).replace(/['\s\uD800-\uDBFF]+$/, '');
  return (name) => {
    const plain = cut(name.replace(/[/\\?*:[\]\p{Cc}]/gu, '-').replace(/^['\s]+/, ''), MAX_NAME) || 'Sheet';
    let free = plain;
    for (let n = 2; taken.has(free.toLowerCase()); n++) free = `${cut(plain, MAX_REPEATED)} ${n}`;
    taken.add(free.toLowerCase());
    return free;
  };
}

/** The library takes an object for a formula or a link, and a server's answer may hold one where a text was expected. */
export function plainCell(value: unknown): string | number | Date | null {
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? null : value;
  return value === null ? null : (JSON.stringify(value) ?? null);
}

/** Whatever `build` puts into a cell leaves as a text, a number or a date. */
export async function writeWorkbook(build: BuildWorkbook): Promise<Uint8Array> {
  const { Workbook } = await loadExcel();
  const workbook = new Workbook();
  workbook.creator = 'Tarvo';
  workbook.created = new Date();
  const nameOf = createSheetNamer();
  build((name) => workbook.addWorksheet(nameOf(name)));
  for (const sheet of workbook.worksheets) {
    sheet.eachRow((row) =>
      row.eachCell((cell) => {
        const plain = plainCell(cell.value);
        if (plain !== cell.value) cell.value = plain;
      }),
    );
  }
  return new Uint8Array(await workbook.xlsx.writeBuffer());
}

/**
 * Writes a workbook and opens the share sheet on it; "unavailable" on a phone that has none, and when the lock or another
 * employee came first. Throws when the workbook cannot be made.
 */
export async function shareWorkbook(
  name: string,
  build: BuildWorkbook,
  title?: string,
): Promise<'shared' | 'unavailable'> {
  const isThere = followSharer();
  const file = paperFile(name.endsWith('.xlsx') ? name : `${name}.xlsx`);
  files.write(file, await writeWorkbook(build));
  if (!(await sharing.isAvailable()) || !isThere()) return 'unavailable';
  await sharing.share(file, { mime: XLSX_MIME, uti: XLSX_UTI, title });
  return 'shared';
}
