import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { NOTHING_SERVED } from '../../reading/fieldServed';
import { parsePersonDay, parseTeam } from '../data/dayRecords';
import { parseDayRoute } from '../data/dayRoute';
import { myPersonItems, myTeamItems } from './dayItems';
import { dailyPdfHtml, dailyPersonPdfHtml, dailyPersonPdfName } from './dayPapers';
import { clampPeriod, periodBarVM, presetPeriod } from './period';
import { routeMapPage } from './routeVM';

beforeAll(() => lendTexts());
const TODAY = '2026-04-15';
const ctx = () => viewContext(Date.parse(`${TODAY}T10:00:00Z`), 'en');

test.each([
  ['2026-13-40', null, TODAY, TODAY],
  ['2026-05-01', null, TODAY, TODAY],
  ['2026-04-20', '2026-04-10', '2026-04-10', TODAY],
  ['2026-03-01', '2026-03-31', '2026-03-01', '2026-03-31'],
  ['2026-01-01', '2026-04-01', '2026-03-02', '2026-04-01'],
])('%s to %s is read as %s to %s', (first, last, from, to) => {
  expect(clampPeriod({ from: first, to: last }, TODAY)).toEqual({ from, to });
});

test('a week begins on Saturday, and stepping back from day to day keeps the arrows', () => {
  expect(presetPeriod('week', TODAY)?.from).toBe('2026-04-11');
  const bar = (day: string) => periodBarVM(ctx(), { from: day, to: day }, TODAY, false);
  expect(bar(TODAY).day?.next).toBeNull();
  expect(bar('2026-04-13')).toMatchObject({ custom: false, day: { prev: '2026-04-12', next: '2026-04-14' } });
});

const SARA = {
  employee_id: 's',
  name: 'Sara',
  repzo_linked: true,
  counted: 2,
  sales: { pieces: -1234, iqd: 1_234_567.6 },
};
const call = (visit_id: string, start: string, end: string, more: object) => ({
  visit_id,
  employee_id: 's',
  start_at: `2026-04-${start}:00Z`,
  end_at: `2026-04-${end}:00Z`,
  ...more,
});
const DAY = {
  from: TODAY,
  to: TODAY,
  people: [SARA, { employee_id: 'a', name: 'Ali' }],
  person: SARA,
  calls: [
    call('late', '15T08:15', '15T08:30', {
      client_name: 'A<&b>',
      notes: [{ text: 'listed' }, { text: ' ' }],
      app_note: 'old',
    }),
    call('night', '14T22:00', '15T06:00', { client_name: ' a<&B> ', app_note: 'one', repzo_note: 'two\n\nthree' }),
  ],
  attention: ['1', '2', '3', '4', '5'].map((id) => ({ kind: 'client_flag', id })),
};
const HELD = { served: NOTHING_SERVED, showAll: false, resolved: new Set<string>() };
const teamList = (body: object, more: object = {}) =>
  myTeamItems(ctx(), {
    ...HELD,
    read: { state: 'ready', body: parseTeam({ ...DAY, ...body })! },
    tab: 'notes',
    query: '',
    ...more,
  });
const keys = (items: readonly { key: string }[], like: RegExp) =>
  items.map(({ key }) => key).filter((key) => like.test(key));

test('four cards and "more"; a resolved flag leaves the cards at once', () => {
  expect(keys(teamList({}), /^att:[cm]/)).toHaveLength(5);
  expect(
    keys(teamList({}, { resolved: new Set(['2']) }), /^att:[cm]/)
      .join('')
      .replaceAll('att:client_flag:', ''),
  ).toBe('1345');
});

test('the tabs count what their rows show, the search narrows the rows, and several days have only the people', () => {
  expect(teamList({}).find(({ type }) => type === 'tabs')).toMatchObject({
    segments: [{ count: 2 }, { count: 4 }, { count: 1 }],
  });
  expect(keys(teamList({}), /^note:/)).toHaveLength(4);
  expect(keys(teamList({}, { query: 'THREE' }), /^note:/)).toEqual(['note:app:night:2']);
  expect(keys(teamList({ from: '2026-04-14' }), /^(tabs|note|p:)/)).toEqual(['p:a', 'p:s']);
});

test('a visit after Baghdad’s midnight belongs to the new day, and a gap stands between two of one day', () => {
  const items = myPersonItems(ctx(), {
    ...HELD,
    read: { state: 'ready', body: parsePersonDay({ ...DAY, from: '2026-04-14' })! },
  });
  expect(keys(items, /^(day|tl|gap|sale)/)).toEqual([`day:${TODAY}`, 'tl:app:night', 'gap:app:late', 'tl:app:late']);
  expect(items.at(-2)).toMatchObject({ text: '2 h 15 min between visits' });
});

test('a person’s visits are theirs also where only the person is named, and the day in view opens no second time', () => {
  const { employee_id: _, ...unnamed } = call('v', '15T08:15', '15T08:30', { counted: true });
  const attention = ['14', '15'].map((day) => ({
    kind: 'left_open',
    id: day,
    employee_id: 's',
    day: `2026-04-${day}`,
  }));
  const items = myPersonItems(ctx(), {
    ...HELD,
    served: { ...NOTHING_SERVED, visits: true, daily: true },
    read: { state: 'ready', body: parsePersonDay({ ...DAY, calls: [unnamed], attention })! },
  });
  const targets = items.flatMap((item) => ('vm' in item && 'target' in item.vm ? item.vm.target : []));
  expect(targets).toEqual([null, '/field/daily/s?from=2026-04-14&to=2026-04-14', null, '/field/visit/v?employee_id=s']);
});

test.each([true, false])(
  'the papers escape names once, read listed notes, and with money %s print dinars or none',
  (money) => {
    const papers = [
      dailyPdfHtml({ ctx: ctx(), fonts: [], body: parseTeam({ ...DAY, money })! }),
      dailyPersonPdfHtml({ ctx: ctx(), fonts: [], body: parsePersonDay({ ...DAY, money })! }),
    ];
    for (const html of papers) {
      for (const text of ['>A&lt;&amp;b&gt;<', '>listed<', '>-1,234<']) expect(html).toContain(text);
      expect(html).not.toMatch(/[\u2066-\u2069]|>old</);
      expect([html.includes('1,234,568 IQD'), html.includes('IQD')]).toEqual([money, money]);
    }
  },
);

test('an id cannot lead a file out of its folder', () => {
  expect(dailyPersonPdfName('../A b#1', { from: TODAY, to: TODAY })).toBe(`Tarvo-daily-Ab1-${TODAY}.pdf`);
});

test('a route keeps its points whole, and a stop its number after one without a place', () => {
  const route = parseDayRoute({
    stops: [{ visit_id: 'a' }, { visit_id: 'b', lat: 33, lng: 44 }],
    path: [[33, 44], [33], [34, 45]],
  });
  expect(routeMapPage(ctx(), route!)).toMatchObject({
    pins: [{ label: '2' }],
    path: [
      [33, 44],
      [34, 45],
    ],
  });
});
