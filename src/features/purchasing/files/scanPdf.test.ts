/*
 * Checks the hand-written PDF against its own offset table, and how the scanner's raw answers are
 * turned into outcomes.
 */
import { expect, test } from 'vitest';

import { scanNative } from '@/platform/scanner/scanNative';

import { buildScanPdf } from './scanPdf';

/** A start mark, a segment to step over, and the frame header. */
const jpeg = (width: number, height: number) =>
  Uint8Array.of(
    0xff,
    0xd8,
    0xff,
    0xc4,
    0,
    3,
    9,
    0xff,
    0xc0,
    0,
    8,
    8,
    height >> 8,
    height,
    width >> 8,
    width,
    3,
    0xff,
    0xd9,
  );

// Each picture is scaled by the smaller of 595 / width and 842 / height. For 3000 by 4000 that is
// 595 / 3000, which gives 595 by 793.333; the 100 by 100 one is enlarged to 595 by 595.
test('each page has the shape of its picture, and the table points at every object', () => {
  // One character for each byte, so the byte offsets in the table work as string positions.
  const pdf = Array.from(buildScanPdf([jpeg(3000, 4000), jpeg(1190, 842), jpeg(100, 100)]), (byte) =>
    String.fromCharCode(byte),
  ).join('');
  expect([...pdf.matchAll(/MediaBox\[0 0 (.*?)\]/g)].map(([, size]) => size)).toEqual([
    '595 793.333',
    '595 421',
    '595 595',
  ]);
  const table = pdf.slice(Number(/startxref\n(\d+)/.exec(pdf)?.[1]));
  const numbers = [...table.matchAll(/(\d{10}) 00000 n/g)].map(([, at]) => Number.parseInt(pdf.slice(Number(at)), 10));
  // Two shared objects and three for each of three pages make eleven. Each offset must land on the
  // number that opens its object.
  expect(numbers).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]);
  expect(() => buildScanPdf([new Uint8Array(40)])).toThrow('no JPEG');
});

test.each([
  [{ scannedImages: ['/a.jpg', '', 7, 'content://b'] }, { kind: 'pages', uris: ['file:///a.jpg', 'content://b'] }],
  [{ status: 'cancel', scannedImages: ['/a.jpg'] }, { kind: 'cancelled' }],
  [null, { kind: 'unavailable' }],
])('the scanner answers %j', async (answer, outcome) => {
  // A null answer stands for a scan that rejects.
  const scan = async () => answer ?? Promise.reject(new Error('no services'));
  expect(await scanNative({ getModule: () => ({ scan }), requestCamera: async () => true })).toEqual(outcome);
});
