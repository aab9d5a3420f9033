import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { files } from '@/platform/files/files';
import { printed, printer } from '@/platform/print/printer.node';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';
import { shared, sharing } from '@/platform/share/sharing.node';

import { safeFileName } from './paperFile';
import { printPdf, removePdf, REPORT_PAGE, sharePdf } from './printPdf';

beforeEach(() => {
  printed.length = 0;
  shared.length = 0;
});
afterEach(() => {
  vi.restoreAllMocks();
  files.remove(PAPERS_FOLDER);
});
const left = () => [...files.list(PAPERS_FOLDER), ...files.list('cache/Print')];

test('the newest paper takes the place of the older one', async () => {
  await printPdf('one', 'report.pdf');
  const file = await printPdf('two', 'report.pdf');
  expect(new TextDecoder().decode(files.read(file))).toContain('two');
  expect(left()).toEqual(['report.pdf']);
  expect(printed.at(-1)?.page).toBe(REPORT_PAGE);
  removePdf(file);
  removePdf(file);
  removePdf(null);
  expect(left()).toEqual([]);
});

test('a shared paper leaves nothing behind, however it ends', async () => {
  expect(await sharePdf('<p>', 'a/b.pdf', 'Report')).toBe('shared');
  expect(shared).toMatchObject([{ path: `${PAPERS_FOLDER}/a-b.pdf`, mime: 'application/pdf', title: 'Report' }]);
  vi.spyOn(sharing, 'share').mockRejectedValueOnce(new Error('no share sheet'));
  expect(await sharePdf('<p>', 'a.pdf')).toBe('failed');
  vi.spyOn(printer, 'toPdf').mockRejectedValueOnce(new Error('no printer'));
  expect(await sharePdf('<p>', 'a.pdf')).toBe('failed');
  vi.spyOn(files, 'write').mockImplementationOnce(() => {
    throw new Error('no room');
  });
  expect(await sharePdf('<p>', 'a.pdf')).toBe('failed');
  expect(left()).toEqual([]);
});

test.each([
  ['../../etc/passwd', 'etc-passwd'],
  ['كشف 12/5.xlsx', 'كشف 12-5.xlsx'],
  ['a\u0000b\n.xlsx', 'a-b-.xlsx'],
  ['\u202Efdp.exe', 'fdp.exe'],
  ['Plan [2]^.pdf', 'Plan -2-.pdf'],
  [' .. ', 'export.xlsx'],
  [null, 'export.xlsx'],
  [`${'ن'.repeat(300)}.xlsx`, `${'ن'.repeat(115)}.xlsx`],
])('a file named %j', (name, safe) => expect(safeFileName(name, 'export.xlsx')).toBe(safe));
