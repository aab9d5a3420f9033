import { beforeAll, expect, test } from 'vitest';

import { type HubOffer, item } from '@/core/feature/area';
import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { parseServicesBootstrap } from '@/features/requests/requestsBootstrap';

import { hubPage } from './hubPage';
import type { HubCard } from './model/card';
import type { ServicesHubVM } from './model/r1HubVM';
import { openRequestsCount, withManagerCount } from './model/requestCounts';
import { searchR1 } from './model/searchR1';
import { tilePairs, tileRows } from './model/tileRows';
import { lendHubTexts, PAYROLL, sampleBody } from './testing/sampleHub';

beforeAll(lendHubTexts);
const ctx = viewContext(Date.parse('2026-05-05T06:00:00Z'), 'en');

interface Given {
  readonly employee?: object;
  readonly today?: object;
  readonly toDecide?: number;
  readonly areas?: readonly HubOffer[];
  readonly crm?: boolean;
}

function hub({ employee, today, toDecide, areas = [], crm = false }: Given = {}): ServicesHubVM {
  const data = parseServicesBootstrap(sampleBody(employee, today, toDecide));
  return hubPage(ctx, { data, areas, crm, withManager: 2, waiting: 3, failed: 1 }).vm;
}

const outline = ({ bento, groups }: ServicesHubVM) =>
  [
    bento && `${bento.layout}: ${[bento.big, ...bento.small].flatMap((tile) => tile?.card.key ?? []).join(' ')}`,
    ...groups.map(({ key, cards }) => `${key}: ${cards.map((card) => card.key).join(' ')}`),
  ]
    .filter(Boolean)
    .join(' | ');
const cardOf = ({ groups }: ServicesHubVM, key: string) =>
  groups.flatMap(({ cards }) => cards).find((card) => card.key === key);

const HR = { role_code: 'hr', is_hr: true };
const COUNTRY_MANAGER = { role_code: 'country_manager', is_manager: true };
const COMPANY = 'company: directory guide settings';

test.each<[string, Given, string]>([
  ['an employee', {}, `split: leave payslips my_requests | requests: request_leave ask_hr documents | ${COMPANY}`],
  [
    'somebody who has to decide',
    { toDecide: 1 },
    `split: leave payslips my_requests | requests: request_leave ask_hr documents | my_team: incoming | ${COMPANY}`,
  ],
  [
    'HR',
    { employee: HR },
    `split: incoming my_leave my_requests | requests: request_leave ask_hr payslips documents | hr_admin: register | ${COMPANY}`,
  ],
  [
    'the country manager',
    { employee: COUNTRY_MANAGER },
    'hr_admin: incoming register | requests: leave my_requests request_leave ask_hr payslips_documents | company: directory guide | settings: settings',
  ],
  ['the owner', { employee: { role_code: 'owner' } }, `hr_admin: incoming my_requests register | ${COMPANY}`],
])('%s finds what is theirs', (_, given, expected) => {
  expect(outline(hub({ ...given, areas: [PAYROLL] }))).toBe(expected);
});

test('without an area nothing leads to one, though the server tells of a payslip', () => {
  const page = hub();
  expect(outline(page)).toBe('split: leave my_requests | requests: request_leave ask_hr | company: guide settings');
  expect(page).toMatchObject({ banner: [], idCard: { target: null, action: null } });
  expect(page.bento?.small).toMatchObject([{ status: '2 with your manager', badge: 3 }]);
  expect(stripIsolates(page.header?.greeting ?? '')).toBe('Good morning, Sara');
  expect(stripIsolates(hub({ areas: [PAYROLL] }).idCard?.a11y ?? '')).toBe(
    'Open your digital card, Sara Hassan, Pharmacist at Tarvo, Employee no. T-1, My card',
  );
});

const row = (key: string, crm = false) =>
  item(ctx, { key, icon: 'box', tone: 'red', title: 'me.help', target: `/${key}`, ...(crm && { crm }) });

test('rows of field work need their entitlement, and a tile without a place becomes a card', () => {
  const areas = [{ rows: { field: row('visits', true) }, tiles: [...row('extra'), ...row('payroll')] }];
  expect(outline(hub({ areas }))).toMatch(/ask_hr \| hr_admin: extra \| company/);
  expect(outline(hub({ areas, crm: true }))).toContain('field: visits');
});

