import { expect, test } from 'vitest';

import { bluetooth } from '@/platform/bluetooth/bluetooth.node';
import { scalePixels } from '@/platform/capture/scalePixels';

import { toBitmap } from './monoBitmap';
import { chunks, receiptJob } from './receiptJob';
import { parsePrinter } from './savedPrinter';
import { errorKey, sendToPrinter } from './transport';

const grey = (level: number, alpha = 255) => [level, level, level, alpha];

test('a dot is black below 170, and white rows at the bottom go', () => {
  const row = [grey(169), grey(170), grey(0, 0), grey(0, 128)].flat();
  expect(toBitmap([...row, ...Array<number>(16).fill(255)], 4, 2)).toMatchObject({
    height: 1,
    bits: new Uint8Array([0b1001_0000]),
  });
  const rgba = new Uint8Array([grey(0), grey(200), grey(0), grey(200)].flat());
  expect([...scalePixels({ rgba, width: 2, height: 2 }, 1).rgba]).toEqual(grey(100));
});

test('both picture modes, with a cut on wide paper only', () => {
  const bitmap = { width: 8, height: 2, bytesPerRow: 1, bits: new Uint8Array([0x80, 0x81]) };
  const hex = (paper: 58 | 80, mode: 'raster' | 'column') =>
    Array.from(receiptJob(bitmap, { paper, mode }), (byte) => byte.toString(16).padStart(2, '0')).join('');
  expect(hex(80, 'raster')).toBe(['1b40', '1d76300001000200', '8081', '1b6404', '1d564200'].join(''));
  expect(hex(58, 'column')).toBe(
    ['1b40', '1b3318', '1b2a210800', 'c00000', '000000'.repeat(6), '400000', '0a', '1b32', '1b6404'].join(''),
  );
});

test('a link that is gone is replaced before the first byte, and a broken job is not sent again', async () => {
  const job = new Uint8Array(500).fill(7);
  const send = () =>
    sendToPrinter(
      'pretend-80',
      { service: '18f0', characteristic: 'old', withoutResponse: true },
      (max) => chunks(job, max),
      () => undefined,
    );
  expect((await send()).characteristic).toBe('2af1');
  bluetooth.breakAfter = 1;
  expect(await send().catch(errorKey)).toBe('collect.printer_err_broken');
  expect(bluetooth.jobs.splice(0).map(({ length }) => length)).toEqual([500, 180]);
});

test('a printer that the phone has lost is found again, and a second job waits for the first', async () => {
  bluetooth.forgotten = true;
  const jobsBefore: number[] = [];
  const send = () =>
    sendToPrinter(
      'pretend-58',
      null,
      () => [[1], [2]],
      () => jobsBefore.push(bluetooth.jobs.length),
    );
  await Promise.all([send(), send()]);
  expect(jobsBefore).toEqual([0, 0, 1, 1]);
  expect(bluetooth.jobs.splice(0)).toEqual([
    [1, 2],
    [1, 2],
  ]);
});

test('an odd stored printer is read as far as it goes', () => {
  expect(parsePrinter('{"id":"a","name":"P","link":{"service":"s"},"paper":"58","mode":"Column"}')).toEqual({
    id: 'a',
    name: 'P',
    link: null,
    paper: 80,
    mode: 'raster',
  });
  expect([parsePrinter('{'), parsePrinter(undefined), parsePrinter('{"id":"","name":"P"}')]).toEqual([
    null,
    null,
    null,
  ]);
});
