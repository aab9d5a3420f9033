/*
 * Checks the chain from what the server lists to what a person gets to see. The first tests run a
 * fake bootstrap and a fake answer through the sales source, so that gating, storing and cleaning
 * are covered together. Later ones call the body cleaning directly, and compare request paths with
 * the kind that is read back from them, since that kind picks the members to remove. The last test
 * covers links and route decisions.
 */
import { expect, test } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';

import { salesPaths } from '../apiPaths';
import { biPaths, insightsPath, vendaroBiPaths, vendaroOptionsPath } from '../biPaths';
import { initialBiState } from '../biStore';
import { CAPABILITIES, NOTHING_SERVED, servedCapabilities } from '../capabilities';
import { salesRouteDecision } from '../route/salesRouteDecision';
import { salesLinks } from '../salesLinks';
import { createSalesSource } from '../source';
import { iqd, NOW } from '../testing/december';
import { cleanSalesBody, kindOf } from './cleanBody';

const boot = (role_code: string, listed: readonly string[]) => ({
  employee: { role_code },
  served_capabilities: listed,
});

// An owner loses nothing in forAudience, so what goes missing in the first three rows goes by
// other rules, such as sales.vendaro.bi listed without sales.vendaro. For medical_rep that
// function refuses only sales.vendaro.bi by name, and insights.view goes along as its child.
test.each([
  ['owner', 'sales.vendaro.bi targets.edit team.settings', 'team.settings'],
  ['owner', 'sales.alpha sales.alpha.product insights.view', 'sales.alpha'],
  ['owner', 'sales.export sales.export.budget', ''],
  ['medical_rep', 'sales.vendaro sales.vendaro.bi insights.view', 'sales.vendaro'],
  ['team_leader', 'sales.vendaro sales.vendaro.bi insights.view', 'sales.vendaro sales.vendaro.bi insights.view'],
  ['hr', 'sales.vendaro sales.vendaro.bi insights.view sales.export', ''],
  [
    'hr',
    'sales.alpha sales.alpha.bi sales.alpha.budget sales.export sales.export.range sales.export.visits',
    'sales.alpha sales.alpha.bi sales.export sales.export.range',
  ],
])('%s, listed %s, is served: %s', (role, listed, wanted) => {
  const context = createSalesSource(fakeReadPorts({ body: boot(role, listed.split(' ')) })).context();
  // The names come out in the order of CAPABILITIES, so a wanted string must keep that order
  // whatever the order of the list. A gated context gives an empty string too.
  expect(CAPABILITIES.filter((name) => !context.gated && context.served[name]).join(' ')).toBe(wanted);
});

test('amounts that the server slips in reach neither a supervisor nor his phone', async () => {
  // The amounts take several forms here: net_iqd shows one by its name, while value and
  // achievement_pct go because the list for ERP answers names them.
  const answer = {
    totals: { sales: iqd(5), achieved_pieces: 40, achievement_pct: 91 },
    rows: [{ net_iqd: 7, value: 7, pieces: 1 }],
  };
  const ports = fakeReadPorts({ body: boot('supervisor', ['sales.alpha']), request: async () => answer });
  const source = createSalesSource(ports);
  // There is no _app_pieces_only and no added pieces in totals: the mark is decided on the answer
  // before the scrub, and that one still held money.
  const clean = { totals: { achieved_pieces: 40 }, rows: [{ pieces: 1 }] };
  expect(await source.load('/sales/erp')).toMatchObject({ kind: 'fresh' });
  // Both the stored copy and the one that peek returns are compared, because cleaning one of them
  // would not prove that the other is clean.
  expect([ports.readCached('1003', '/sales/erp')?.body, source.peek('/sales/erp')?.body]).toEqual([clean, clean]);
});

