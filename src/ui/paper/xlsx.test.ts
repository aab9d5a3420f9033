import { Workbook } from 'exceljs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';
import { shared, sharing } from '@/platform/share/sharing.node';

import { generateAndShareXlsx, sheetNames, type XlsxSheet } from './xlsx';

beforeEach(() => void (shared.length = 0));
afterEach(() => {
  vi.restoreAllMocks();
  files.remove(PAPERS_FOLDER);
});

const debts: XlsxSheet = {
  name: 'الديون / آذار',
  rtl: true,
  boldLastRow: true,
  columns: [
    { key: 'name', header: 'الزبون', width: 30 },
    { key: 'open', header: 'المبلغ', numFmt: '#,##0' },
  ],
  rows: [
    { name: '=1+1', open: 1_250_000 },
    { name: '<img onerror=x> & "co"', open: null },
    { name: 'المجموع', open: 1_250_000 },
  ],
};

async function reopened(): Promise<Workbook> {
  const workbook = new Workbook();
  const { buffer } = shared.at(-1)?.bytes ?? new Uint8Array();
  await workbook.xlsx.load(buffer as ArrayBuffer);
  return workbook;
}

test('an Arabic sheet opens as it was meant', async () => {
  expect(await generateAndShareXlsx('debts', [debts])).toBe('shared');
  expect(shared[0]).toMatchObject({ path: 'cache/papers/debts.xlsx', title: 'Share report' });
  const workbook = await reopened();
  const [sheet] = workbook.worksheets;
  expect([workbook.creator, sheet?.name]).toEqual(['Tarvo', 'الديون - آذار']);
  expect(sheet?.views).toMatchObject([{ rightToLeft: true, state: 'frozen', ySplit: 1 }]);
  expect(sheet?.pageSetup).toMatchObject({ paperSize: 9, orientation: 'portrait', fitToWidth: 1, fitToHeight: 0 });
  const rows = sheet?.getSheetValues().slice(1) as unknown[][];
  expect(rows.map((row) => row.slice(1))).toEqual([
    ['الزبون', 'المبلغ'],
    ['=1+1', 1_250_000],
    ['<img onerror=x> & "co"'],
    ['المجموع', 1_250_000],
  ]);
  const total = sheet?.getCell('B4');
  expect([total?.font.bold, total?.numFmt, sheet?.getCell('B2').font?.bold]).toEqual([true, '#,##0', undefined]);
  expect(sheet?.getCell('A1')).toMatchObject({
    font: { bold: true, color: { argb: 'FFFFFFFF' } },
    fill: { fgColor: { argb: 'FFE11D2B' } },
  });
});

test('an English sheet is plain, and one without rows has its head', async () => {
  await generateAndShareXlsx('visits.xlsx', [
    { ...debts, rtl: false },
    { ...debts, rows: [] },
  ]);
  expect(shared[0]?.path).toBe('cache/papers/visits.xlsx');
  const [english, empty] = (await reopened()).worksheets;
  expect(english?.views ?? []).toEqual([]);
  expect(english?.pageSetup.fitToPage).toBeFalsy();
  expect([empty?.rowCount, empty?.getCell('A1').font.bold]).toEqual([1, true]);
});

test('a phone that cannot share says so', async () => {
  vi.spyOn(sharing, 'isAvailable').mockResolvedValue(false);
  expect(await generateAndShareXlsx('debts', [debts])).toBe('unavailable');
  expect(shared).toEqual([]);
});

test('sheets get names that a workbook takes', () => {
  const long = 'ن'.repeat(40);
  const names = sheetNames(['Ali', 'ali', "'a:b?'", ' ', '', long, long]);
  expect(names).toEqual(['Ali', 'ali 2', 'a-b-', 'Sheet', 'Sheet 2', long.slice(0, 31), `${long.slice(0, 27)} 2`]);
});
