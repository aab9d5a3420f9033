/*
 * Turns the server's payroll answer into the typed page that the cache, the cards and the month's
 * screen work with. `parsePayroll` reads the summary and approval itself and hands each list to a
 * parser for its entries. An entry without its essential values becomes null and drops out of its
 * list, while a page without them is null as a whole. Optional values become null or get a
 * default, and the exported types are derived from the parsers, so a change here reaches the users
 * of those types.
 */
import { isRecord, type JsonRecord, listOf, numberOf, oneOf, recordOf, trimmedOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { isMonth } from '../../links';

// Amounts are whole dinars. The server sends some of its numbers as texts.

const number = (value: unknown): number | null => numberOf(trimmedOf(value) ? Number(value) : value);
/**
 * Each language falls back on the other, so a name is empty only when both are missing.
 */
const name = (ar: unknown, en: unknown): BilingualName => ({
  ar: trimmedOf(ar) ?? trimmedOf(en) ?? '',
  en: trimmedOf(en) ?? trimmedOf(ar) ?? '',
});
const approver = (value: unknown) => (isRecord(value) ? name(value['ar'], value['en']) : null);

/**
 * Shared by the month's approval and those of the groups. A status outside the list makes the
 * month unreadable, but costs a group only its own approval entry.
 */
const STATUSES = ['waiting', 'approved', 'changed'] as const;

export const ADJUST_KINDS = ['deduct', 'set_net'] as const;
export type AdjustKind = (typeof ADJUST_KINDS)[number];

function parseDeduction(value: unknown) {
  const line = recordOf(value);
  const amount = number(line['amount']);
  // A line without an amount could not be added up, so it is left out.
  if (amount === null) return null;
  return {
    label: name(line['label_ar'], line['label_en']),
    reason: trimmedOf(line['reason_ar']) ?? trimmedOf(line['reason_en']),
    amount,
    owner: line['source'] === 'owner',
  };
}

/**
 * Null says that the server gave no usable number, which differs from a sent 0. Leave days,
 * activity days, warnings and notices start from 0 instead, because there nothing sent and none
 * mean the same to the readers of the page.
 */
const parseDetail = (detail: JsonRecord) => ({
  province: trimmedOf(detail['province']),
  deductions: listOf(detail['deduction_lines'], parseDeduction),
  notes: trimmedOf(detail['notes']),
  workingDays: number(detail['working_days']),
  paidLeaveDays: number(detail['paid_leave_days']) ?? 0,
  unpaidLeaveDays: number(detail['unpaid_leave_days']) ?? 0,
  activityDays: number(detail['activity_days']) ?? 0,
  visitsRequired: number(detail['visits_required']),
  visitsDone: number(detail['visits_done']),
  visitsPct: number(detail['visits_pct']),
  targetPct: number(detail['target_pct']),
  kpi: number(detail['kpi']),
  salesVendaro: number(detail['sales_vendaro']),
  salesAlpha: number(detail['sales_alpha']),
  warnings: number(detail['warnings']) ?? 0,
  notices: number(detail['notices']) ?? 0,
  halfSalary: number(detail['half_salary']),
  payPct: number(detail['pay_pct']),
  collections: number(detail['collections']),
  finalSalary: number(detail['final_salary']),
  finalBonus: number(detail['final_bonus']),
});

function parseAdjustment(value: unknown) {
  const sent = recordOf(value);
  const [kind, amount] = [oneOf(sent['kind'], ADJUST_KINDS), number(sent['amount'])];
  // An unknown kind or a missing amount makes the row count as not adjusted. A missing reason is
  // no obstacle and becomes an empty text.
  if (!kind || amount === null) return null;
  return { kind, amount, reason: trimmedOf(sent['reason']) ?? '', delta: number(sent['delta']) };
}

/**
 * The id and the net are essential. The net also stands in for a missing salary or net before the
 * adjustment, so a row with only a net of 500000 has 500000 in all three and shows no change by
 * the owner.
 */
function parseRow(value: unknown) {
  const row = recordOf(value);
  const [employeeId, net] = [trimmedOf(row['employee_id']), number(row['net'])];
  if (!employeeId || net === null) return null;
  return {
    employeeId,
    name: name(row['name_ar'], row['name_en']),
    jobTitle: trimmedOf(row['job_title']),
    net,
    netBefore: number(row['net_before_adjustment']) ?? net,
    salary: number(row['salary']) ?? net,
    adjustment: parseAdjustment(row['adjustment']),
    published: row['payslip_status'] === 'published',
    deductions: number(row['deductions']) ?? 0,
    detail: isRecord(row['detail']) ? parseDetail(row['detail']) : null,
  };
}

function parseGroup(value: unknown) {
  const group = recordOf(value);
  const [id, net] = [trimmedOf(group['id']), number(group['net'])];
  // A group needs an array of rows, but it may be empty. The sent headcount and net are kept as
  // they are, even if some rows drop out in parsing.
  if (!id || net === null || !Array.isArray(group['rows'])) return null;
  const rows = listOf(group['rows'], parseRow);
  return {
    id,
    name: name(group['name_ar'], group['name_en']),
    headcount: number(group['headcount']) ?? rows.length,
    net,
    adjusted: number(group['adjusted']) ?? rows.filter(({ adjustment }) => adjustment).length,
    rows,
  };
}

function parseGroupApproval(value: unknown) {
  const sent = recordOf(value);
  const [groupId, status] = [trimmedOf(sent['group_id']), oneOf(sent['status'], STATUSES)];
  if (!groupId || !status) return null;
  // A fingerprint that is not 32 lower-case hex digits becomes null without losing the approval:
  // its status still shows, but `groupVM` then offers no button. The approver may come as a plain
  // text, used for both languages, or as a record with a name in each.
  const [fingerprint, by] = [trimmedOf(sent['fingerprint']), sent['approved_by']];
  return {
    groupId,
    fingerprint: fingerprint && /^[0-9a-f]{32}$/.test(fingerprint) ? fingerprint : null,
    status,
    approvedAt: trimmedOf(sent['approved_at']),
    approvedBy: trimmedOf(by) ? name(by, by) : approver(by),
    via: oneOf(sent['via'], ['owner_app', 'hr_dashboard'] as const),
    documentNo: trimmedOf(sent['document_no']),
  };
}

export function parsePayroll(body: unknown) {
  const page = recordOf(body);
  const [summary, approval] = [recordOf(page['summary']), recordOf(page['approval'])];
  // Cuts a full date down to its month: 2026-03-01 becomes 2026-03.
  const [month, fingerprint] = [trimmedOf(page['month'])?.slice(0, 7), trimmedOf(page['fingerprint'])];
  const [net, status] = [number(summary['net']), oneOf(approval['status'], STATUSES)];
  // These four are needed to show the month and to approve it, so without one of them there is no
  // page.
  if (!isMonth(month) || !fingerprint || net === null || !status) return null;
  return {
    month,
    /** Names the figures as they are on this page. An approval sends it back, and is refused once they differ. */
    fingerprint,
    headcount: number(summary['headcount']) ?? 0,
    net,
    adjusted: number(summary['adjusted']) ?? 0,
    groups: listOf(page['groups'], parseGroup),
    status,
    approvedAt: trimmedOf(approval['approved_at']),
    approvedBy: approver(approval['approved_by']),
    documentNo: trimmedOf(approval['document_no']),
    signatureSaved: page['signature_saved'] === true,
    groupApprovals: new Map(listOf(page['group_approvals'], parseGroupApproval).map((each) => [each.groupId, each])),
    months: listOf(page['months'], (each) => (isMonth(each) ? each : null)),
  };
}

/**
 * Inferred from the parser, without the null of an unreadable body.
 */
export type PayrollPage = NonNullable<ReturnType<typeof parsePayroll>>;
export type PayrollGroup = PayrollPage['groups'][number];
export type PayrollRow = PayrollGroup['rows'][number];
export type PayrollDetail = ReturnType<typeof parseDetail>;
export type GroupApproval = NonNullable<ReturnType<typeof parseGroupApproval>>;
