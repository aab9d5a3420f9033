import type { ReadKey } from '@/core/feature/cachedQuery';
import { recordOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { toLatinDigits } from '@/core/format/bidi';
import { authedFetch } from '@/core/net/direct';
import { pathOf, withQuery } from '@/core/net/paths';

import { parseAttendance, parseEmployee, parseEmployees, parseInbox } from './hrParse';

export const ROOT = '/functions/v1/app-hr';

interface Options {
  readonly enabled?: boolean;
}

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
) => useCachedRead(key, path && ROOT + path, { parse, enabled, staleTime, copy: false, get: authedFetch });

export const useHrInbox = (status?: string | null, type?: string | null) =>
  useHrRead(['hr', 'inbox', status, type], withQuery('/inbox', { status, type, limit: 200 }), INBOX, 30_000);

export const useHrAttendance = (month: string) =>
  useHrRead(['hr', 'attendance', month], withQuery('/attendance', { month }), ATTENDANCE, 60_000);

export const useHrEmployees = (q = '') =>
  useHrRead(['hr', 'employees', q], withQuery('/employees', { q: toLatinDigits(q) || null }), EMPLOYEES, 30_000);

export const useHrEmployee = (id: string, options?: Options) =>
  useHrRead(['hr', 'employee', id], id ? pathOf('/employees', id) : null, EMPLOYEE, 15_000, options);
