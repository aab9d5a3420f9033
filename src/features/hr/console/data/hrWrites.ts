import { type ReadKey, refreshReads } from '@/core/feature/cachedQuery';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { hosted } from '@/core/feature/roads';
import { pathOf } from '@/core/net/paths';

import { ROOT } from './hrConsole';
import type { Currency, Lines } from './hrParse';

/** What it concerns is read again, also after a refusal: somebody else may have been quicker. */
const write = (path: string, body: object, concerned: readonly ReadKey[]): OnlineWrite => ({
  method: 'POST',
  path: ROOT + path,
  body,
  repeat: 'harmless',
  via: hosted,
  after: () => concerned.forEach((key) => void refreshReads(key)),
});

const ROSTER: ReadKey = ['hr', 'employees'];
const pageOf = (id: string): ReadKey => ['hr', 'employee', id];

export interface Decision {
  readonly kind: 'leave' | 'money';
  readonly id: string;
  readonly decision: 'approve' | 'reject';
  readonly comment: string | null;
}

interface Salary {
  readonly base_salary: number | null;
  readonly base_currency: Currency;
}

export interface PayslipContent {
  readonly primary_currency: Currency;
  readonly earnings: Lines;
  readonly deductions: Lines;
  readonly notes: string | null;
}

interface NewPayslip extends PayslipContent {
  readonly user_id: string;
  readonly period_year: number;
  readonly period_month: number;
}

interface PayslipOf {
  readonly id: string;
  readonly user_id: string;
}

/** An employee has one payslip a month, so a second one is refused. */
export const hrWrites = {
  decide: (decision: Decision) => write('/decide', decision, [['hr', 'inbox']]),
  setSalary: (employee: string, salary: Salary) =>
    write(pathOf('/employees', employee, 'salary'), salary, [pageOf(employee), ROSTER]),
  createPayslip: (payslip: NewPayslip) => write('/payslips', payslip, [pageOf(payslip.user_id), ROSTER]),
  updatePayslip: ({ id, user_id }: PayslipOf, content: PayslipContent) =>
    write(pathOf('/payslips', id), content, [pageOf(user_id)]),
  publishPayslip: ({ id, user_id }: PayslipOf) =>
    write(pathOf('/payslips', id, 'publish'), {}, [pageOf(user_id), ROSTER]),
  deletePayslip: ({ id, user_id }: PayslipOf) => write(pathOf('/payslips', id, 'delete'), {}, [pageOf(user_id)]),
};
