import { expect, test, vi } from 'vitest';

import { createMapNavigationGuard, mapNavigation } from './mapNavigation';
import { MAP_LIBRARY, MAP_TILE_URL } from './mapSettings';

const RIGHTS = 'https://tarvo.example/rights#top';

test.each([
  ['the page itself', { url: 'about:blank#map', isTopFrame: true }, 'load'],
  ['the page in a frame', { url: 'about:blank', isTopFrame: false }, 'refuse'],
  ['a tile', { url: MAP_TILE_URL.replace('{z}', '3'), isTopFrame: false }, 'load'],
  ['the library', { url: MAP_LIBRARY.script.url }, 'load'],
  ['a tapped link', { url: RIGHTS, isTopFrame: true, navigationType: 'click' }, 'external'],
  ['a link of a phone that cannot tell', { url: 'HTTPS://tarvo.example' }, 'external'],
  ['the same by a script', { url: RIGHTS, isTopFrame: true, navigationType: 'other' }, 'refuse'],
  ['the same in a frame', { url: RIGHTS, isTopFrame: false, navigationType: 'click' }, 'refuse'],
  ['an open line', { url: 'http://tarvo.example', navigationType: 'click' }, 'refuse'],
  ['a file', { url: 'file:///data/data' }, 'refuse'],
  ['nothing', {}, 'refuse'],
])('%s', (_, request, verdict) => expect(mapNavigation(request)).toBe(verdict));

test('the guard hands foreign links over, whole', () => {
  const open = vi.fn();
  const guard = createMapNavigationGuard(open);
  expect([RIGHTS, 'about:blank', 'http://tarvo.example'].map((url) => guard({ url }))).toEqual([false, true, false]);
  expect(open).toHaveBeenCalledExactlyOnceWith(RIGHTS);
});
