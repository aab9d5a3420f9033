import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';
import { loadExcel } from '@/ui/paper/loadExcel';
import { writeWorkbook } from '@/ui/paper/shareWorkbook';

import { NO_FILTERS } from '../../biStore';
import { VENDARO_TAB_SCHEMAS } from '../../channelTabs';
import { monthPeriod } from '../../period';
import { repRowsVM } from '../../repRows';
import { bare, english, iqd, newYear } from '../../testing/december';
import { parseRepBody, type RepBiBody } from '../data/channelSchemas';
import { loadReps } from '../data/loadReps';
import { mergePharmacyPages } from '../data/usePharmacyPages';
import { cumulativeVM } from './cumulativeVM';
import { vendaroRegionRowsVM } from './rankedRows';
import { orderRow, repOrderDaysVM, repPharmacyRowsVM, searched } from './repDetailRows';
import { repsTreeVM } from './repsTreeVM';
import { buildRepWorkbook } from './repWorkbook';

beforeAll(() => lendTexts());

const named = (text: string) => ({ ar: text, en: text });
const period = monthPeriod(2026, 12);
const repOf = (members: object) => parseRepBody({ employee_id: 'e', ...members }) as RepBiBody;

test('the progress line keeps the days of months that are not in a row', () => {
  const points = ['2026-01-31', '2026-02-10', '2026-03-31'].map((key, at) => ({
    key,
    cum_net: null,
    cum_pieces: at + 1,
  }));
  const months = { kind: 'months', year: 2026, months: [1, 3] } as const;
  const vm = cumulativeVM(english(), {
    cumulative: { grain: 'day', points },
    money: true,
    period: months,
    target: null,
    targetPieces: 0,
  });
  expect(vm).toMatchObject({ slots: 62, points: [{ i: 30 }, { i: 61 }], target: null, legend: [{ kind: 'line' }] });
});

test('pages are chained by their cursors, with no pharmacy twice and no way round in a circle', () => {
  const page = (next_cursor: string, ...keys: string[]) =>
    VENDARO_TAB_SCHEMAS.pharmacies.parse({ next_cursor, rows: keys.map((pharmacy_key) => ({ pharmacy_key })) });
  const pages = new Map([
    ['', page('A', 'a', 'b')],
    ['A', page('B', 'b', 'c')],
  ]);
  expect(mergePharmacyPages(pages)).toMatchObject({ next: 'B', body: { rows: { length: 3 } } });
  expect(mergePharmacyPages(pages.set('B', page('A', 'd')))).toMatchObject({
    next: null,
    body: { rows: { length: 4 } },
  });
});

test('the tree groups by named leaders, weighs their targets, and shows a supervisor no money', () => {
  const rep = (employee_id: string, pieces_pct: number, target_pieces: number, team_leader_id: string) => ({
    employee_id,
    pieces: 100,
    net: iqd(2),
    pieces_pct,
    target_pieces,
    team_leader_id,
    supervisor_id: 's',
  });
  const body = VENDARO_TAB_SCHEMAS.reps.parse({
    team_target: {},
    rows: [rep('c', 10, 100, 'nameless'), rep('a', 50, 300, 'l'), rep('b', 90, 100, 'l')],
    people: { l: { name: named('Yasir') }, s: { name: named('Omar') } },
  });
  const views = repRowsVM(english(), body.rows, {
    money: true,
    target: null,
    expected: 60,
    teamTarget: body.team_target,
  });
  const tree = (level: string) =>
    bare(repsTreeVM(english(), body, views, { level, money: true, open: new Map(), period, supervisor: 'gone' }));
  expect(tree('supervisor')?.groups).toMatchObject([
    {
      title: "Yasir's team",
      value: '200',
      meta: '2 representatives · 60% of target',
      open: true,
      reps: [
        { key: 'b', onPace: true },
        { key: 'a', onPace: false },
      ],
    },
    { initial: '', open: false },
  ]);
  expect(tree('country_manager')).toMatchObject({
    chips: [{ selected: true }, { selected: false }],
    groups: [{ value: '6', teams: { length: 2 } }],
  });
  expect(tree('team_leader')).toBeNull();
});

