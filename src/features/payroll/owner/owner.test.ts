import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parsePayroll } from './data/payrollPage';
import { refusalOf } from './data/payrollWrites';
import { checkAdjust } from './model/adjust';
import { deductedTotal, unpaidLeaveCost } from './model/breakdown';
import { payrollHomeVM, payrollWaitingDays } from './model/homeVM';
import { monthVM } from './model/monthVM';

beforeAll(() => lendTexts());

const lines = [{ amount: '50' }, { amount: 100, source: 'owner' }, { amount: ' ' }];
const row = {
  employee_id: 'e',
  net: 800,
  net_before_adjustment: 900,
  salary: 1000,
  detail: { unpaid_leave_days: 1, deduction_lines: lines },
};
const body = {
  month: '2026-03-15',
  fingerprint: 'x',
  summary: { net: '800' },
  approval: { status: 'changed' },
  groups: [
    { id: 'g', net: 800, rows: [row, { net: 1 }] },
    { id: 'h', net: 0 },
  ],
  group_approvals: [{ group_id: 'g', status: 'waiting', fingerprint: 'A'.repeat(32) }],
};

test('a page is read leniently, but never without its total or status', () => {
  const page = parsePayroll(body)!;
  expect(page).toMatchObject({ month: '2026-03', net: 800, groups: [{ headcount: 1 }] });
  const [first] = page.groups[0]!.rows;
  expect([unpaidLeaveCost(first!), deductedTotal(first!)]).toEqual([50, 200]);
  expect(monthVM(viewContext(0, 'en'), page).groups[0]?.approve).toBeNull();
  const broken = [{ month: '2026-13' }, { summary: { net: ' ' } }, { approval: { status: 'done' } }];
  expect(broken.map((differs) => parsePayroll({ ...body, ...differs }))).toEqual([null, null, null]);
});

test.for([
  ['deduct', '1۵00', 'why', 500, {}],
  ['deduct', '٢٬٠٠٠', 'why', 0, {}],
  ['set_net', '0', 'why', 0, {}],
  ['deduct', '0', ' ', null, { amount: 'amount_required', reason: 'reason_required' }],
  ['deduct', '2,001', 'a'.repeat(141), null, { amount: 'amount_too_big', reason: 'reason_too_long' }],
] as const)('%s %s of 2,000', ([kind, amount, reason, after, errors]) => {
  expect(checkAdjust({ netBefore: 2000 }, kind, amount, reason)).toMatchObject({ ok: after !== null, after, errors });
});

test('a refusal is named by its weightiest field', () => {
  const fields = [
    { field: 'amount', code: 'invalid' },
    { field: 'fingerprint', code: 'changed' },
  ];
  expect(refusalOf({ status: 409, details: { fields }, fields })).toBe('changed');
  expect(refusalOf({ status: 409, details: { fields: [] }, fields: [] })).toBe('invalid');
  expect(refusalOf({ status: 409, details: {}, fields: [] })).toBeNull();
});

test("Today's card is there while the month waits", () => {
  const card = (differs: object, amount = 800) =>
    payrollHomeVM(viewContext(0, 'en'), parsePayroll({ ...body, ...differs }), { amount, asOf: null }, 0);
  expect([card({})?.cash?.covers, card({}, 799)?.cash?.covers]).toEqual([true, false]);
  expect([card({ approval: { status: 'approved' } }), card({ groups: [] })]).toEqual([null, null]);
  expect(['2025-12-20', '2026-01-01', '2026-01-05'].map((day) => payrollWaitingDays('2025-12', day))).toEqual([
    0, 0, 4,
  ]);
});
