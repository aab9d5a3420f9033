import type { Database } from '@/platform/db/port';

// A precise search finds few words in the index, and then has to look inside every name. In SQL that means decrypting
// the whole table; over the names in memory it takes a tenth of the time, and 5 MB for 50,000 clients.

const ROWS_A_SHEET = 4000;

/** Long texts with one line for each client: its folded name, a tab and its rowid. */
export type Sheets = readonly string[];

/** Reads a sheet at a time, with a pause before each. Null when `pause` says that it is no longer wanted. */
export async function readSheets(db: Database, pause: () => Promise<boolean>): Promise<Sheets | null> {
  const sheets: string[] = [];
  for (let after = 0; await pause();) {
    const sheet = db.first<{ lines: string | null; last: number }>(
      `SELECT group_concat(fold || char(9) || n, char(10)) AS lines, max(n) AS last
       FROM (SELECT rowid AS n, fold FROM client_dir WHERE rowid > ? ORDER BY rowid LIMIT ${ROWS_A_SHEET})`,
      [after],
    );
    if (!sheet?.lines) return sheets;
    sheets.push(`\n${sheet.lines}\n`);
    after = sheet.last;
  }
  return null;
}

/** The rowids of the first `most` rows whose fold holds every word. */
export function scanSheets(sheets: Sheets, words: readonly string[], most: number): number[] {
  const longest = words.reduce((a, b) => (b.length > a.length ? b : a));
  const holdsAll = (fold: string) => words.every((word) => fold.includes(word));
  const found: number[] = [];
  for (const sheet of sheets) {
    for (let at = sheet.indexOf(longest); at >= 0;) {
      const [start, end] = [sheet.lastIndexOf('\n', at) + 1, sheet.indexOf('\n', at)];
      const tab = sheet.lastIndexOf('\t', end);
      if (holdsAll(sheet.slice(start, tab))) found.push(Number(sheet.slice(tab + 1, end)));
      if (found.length === most) return found;
      at = sheet.indexOf(longest, end);
    }
  }
  return found;
}
