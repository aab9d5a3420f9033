import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import type { PharmacyFilterOptions } from '../reading/filterOptions';
import { applyPick, NO_FILTERS, type PharmacyListFilters, pharmacyListPath } from './data/filters';
import { parseOpportunities } from './data/opportunities';
import { opportunitiesPath } from './data/opportunityPaths';
import { parsePharmacyDetail } from './data/pharmacyDetail';
import { appendPage, parsePharmacyList } from './data/pharmacyRecords';
import { daysSince } from './model/areaCardVM';
import { filterBar } from './model/filterBar';
import type { OptionInput } from './model/filterChoices';
import { inTeam, teamOptions } from './model/filterChoices';
import { sortRows } from './model/narrowing';
import { opportunitiesVM } from './model/opportunitiesVM';
import { type PharmaciesInput, pharmaciesVM } from './model/pharmaciesVM';
import { pharmacyActions } from './model/pharmacyActions';
import { pharmacyDetailVM, shareCard } from './model/pharmacyDetailVM';
import type { PharmacyItem } from './model/pharmacyItem';
import { mapsUrl } from './parts/openAction';

beforeAll(() => lendTexts());
const ctx = () => viewContext(Date.parse('2026-04-15T10:00:00Z'), 'en');
const target = (id: string, rep: string | null) => `/p/${id}/${rep}`;

const ROWS = [
  { pharmacy_id: 'a', employee_id: 'sara', name: 'Amal', days_since_order: 4, share_pct: 40, region: 'Mansour' },
  { pharmacy_id: 'b', employee_id: 'sara', name: 'Noor', days_since_order: 75, region: 'Karrada' },
  { pharmacy_id: 'c', employee_id: 'ali', name: 'Dijla', last_order: { at: '2026-04-10', direct: true } },
  { pharmacy_id: 'd', employee_id: null, name: 'Basra' },
];
const NO_OPTIONS: OptionInput = {
  manager: false,
  level: null,
  server: null,
  serverMode: true,
  rows: [],
  people: new Map(),
  team: null,
};
const listOf = (more: object = {}) => parsePharmacyList({ mode: 'server', rows: ROWS, ...more })!;

/** What the list says, a text for each item. */
function said(more: Partial<PharmaciesInput>, filters: Partial<PharmacyListFilters> = {}): string[] {
  const view = pharmaciesVM(ctx(), {
    body: listOf(),
    filters: { ...NO_FILTERS, ...filters },
    tags: false,
    current: true,
    query: '',
    self: 'sara',
    target,
    options: NO_OPTIONS,
    ...more,
  });
  const textOf = (item: PharmacyItem): string => {
    if (item.type === 'pharmacy') return item.row.title;
    return 'text' in item ? item.text : ('title' in item && item.title) || item.type;
  };
  return [
    ...view.tiles.map(({ figure }) => figure),
    ...view.items.map(textOf).filter((text) => !text.startsWith('Our')),
  ].map(stripIsolates);
}

test.each<[string, Partial<PharmaciesInput>, Partial<PharmacyListFilters>, string[]]>([
  ['the server’s order and counts', {}, {}, ['4', '1', '1', 'Amal', 'Noor', 'Dijla', 'Basra']],
  ['a search in them', { query: ' karr ' }, {}, ['1', '1', '0', 'Noor']],
  ['one that finds nothing', { query: 'x' }, {}, ['0', '0', '0', 'No pharmacy matches "x"']],
  ['an answer to other filters', { current: false }, { status: 'quiet' }, ['4', '1', '1', 'Noor']],
  [
    'the first page of a list that the phone narrows',
    { body: listOf({ mode: null, next_cursor: '2' }) },
    { sort: 'name', rep: 'sara' },
    ['2', '1', '0', 'Amal', 'Noor', 'Only the first 4 pharmacies were looked through.'],
  ],
  ['a filter without a row', { body: listOf({ rows: [] }) }, { status: 'quiet' }, ['0', '0', '0', '0 pharmacies']],
  ['no pharmacies', { body: listOf({ rows: [] }) }, {}, ['No pharmacies yet']],
  ['no account', { body: listOf({ linked: false }) }, {}, ['Your Vendaro account is not linked yet']],
])('%s', (_, more, filters, texts) => expect(said(more, filters)).toEqual(texts));

test('missing figures tie, and come first among the quiet ones', () => {
  const names = (sort: 'quiet' | 'share') => sortRows(listOf().rows, sort, 'en').map(({ name }) => name?.en);
  expect([names('quiet'), names('share')]).toEqual([
    ['Basra', 'Dijla', 'Noor', 'Amal'],
    ['Amal', 'Basra', 'Dijla', 'Noor'],
  ]);
});

