import { agrees } from '@/core/feature/agrees';
import { type ReadKey, refreshReads } from '@/core/feature/cachedQuery';
import { UnreadableError } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, recordOf } from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';
import { hosted } from '@/core/feature/roads';
import { authedFetch } from '@/core/net/direct';
import { pathOf, withQuery } from '@/core/net/paths';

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

/** What has brought a request to where it is. */
const DECISIONS = { pending_level2: 'approve', approved: 'approve', paid: 'approve', rejected: 'reject' } as const;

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

/** Line by line: a payslip with a line more is another one. */
const linesOf = (slip: JsonRecord) => ({
  earnings: Object.entries(recordOf(slip['earnings'])),
  deductions: Object.entries(recordOf(slip['deductions'])),
});

export const hrWrites = {
  /** `seen`: the status that was decided on. Somebody can have the next step too, which a repeat would take. */
  decide: (decision: Decision, seen: string): OnlineWrite => ({
    ...write('/decide', decision, [['hr', 'inbox']]),
    repeat: {
      about: decision.id,
      says: { decision: decision.decision },
      async list() {
        const page = recordOf(await authedFetch(withQuery(`${ROOT}/inbox`, { type: decision.kind, limit: 200 })));
        const request = demandList(page['data'] ?? page, decision.kind).find(({ id }) => id === decision.id);
        if (!request) throw new UnreadableError();
        return request['status'] === seen ? [] : [{ decision: lookUp(DECISIONS, String(request['status'])) }];
      },
      isOnly: true,
    },
  }),
  setSalary: (employee: string, salary: Salary) =>
    write(pathOf('/employees', employee, 'salary'), salary, [pageOf(employee), ROSTER]),
  /** An employee has one a month: a repeat would be refused, as if somebody else had made it. */
  createPayslip: (payslip: NewPayslip): OnlineWrite<NewPayslip> => ({
    ...write('/payslips', payslip, [pageOf(payslip.user_id), ROSTER]),
    body: payslip,
    repeat: {
      about: `${payslip.user_id} ${payslip.period_year}-${payslip.period_month}`,
      says: { ...payslip, ...linesOf({ ...payslip }) },
      async list(_, { period_year, period_month }) {
        const page = recordOf(await authedFetch(ROOT + pathOf('/employees', payslip.user_id)));
        return demandList(page['data'], 'payslips')
          .filter((slip) => agrees(slip, { period_year, period_month }))
          .map((slip) => Object.assign(slip, linesOf(slip)));
      },
      isOnly: true,
    },
  }),
  updatePayslip: ({ id, user_id }: PayslipOf, content: PayslipContent) =>
    write(pathOf('/payslips', id), content, [pageOf(user_id)]),
  publishPayslip: ({ id, user_id }: PayslipOf) =>
    write(pathOf('/payslips', id, 'publish'), {}, [pageOf(user_id), ROSTER]),
  deletePayslip: ({ id, user_id }: PayslipOf) => write(pathOf('/payslips', id, 'delete'), {}, [pageOf(user_id)]),
};
