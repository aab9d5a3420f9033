/*
 * Checks the signs and tones of the headline tiles and the note about a cut list on paper. The
 * bodies go through the real parser, so they hold just the fields that a case needs.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { paperIn } from '../testing/paperIn';
import { pharmacies } from './pharmaciesReport';
import { pharmaciesHeadline } from './view';

beforeAll(() => lendTexts());

test('what came has a plus, what stopped a minus, and nothing has neither', () => {
  const tiles = (body: object) => pharmaciesHeadline(pharmacies.parse(body)!, 'en').tiles;
  // Array lengths are matched too, so without provinces there must be no third tile.
  expect(tiles({ new: 0, stopped: 3 })).toMatchObject([
    { value: { text: '0' }, tone: null },
    { value: { text: '−3' }, tone: 'down' },
  ]);
  expect(tiles({})).toMatchObject([{ value: { text: '—' } }, { value: { text: '—' } }]);
});

test('its paper says that the list of those that stopped is cut', () => {
  const html = paperIn('en', pharmacies, {
    stopped_list: { total: 40, rows: [{ pharmacy: 'Dijla', days_since: 50 }] },
  });
  expect(html).toContain('1 of 40 are shown.');
});
