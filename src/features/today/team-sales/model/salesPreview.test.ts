/*
 * Checks `salesPreviewVM` from the outside: bodies go through the real schemas, are wrapped as
 * reads, and are laid over a default input by `preview`. The cases cover which figures may be
 * measured, which kind of card each read state gives, and what is said when nothing came. All
 * expected texts are English and rest on the texts lent before the first test.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';
import { bare, english, iqd } from '@/features/sales/testing/december';

import { parsePerformance } from '../../model/performance';
import { type ChannelBody, ChannelSchema, type ErpBody, ErpSchema } from '../data/bodies';
import { type Read, salesPreviewVM, type SalesPreviewInput } from './salesPreview';

beforeAll(() => lendTexts());

/**
 * A read without data is a failed one unless `more` says otherwise. The receipt time stays set
 * even then, so a failure text that names no day is due to the missing amount.
 */
const read = <Body>(data: Body | null, more: Partial<Read<Body>> = {}): Read<Body> => ({
  status: data ? 'ready' : 'error',
  data,
  stale: false,
  receivedAt: '2026-12-03T08:00:00Z',
  refreshing: false,
  ...more,
});
/**
 * `vendaro` is written last, so `more` can add outer members such as the period but cannot replace
 * it.
 */
const channel = (vendaro: object, more = {}): ChannelBody => ChannelSchema.parse({ ...more, vendaro });
const erp = (body: object): ErpBody => ErpSchema.parse(body);

/**
 * By default both sides are served, none is picked and no read exists, so a test names just what
 * it is about. `span` is left out, which means the quarter.
 */
const preview = (input: Partial<SalesPreviewInput>) =>
  bare(
    salesPreviewVM(english(), {
      boot: null,
      bootFailed: false,
      served: { vendaro: true, alpha: true },
      side: null,
      vendaro: null,
      alpha: null,
      vendaroSpan: null,
      alphaSpan: null,
      links: { vendaro: '/sales', alpha: '/erp' },
      ...input,
    }),
  );
/**
 * Dinars stand at 75% and pieces at 70%, so a test can tell which of the two a text was taken
 * from.
 */
const { data: boot } = parsePerformance({
  kind: 'team_status',
  data: {
    period: '2026-12',
    team_size: 9,
    net: iqd(90),
    target: iqd(120),
    achievement_pct: 75,
    team_pieces: { pieces_sold: 700, pieces_target: 1000, expected_pct: 50, reps: 3, reps_on_pace: 2 },
  },
}) as { data: NonNullable<SalesPreviewInput['boot']> };

const brand = { brand_id: 'b', name: 'Cardeva', target_pieces: 100, achieved_pieces: 80 };
/**
 * The span has three months; `months` says which of them have a pieces target. Net against target
 * is 300 of 400, or 75%, whatever the months.
 */
const quarter = (months: readonly string[]) => ({
  net: iqd(300),
  target: { value: iqd(400), source: 'brand_targets' },
  team_target: {
    achieved_pieces: 80,
    target_pieces: 100,
    months_in_range: 3,
    months_with_target: months,
    by_brand: [brand],
  },
  by_brand: [{ brand_id: 'b', name: 'Cardeva', net: iqd(250) }],
});

test("a span's dinars stand beside its pieces only when both are of the same months", () => {
  const metaOf = (months: readonly string[]) => {
    // the month's own answer has other dinars for the same brand
    const month = read(channel({ by_brand: [{ brand_id: 'b', name: 'Cardeva', net: iqd(90) }] }));
    // The month says 90 and the span 250 for the same brand, so the meta line shows which answer
    // was used.
    const vm = preview({ vendaro: month, vendaroSpan: read(channel(quarter(months))) });
    return vm?.kind === 'preview' && [vm.pctText, vm.brands?.rows[0]?.meta];
  };
  expect(metaOf(['2026-10', '2026-11', '2026-12'])).toEqual(['75%', '80 of 100 pcs · 250M IQD']);
  // The pieces cover one month and the dinars three, so the dinars are left out; the headline's
  // 75% is unaffected.
  expect(metaOf(['2026-12'])).toEqual(['75%', '80 of 100 pcs']);
});

// The 75% sent along in the ERP totals has to be ignored as well, for the total and for each
// brand: the row shows its sales and no bar.
test('a target that does not cover the span measures nothing', () => {
  const target = { value: iqd(400), partial: true };
  const vendaroSpan = read(channel({ net: iqd(300), target }));
  const totals = { sales: iqd(300), target, achievement_pct: 75 };
  const alphaSpan = read(erp({ totals, target, brands: [{ brand_id: 'b', name: 'B', ...totals }] }));
  expect(preview({ vendaroSpan })).toMatchObject({ kind: 'preview', figure: '300', pctText: null, fill: null });
  expect(preview({ alphaSpan, side: 'alpha' })).toMatchObject({
    pctText: null,
    hero: null,
    brands: { rows: [{ value: '300M IQD', bar: null }] },
  });
});