test('an ERP answer that came without money is marked, with its pieces under the usual names', () => {
  const answer = { totals: { achieved_pieces: 40, target_pieces: 50 } };
  // The path gives the kind erp and the answer is fresh, so the pieces are copied to further
  // names: 40 to pieces, 50 to target_units and to a new target.
  expect(cleanSalesBody(answer, '/sales/erp/sku?year=2026', false, true)).toEqual({
    _app_pieces_only: true,
    totals: { ...answer.totals, pieces: 40, target_units: 50, target: { pieces: 50 } },
  });
  // The same object is used again on purpose. The kind is now other, so nothing is added, and the
  // equality would fail if the first call had written its new names into the answer.
  expect(cleanSalesBody(answer, '/sales/summary', false, true)).toEqual({
    totals: { achieved_pieces: 40, target_pieces: 50 },
  });
});

// The path /sales/erp/budget fits the pattern for erp as well. It keeps achievement_pct only
// because the budget pattern is tried first.
test.each([
  ['/sales/erp/sku', 'average_order utilization_pct unit_price pieces'],
  ['/sales/vendaro/reps?bi=1', 'utilization_pct unit_price pieces'],
  ['/sales/erp/budget', 'achievement_pct average_order unit_price pieces'],
  ['/sales/targets/matrix', 'achievement_pct share_pct average_order utilization_pct pieces'],
  ['/sales/region/BG', 'achievement_pct average_order utilization_pct unit_price pieces'],
])('what dinars could be told from goes with them: of %s stays %s', (path, wanted) => {
  // Every member holds the same 9, so only its name can decide whether it stays. The wanted names
  // follow the order of this literal.
  const row = { achievement_pct: 9, share_pct: 9, average_order: 9, utilization_pct: 9, unit_price: 9, pieces: 9 };
  const clean = cleanSalesBody([row], path, false, false) as object[];
  expect(clean.flatMap((each) => Object.keys(each)).join(' ')).toBe(wanted);
});

/**
 * The brands are given as b, a and expected as a,b, so that one choice gives one path in whatever
 * order it was made. For a quarter the expected paths carry no period.
 */
const slice = initialBiState(NOW, ['b', 'a'], 'quarter');

// An empty brand_id is left out, and the monthly tab drops its month. The stock tab has bi=1 and
// still counts as erp, since that pattern stands before the one that looks for bi=1.
test.each([
  [
    salesPaths.summary({ status: 'sale', period: '2026-10', brand_id: '' }),
    '/sales/summary?period=2026-10&status=sale',
    'other',
  ],
  [vendaroBiPaths.summary(initialBiState(NOW)), '/sales/summary?bi=1&period=2026-12', 'vendaro_bi'],
  [vendaroBiPaths.pharmacy('a/b c', slice), '/sales/pharmacy/a%2Fb%20c?bi=1&brand_id=a%2Cb', 'vendaro_bi'],
  [
    vendaroOptionsPath('regions', 2026, 3, ['b', 'a']),
    '/sales/vendaro/regions?bi=1&brand_id=a%2Cb&period=2026-03',
    'vendaro_bi',
  ],
  [insightsPath('alpha', initialBiState(NOW)), '/sales/insights?bi=1&period=2026-12&source=alpha', 'vendaro_bi'],
  [biPaths.tab('stock', slice), '/sales/erp/stock?bi=1&brand_id=a%2Cb', 'erp'],
  [salesPaths.erpTab('monthly', { year: 2026, month: 3 }), '/sales/erp/monthly?year=2026', 'erp'],
  [salesPaths.budget({ year: 2026 }), '/sales/erp/budget?year=2026', 'budget'],
  [salesPaths.region('BG'), '/sales/region/BG', 'region'],
  [salesPaths.suggest({}), '/sales/targets/suggest?reps=team', 'targets_matrix'],
])('%s', (path, wanted, kind) => expect([path, kindOf(path)]).toEqual([wanted, kind]));

test('a link needs its capability, and a route its session', () => {
  expect([salesLinks(NOTHING_SERVED).erp, salesLinks(servedCapabilities(boot('owner', ['sales.alpha']))).erp]).toEqual([
    null,
    '/erp',
  ]);
  // A legacy session settles the matter even with nothing allowed and no children. The card
  // session needs both: allowed but without children, it falls back.
  expect([
    salesRouteDecision('legacy', false, false),
    salesRouteDecision('card', true),
    salesRouteDecision('card', true, false),
    salesRouteDecision(null, false),
  ]).toEqual(['legacy', 'bff', 'fallback', 'fallback']);
});
