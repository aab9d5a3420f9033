import { createHash } from 'node:crypto';

import { perState, type State } from '../area';
import { achievementOf, hasSalesAccount } from '../company/achievement';
import { sum } from '../company/by';
import { daysIn, isWorkday, spanOf } from '../company/calendar';
import { linesOf, total } from '../company/ledger';
import { countVisits, visitTargetOf } from '../company/visits';
import { BASRA, KARKH, type Person, personOf, RUSAFA, type Words } from '../people';
import { signaturesOf } from '../requests/signature';
import { dayAt, isoAt, monthAt } from '../sampleTime';
import { entryOf, leaveDays, type Pay, type PayLine, payOf, totalOf } from './pay';
import { APPROVED_MONTHS, hasPayslip, issuedAt } from './payslips';

export interface Approval {
  /** Of the figures that were approved. */
  readonly fingerprint: string;
  readonly approved_at: string;
  readonly approved_by: Words;
  readonly via: 'owner_app' | 'hr_dashboard';
  readonly document_no: string | null;
}

const MANAGERS = new Set(['country_manager', 'supervisor', 'product_manager', 'warehouse_manager']);
const MANAGEMENT = { ar: 'الإدارة', en: 'Management' };
const OFFICE = { ar: 'المكتب', en: 'Office' };
const GROUPS = { karkh: KARKH, rusafa: RUSAFA, basra: BASRA, management: MANAGEMENT, office: OFFICE };

const groupOf = ({ role, team }: Person) => (MANAGERS.has(role) ? MANAGEMENT : (team ?? OFFICE));
const isOwners = ({ code }: PayLine) => code.startsWith('owner_');
const amountOf = (lines: readonly PayLine[], code: string) => totalOf(lines.filter((each) => each.code === code));

interface Paid {
  readonly person: Person;
  readonly pay: Pay;
}

export const paidIn = (state: State, month: string): Paid[] =>
  [...state.people.values()].flatMap((person) => {
    const pay = payOf(state, person, month);
    return pay ? [{ person, pay }] : [];
  });

export const netBefore = ({ earnings, deductions, net }: Pay): number =>
  net + totalOf(deductions.filter(isOwners)) - totalOf(earnings.filter(isOwners));

const fingerprintOf = (paid: readonly Paid[]): string =>
  createHash('sha256')
    .update(paid.map(({ person, pay }) => `${person.id}:${pay.net}`).join())
    .digest('hex')
    .slice(0, 32);

/** The open month, then the approved ones. */
export const monthsOf = (state: State): string[] => [0, ...APPROVED_MONTHS].map((shift) => monthAt(state, shift));

/** By month, and by "month/group". HR has approved the office already. */
export const approvalsOf = perState((state) => {
  const month = monthAt(state);
  const office = paidIn(state, month).filter(({ person }) => groupOf(person) === OFFICE);
  const approvals = new Map<string, Approval>();
  approvals.set(`${month}/office`, {
    fingerprint: fingerprintOf(office),
    approved_at: isoAt(state, -1, '11:20'),
    approved_by: personOf(state, 1030).name,
    via: 'hr_dashboard',
    document_no: null,
  });
  for (const shift of APPROVED_MONTHS) {
    approvals.set(monthAt(state, shift), {
      fingerprint: fingerprintOf(paidIn(state, monthAt(state, shift))),
      approved_at: issuedAt(state, shift),
      approved_by: personOf(state, 1000).name,
      via: 'owner_app',
      document_no: String(230 + 20 * shift),
    });
  }
  return approvals;
});

const standing = (approval: Approval | undefined, fingerprint: string) => ({
  ...approval,
  fingerprint,
  status: approval ? (approval.fingerprint === fingerprint ? 'approved' : 'changed') : 'waiting',
});

