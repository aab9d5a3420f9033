import { expect, test } from 'vitest';

import { pathOf, withQuery } from './paths';

test('no id leaves its segment, and half a character does not throw', () => {
  expect(pathOf('/sync/files', 'a/b?c', 7)).toBe('/sync/files/a%2Fb%3Fc/7');
  expect(pathOf('files', '\uD83D', '😀')).toBe('/files/%EF%BF%BD/%F0%9F%98%80');
  expect(new URL(pathOf('/files', '..', 'url'), 'https://api.example').pathname).toMatch(/^\/files\/.+\/url$/);
});

test('a query has what is given, also when that is empty or 0', () => {
  expect(withQuery('/a', { q: '', n: 0, no: null, x: 'a&b\uDC00' })).toBe('/a?q=&n=0&x=a%26b%EF%BF%BD');
  expect([withQuery('/a', { no: undefined }), withQuery('/a?b=1', { c: 2 })]).toEqual(['/a', '/a?b=1&c=2']);
});
