/*
 * Checks the labels of changes, the base a month may be held against, and the workbook when a
 * delegate cannot be read. The last test goes the whole way: fetch, build, write to bytes and load
 * again, so it sees what is in the finished file.
 */
import { expect, test } from 'vitest';

import { loadExcel } from '@/ui/paper/loadExcel';
import { writeWorkbook } from '@/ui/paper/shareWorkbook';

import { fetchDelegateDetails } from '../data/legacyReads';
import { LegacySummarySchema } from '../data/legacySchemas';
import { computeDelta, deltaPctLabel, historyChange } from './computeDelta';
import { generateVendaroExcel } from './vendaroWorkbook';

// From -100 to 50 is a rise of 150, measured against the size of the base: +150.0%.
test.each([
  [110, 100, '+10.0%', 'up'],
  [0, 40, '-100.0%', 'down'],
  [7, 0, 'New', 'up'],
  [null, 40, '—', 'flat'],
  [50, -100, '+150.0%', 'up'],
])('%s against %s is %s', (current, baseline, label, direction) => {
  const delta = computeDelta(current, baseline);
  expect([deltaPctLabel(delta), delta.direction]).toEqual([label, direction]);
});

// Only the base of 4 counts: from 4 to 5 is 25 %.
test('a month is not held against one that brought nothing', () =>
  expect([0, undefined, 4].map((base) => historyChange(5, base))).toEqual([null, null, 25]));

test('a delegate who cannot be read loses the sheet, and the others move up', async () => {
  const scope = { period: '2026-11', brand: null, excludeCancelled: true };
  const summary = LegacySummarySchema.parse({
    totalRevenue: 3000,
    topDelegates: ['A', 'Lost', "B/C'", 'D'].map((name) => ({ name })),
  });
  // Whatever is left out here is filled in by the schema, such as the quantity of 0 that gives the
  // unit price of 0 in F11.
  const detail = { summary: { revenue: 1500 }, products: [{ name: 'free', revenue: 9 }] };
  const entries = await fetchDelegateDetails(summary.topDelegates, scope, (path) =>
    path.includes('Lost') ? Promise.reject(new Error('timeout')) : Promise.resolve(detail),
  );
  const bytes = await writeWorkbook(generateVendaroExcel(summary, scope, entries));
  const { worksheets } = await new (await loadExcel()).Workbook().xlsx.load(bytes.buffer as never);
  // The slash goes in `safeSheetName` and the apostrophe at the end in the writer. D is third
  // since the numbers count only those who were read.
  expect(worksheets.map(({ name }) => name)).toEqual(['Summary', '1. A', '2. BC', '3. D']);
  // These cells pin the row count: heading 2 to 5, tiles 6 and 7, products from 9, total 12,
  // pharmacies 14. 1500 rounds to 2K and is half of 3000.
  expect(['C2', 'C6', 'G6', 'C9', 'F11', 'D12', 'C14'].map((cell) => worksheets[2]?.getCell(cell).value)).toEqual([
    "B/C'",
    'Revenue\n2K IQD',
    '% of Total\n50.0%',
    'Products Sold',
    0,
    9,
    'Pharmacy Breakdown',
  ]);
});
