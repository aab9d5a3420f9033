/*
 * Turns a parsed payroll page into the texts of the owner's month screen. `monthVM` builds the
 * head and the month's chip, then gives each group its approval by id; each group builds its rows
 * in turn. Approve texts are null where there is nothing to approve, so the screen can use them as
 * the switch for its buttons. Refusals from the server get their texts here as well.
 */
import { isolateNumber } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import { grouped } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import type { GroupApproval, PayrollGroup, PayrollPage, PayrollRow } from '../data/payrollPage';
import type { Refusal } from '../data/payrollWrites';
import { groupDeductions } from './breakdown';
import { dinars } from './dinars';

/**
 * 2026-03 becomes 03/2026, isolated so that its parts keep their order in right-to-left text.
 */
export const monthLabel = (month: string): string => isolateNumber(`${month.slice(5, 7)}/${month.slice(0, 4)}`);

/**
 * An instant that cannot be read gives an empty text, so callers must cope with a missing date.
 */
export const isolatedDay = (instant: string | number | null): string =>
  baghdadParts(instant) ? isolateNumber(baghdadDay(instant)) : '';

/**
 * Takes only a month that has passed `parsePayroll`, as each status there has a text of its own.
 * An approved month adds its day and document number where they exist.
 */
function statusChip({ t }: ViewContext, { status, approvedAt, documentNo }: PayrollPage): PillRecord {
  if (status !== 'approved') return { tone: 'red', label: t(`owner.payroll_status_${status}`) };
  const label = joined(
    t('owner.payroll_status_approved'),
    isolatedDay(approvedAt),
    documentNo && isolateNumber(documentNo),
  );
  return { tone: 'green', label: label ?? '' };
}

function groupChip({ t }: ViewContext, approval: GroupApproval | undefined): PillRecord {
  // No entry for the group reads as `waiting`; red covers both that and `changed`.
  if (approval?.status !== 'approved')
    return { tone: 'red', label: t(`owner.payroll_group_${approval?.status ?? 'waiting'}`) };
  // An unknown day leaves the date empty, and the trim removes the space that may remain at the
  // end.
  const approved = t('owner.payroll_group_approved', { date: isolatedDay(approval.approvedAt) }).trim();
  return {
    tone: 'green',
    label: joined(approved, approval.via === 'hr_dashboard' ? t('owner.payroll_group_via_hr') : null) ?? '',
  };
}

function rowVM(ctx: ViewContext, row: PayrollRow) {
  // `adjusted` is null on a row without an adjustment, and the text appears whatever the
  // adjustment's size.
  const [net, adjusted] = [dinars(ctx, row.net), row.adjustment && ctx.t('payroll.owner.adjusted')];
  const a11y = joinA11y(pick(row.name, ctx.lang), row.jobTitle, net, adjusted);
  return { id: row.employeeId, name: run(row.name, ctx.lang), jobTitle: row.jobTitle, net, adjusted, a11y };
}

function groupVM(ctx: ViewContext, group: PayrollGroup, approval: GroupApproval | undefined) {
  const { t, lang } = ctx;
  // Counts the people with a deduction above zero, not the deduction lines: someone with two lines
  // counts once.
  const { count, total } = groupDeductions(group.rows);
  const name = pick(group.name, lang);
  return {
    id: group.id,
    name,
    people: t('payroll.owner.people', { count: group.headcount }),
    net: dinars(ctx, group.net),
    chip: groupChip(ctx, approval),
    deductions: count > 0 ? t('payroll.owner.group_deductions', { people: count, total: dinars(ctx, total) }) : null,
    rows: group.rows.map((row) => rowVM(ctx, row)),
    approve:
      approval?.fingerprint && approval.status !== 'approved' ? t('payroll.owner.approve_group', { name }) : null,
  };
}

/**
 * Inferred, so the type follows what `groupVM` returns.
 */
export type GroupVM = ReturnType<typeof groupVM>;

export function monthVM(ctx: ViewContext, page: PayrollPage) {
  const { t } = ctx;
  // The key picks both the label and the page's number, so the two cannot be mixed up.
  const mini = (key: 'headcount' | 'adjusted') => ({
    key,
    label: t(`payroll.owner.${key}_count`),
    value: grouped(page[key]),
    unit: null,
  });
  return {
    hero: {
      label: t('payroll.owner.month_net', { month: monthLabel(page.month) }),
      big: grouped(page.net),
      unit: t('owner.payroll_currency'),
      minis: [mini('headcount'), mini('adjusted')],
    },
    chip: statusChip(ctx, page),
    groups: page.groups.map((group) => groupVM(ctx, group, page.groupApprovals.get(group.id))),
    approve: page.status === 'approved' ? null : t('payroll.owner.approve_month'),
  };
}

/**
 * `satisfies` demands a text for each refusal: a new one added to `Refusal` does not compile until
 * it has an entry here.
 */
const REFUSAL_TEXTS = {
  amount: 'owner.payroll_err_amount_too_big',
  reason: 'owner.payroll_err_reason_required',
  signature_required: 'owner.payroll_signature_needed',
  payslip_exists: 'owner.payroll_err_payslip_exists',
  not_open: 'owner.payroll_err_not_open',
  changed: 'owner.payroll_err_changed',
  invalid: 'owner.payroll_err_invalid',
} as const satisfies Record<Refusal, TextKey>;

/** Null for a refusal without a reason. */
export const refusalText = ({ t }: ViewContext, refusal: Refusal | null): string =>
  t(refusal ? REFUSAL_TEXTS[refusal] : 'owner.payroll_action_failed');
