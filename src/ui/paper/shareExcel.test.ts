import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { BffError } from '@/core/net/BffError';
import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';
import { shared } from '@/platform/share/sharing.node';

import { createShareExcel, parseExportFile, XLSX_MIME, XLSX_UTI } from './shareExcel';

beforeEach(() => void (shared.length = 0));
afterEach(() => files.remove(PAPERS_FOLDER));

const options = { fallbackName: 'export.xlsx', dialogTitle: 'Export' };
const share = (fetchExport: () => Promise<unknown>, online = true) =>
  createShareExcel({ isOnline: () => online, fetchExport })('/field/export', options);

test('a workbook of the server is shared under its own name and deleted again', async () => {
  expect(await share(async () => ({ filename: 'visits.xlsx', base64: 'UEsD\r\nBA==' }))).toBe('shared');
  expect(shared).toEqual([
    {
      path: `${PAPERS_FOLDER}/visits.xlsx`,
      mime: XLSX_MIME,
      uti: XLSX_UTI,
      title: 'Export',
      bytes: new Uint8Array([0x50, 0x4b, 3, 4]),
    },
  ]);
  expect(files.list(PAPERS_FOLDER)).toEqual([]);
});

test('a workbook that comes late opens nothing above the lock', async () => {
  const late = share(async () => {
    useLockStore.setState({ ...INITIAL_LOCK, appLocked: true });
    return { base64: 'AAAA' };
  });
  expect(await late.finally(() => useLockStore.setState(INITIAL_LOCK))).toBe('failed');
  expect([shared, files.list(PAPERS_FOLDER)]).toEqual([[], []]);
});

test('offline is told from failed', async () => {
  const request = vi.fn(async () => ({ base64: 'AAAA' }));
  expect(await share(request, false)).toBe('offline');
  expect(request).not.toHaveBeenCalled();
  const refused = (kind: BffError['kind']) => share(() => Promise.reject(new BffError({ code: kind, kind })));
  expect(await Promise.all([refused('network'), refused('timeout'), refused('http')])).toEqual([
    'offline',
    'failed',
    'failed',
  ]);
  expect(await share(async () => ({ base64: '<html>' }))).toBe('failed');
  expect(shared).toEqual([]);
});

test.each([
  [{ base64: 'AAAA' }, { filename: 'x.xlsx', mime: XLSX_MIME, base64: 'AAAA' }],
  [
    { base64: 'AAAA', mime: 'a/b', filename: '..' },
    { filename: 'x.xlsx', mime: 'a/b', base64: 'AAAA' },
  ],
  [{ base64: '' }, null],
  [{ filename: 'a' }, null],
  [['AAAA'], null],
  [null, null],
])('the server sent %j', (body, file) => expect(parseExportFile(body, 'x.xlsx')).toEqual(file));