test('a row says what the pharmacy is to the viewer', () => {
  const order = { at: '2026-04-10', sku_name: 'Cardeva 10', pieces: 12, via: { employee_id: 'sara', name: 'Sara' } };
  const rows = [
    {
      tag: 'customer',
      last_order: order,
      share_pct: 60,
      last_visit: { at: '2026-04-12', employee_id: 'ali', name: 'Ali' },
    },
    { tag: 'customer', never_ordered: true, direct_pieces_ytd: 5, in_repzo_list: false },
    { tag: 'customer', days_since_order: 75, last_order: { ...order, direct: true } },
    {
      tag: 'opportunity',
      never_ordered: true,
      last_order: { ...order, direct: true, via: null },
      direct_pieces_ytd: 12,
    },
    { tag: 'colleague', never_ordered: true, colleague: { name: 'Ali' } },
  ].map((row, at) => Object.assign({ pharmacy_id: `${at}`, name: 'P' }, row));
  const input = {
    body: listOf({ rows, summary: { tags: { all: 5, customer: 3 } } }),
    filters: NO_FILTERS,
    tags: true,
    current: true,
    query: '',
    self: 'sara',
    target,
    options: NO_OPTIONS,
  };
  const { tabs, items } = pharmaciesVM(ctx(), input);
  const texts = items.flatMap((item) => {
    if (item.type !== 'pharmacy' || item.row.form !== 'tagged') return [];
    const { pill, badge, meta, lines } = item.row;
    return [
      [pill?.text, badge, meta, ...lines.flatMap(({ text, aside }) => [text, aside])].filter(Boolean).join(' | '),
    ];
  });
  expect(tabs.map(({ a11y }) => a11y)).toEqual(['All 5', 'Through you 3', 'Opportunity', 'Colleague']);
  // the counts are of the whole list, and not of what the phone has narrowed it to
  expect(pharmaciesVM(ctx(), { ...input, current: false }).tabs.map(({ count }) => count)).toEqual(['', '', '', '']);
  expect(texts.map(stripIsolates)).toEqual([
    'Through you | Our share: 60% | Last order 10 Apr · Cardeva 10 · 12 pcs | you | Last visit 12 Apr | Ali',
    'Through you | Never ordered through you | orders our brands directly | No visit by the team yet',
    'Through you | Buys directly | No order for 75 days · the last one 10 Apr · Cardeva 10 · 12 pcs',
    'Opportunity | Directly this year: 12 pcs | Last direct order 10 Apr · Cardeva 10 · 12 pcs',
    'Through Ali | Never ordered through you',
  ]);
});

test('pages join without a repeated row, and a pharmacy of two representatives has two', () => {
  const page = listOf({ rows: [ROWS[1], { ...ROWS[1], employee_id: 'ali' }], next_cursor: '3' });
  const joined = appendPage(listOf(), page);
  expect([joined.rows.length, joined.next_cursor]).toEqual([5, '3']);
});

test.each([
  [{ team: 't', rep: 'r', status: 'quiet' }, { level: 'supervisor' }, '&employee_id=r&status=quiet'],
  [{ team: 't' }, { level: 'supervisor', cursor: 'c/' }, '&team_leader_id=t&cursor=c%2F'],
  [{ team: 'none', area: 'x' }, { level: 'country_manager', server: false }, '&supervisor_id=none'],
  [
    { rep: 'r', tag: 'customer', sort: 'name' },
    { self: 'me', tags: true },
    '&employee_id=me&sort=name&view=tags&tag=customer',
  ],
] as const)('the path of %o for %o', (filters, more, query) =>
  expect(pharmacyListPath({ server: true, level: null, filters: { ...NO_FILTERS, ...filters }, ...more })).toBe(
    `/field/pharmacies?limit=50${query}`,
  ),
);

test('picks: a team clears its representative, and an unknown order changes nothing', () => {
  const held = { ...NO_FILTERS, rep: 'r', status: 'quiet' } as const;
  expect(applyPick(held, 'team', 't')).toMatchObject({ team: 't', rep: null });
  expect([applyPick(held, 'sort', 'x'), applyPick(held, 'status', '').status]).toEqual([held, 'all']);
  expect(
    opportunitiesPath({ brand: null, filters: { ...NO_FILTERS, team: 'none' }, level: 'supervisor' }),
  ).not.toContain('none');
});

test('a country manager’s teams are those of the supervisors, and of nobody', () => {
  const omar = { id: 'omar', name: { ar: '', en: 'Omar' } };
  const server = { supervisors: [omar], team_leaders: [], reps: [], areas: [], has_no_supervisor: true };
  const input = {
    ...NO_OPTIONS,
    manager: true,
    level: 'country_manager',
    server: server as unknown as PharmacyFilterOptions,
    team: 'none',
  };
  expect(teamOptions(ctx(), input).map(({ value }) => value)).toEqual(['omar', 'none']);
  const isIn = (supervisor_id: string | null) => inTeam(ctx(), input, { supervisor_id, team_leader_id: null });
  expect([isIn('omar'), isIn('left'), isIn(null)]).toEqual([false, true, true]);
});

test('two areas are a choice, also where the phone narrows the list itself', () => {
  const pills = (areas: number) => {
    const options = {
      team: [],
      rep: [],
      area: Array.from({ length: areas }, () => ({ value: 'a', label: 'a' })),
      brand: [],
    };
    const state = { filters: NO_FILTERS, options, manager: false, server: false, areasPending: false, tabs: false };
    return filterBar(ctx(), state).map(({ key }) => key);
  };
  expect([pills(1), pills(2)]).toEqual([['sort'], ['area', 'sort']]);
});