test('who has nothing but their work gets that and their account', () => {
  const page = hub({ areas: [PAYROLL, { workOnly: true, rows: { work: row('orders'), sales: row('targets') } }] });
  expect(outline(page)).toBe('work: orders | settings: guide settings');
  expect(page).toMatchObject({
    header: { title: 'Services' },
    searchPlaceholder: null,
    idCard: null,
    banner: [],
    chips: [],
  });
});

const ready = (period: string, id?: string) => ({ payslip_ready: { period, payslip_id: id } });
const OVERDUE = { hr_queue: { overdue_2d: 4 } };
test.each<[string, Given, readonly string[]]>([
  ['a new payslip', { areas: [{ openedMonth: '2026-03' }] }, ['/payroll/7']],
  ['one that was opened', { areas: [{ openedMonth: '2026-04' }] }, []],
  ['one without an id', { today: ready('2026-04') }, ['/payroll']],
  ['one without a month', { today: ready('2026-4', '7') }, []],
  ["HR's overdue requests", { employee: HR, today: OVERDUE }, ['/payroll/7', '/approvals']],
  ['the same for somebody else', { today: OVERDUE }, ['/payroll/7']],
])('the slides for %s', (_, { areas = [], ...given }, targets) => {
  const { banner } = hub({ ...given, areas: [PAYROLL, ...areas] });
  expect(banner.map(({ target }) => target)).toEqual(targets);
  if (banner[0]) expect(banner[0].a11y).toBe(`Your payslip for April is ready${banner[1] ? ', 1 of 2' : ''}`);
});

const annual = (left: number) => ({ leave_balance: [{ type: 'annual', remaining_days: left, total_days: 20 }] });
test.each<[object, object | null]>([
  [annual(5), { remainingText: '5', fraction: 0.25 }],
  [annual(25), { remainingText: '25', fraction: 1 }],
  [annual(-1), { remainingText: '\u22121', unit: 'day', fraction: 0 }],
  [{ leave_balance: [{ type: 'sick' }] }, null],
])('the ring of the annual leave: %j', (today, ring) => {
  expect(hub({ today }).bento?.big).toMatchObject({ ring, action: { target: '/leave/new' } });
});

test("the country manager's cards say what tiles say to others, and ask only where there is a choice", () => {
  const page = hub({ employee: COUNTRY_MANAGER, today: annual(5), areas: [PAYROLL] });
  expect(cardOf(page, 'request_leave')).toMatchObject({ meta: '5 days left of 20', search: 'Request leave' });
  expect(cardOf(page, 'payslips_documents')).toMatchObject({ meta: 'April is ready', chooser: { cancel: 'Cancel' } });
  const alone = hub({ employee: COUNTRY_MANAGER, areas: [{ payroll: { ...PAYROLL.payroll, payslips: null } }] });
  expect(cardOf(alone, 'payslips_documents')).toMatchObject({ meta: null, target: '/documents' });
  expect(cardOf(alone, 'payslips_documents')?.chooser).toBeUndefined();
});

test('a search goes by name and state, and leaves nothing else on the page', () => {
  const page = hub({ employee: HR, toDecide: 6, areas: [PAYROLL] });
  const find = (words: string) => outline(searchR1(page, words));
  expect([' OUTGOING', 'with your manager', '6 wait', 'nothing like it'].map(find)).toEqual([
    'hr_admin: register',
    'pairs: my_requests',
    'full: incoming',
    '',
  ]);
  expect(searchR1(page, 'outgoing')).toMatchObject({ idCard: null, banner: [], mostUsedTitle: null, chips: [] });
  expect(searchR1(page, '  ')).toBe(page);
});

test('cards fill their rows', () => {
  const columns = (count: number) =>
    tileRows(Array.from({ length: count }, () => ({}) as HubCard))
      .map((each) => (each.kind === 'wide' ? 'wide' : each.cards.length))
      .join('');
  expect([0, 1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 13].map(columns).join(' ')).toBe(
    ' wide 2 3 22 23 33 223 2222 22222 2333 22333',
  );
  expect(tilePairs([1, 2, 3]).flat()).toEqual([1, 2, 3, null]);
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
