import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/lendTexts';
import * as approvalsEn from '@/features/inbox/approvalTexts.en';
import * as inboxEn from '@/features/inbox/texts.en';
import * as meEn from '@/features/me/texts.en';
import * as ownEn from '@/features/requests/ownTexts.en';
import { parseServicesBootstrap } from '@/features/requests/requestsBootstrap';
import * as rqEn from '@/features/requests/rqTexts.en';
import * as todayEn from '@/features/today/texts.en';
import * as uiEn from '@/ui/texts.en';

import type { Area, HubRow } from '../hubRow';
import * as en from '../texts.en';
import { filterGroups, hubVM } from './hubVM';
import { openRequestsCount, withManagerCount } from './requestCounts';
import { searchHub } from './searchHub';
import { tileRows } from './tileRows';

beforeAll(() =>
  lendTexts({
    en: {
      ...uiEn.en,
      ...approvalsEn.en,
      ...inboxEn.en,
      ...meEn.en,
      ...ownEn.en,
      ...rqEn.en,
      ...todayEn.en,
      ...en.en,
    },
  }),
);
const ctx = viewContext(Date.parse('2026-05-05T06:00:00Z'), 'en');

interface Given {
  readonly employee?: object;
  readonly today?: object;
  readonly waiting?: number;
  readonly areas?: readonly Area[];
}

function hub({ employee = {}, today = {}, waiting = 0, areas = [] }: Given = {}) {
  const data = parseServicesBootstrap({
    employee: { employee_id: '1', name: { ar: 'سارة حسن', en: 'Sara Hassan' }, role_code: 'medical_rep', ...employee },
    today,
    counts: { approvals_waiting: waiting },
    supported_mutations: ['leave.create', 'hr_request.create'],
  });
  if (!data) throw new Error('no employee');
  return hubVM(ctx, { data, withManager: 2, waiting: 3, failed: 1, areas });
}
type Hub = ReturnType<typeof hub>;

const keysOf = (cards: readonly HubRow[]) => cards.map(({ key }) => key).join(' ');
const outline = ({ bento, groups }: Hub) => [
  bento && [bento.big?.card.key, ...bento.small.map(({ card }) => card.key)].join(' '),
  ...groups.map(({ key, cards }) => `${key}: ${keysOf(cards)}`),
];

const SETTINGS = 'settings: guide settings';

test.each<[string, Given, readonly (string | null)[]]>([
  ['an employee', {}, ['leave my_requests', 'requests: ask_hr', SETTINGS]],
  [
    'a team leader',
    { employee: { role_code: 'supervisor' } },
    ['leave my_requests', 'requests: ask_hr', 'my_team: incoming', SETTINGS],
  ],
  [
    'somebody who decides without a team',
    { waiting: 1 },
    ['leave my_requests', 'requests: ask_hr', 'my_team: incoming', SETTINGS],
  ],
  [
    'HR',
    { employee: { role_code: 'hr', is_hr: true } },
    ['incoming leave my_requests', 'requests: request_leave ask_hr', 'hr_admin: register', SETTINGS],
  ],
  [
    'the country manager',
    { employee: { role_code: 'country_manager', is_manager: true } },
    [null, 'requests: leave my_requests request_leave ask_hr', 'hr_admin: incoming register', SETTINGS],
  ],
  ['the owner', { employee: { role_code: 'owner', is_owner: true } }, [null, 'hr_admin: incoming register', SETTINGS]],
])('%s finds what is theirs', (_, given, expected) => {
  expect(outline(hub(given))).toEqual(expected);
});

test('an area brings its rows and tiles, and a group without any is not there', () => {
  const row = { key: 'courses', icon: 'award', tone: 'blue', title: 'Courses', meta: null, target: '/inbox' } as const;
  const given = hub({ areas: [{ rows: { company: [row] }, tiles: [{ ...row, key: 'payslips' }] }] });
  expect(outline(given)).toEqual(expect.arrayContaining(['leave payslips my_requests', 'company: courses']));
});

test.each<[string, object[], object | null]>([
  ['some of it left', [{ type: 'annual', remaining_days: 5, total_days: 20 }], { remaining: '5', fraction: 0.25 }],
  ['more than a year has', [{ type: 'annual', remaining_days: 25, total_days: 20 }], { remaining: '25', fraction: 1 }],
  ['too much taken', [{ type: 'annual', remaining_days: -2, total_days: 20 }], { remaining: '\u22122', fraction: 0 }],
  ['no balance yet', [{ type: 'sick' }], null],
])('the ring of the annual leave: %s', (_, balances, ring) => {
  const big = hub({ today: { leave_balance: balances } }).bento?.big;
  expect(big).toMatchObject({ kind: 'leave', ring });
  expect(big?.action).toEqual({ label: 'Request leave', target: '/leave/new' });
});

test('what has waited too long is said to HR alone', () => {
  const today = { hr_queue: { overdue_2d: 4 } };
  const hr = hub({ employee: { is_hr: true }, today, waiting: 6 });
  expect(hr.banner).toMatchObject({ title: '4 requests have waited for two days or more', target: '/approvals' });
  expect(hr.bento?.big).toMatchObject({ count: 6, overdue: '4 overdue' });
  expect(hub({ today }).banner).toBeNull();
});

test('a search goes by name and state, and gives the page back afterwards', () => {
  const page = hub({ employee: { is_hr: true }, waiting: 6 });
  const find = (words: string) => outline(searchHub(page, words));
  expect([find(' OUTGOING'), find('with your manager'), find('nothing like it')]).toEqual([
    [null, 'hr_admin: register'],
    [' my_requests'],
    [null],
  ]);
  expect(searchHub(page, 'outgoing').chips).toEqual([]);
  expect(searchHub(page, '  ')).toBe(page);
});

test('a chip shows its groups, and all of them once it is gone', () => {
  const page = hub({ employee: { role_code: 'supervisor' } });
  const shown = (chips: Hub['chips']) => filterGroups({ ...page, chips }, 'field').map(({ key }) => key);
  expect(shown(page.chips)).toEqual(['my_team']);
  expect(shown([])).toEqual(page.groups.map(({ key }) => key));
});

test('the header greets by the hour', () => {
  expect(stripIsolates(hub().header.greeting ?? '')).toBe('Good morning, Sara');
});

test('cards fill their rows', () => {
  const columns = (count: number) => tileRows(Array.from({ length: count }, (_, at) => at)).map(({ length }) => length);
  expect([0, 1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 13].map((count) => columns(count).join(''))).toEqual([
    '',
    '1',
    '2',
    '3',
    '22',
    '23',
    '33',
    '223',
    '2222',
    '22222',
    '2333',
    '22333',
  ]);
});

test('open requests count once, wherever the phone has heard of them', () => {
  const step = (name: string, at: string | null = null) => ({
    step: name,
    approver_name: null,
    decided_at: at,
    decided_by: null,
    reason: null,
  });
  const request = (id: string, status: string, ...route: ReturnType<typeof step>[]) => ({ id, status, route });
  const own = [
    request('1', 'pending_manager', step('manager')),
    request('2', 'pending_manager', step('approver')),
    request('3', 'approved'),
    request('4', 'pending_manager', step('manager', '2026-05-01'), step('hr')),
  ];
  const listed = [
    request('1', 'pending_manager'),
    request('3', 'pending_manager', step('manager')),
    request('5', 'pending_manager'),
  ];
  const data = { today: { open_requests: listed } };
  expect([openRequestsCount(data, own, 3), withManagerCount(data, own)]).toEqual([8, 3]);
  expect([openRequestsCount(null, own), withManagerCount(null, own)]).toEqual([3, 2]);
});
