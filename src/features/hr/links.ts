import { pathOf, withQuery } from '@/core/net/paths';

/** What was approved for the owner's people, month by month. */
export const OWNER_TEAM_PATH = '/owner/team';

/** Over how long somebody's work is judged. */
export const REPORT_PERIODS = ['last6', 'since_start'] as const;
export type ReportPeriod = (typeof REPORT_PERIODS)[number];

/** The report behind a team request, as a PDF. */
export const teamReportPath = (id: string, period: ReportPeriod, title?: string): string =>
  withQuery('/requests/team-report', { id, period, title: title || null });

export const HR_ATTENDANCE_PATH = '/hr/attendance';
export const HR_MONITORING_PATH = '/hr/monitoring';

/** A page of the console of older sessions. `id` is an employee's, and on the payslip form a payslip's. */
export interface HrPage {
  readonly show: 'inbox' | 'payroll' | 'employee' | 'payslip';
  readonly id?: string;
  /** Whose payslip the form is for. */
  readonly employee?: string;
}

export function hrPath({ show, id, employee }: HrPage): string {
  if (show === 'employee') return pathOf('/hr/payroll', id ?? '');
  if (show === 'payslip') return withQuery('/hr/payroll/payslip', { employee, id });
  return show === 'payroll' ? '/hr/payroll' : '/hr';
}

/** A page of the accounts' administration. */
export interface AdminPage {
  readonly show: 'roles' | 'users' | 'new' | 'user';
  readonly id?: string;
}

export function adminPath({ show, id }: AdminPage): string {
  if (show === 'roles') return '/admin';
  if (show === 'user') return pathOf('/admin/users', id ?? '');
  return show === 'new' ? '/admin/users/new' : '/admin/users';
}