test('links to a pharmacy, and why one is off', () => {
  const urls = (phone: string | null, whatsapp: string | null, location: { lat: number; lng: number } | null) => {
    const { actions, why } = pharmacyActions(ctx(), { phone, whatsapp, location });
    return [...actions.map(({ url }) => url?.replace(/^https:\/\/[^/]+\//, '') ?? null), why];
  };
  expect(urls('+964 780 1', null, { lat: 33.3, lng: -44 })).toEqual(['tel:+9647801', '9647801', 'geo:33.3,-44', null]);
  expect(urls('none', '964 1', null)).toEqual([null, '9641', null, expect.stringContaining('neither')]);
  expect(['geo:33.3,-44', 'geo:1,2?q=3', 'tel:+1'].map(mapsUrl)).toEqual([
    'geo:33.3,-44?q=33.3,-44',
    'geo:1,2?q=3',
    'tel:+1',
  ]);
});

test('a pharmacy’s page', () => {
  const detail = parsePharmacyDetail({
    name: 'Amal',
    share_pct: 30,
    days_since_order: 3,
    pieces: 400,
    net: { amount: 5_000_000, currency: 'IQD' },
    share_ytd: { total_pieces: 400, team_pieces: 120, direct_pieces: 280 },
    gap_brands: [{ id: 'c', name: 'Cardeva' }],
    last_visit: { at: '2026-04-10T22:00:00Z', employee_id: 'sara' },
    last_order: { at: '2026-04-11', direct: true },
    orders_by_month: Array.from({ length: 9 }, (_, at) => ({ month: `2026-0${at + 1}`, pieces: at })),
  })!;
  const input = { body: detail, manager: false, flags: new Map(), visitTarget: () => null, self: 'sara' };
  const itemsFor = (money: boolean) =>
    new Map(pharmacyDetailVM(ctx(), { ...input, money }).map((item) => [item.key, item]));
  const items = itemsFor(true);
  expect([...items.keys()]).toEqual([
    'head',
    'actions',
    'share',
    'kpis',
    'events:h',
    'events',
    'orders:h',
    'orders',
    'gap:h',
    'gap',
  ]);
  expect(shareCard(ctx(), detail, false)).toMatchObject({ figure: '30%', segments: [{ frac: 0.3 }, { frac: 0.7 }] });
  // the visit of the night counts for Baghdad's next day, and stands before an order of that day
  expect(items.get('events')).toMatchObject({
    rows: [{ key: 'visit', date: '11 Apr', who: 'you' }, { key: 'direct' }],
  });
  expect(items.get('orders')).toMatchObject({ bars: { length: 6 } });
  expect([itemsFor(true), itemsFor(false)].map((each) => each.get('kpis'))).toMatchObject([
    { tiles: { length: 3 } },
    { tiles: { length: 2 } },
  ]);
  const tagsOf = (body: typeof detail) => pharmacyDetailVM(ctx(), { ...input, money: false, body })[0];
  const undated = { ...detail, last_order: null, days_since_order: null };
  expect([undated, { ...undated, pieces: 0 }].map(tagsOf)).toMatchObject([
    { card: { tags: { length: 1 } } },
    { card: { tags: { length: 0 } } },
  ]);
  expect(parsePharmacyDetail({})).toBeNull();
});

test('opportunities are worth dinars to some, and pieces to the others, who also see those nearby', () => {
  const body = parseOpportunities({
    rows: [
      {
        kind: 'direct',
        pharmacy_id: 'a',
        name: 'A',
        pieces_elsewhere: 9,
        est_monthly_value: { amount: 2_460_000, currency: 'IQD' },
      },
      {
        kind: 'direct',
        pharmacy_id: 'b',
        name: 'B',
        pieces_elsewhere: 8,
        est_monthly_value: { amount: 9, currency: 'USD' },
      },
      { kind: 'area', pharmacy_id: 'c', name: 'C', pieces_elsewhere: 7 },
    ],
  })!;
  const shown = (money: boolean) =>
    opportunitiesVM(ctx(), { body, money, company: false, brands: [], brand: null, manager: false, target }).flatMap(
      (item) =>
        item.type === 'pharmacy' && item.row.form === 'ranked'
          ? `${item.row.rank} ${item.row.value} ${item.row.target}`
          : [],
    );
  expect(shown(true)).toEqual(['1 2.5 /p/a/null', '2 8 /p/b/null']);
  expect(shown(false)).toEqual(['1 9 /p/a/null', '2 8 /p/b/null', 'null 7 area:c']);
  const now = Date.parse('2026-04-15T22:00:00Z');
  expect(['2026-04-15', '2026-04-20', '2026-04-14T23:00:00Z', 'x'].map((at) => daysSince(now, at))).toEqual([
    1,
    0,
    0,
    null,
  ]);
});
