import { expect, test } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import type { PackagedFile } from '@/platform/packaged/port';

import { createPdfFonts } from './pdfFonts';

test('papers share one read; a font that is missing is tried again with the next', async () => {
  const reads: PackagedFile[] = [];
  let broken = true;
  const pdfFonts = createPdfFonts(async (file) => {
    reads.push(file);
    if (broken && file === 'arabic-bold.ttf') throw new Error('unreadable');
    return 'AAAA';
  }, createFakeClock());

  const [first, second] = await Promise.all([pdfFonts('ar'), pdfFonts('ar')]);
  expect(reads).toEqual(['arabic-regular.ttf', 'arabic-bold.ttf']);
  expect(first).toEqual([{ family: 'TarvoPlexArabic', weight: 400, base64: 'AAAA' }]);
  expect(second).toBe(first);

  broken = false;
  expect(await pdfFonts('ar')).toHaveLength(2);
  await pdfFonts('ar');
  expect(reads).toHaveLength(4);
});

test('a slow read holds up no paper, and serves a later one', async () => {
  const clock = createFakeClock();
  let arrive: (base64: string) => void = () => undefined;
  const file = new Promise<string>((resolve) => {
    arrive = resolve;
  });
  const pdfFonts = createPdfFonts(() => file, clock);
  const early = pdfFonts('en');
  await clock.advance(4000);
  expect(await early).toEqual([]);
  arrive('AAAA');
  expect(await pdfFonts('en')).toHaveLength(2);
});
