/*
 * Writes workbooks of 500 and 20,000 rows in memory and looks at their HTML previews in two ways.
 * The first pair compares the size of the two pages; the second compares loading the large
 * workbook alone with reading it and making its page.
 */
import { readXlsxSheets } from '@/features/reports/exports/data/readSheets';
import { previewHtml } from '@/features/reports/exports/model/previewHtml';
import { loadExcel } from '@/ui/paper/loadExcel';
import { writeWorkbook } from '@/ui/paper/shareWorkbook';

import { type Figure, median, pair } from '../measure';

const workbookOf = (rows: number) =>
  writeWorkbook((addSheet) => {
    const sheet = addSheet('Sales');
    for (let n = 0; n < rows; n++) {
      // The factor scatters the numbers below 90,000: row 1 holds 7919 to 7927.
      sheet.addRow([`صيدلية ${n % 600}`, ...Array.from({ length: 9 }, (_, at) => (n * 7919 + at) % 90_000)]);
    }
  });

async function timeOfAll(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** Looking into a large file costs little more than reading it, and the page that it makes is no larger. */
export async function figures(): Promise<Figure[]> {
  const { Workbook } = await loadExcel();
  const [small, large] = [await workbookOf(500), await workbookOf(20_000)];
  const pageOf = async (bytes: Uint8Array) => previewHtml(await readXlsxSheets(bytes), 'ar', 'note');
  // Counts two bytes for each UTF-16 unit of the string, so 524,288 of them make 1 MB.
  const sizes = [(await pageOf(small)).length, (await pageOf(large)).length].map((letters) => (2 * letters) / 2 ** 20);
  const [loads, pages]: [number[], number[]] = [[], []];
  // Both are timed in each round, so that a slow spell of the machine touches both medians.
  for (let round = 0; round < 5; round++) {
    loads.push(await timeOfAll(() => new Workbook().xlsx.load(large.slice().buffer)));
    pages.push(await timeOfAll(() => pageOf(large)));
  }
  return [
    ...pair('MB', ['preview of 500 rows', 'preview of 20,000 rows'], sizes),
    ...pair('ms', ['read 20,000 rows', 'read and preview 20,000 rows'], [median(loads), median(pages)]),
  ];
}
