import { expect, test } from 'vitest';

import type { TodayVariant } from '@/core/feature/todayVariant';
import {
  type ApprovalActions,
  type ApprovalRow,
  applyApprovalPolicy,
  parseApprovalRows,
} from '@/features/requests/approvalRows';
import { parseVendaroMatches } from '@/features/requests/requestDetail';

import { approvalsServed, inboxServed, markReadServed, parseInboxBootstrap } from '../data/inboxBootstrap';
import { decideOffer, webOnlyReason } from './decideOffer';

const item = (data: object, version: unknown = 2) => ({ id: '7', version: version as number, updated_at: null, data });
const leave = { id: '7', type: 'leave', status: 'pending_manager', version: 9 };
const rowOf = (data: object = {}): ApprovalRow => parseApprovalRows([item({ ...leave, ...data })])[0] as ApprovalRow;

test('odd rows are dropped, the others stay in order, and a missing version comes from the data', () => {
  const rows = parseApprovalRows([item(leave), item({ id: '8' }), item({ ...leave, id: '9' }, 'x')]);
  expect(rows.map(({ ref, version }) => [ref, version])).toEqual([
    ['leave:7', 2],
    ['leave:9', 9],
  ]);
  expect(rows[0]).toMatchObject({ route: [], detail: null, actions: null, submitted_at: null });
});

test('the facts of a request have one name, whatever the server calls them', () => {
  const { detail } = rowOf({
    detail: {
      from_date: '2026-03-05',
      days: 0,
      claim_type: 'travel',
      category: { label: { ar: '', en: '' } },
      details: { to: ' الحلة ', empty: ' ', count: 3 },
      amount_iqd: Infinity,
      route_reasons: ['signed_paper', 'unheard_of'],
      lines: [{ sku_code: 'A1' }, { pieces: 4 }],
      photos: [{ file_id: 'f1' }, {}],
      requester: { name: { ar: 'سارة', en: 'Sara' }, team: { name: { ar: 'الكرخ', en: 'Karkh' } } },
    },
  });
  expect(detail).toMatchObject({
    from: '2026-03-05',
    to: null,
    working_days: 0,
    category: 'travel',
    category_label: null,
    details: [{ key: 'to', value: 'الحلة' }],
    amount_iqd: null,
    route_reasons: ['signed_paper'],
    lines: [{ brand_id: null, sku_code: 'A1', name: 'A1', pieces: 0 }],
    photo_file_ids: ['f1'],
    requester: { team: { en: 'Karkh' }, employee_id: null },
    owner: { ownerStep: false, history: [] },
  });
});

test('an invoice is compared line by line with what the channel has', () => {
  const pieces = { vendaro_pieces: 12, invoice_pieces: 12 };
  const lines = [{ ...pieces, sku_code: 'A1' }, { ...pieces, product_name: 'B', same_pieces: false }, { ...pieces }];
  const odd = { product_name: 'C', vendaro_pieces: '12', invoice_pieces: 1 };
  expect(parseVendaroMatches([...lines, odd]).map(({ product, same_pieces: same }) => [product, same])).toEqual([
    ['A1', true],
    ['B', false],
  ]);
  expect(parseVendaroMatches(undefined)).toEqual([]);
});

const MONEY = { amount: 85000, currency: 'IQD' };
const REQUESTS = [
  rowOf({ type: 'reimbursement', detail: { amount: MONEY, new_salary_iqd: 1 } }),
  rowOf({ type: 'team_request', detail: { new_salary_iqd: 1250000, amount: MONEY } }),
  rowOf({ detail: { amount: MONEY, amount_iqd: 4 } }),
  rowOf({ type: 'news' }),
];

test.each<[TodayVariant, string[]]>([
  ['country_manager', ['reimbursement 85000 null', 'team_request null 1250000', 'leave null null']],
  ['rep', ['reimbursement null null', 'team_request null null', 'leave null null']],
  ['team_leader', ['leave null null']],
])('a %s sees the requests and the money that are its business', (variant, seen) => {
  const rows = applyApprovalPolicy(REQUESTS, variant);
  const moneyOf = ({ detail }: ApprovalRow) => `${detail?.amount?.amount ?? null} ${detail?.new_salary_iqd ?? null}`;
  expect(rows.map((row) => `${row.type} ${moneyOf(row)}`)).toEqual(seen);
});

const boot = (given: object) => parseInboxBootstrap({ employee: {}, ...given });

test('a server that names no collections serves those that older apps know', () => {
  const checks = [approvalsServed, inboxServed, markReadServed];
  const supported = { supported_mutations: ['inbox.mark_read'] };
  const served = [supported, { ...supported, served_collections: ['inbox'] }, { served_collections: ['inbox'] }];
  expect([null, ...served.map(boot)].map((each) => checks.map((check) => check(each)))).toEqual([
    [false, false, false],
    [true, false, false],
    [false, true, true],
    [false, true, false],
  ]);
  expect(parseInboxBootstrap({ served_collections: ['inbox'] })).toBeNull();
});

const TWO_STEPS = [{ step: 'manager' }, { step: 'hr' }];
const LONG = { route: TWO_STEPS, detail: { leave_type: 'long' } };
const PAPER = { route: TWO_STEPS, detail: { signed_authorisation_required: true } };
const no = (more: ApprovalActions = {}) => ({ actions: { approve: false, reject: true, ...more } });

/** The request, who decides, and the offer as approve, reject and why only on the web. */
test.each<[string, object, TodayVariant, readonly unknown[] | null]>([
  ['a long leave at its first step', LONG, 'manager', [true, true, null]],
  ['a long leave at HR', { ...LONG, status: 'pending_hr' }, 'hr', [false, true, 'decide_on_web']],
  [
    'a long leave that one person decides',
    { ...LONG, route: [{ step: 'approver' }] },
    'manager',
    [false, true, 'decide_on_web'],
  ],
  ['what the server keeps for the web', { ...LONG, ...no({ web_only: 'odd' }) }, 'manager', [false, true, 'odd']],
  [
    'a leave that needs a paper',
    { ...PAPER, ...no(), status: 'pending_hr' },
    'hr',
    [false, true, 'signed_authorisation_required'],
  ],
  ['what somebody else decides', no({ reject: false }), 'manager', null],
  ['what is decided', { status: 'approved' }, 'manager', null],
  ['a leave, for an employee', {}, 'rep', null],
  ['a leave that the server gives to an employee', { actions: { approve: true } }, 'rep', [true, false, null]],
  ['a claim, for a team leader', { type: 'reimbursement', actions: { approve: true } }, 'team_leader', null],
])('%s', (_, data, variant, offer) => {
  const decides = boot({ supported_mutations: ['approval.decide'] });
  const row = rowOf(data);
  const { approve, reject, webOnly } = decideOffer(decides, row, variant) ?? {};
  expect(offer ? [approve, reject, webOnly] : decideOffer(decides, row, variant)).toEqual(offer);
  expect([decideOffer(null, row, variant), decideOffer(boot({}), row, variant)]).toEqual([null, null]);
  if (offer) expect(webOnlyReason(row)).toBe(offer[2]);
});
