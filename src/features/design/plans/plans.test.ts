import { expect, test } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';

import type { DesignSource } from '../desk/designSource';
import { type BoostDraft, type BoostItem, boostProblems, emptyBoost, emptyItem, itemProblems } from './boostRules';
import { campaignBody, campaignOf, campaignProblems, draftFor } from './campaignRules';
import { parseAmount } from './dollars';
import { BoostsSchema, CampaignsSchema } from './planSchemas';
import { campaignWrite } from './planWrites';

const brand = { id: 'b', name: 'B' };
const data = BoostsSchema.parse({
  month: '2026-03-01',
  boosts: [],
  brands: [{ ...brand, budget: { allocated: 500, remaining: 3.3 } }],
  posts: [{ id: 'p', brand }],
  campaigns: [{ id: 'c', brand_id: 'b', month: '2026-04', budget: { allocated: 500, remaining: 90 } }],
});
const card = (key: string, amount: string): BoostItem => ({ ...emptyItem(key), postId: 'p', amount });
const draft: BoostDraft = { ...emptyBoost('a'), duration: '3d', items: [card('a', '1.1'), card('b', '2.2')] };

test.each([
  ['1,000', 1000],
  ['١٢٫٥', 12.5],
  ['1.000', null],
  ['1,0000', null],
  ['0.5', null],
  ['', null],
])('"%s" dollars are %s', (typed, amount) => expect(parseAmount(typed)).toBe(amount));

test.each<[Partial<BoostDraft>, string[]]>([
  [{}, []],
  [{ items: [card('a', '3.31')] }, ['over_budget']],
  [{ duration: 'custom', startsOn: '2026-03-03', endsOn: '2026-03-02' }, ['starts_on', 'ends_on']],
  [{ target: 'campaign', campaignId: 'c', campaignAmount: '90' }, []],
  [{ target: 'campaign', campaignAmount: '900' }, ['campaign']],
])('a boost %j has the problems %j', (change, problems) =>
  expect(boostProblems({ ...draft, ...change }, data, '2026-03-04')).toEqual(problems),
);

test('of two cards with one post only the later one is wrong', () => {
  expect(draft.items.map((each) => itemProblems(draft, data, each))).toEqual([[], ['post']]);
});

test('a plan is never boosted twice, and sends empty notes only to clear old ones', () => {
  const body = CampaignsSchema.parse({
    brands: [brand],
    campaigns: [{ id: 'c', brand_id: 'b', month: '2026-04-01', posts_per_week: 5, notes: 'old', boost: {} }],
  });
  const edited = { ...draftFor(body, 'b', '2026-04'), notes: '', boost: '20' };
  const common = { brand_id: 'b', month: '2026-04', product_ids: [], posts_per_week: 1 };
  expect([campaignBody(edited, campaignOf(body, 'b', '2026-04')), campaignBody(edited, null)]).toEqual([
    { ...common, notes: '' },
    { ...common, boost_usd: 20 },
  ]);
});

test('a plan without a boost can be saved when the month is overspent', () => {
  const budgets = [{ month: '2026-04', allocated: 100, remaining: -20 }];
  const body = CampaignsSchema.parse({ campaigns: [], brands: [{ ...brand, products: [brand], budgets }] });
  const plan = { ...draftFor(body, 'b', '2026-04'), productIds: ['b'] };
  expect(['', '1'].map((boost) => campaignProblems({ ...plan, boost }, body.brands[0]!))).toEqual([[], ['boost_over']]);
});

test('a boosted plan whose answer was lost is there when it is sent again', async () => {
  const boosted = { ...localFailure('invalid'), fields: [{ field: 'boost_usd', code: 'already_boosted' }] };
  const answers: WriteOutcome[] = [
    localFailure('offline', 'network', true),
    boosted,
    boosted,
    { kind: 'ok', body: 'saved' },
  ];
  const source = { write: async () => answers.shift() } as unknown as DesignSource;
  const plan = { brandId: 'b', month: '2026-04', productIds: ['p'], perWeek: 1, notes: '', boost: '20' };
  const press = (boost: string) => {
    const { via, method, path, body } = campaignWrite(source, { ...plan, boost }, null);
    return via?.(method, path, body);
  };
  await press('20');
  expect(await press('30')).toBe(boosted); // another amount has not arrived
  expect(await press('20')).toEqual({ kind: 'ok', body: 'saved' });
});
