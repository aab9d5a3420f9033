import { Workbook } from 'exceljs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';
import { shared, sharing } from '@/platform/share/sharing.node';

import { shareWorkbook } from './shareWorkbook';
import { generateAndShareXlsx, type XlsxSheet } from './xlsx';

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

test('a phone that cannot share says so, and behind the lock no share sheet opens', async () => {
  vi.spyOn(sharing, 'isAvailable').mockResolvedValueOnce(false);
  expect(await generateAndShareXlsx('debts', [debts])).toBe('unavailable');
  useLockStore.setState({ appLocked: true });
  const behindLock = await generateAndShareXlsx('debts', [debts]);
  useLockStore.setState(INITIAL_LOCK);
  expect([behindLock, shared]).toEqual(['unavailable', []]);
});

test('sheets get names that a workbook takes', async () => {
  const long = 'ن'.repeat(40);
  const short = 'x'.repeat(30);
  const names = [
    ['Ali', 'Ali'],
    ['ali', 'ali 2'],
    ["'a:b?'", 'a-b-'],
    [' ', 'Sheet'],
    ['', 'Sheet 2'],
    [long, long.slice(0, 31)],
    [long, `${long.slice(0, 25)} 2`],
    ['History', 'History 2'],
    [`${short}'s`, short],
    [`${short}😀`, `${short.slice(0, 25)} 2`],
  ] as const;
  await shareWorkbook('names', (addSheet) => names.forEach(([name]) => addSheet(name)));
  expect((await reopened()).worksheets.map(({ name }) => name)).toEqual(names.map(([, safe]) => safe));
});

const day = new Date('2026-03-05T00:00:00Z');
const odd = [{ formula: 'A1' }, { text: 'x', hyperlink: 'https://evil.example' }, true, day, Number.NaN, 7];
test.each([
  [
    'a table',
    () =>
      generateAndShareXlsx('odd', [
        { name: 'a', columns: [{ key: 'v', header: 'v' }], rows: odd.map((v) => ({ v }) as never) },
      ]),
  ],
  [
    'a sheet built by hand',
    () => shareWorkbook('odd', (addSheet) => void addSheet('a').addRows(['v', ...odd].map((v) => [v]))),
  ],
])('in %s a cell is a text, a number or a date, never a formula or a link', async (_, share) => {
  await share();
  const [sheet] = (await reopened()).worksheets;
  expect(odd.map((_cell, at) => sheet?.getCell(at + 2, 1).value)).toEqual([
    '{"formula":"A1"}',
    '{"text":"x","hyperlink":"https://evil.example"}',
    'true',
    day,
    null,
    7,
  ]);
});