test("a team has its leader's percentage, also when one of its members has no target", () => {
  const member = (employee_id: string, more: object) => ({
    employee_id,
    team_leader_id: 'l',
    supervisor_id: 's',
    ...more,
  });
  const body = VENDARO_TAB_SCHEMAS.reps.parse({
    team_target: {},
    rows: [
      member('l', { team_pct_only: true, pieces_pct: 87 }),
      member('a', { pieces: 9, target_pieces: 10, pieces_pct: 90 }),
      member('b', { pieces: 3 }),
    ],
    people: { l: { name: named('Yasir') } },
  });
  const options = { level: 'supervisor', money: false, open: new Map(), period, supervisor: null };
  expect(bare(repsTreeVM(english(), body, [], options))?.groups).toMatchObject([
    { meta: '2 representatives · 87% of target' },
  ]);
});

test('regions are compared once their month was over when it was read', () => {
  const { rows } = VENDARO_TAB_SCHEMAS.regions.parse({ rows: [{ key: 'BG', pieces: 5, pieces_growth_pct: -9 }] });
  const options = { money: false, period, drill: true };
  const told = newYear().map((ctx) => JSON.stringify(vendaroRegionRowsVM(ctx, rows, options)));
  expect(told.map((text) => [text.includes('below November'), text.includes('−9%')])).toEqual([
    [false, false],
    [true, true],
  ]);
});

test('a search keeps the ranks, and a cancelled order is struck and not counted', () => {
  const body = repOf({
    pharmacies: ['Noor', 'Shifa', 'Amal'].map((name, at) => ({ name: named(name), pieces: 30 - at, net: iqd(at) })),
    orders: [
      { order_id: 1, date: '2026-12-03', status: 'missed', pieces: 0, items: [{ pieces: 7 }] },
      { order_id: 2, date: '2026-12-03', pieces: 5 },
    ],
  });
  expect(
    searched(repPharmacyRowsVM(english(), body, { money: false, chip: 'all', sort: 'value' }), ' am'),
  ).toMatchObject([{ title: 'Amal', rank: 3, sub: 'pcs' }]);
  const [day] = repOrderDaysVM(english(), body, { chip: 'all' });
  expect(bare(day?.sub)).toBe('1 order · 5 pcs');
  expect(bare(day?.orders.map((order) => orderRow(english(), body, order, true)))).toMatchObject([
    { struck: true, value: '7', sub: null },
    { struck: false },
  ]);
});

test('no name harms a workbook, and only somebody with dinars has their columns', async () => {
  const names = ["Ala'", 'History', 'Ali', 'ALI', '=1+1', '\u2068[?]\u2069'];
  const reps = names.map((name, at) =>
    repOf({ name: named(name), summary: { pieces: 5, net: at === 0 ? iqd(2) : null } }),
  );
  async function sheetsOf(money: boolean) {
    const bytes = await writeWorkbook(buildRepWorkbook(english(), reps, { money, period: 'December' }));
    return (await new (await loadExcel()).Workbook().xlsx.load(bytes.buffer as never)).worksheets;
  }
  const worksheets = await sheetsOf(true);
  expect(worksheets.map(({ name }) => name)).toEqual([
    'Representatives',
    'Ala',
    'History 2',
    'Ali',
    'ALI 2',
    '=1+1',
    'Sheet',
  ]);
  expect(['A6', 'A7', 'B2', 'G2'].map((cell) => worksheets[0]?.getCell(cell).value)).toEqual([
    '=1+1',
    '[?]',
    5,
    2_000_000,
  ]);
  const widths = (sheets: typeof worksheets) => sheets.slice(0, 3).map(({ columnCount }) => columnCount);
  expect([widths(worksheets), widths(await sheetsOf(false))]).toEqual([
    [8, 10, 9],
    [6, 9, 9],
  ]);
});

test('one representative who cannot be read fails the workbook of all', async () => {
  const load = async (path: string) =>
    path.includes('/b?')
      ? ({ kind: 'error' } as const)
      : ({ kind: 'fresh', body: { employee_id: 'a' }, receivedAt: '' } as const);
  const slice = { period, filters: NO_FILTERS };
  expect(await loadReps({ load }, ['a', 'c'], slice)).toHaveLength(2);
  expect(await loadReps({ load }, ['a', 'b'], slice)).toBeNull();
});
