/*
 * Checks the market report from the raw body to what is drawn, mostly by running the parser and
 * the view model together, so a change in either can fail here. The cases pin down how a missing
 * remainder is worked out, when the note on unlinked classes appears, how a mover gets its tone,
 * and which options survive parsing.
 */
import { expect, test } from 'vitest';

import { market } from './marketReport';
import { parseMarketClass, parseOptions } from './parse';
import { marketVM } from './view';

const LEADER = { name: 'Norvela', share_pct: 45 };
const row = (class_code: string, figures: object) => ({ class_code, class_name: class_code, ...figures });

// A leaves 100 - 30 - 45 = 25. B adds up to 115, so its remainder stops at 0 and the bar is
// scaled: 70 / 115 is 61 and 45 / 115 is 39. C has no figure at all and stays empty.
test('what nobody else has is left to the others', () => {
  const rows = [
    row('A', { our_share_pct: 30, leader: LEADER }),
    row('B', { our_share_pct: 70, leader: LEADER }),
    row('C', {}),
  ];
  // D has no class_name, so the parser drops it and three classes remain.
  const { rows: classes, linkNote } = marketVM(market.parse({ rows: [...rows, { class_code: 'D' }] })!, 'en');
  expect(classes.map(({ segs }) => Object.values(segs).map(Math.round))).toEqual([
    [30, 45, 25],
    [61, 39, 0],
    [0, 0, 0],
  ]);
  expect([classes[2]?.sub, linkNote]).toMatchObject([{ key: 'founders.not_linked' }, null]);
  // With C alone no class has a share of ours, which brings the note for all.
  expect(marketVM(market.parse({ rows: rows.slice(2) })!, 'en').linkNote).toMatchObject({
    key: 'founders.market_unlinked_all',
  });
});

// A rival's 0.04 gives info and not warn, so so small a change does not count as a rise. A missing
// change is treated as flat.
test.each([
  [{ is_ours: true, delta_pts: null }, 'ok'],
  [{ is_ours: true, delta_pts: -0.4 }, 'bad'],
  [{ delta_pts: 0.04 }, 'info'],
  [{ is_ours: false, delta_pts: 1 }, 'warn'],
])('a mover like %o is %s', (mover, tone) => {
  expect(marketVM(market.parse({ movers: [{ name: 'X', ...mover }] })!, 'en').movers[0]?.tone).toBe(tone);
});

test('an option is known by the first of its fields that is there, even a blank one', () => {
  // The blank id of the fourth entry hides its code D, so the entry is lost. The empty name and
  // the bare number give no value either.
  const options = parseOptions([
    ' A ',
    { id: 7, name: 'Seven' },
    { code: 'C' },
    { id: ' ', code: 'D' },
    { name: '' },
    5,
  ]);
  expect(options.map(({ value, name }) => [value, name])).toEqual([
    ['A', 'A'],
    ['7', 'Seven'],
    ['C', 'C'],
  ]);
  expect([parseMarketClass({}), parseMarketClass({ class_code: 'C07' })]).toEqual([
    null,
    { class_code: 'C07', class_name: 'C07', rows: [] },
  ]);
});
