import { expect, test } from 'vitest';

import { fromBase64 } from './fromBase64';
import { loadMessage, MAX_PDF_BYTES, parsePageMessage } from './pdfMessages';
import { toBase64 } from './toBase64';

test('bytes come back from their text, also where the pieces meet', () => {
  const bytes = Uint8Array.from({ length: 100_001 }, (_, i) => (i * 7919) % 256);
  const comesBack = (length: number) => {
    const sent = bytes.subarray(0, length);
    const back = fromBase64(toBase64(sent));
    return back.length === length && back.every((byte, i) => byte === sent[i]);
  };
  expect([0, 1, 2, 3, 49_151, 49_152, 49_153, 100_001].filter((length) => !comesBack(length))).toEqual([]);
  expect([toBase64(new Uint8Array(1)), toBase64(new Uint8Array(2))]).toEqual(['AA==', 'AAA=']);
});

test('a document goes over whole, or not at all', () => {
  expect(loadMessage(new TextEncoder().encode('abc'))).toBe('{"type":"load","base64":"YWJj"}');
  // encoding 15 MB for real would take as long as all other tests together
  const saysItHas = (length: number) => Object.defineProperty(new Uint8Array(1), 'length', { value: length });
  expect([0, MAX_PDF_BYTES, MAX_PDF_BYTES + 1].map((length) => loadMessage(saysItHas(length)) !== null)).toEqual([
    false,
    true,
    false,
  ]);
});

test.each([
  ['{"type":"ready"}', { type: 'ready' }],
  ['{"type":"ready","x":1}', null],
  ['{"type":"rendered","n":2,"of":5,"x":1}', { type: 'rendered', n: 2, of: 5 }],
  ['{"type":"rendered","n":3,"of":2}', null],
  ['{"type":"rendered","n":1,"of":10001}', null],
  ['{"type":"rendered","n":"1","of":2}', null],
  ['{"type":"error","code":"password","x":1}', { type: 'error', code: 'password' }],
  ['{"type":"error","code":"toString"}', null],
  ['null', null],
  ['[]', null],
  ['{', null],
  [`{"type":"ready"}${' '.repeat(497)}`, null],
  [7, null],
])('the page says %s', (text, message) => expect(parsePageMessage(text)).toEqual(message));
