import { type ReadKey, refreshReads } from '@/core/feature/cachedQuery';
import { recordOf, textOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { toLatinDigits } from '@/core/format/bidi';
import { BffError } from '@/core/net/BffError';
import { authedFetch } from '@/core/net/direct';
import { pathOf, withQuery } from '@/core/net/paths';
import { messageOf } from '@/core/report/errorText';

import { useAction } from '../../kit/useAction';
import { type Currency, type Lines, parseAttendance, parseEmployee, parseEmployees, parseInbox } from './hrParse';

const ROOT = '/functions/v1/app-hr';

interface Options {
  readonly enabled?: boolean;
}

/** This backend names its refusals in words alone, and what somebody may no longer see has to leave the screen. */
const read = (path: string): Promise<unknown> =>
  authedFetch(path).catch((error: unknown) => {
    if (messageOf(error) !== 'forbidden') throw error;
    throw new BffError({ kind: 'http', status: 403, code: 'forbidden' });
  });

const inData =
  <Data>(parse: (data: unknown) => Data | null) =>
  (body: unknown) =>
    parse(recordOf(body)['data']);
const INBOX = inData(parseInbox);
const ATTENDANCE = inData(parseAttendance);
const EMPLOYEES = inData(parseEmployees);
const EMPLOYEE = inData(parseEmployee);

/** Salaries and requests of others: nothing of it is left on the phone. */
const useHrRead = <Data>(
  key: ReadKey,
  path: string | null,
  parse: (body: unknown) => Data | null,
  staleTime: number,
  { enabled }: Options = {},
) => useCachedRead(key, path && ROOT + path, { parse, enabled, staleTime, copy: false, get: read });

export const useHrInbox = (status?: string | null, type?: string | null) =>
  useHrRead(['hr', 'inbox', status, type], withQuery('/inbox', { status, type, limit: 200 }), INBOX, 30_000);

export const useHrAttendance = (month: string) =>
  useHrRead(['hr', 'attendance', month], withQuery('/attendance', { month }), ATTENDANCE, 60_000);

export const useHrEmployees = (q = '') =>
  useHrRead(['hr', 'employees', q], withQuery('/employees', { q: toLatinDigits(q) || null }), EMPLOYEES, 30_000);

export const useHrEmployee = (id: string, options?: Options) =>
  useHrRead(['hr', 'employee', id], id ? pathOf('/employees', id) : null, EMPLOYEE, 15_000, options);

/** Sends a change, and then makes what it concerns stale. */
async function send(path: string, body: object | null, concerned: (data: unknown) => readonly ReadKey[]) {
  const answer = await authedFetch(ROOT + path, { method: 'POST', ...(body && { body: JSON.stringify(body) }) });
  const { data } = recordOf(answer);
  for (const key of concerned(data)) void refreshReads(key);
  return data;
}

const ROSTER: ReadKey = ['hr', 'employees'];
const pageOf = (id: string): ReadKey => ['hr', 'employee', id];

export interface Decision {
  readonly kind: 'leave' | 'money';
  readonly id: string;
  readonly decision: 'approve' | 'reject';
  readonly comment: string | null;
}

interface Salary {
  readonly id: string;
  readonly base_salary: number | null;
  readonly base_currency: Currency;
}

interface PayslipContent {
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

export const useHrDecide = () =>
  useAction(async (decision: Decision) => void (await send('/decide', decision, () => [['hr', 'inbox']])));

export const useHrSetSalary = () =>
  useAction(({ id, ...salary }: Salary) =>
    send(pathOf('/employees', id, 'salary'), salary, () => [pageOf(id), ROSTER]),
  );

export const useHrCreatePayslip = () =>
  useAction((payslip: NewPayslip) => send('/payslips', payslip, () => [pageOf(payslip.user_id), ROSTER]));

export const useHrUpdatePayslip = () =>
  useAction(({ id, ...changes }: { readonly id: string } & Partial<PayslipContent>) =>
    send(pathOf('/payslips', id), changes, (data) => {
      const employee = textOf(recordOf(data)['user_id']);
      return employee ? [pageOf(employee)] : [];
    }),
  );

export const useHrPublishPayslip = () =>
  useAction(({ id, user_id }: PayslipOf) =>
    send(pathOf('/payslips', id, 'publish'), null, () => [pageOf(user_id), ROSTER]),
  );

export const useHrDeletePayslip = () =>
  useAction(
    async ({ id, user_id }: PayslipOf) =>
      void (await send(pathOf('/payslips', id, 'delete'), null, () => [pageOf(user_id)])),
  );
