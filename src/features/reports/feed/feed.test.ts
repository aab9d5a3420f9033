import { expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import type { ExportPorts } from '@/ui/paper/exportPorts';

import { egoCustomerPath } from '../links';
import { overviewOf, reviewOf, statsOf } from './data/answers';
import { downloadEgoFile } from './data/download';
import { dubaiToday, presetRange } from './model/dubaiTime';
import { fmt, pct, planStatus, scaleOf } from './model/formats';
import { runVM } from './model/runs';
import { rankedSearch } from './model/search';
import { sharesItems } from './model/shares';

const ctx = viewContext(Date.parse('2026-03-05T07:00:00Z'), 'en');

test('days are those of Dubai', () => {
  const lastEvening = Date.parse('2026-01-31T20:30:00Z');
  expect([dubaiToday(lastEvening), dubaiToday(lastEvening - 31 * 60_000)]).toEqual(['2026-02-01', '2026-01-31']);
  expect(presetRange('month', lastEvening)).toEqual({ from: '2026-02-01', to: '2026-02-01' });
  expect(presetRange('last-month', Date.parse('2026-01-10T00:00Z'))).toEqual({ from: '2025-12-01', to: '2025-12-31' });
  expect(presetRange('ytd', Date.parse('2026-01-01T00:00Z'))).toEqual({ from: '2026-01-01', to: '2026-01-01' });
  expect(egoCustomerPath('A B', '2025-03')).toBe('/ego/customer/A%20B?month=2025-03');
});

test('figures and plans', () => {
  expect([fmt(-2.5), fmt(-0.4), fmt(1234.5), fmt(null), pct(null), pct(0)]).toEqual([
    '-2',
    '0',
    '1,235',
    '0',
    '—',
    '0.00%',
  ]);
  const plans = [
    [5, 0],
    [11, 10],
    [9, 10],
    [11.2, 10],
    [8.9, 10],
  ] as const;
  expect(plans.map(([actual, target]) => planStatus(actual, target))).toEqual(['none', 'on', 'on', 'above', 'below']);
  expect(scaleOf([{ share: 0, targetShare: null }])).toBeCloseTo(0.55);
});

test('an account is found however it is written, and keeps its rank', () => {
  const rows = [
    { payerId: 'TV55041020', customerName: 'Dijla Depot' },
    { payerId: 'TV55001234', customerName: null },
  ];
  const ranks = (query: string) => rankedSearch(rows, query).map(({ rank }) => rank);
  expect(['1234', 'tv55001234P', '0001234', 'dijla', ' ', 'nobody'].map(ranks)).toEqual([
    [2],
    [2],
    [2],
    [1],
    [1, 2],
    [],
  ]);
});

const DAY = '2026-03-04';
const RUN = { id: 'r', kind: 'daily', reportDate: DAY, periodFrom: DAY, periodTo: DAY };

test('an answer without its lists, or with an unknown word, leaves the screen standing', () => {
  const overview = overviewOf({ runs: [{ ...RUN, status: 'paused', sentAt: 7, periodFrom: null }, {}] });
  const [run] = overview?.runs.map((each) => runVM(ctx, each)) ?? [];
  expect(run).toMatchObject({ files: [], errors: [], status: { tone: 'stone' } });
  const stats = statsOf({ from: '2026-03-01', to: '2026-03-05', total: { net: 5 } });
  expect(stats && sharesItems(ctx, stats, '').map(({ type }) => type)).toEqual([
    'summary',
    'head',
    'head',
    'head',
    'legend',
  ]);
  expect(statsOf({}) && sharesItems(ctx, statsOf({})!, '')).toHaveLength(1);
  expect([overviewOf('<html>'), reviewOf({})]).toEqual([null, { review: null }]);
});

test('files of a run that was not prepared cannot be taken, those of one that was not sent can', () => {
  const files = [{ name: 'a.csv', rows: 3 }];
  const runs = overviewOf({
    runs: [
      { ...RUN, files, status: 'failed' },
      { ...RUN, files, status: 'send_failed' },
    ],
  })?.runs;
  expect(runs?.map((run) => runVM(ctx, run).files.length)).toEqual([0, 1]);
});

test.each([
  ['offline', { isOnline: () => false }, {}],
  ['failed', {}, { url: 'http://files.example/a', sha256: 'AB' }],
  ['failed', {}, { url: 'https://files.example/a', sha256: 'CD' }],
  ['closed', { open: () => false }, { url: 'https://files.example/a', sha256: 'AB' }],
  ['shared', {}, { url: 'https://files.example/a', sha256: 'AB', name: 'تقرير' }],
])('a download ends %s: %o', async (outcome, ports, link) => {
  const names: string[] = [];
  const all = {
    isOnline: () => true,
    open: () => true,
    post: async () => link,
    download: async () => new Uint8Array(),
    sha256: async () => 'ab',
    writeTemp: (_bytes: Uint8Array, name: string) => (names.push(name), 'cache/x'),
    share: async () => undefined,
    remove: () => undefined,
    ...ports,
  };
  expect(await downloadEgoFile(all as unknown as ExportPorts, 'r', 'sales 1.csv')).toBe(outcome);
  expect(names).toEqual(outcome === 'shared' ? ['sales 1.csv'] : []);
});
