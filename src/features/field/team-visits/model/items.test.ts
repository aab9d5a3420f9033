import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { NOTHING_SERVED } from '../../reading/fieldServed';
import { viewerOf } from '../../reading/fieldViewer';
import { parseVisitList } from '../../reading/visitList';
import { parseSelfSummary } from '../../reading/visitsSummary';
import { parseFlag } from '../../visitFlag';
import { parseTeamSummary } from '../data/teamVisitsSummary';
import { callAnswerLines } from './callAnswerLines';
import { type Choices, firstChoices } from './choices';
import { flagRow, flagVM } from './flagItems';
import { selfPaceVM } from './paceVM';
import { personItems, type PersonInput } from './personItems';
import { teamItems } from './teamItems';

beforeAll(() => lendTexts());
const ctx = () => viewContext(Date.parse('2026-04-15T10:00:00Z'), 'en');
const SUMMARY = { done: { total: 50 }, target: { total: 200 }, pace: { pct: 25, expected_pct: 50 } };

test.each([
  [{}, true, 'Visit target, 25%, 50 of 200 visits · 50% expected by today'],
  [{}, false, 'Visit target, 25%, 50 of 200 visits'],
  [{ visit_target: { effective: 100, base: 200 } }, false, 'Visit target, 50%, 50 of 100 visits'],
  [{ visit_target: { effective: 0, base: 200 } }, true, '50, of 0 visits'],
  [{ target: { total: 0 } }, true, '50, visits'],
  [{ hr_pace: { measured: false, target_hr: 80 } }, true, '50, visits'],
  [{ hr_pace: { measured: true, target_hr: 80, pct_hr: 63 } }, true, 'Visit target, 63%, 50 of 80 visits'],
])('the pace of %o', (more, current, said) => {
  expect(stripIsolates(selfPaceVM(ctx(), parseSelfSummary({ ...SUMMARY, ...more })!, current).a11y)).toBe(said);
});

function person(input: Partial<PersonInput>) {
  const flags = [
    { flag_id: 'short', rule_code: 'SHORT_VISIT', business_day: '2026-04-14', visit_ids: ['b'] },
    { flag_id: 'day', rule_code: 'NO_VISITS_DAY', business_day: '2026-04-13' },
    { flag_id: 'old', rule_code: 'NO_VISITS_DAY', business_day: '2026-03-13' },
    { flag_id: 'ali', rule_code: 'NO_VISITS_DAY', business_day: '2026-04-13', employee_id: 'ali' },
  ].map((flag) => parseFlag(Object.assign({ employee_id: 'sara' }, flag))!);
  const rows = [
    { visit_id: 'a', business_day: '2026-04-15' },
    { visit_id: 'b', business_day: '2026-04-14', flag_ids: ['short', 'x', 'y'] },
    { visit_id: 'c', business_day: '2026-04-15' },
  ];
  return personItems(ctx(), {
    employeeId: 'sara',
    chip: 'month',
    window: null,
    filter: 'all',
    summary: { state: 'ready', body: parseSelfSummary(SUMMARY)! },
    list: { state: 'ready', body: parseVisitList({ rows })!.rows },
    flags: { rows: flags, byId: new Map(flags.map((flag) => [flag.flag_id, flag])) },
    viewer: viewerOf(null),
    served: { ...NOTHING_SERVED, flags: true },
    ...input,
  });
}

test.each<[Partial<PersonInput>, string]>([
  [{}, 'pace kpis filter day:2026-04-15 v:a v:c day:2026-04-14 v:b day:2026-04-13 d:day'],
  [{ filter: 'flagged' }, 'pace kpis filter day:2026-04-14 v:b day:2026-04-13 d:day'],
  [{ filter: 'strong', list: { state: 'error' } }, 'pace kpis filter flags f:day'],
  [{ filter: 'strong', served: NOTHING_SERVED, chip: 'today' }, 'pace kpis filter day:2026-04-15 v:a v:c'],
  [{ chip: 'today', list: { state: 'loading' } }, 'kpis filter list:skeleton'],
  [{ summary: { state: 'ready', body: parseSelfSummary({ ...SUMMARY, linked: false })! } }, 'unlinked'],
])('a person’s list with %o', (input, keys) => {
  expect(
    person(input)
      .map(({ key }) => key)
      .join(' '),
  ).toBe(`period ${keys}`);
});

test('nobody reads the verdict on their own visits', () => {
  const flag = parseFlag({ flag_id: 'f', employee_id: 'sara', rule_code: 'STARTED_FAR', tier: 'strong' })!;
  const pillFor = (employeeId: string) => {
    const viewer = { ...viewerOf(null), employeeId };
    return [flagVM(ctx(), flag, viewer).pill, flagRow(ctx(), flag, viewer).vm].map((seen) => JSON.stringify(seen));
  };
  expect(pillFor('omar').join('')).toContain('"tone":"red"');
  expect(pillFor('sara').join('')).not.toContain('"tone"');
});

test('flags that are not on the phone are counted beside those that are', () => {
  expect(person({}).find(({ key }) => key === 'v:b')).toMatchObject({
    vm: { flag: 'red', pills: [{ label: 'Short visit' }, { label: '2 flags' }] },
  });
});

function team(choices: Partial<Choices>, more: object = {}) {
  const body = parseTeamSummary({
    reps: [
      { employee_id: 'new', done: 3, review: 3 },
      { employee_id: 'good', done: 90, target: 100, strong: 1, team_leader_id: 'yasir', ...more },
      { employee_id: 'weak', done: 10, target: 100 },
    ],
    totals: { done: 103, target: 200 },
    people: { yasir: { level: 'team_leader', name: 'Yasir' } },
  })!;
  const held = { ...firstChoices({ flagged: false }), ...choices };
  return teamItems(ctx(), {
    choices: held,
    level: 'supervisor',
    window: null,
    summary: { state: 'ready', body },
    last: body,
  });
}

test.each<[Partial<Choices>, string]>([
  [{ open: { none: true } }, 'group:yasir group:none rep:weak rep:new'],
  [{ tier: 'yasir' }, 'rep:good'],
  [{ flagged: true }, 'rep:new rep:good'],
])('a team with %o', (choices, keys) => {
  expect(
    team(choices)
      .flatMap((item) => ('first' in item ? item.key : []))
      .join(' '),
  ).toBe(keys);
});

test('a chosen team has its own totals, a week no target, and with HR’s targets the server judges the pace', () => {
  expect(team({ tier: 'yasir' })).toContainEqual(
    expect.objectContaining({ hero: expect.objectContaining({ big: '90%' }) }),
  );
  expect(JSON.stringify(team({ tier: 'yasir', chip: 'week' }))).not.toContain('%');
  const hr = { measured: true, target_hr: 100, pct_hr: 90, expected_pct: 50, pace: 'near' };
  expect(team({ tier: 'yasir' }, hr).at(-1)).toMatchObject({ vm: { pace: { tone: 'amber' }, bar: { tone: 'blue' } } });
});

test.each([
  [{ pharmacy: { stock: [' '], stock_none: true, rx_from_doctors: true } }, ['None', 'Yes']],
  [{ pharmacy: { stock: [], ordered: 'yes', rx_from_doctors: true, rx_doctor_names: ['A', 'B'] } }, ['Yes — A, B']],
  [{ warehouse: { running_out: [], ordered: false }, note: ' late ' }, ['No', 'late']],
  [[{ note: 'in a list' }], []],
])('the answers of %j', (metadata, values) => {
  expect(callAnswerLines(ctx(), metadata).map(({ value }) => stripIsolates(value))).toEqual(values);
});