function workOf(state: State, person: Person, month: string) {
  const span = { ...spanOf(month), ...(month === monthAt(state) && { to: dayAt(state) }) };
  const required = visitTargetOf(person)?.total ?? null;
  const done = required && countVisits(state, { ...span, employees: [person.id] });
  const sold = hasSalesAccount(person) ? achievementOf(state, [person], span) : null;
  return {
    working_days: daysIn(spanOf(month)).filter((day) => isWorkday(day) && day >= person.startedOn).length,
    paid_leave_days: leaveDays(state, person, month, (kind) => kind !== 'unpaid' && kind !== 'activity'),
    unpaid_leave_days: leaveDays(state, person, month, (kind) => kind === 'unpaid'),
    activity_days: leaveDays(state, person, month, (kind) => kind === 'activity'),
    visits_required: required,
    visits_done: done,
    visits_pct: required && (100 * (done ?? 0)) / required,
    target_pct: sold?.target ? (100 * sold.achieved) / sold.target : null,
    sales_vendaro: sold && total(linesOf(state, { source: 'channel', ...span, sellers: [person.id] })).net,
  };
}

function rowOf(state: State, { person, pay }: Paid, month: string, { language }: Person) {
  const { adjustment } = entryOf(state, person, month);
  const bonus = amountOf(pay.earnings, 'performance_bonus');
  return {
    employee_id: person.id,
    name_ar: person.name.ar,
    name_en: person.name.en,
    job_title: person.job[language],
    net: pay.net,
    net_before_adjustment: netBefore(pay),
    salary: pay.base + amountOf(pay.earnings, 'transport_allowance'),
    adjustment: adjustment && { ...adjustment, delta: pay.net - netBefore(pay) },
    payslip_status: hasPayslip(state, person, month) ? 'published' : 'draft',
    deductions: totalOf(pay.deductions),
    detail: {
      ...workOf(state, person, month),
      final_bonus: bonus || null,
      // unpaid leave has no line here: the app takes it to be what the lines leave unexplained
      deduction_lines: pay.deductions
        .filter(({ code }) => code !== 'unpaid_leave')
        .map((each) => ({
          label_ar: each.label.ar,
          label_en: each.label.en,
          reason_ar: each.reason,
          amount: each.amount,
          source: isOwners(each) ? 'owner' : 'system',
        })),
    },
  };
}

/** The month that the owner has to approve: the last one stays until it is done. */
export function openMonthOf(state: State): string {
  const [now, last] = [monthAt(state), monthAt(state, -1)];
  return approvalsOf(state).has(last) ? now : last;
}

/** A month as the owner sees it. */
export function ownerPage(state: State, owner: Person, month: string) {
  const paid = paidIn(state, month);
  const approvals = approvalsOf(state);
  const figures = (some: readonly Paid[]) => ({
    headcount: some.length,
    net: sum(some, ({ pay }) => pay.net),
    adjusted: some.filter(({ person }) => entryOf(state, person, month).adjustment).length,
  });
  const groups = Object.entries(GROUPS)
    .map(([id, name]) => ({ id, name, members: paid.filter(({ person }) => groupOf(person) === name) }))
    .filter(({ members }) => members.length > 0);
  const { fingerprint, ...approval } = standing(approvals.get(month), fingerprintOf(paid));
  return {
    month,
    months: monthsOf(state),
    fingerprint,
    approval,
    summary: figures(paid),
    signature_saved: signaturesOf(state).has(owner.id),
    groups: groups.map(({ id, name, members }) =>
      Object.assign(figures(members), {
        id,
        name_ar: name.ar,
        name_en: name.en,
        rows: members.map((each) => rowOf(state, each, month, owner)),
      }),
    ),
    // oxlint-disable-next-line oxc/no-map-spread -- five groups
    group_approvals: groups.map(({ id, members }) => {
      const own = standing(approvals.get(`${month}/${id}`), fingerprintOf(members));
      // the month's approval covers every group
      const isCovered = approval.status === 'approved' && own.status !== 'approved';
      return { group_id: id, ...own, ...(isCovered && approval) };
    }),
  };
}
