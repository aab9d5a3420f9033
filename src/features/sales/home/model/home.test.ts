/*
 * Checks the view models of the sales home by feeding them small server answers and comparing the
 * items that come out. The answers pass through the real schemas first, so each body names just
 * the fields its case depends on. The home helper runs vendaroVM and indexes its items by key,
 * which lets a test check both which items exist and what they hold. The delegate and report view
 * models are called directly.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { NOTHING_SERVED } from '../../capabilities';
import { salesLinks } from '../../salesLinks';
import { DEFAULT_SESSION, type VendaroSession } from '../../session/vendaroSession';
import { SummarySchema } from '../../summary';
import { bare, english, iqd } from '../../testing/december';
import type { SummaryLayout } from '../../viewer';
import { DelegateSchema } from '../data/drillSchemas';
import { delegateVM } from './delegateVM';
import { reportsVM } from './reportsVM';
import { vendaroVM } from './vendaroVM';

beforeAll(() => lendTexts());

/**
 * The body is spread last, so a test can replace the period or any other default. The current
 * month stays 2026-12, and NOTHING_SERVED is passed as the capabilities.
 */
function home(layout: SummaryLayout, body: object, session?: Partial<VendaroSession>) {
  const summary = SummarySchema.parse({ period: '2026-12', expected_pct: 80, period_modes: ['quarter'], ...body });
  const links = { ...salesLinks(NOTHING_SERVED), pharmacies: null };
  const vm = vendaroVM(english(), {
    summary,
    layout,
    session: { ...DEFAULT_SESSION, ...session },
    links,
    served: NOTHING_SERVED,
    current: '2026-12',
    brandName: null,
  });
  return bare(Object.fromEntries(vm.items.map((item) => [item.key, item])));
}

// The session asks for the quarter but the answer has no span, so the page counts as a month and
// keeps its delta. 72 is below the expected 80, hence 'down'. For 2026-09 targets do not apply,
// and the same 72 gives no delta.
test("a representative's target is told for a month that has one, also when the quarter was asked for in vain", () => {
  const me = { linked: true, pieces: 720, achievement_pct: 72 };
  expect(home('rep', { me }, { span: 'quarter' })['kpis']).toMatchObject({
    tiles: [{ delta: { text: '72% of target', tone: 'down' } }],
  });
  expect(home('rep', { me, period: '2026-09' })['kpis']).toMatchObject({ tiles: [{ delta: null }] });
  expect(Object.keys(home('rep', { me: { linked: false, pieces: 0 } }))).toEqual(['unlinked', 'never0']);
});

test("a team's card is the sum of its rows, and somebody without an account has no figure", () => {
  // The card takes 80 targeted pieces from the first member and, as the second has no targeted
  // figure, that member's 20 pieces: 100 of a target of 200 is 50%. The third has no account and
  // is left out of "1 of 2".
  const members = [
    { employee_id: 'a', pieces_mtd: 90, targeted_pieces_mtd: 80, sku_target_pieces: 100, on_pace: true },
    { employee_id: 'b', pieces_mtd: 20, sku_target_pieces: 100, on_pace: false },
    { employee_id: 'c', linked: false },
  ];
  expect(home('team_lead', { team: { members } })).toMatchObject({
    team: { card: { figure: '100', pct: '50%', legend: ['1 of 2 on pace', 'Expected 80%'] } },
    'by_rep:c': { row: { quantity: 'No sales account is linked yet', target: null } },
  });
});

// A missed status counts as an active filter, so zero orders give no_results. The province does
// not count while the dimension filters are not served, so the ordinary tiles stay.
test('no orders are blamed on the filters only when there are some', () => {
  const vendaro = { orders: 0, net: iqd(0) };
  expect(Object.keys(home('cm', { vendaro }, { status: 'missed' }))).toEqual(['no_results']);
  expect(Object.keys(home('cm', { vendaro }, { province: 'BG' }))).toEqual(['kpis']);
});

// The mode is 'value' in both runs, which shows that the money flag outranks it.
test('a representative is shown in pieces to those who may not see dinars, whatever the answer holds', () => {
  const reply = DelegateSchema.parse({ summary: { net: iqd(5), pieces: 7, pharmacies: 2, average_order: iqd(1) } });
  const tiles = (money: boolean) =>
    delegateVM(english(), reply, { money, mode: 'value', v2: false }).items.flatMap((item) =>
      item.type === 'kpis' ? item.tiles.map(({ key }) => key) : [],
    );
  expect([tiles(true), tiles(false)]).toEqual([
    ['net', 'avg'],
    ['pieces', 'pharmacies'],
  ]);
});

// 9 against 10 is a fall of one tenth. A base of zero or none gives no percentage, yet the card
// remains. With no alpha pair the one card is both first and last.
test.each([
  [iqd(10), { text: '−10%', tone: 'down' }],
  [iqd(0), null],
  [null, null],
])('9 million against %j', (before, delta) => {
  const cards = reportsVM(english(), { period: '2026-11', mode: 'mom', alpha: null, vendaro: { now: iqd(9), before } });
  expect(bare(cards)).toMatchObject([{ figure: '9', delta, first: true, last: true }]);
});
