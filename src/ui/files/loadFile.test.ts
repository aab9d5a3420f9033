import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';

import { LOAD_MS, loadFile } from './loadFile';
import { pdfShareName } from './pdfShareName';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  files.remove(PAPERS_FOLDER);
});

const load = (bytes: number[]) =>
  loadFile('../a b/7', {
    loadUrl: async () => 'https://files/1',
    fetchBytes: async () => ({ bytes: new Uint8Array(bytes) }),
  });

test.each([
  ['a PDF', [0x25, 0x50, 0x44, 0x46, 0x2d], { kind: 'pdf' }],
  ['no more than its first letters', [0x25, 0x50, 0x44, 0x46], { kind: 'image' }],
  ['a workbook', [0x50, 0x4b, 3, 4, 0], { kind: 'excel', ext: 'xlsx' }],
  ['an old workbook', [0xd0, 0xcf, 0x11, 0xe0, 0, 0, 0, 0, 0], { kind: 'excel', ext: 'xls' }],
  ['the start of one', [0xd0, 0xcf, 0x11, 0xe0, 0, 0, 0, 0], { kind: 'image' }],
  ['a photo', [0xff, 0xd8, 0xff], { kind: 'image' }],
])('its content tells what a file is: %s', async (_, bytes, file) => expect(await load(bytes)).toMatchObject(file));

test('an id makes no path', async () => {
  await load([1]);
  expect(files.list(PAPERS_FOLDER)).toEqual([`attachment-ab7-${Date.now()}`]);
});

test('no address, a refusal and a line that has died all end the same way', async () => {
  const failed = { kind: 'failed' };
  expect(await loadFile('7', { loadUrl: async () => null })).toEqual(failed);
  expect(await loadFile('7', { loadUrl: () => Promise.reject(new Error('offline')) })).toEqual(failed);
  const dead = loadFile('7', { loadUrl: () => new Promise(() => undefined) });
  await vi.advanceTimersByTimeAsync(LOAD_MS);
  expect(await dead).toEqual(failed);
});

test.each([
  ['Report.PDF', 'Report.pdf'],
  ['a/b:\n"c"', 'a b c.pdf'],
  ['///', 'file-7.pdf'],
  [null, 'file-7.pdf'],
  ['x'.repeat(90), `${'x'.repeat(80)}.pdf`],
])('a PDF titled %j is shared as %j', (title, name) => expect(pdfShareName(title, '7')).toBe(name));