// Old data is shown only when nothing newer is on its way; a refresh turns the same data into
// loading.
test.each([
  ['on its way', read<ChannelBody>(null, { status: 'loading' }), 'loading'],
  ['failed', read<ChannelBody>(null), 'failed'],
  ['failed, and asked for again', read<ChannelBody>(null, { refreshing: true }), 'loading'],
  ['old, and offline', read(channel(quarter([])), { stale: true }), 'preview'],
  ['old, and asked for again', read(channel(quarter([])), { stale: true, refreshing: true }), 'loading'],
])('figures that are %s', (_, vendaroSpan, kind) => {
  // The bootstrap's month is there in each case and must not stand in for a span that has none.
  expect(preview({ vendaroSpan, boot })).toMatchObject({ kind, spans: [{ selected: true }, { selected: false }] });
});

test('without spans the month stands in the bootstrap, and the answer adds what it is made of', () => {
  expect(preview({ boot, vendaro: read<ChannelBody>(null) })).toMatchObject({
    title: 'Sales in December',
    figure: '90',
    pctText: '75%',
    marker: 50,
    spans: null,
    kpis: [],
    chart: null,
    hero: { big: '70%' },
  });
  // Sales in dollars count as missing, and since the bootstrap did not fail, there is no card
  // instead of a failed one.
  const dollars = { amount: 90, currency: 'USD' };
  expect(preview({ boot: { ...boot, net: dollars }, vendaro: read<ChannelBody>(null) })).toBeNull();
  // Eight months rising from 100 in May to 170 in December, two more than the chart takes.
  const trend = ['05', '06', '07', '08', '09', '10', '11', '12'].map((month, at) => ({
    period: `2026-${month}`,
    net: iqd(100 + 10 * at),
  }));
  const vendaro = read(channel({ net: iqd(90), trend, orders: 12, average_order: iqd(0.05) }, { period: '2026-12' }));
  const vm = preview({ boot, vendaro });
  // November's 160 against October's 150 is 6.7%, rounded to +7%. Pharmacies were not sent, so two
  // tiles remain.
  expect(vm).toMatchObject({
    vs: { text: 'Nov against Oct: +7%', up: true },
    kpis: [{ value: '12' }, { value: '50.0K' }],
    chart: { target: 120 },
  });
  const bars = vm?.kind === 'preview' ? vm.chart?.bars : [];
  // July's 120 just meets the target of 120. December's 170 is above it but gets no plus, being
  // the current month.
  expect(bars?.map(({ label, hit, now }) => `${label}${hit ? '+' : ''}${now ? '!' : ''}`)).toEqual([
    'Jul+',
    'Aug+',
    'Sep+',
    'Oct+',
    'Nov+',
    'Dec!',
  ]);
});

test('a month that did not come names the last figure and its day, or that there is none', () => {
  const failed = (vendaro: Read<ChannelBody>) => preview({ bootFailed: true, vendaro });
  // The stale figure is not shown as the month's sales; it is only quoted in the failure text,
  // with its day.
  expect(failed(read(channel({ net: iqd(12.3) }), { stale: true }))).toMatchObject({
    kind: 'failed',
    body: 'The last figure is 12.3 M IQD, from 3 December',
    open: { target: '/sales' },
  });
  expect(failed(read<ChannelBody>(null))).toMatchObject({ body: 'There are none on your phone' });
  // The same failed read without `bootFailed` gives no card.
  expect(preview({ vendaro: read<ChannelBody>(null) })).toBeNull();
});

test("the three largest brands of the ERP, and only one side's tabs where both are served", () => {
  const brands = [5, 1, 9, 7].map((net) => ({ brand_id: `b${net}`, name: `B${net}`, sales: iqd(net) }));
  // 99 is the largest number here, so it would come first if currencies were not told apart.
  const dollars = { brand_id: 'usd', name: 'USD', sales: { amount: 99, currency: 'USD' } };
  const alpha = read(erp({ period: '2026-12', totals: { sales: iqd(22) }, brands: [...brands, dollars] }));
  // The picked side is not served, so the card falls back to the one that is.
  const vm = preview({ alpha, served: { vendaro: false, alpha: true }, side: 'vendaro' });
  expect(vm).toMatchObject({
    side: 'alpha',
    tabs: null,
    brands: { rows: [{ key: 'b9' }, { key: 'b7' }, { key: 'b5' }] },
  });
});
