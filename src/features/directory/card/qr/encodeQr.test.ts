/*
 * Checks the QR encoder at its size limits and against known correction, format and version words.
 */
import { expect, test } from 'vitest';

import { formatBits, versionBits } from './buildQr';
import { rsRemainder, utf8 } from './codewords';
import { encodeQr, qrPath } from './encodeQr';

test('the smallest version that holds the bytes is taken', () => {
  // Lengths on both sides of a limit: 14 bytes still fit version 1, and 214 fit none.
  const versions = [0, 14, 15, 180, 181, 213, 214].map((length) => encodeQr('a'.repeat(length))?.version);
  expect(versions).toEqual([1, 1, 2, 9, 10, 10, undefined]);
  // Two bytes a letter, so 107 letters make 214.
  expect(encodeQr('س'.repeat(107))).toBeNull();
  expect(utf8('س😀\uD800')).toEqual([...new TextEncoder().encode('س😀'), 0xed, 0xa0, 0x80]);
});

test("correction and information words are the standard's", () => {
  const data = [16, 32, 12, 86, 97, 128, 236, 17, 236, 17, 236, 17, 236, 17, 236, 17];
  expect(rsRemainder(data, 10)).toEqual([165, 36, 212, 193, 237, 54, 199, 135, 44, 85]);
  expect([formatBits(5), versionBits(7)]).toEqual([0b100_0000_1100_1110, 0x7c94]);
  // The top edge of the first finder, seven modules wide, after the margin of 4.
  expect(qrPath(encodeQr('a')!)).toMatch(/^M4 4h7v1h-7Z/);
});
