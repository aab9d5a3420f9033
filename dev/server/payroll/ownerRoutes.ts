import { OWNER_PAYROLL_CAPABILITY, PAYROLL_APPROVED_KIND } from '@/features/payroll/links';

import { trimmedOf } from '../../../src/core/feature/parse';
import type { Ask, State } from '../area';
import { sum } from '../company/by';
import { nowOf } from '../company/calendar';
import { paymentsOf } from '../company/debts';
import { makeLink, storeFile } from '../core/files';
import { writeWorkbook, XLSX } from '../core/workbook';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { notify } from '../inbox/notify';
import { isOwner, type Person } from '../people';
import { nextNumber, registerApproval } from '../requests/register';
import { signaturesOf } from '../requests/signature';
import { dayAt } from '../sampleTime';
import { approvalsOf, monthsOf, netBefore, openMonthOf, ownerPage, paidIn } from './ownerPage';
import { entryOf } from './pay';
import { hasPayslip, publishPayslip } from './payslips';

export const monthLabel = (month: string): string => `${month.slice(5)}/${month.slice(0, 4)}`;

const conflict = (field: string, code: string): never => refuse(409, 'conflict', { fields: [{ field, code }] });

const knownMonth = (state: State, month: unknown): string =>
  monthsOf(state).find((each) => each === month) ?? refuse(404, 'not_found');

function adjust({ state, body }: Ask, _owner: Person, month: string): void {
  const { person, pay } =
    paidIn(state, month).find((each) => each.person.id === body['employee_id']) ??
    refuseFields([{ field: 'employee_id', code: 'invalid' }]);
  if (hasPayslip(state, person, month)) conflict('employee_id', 'payslip_exists');
  const { kind, amount } = body;
  const entry = entryOf(state, person, month);
  if (kind === null) return void (entry.adjustment = null);
  if (kind !== 'deduct' && kind !== 'set_net') return refuseFields([{ field: 'kind', code: 'invalid' }]);
  const [least, most] = kind === 'deduct' ? [1, netBefore(pay)] : [0, Infinity];
  if (typeof amount !== 'number' || !Number.isSafeInteger(amount) || amount < least || amount > most)
    return refuseFields([{ field: 'amount', code: 'invalid' }]);
  const reason = trimmedOf(body['reason']) ?? '';
  if (!reason || reason.length > 140) refuseFields([{ field: 'reason', code: reason ? 'too_long' : 'required' }]);
  entry.adjustment = { kind, amount, reason };
}

/** The owner's approval of exactly these figures. */
function signed({ state, body }: Ask, owner: Person, fingerprint: string) {
  if (body['fingerprint'] !== fingerprint) conflict('fingerprint', 'changed');
  if (!signaturesOf(state).has(owner.id)) conflict('signature', 'required');
  return { fingerprint, approved_at: nowOf(state), approved_by: owner.name, via: 'owner_app' as const };
}

function approveGroup(ask: Ask, owner: Person, month: string): void {
  const { state, body } = ask;
  const group =
    ownerPage(state, owner, month).group_approvals.find(({ group_id }) => group_id === body['group_id']) ??
    refuseFields([{ field: 'group_id', code: 'invalid' }]);
  const approval = signed(ask, owner, group.fingerprint);
  if (group.status !== 'approved')
    approvalsOf(state).set(`${month}/${group.group_id}`, { ...approval, document_no: null });
}

function approve(ask: Ask, owner: Person, month: string): void {
  const { state } = ask;
  const page = ownerPage(state, owner, month);
  const approval = signed(ask, owner, page.fingerprint);
  if (page.approval.status === 'approved') return; // its first answer was lost

  const [no, label] = [nextNumber(state), monthLabel(month)];
  registerApproval(state, { type: 'payroll', id: month, subject: `رواتب شهر ${label}`, requester: undefined }, no);
  approvalsOf(state).set(month, { ...approval, document_no: no });
  for (const { person } of paidIn(state, month)) {
    if (!hasPayslip(state, person, month)) publishPayslip(state, person, month);
  }
  notify(state, owner.id, { kind: PAYROLL_APPROVED_KIND, category: 'payroll', params: { month: label } });
}

const action = (name: string, work: typeof approve) =>
  signedIn('POST', `/owner/payroll/${name}`, (ask) => {
    const { state, body, caller } = ask;
    const month = openMonthOf(state);
    if (body['month'] !== month) conflict('month', 'not_open');
    approvalsOf(state); // the samples' approvals are of the figures before any change
    work(ask, caller.person, month);
    return { body: ownerPage(state, caller.person, month) };
  });

const exportRoute = signedIn('POST', '/owner/payroll/export', async (ask) => {
  const { state, body, caller } = ask;
  const { month, groups, summary } = ownerPage(state, caller.person, knownMonth(state, body['month']));
  const sheet = {
    name: month,
    title: `رواتب شهر ${monthLabel(month)}`,
    columns: [
      { head: 'الموظف' },
      { head: 'المجموعة' },
      ...['الراتب', 'الاستقطاعات', 'الصافي'].map((head) => ({ head, format: '#,##0' })),
    ],
    rows: groups.flatMap(({ name_ar, rows }) =>
      rows.map((row) => [row.name_ar, name_ar, row.salary, row.deductions, row.net]),
    ),
    totals: ['المجموع', null, null, null, summary.net],
  };
  const id = `payroll-${month}`;
  storeFile(state, { id, mime: XLSX, bytes: await writeWorkbook([sheet], 'ar'), readers: isOwner });
  return { body: { url: makeLink(ask, id, 'download') } };
});

export const ownerRoutes = [
  ...[
    signedIn('GET', '/owner/payroll', ({ state, query, caller }) => ({
      body: ownerPage(state, caller.person, knownMonth(state, query.get('month') ?? openMonthOf(state))),
    })),
    action('adjust', adjust),
    action('approve', approve),
    action('approve-group', approveGroup),
    exportRoute,
  ].map((route) => served(OWNER_PAYROLL_CAPABILITY, route)),
  // what came in during the last week has not gone to the bank yet
  signedIn('GET', '/owner/cashbox', ({ state, caller }) => {
    if (!isOwner(caller.person)) refuse(403, 'forbidden');
    const payments = paymentsOf(state, { from: dayAt(state, -6), to: dayAt(state) });
    return { body: { amount: sum(payments, ({ amount }) => amount), as_of: nowOf(state) } };
  }),
];
