import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';
import { bare, english } from '@/features/sales/testing/december';

import { cmProgressVM, myTargetsCardVM, overviewState, overviewTone, parseTargetsOverview } from '../overview';
import { targetsOverviewVM } from './model/overviewVM';

beforeAll(() => lendTexts());

const progress = (target_pieces: number | null, achieved_pieces: number, pct: number | null, pace: number | null) => ({
  target_pieces,
  achieved_pieces,
  pct,
  pace,
});
const BODY = {
  month: '2026-12',
  data_through: '2026-12-14',
  scope: 'company',
  total: progress(1200, 0, 0, 40),
  brands: [
    { brand_id: 'c', name: 'Cardeva', ...progress(100, 130, 130, 40) },
    { brand_id: 'g', name: { ar: '', en: '' }, ...progress(1, 1, 1, 1) },
    { brand_id: 'd', name: 'Dermalin', ...progress(null, 70, null, 'soon' as never) },
    { brand_id: 'e', name: 'Elixa', ...progress(90, 9, null, 40) },
  ],
};
const overview = (body: object = BODY) => parseTargetsOverview(body) ?? expect.fail('unreadable');

test('each brand shows its pieces, and only one with a target has a percentage and a bar', () => {
  const [scope, total, , ...brands] = bare(targetsOverviewVM(english(), overview()));
  expect(scope).toMatchObject({ text: 'Whole company · Vendaro · Pieces only' });
  expect(total).toMatchObject({
    meter: {
      figure: '0',
      pct: '0%',
      tone: 'red',
      lines: [{ text: '0 of 1,200 pcs · Expected by today 40%' }, { text: 'Up to 14 December' }],
    },
  });
  expect(brands).toMatchObject([
    { row: { meta: '130 of 100 pcs', fill: 100, pill: { text: '130%', tone: 'green' } } },
    { row: { meta: '70 pcs', fill: null, pill: { text: 'Not set', tone: 'stone' } } },
    { row: { meta: '9 of 90 pcs', fill: null, pill: null } },
  ]);
});

test('the tone and the line compare with the pace as both are shown', () => {
  const card = (pct: number, pace: number | null) =>
    bare(myTargetsCardVM(english(), overview({ ...BODY, total: progress(100, 50, pct, pace) })));
  expect(card(49.6, 50)).toMatchObject({ pct: { text: '50%', tone: 'green' }, line: '50 of 100 pcs · On pace' });
  expect(card(44, 60)).toMatchObject({ pct: { tone: 'red' }, line: '50 of 100 pcs · 16% behind pace' });
  expect([100, 85, 84].map((pct) => overviewTone(pct, null))).toEqual(['green', 'amber', 'red']);
  expect(cmProgressVM(english(), overview())?.rows.map(({ key }) => key)).toEqual(['c']);
  expect(cmProgressVM(english(), overview({ ...BODY, brands: 'none' }))).toBeNull();
});

test('figures count for their own month alone', () => {
  const read = { status: 'ready', data: overview(), dimmed: false, stale: false, online: true } as const;
  const kindFor = (more: object, month = '2026-12') => overviewState({ ...read, ...more }, month).kind;
  expect([kindFor({}), kindFor({ stale: true }), kindFor({ dimmed: true })]).toEqual(['ready', 'ready', 'loading']);
  expect([kindFor({}, '2026-11'), kindFor({ stale: true, online: false }, '2026-11')]).toEqual(['error', 'offline']);
  expect(kindFor({ status: 'error', data: null, refused: true })).toBe('no_data');
  expect(parseTargetsOverview({ ...BODY, month: '2026-3' })).toBeNull();
  expect(parseTargetsOverview({ ...BODY, total: undefined })).toBeNull();
});
