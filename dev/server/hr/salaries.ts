import { randomUUID } from 'node:crypto';

import { type Json, perState, type State } from '../area';
import { refuse } from '../http/refuse';
import { baseSalaryOf, type PayLine, payOf } from '../payroll/pay';
import { payslipsFor } from '../payroll/payslips';
import type { Person } from '../people';
import { forHr } from './forHr';

type Currency = 'IQD' | 'USD';
type Lines = Readonly<Record<string, number>>;

interface Salary {
  readonly base_salary: number | null;
  readonly base_currency: Currency;
}

interface Slip {
  readonly id: string;
  readonly user_id: string;
  readonly period_year: number;
  readonly period_month: number;
  readonly primary_currency: Currency;
  readonly earnings: Lines;
  readonly deductions: Lines;
  readonly notes: string | null;
  readonly status: 'draft' | 'published';
}

// The console's own records. They lie over the company's pay list, which never follows them.
const salariesOf = perState(() => new Map<string, Salary>());
const slipsOf = perState(() => new Map<string, Slip>());

function issuedSlips(state: State, person: Person): Slip[] {
  return payslipsFor(state, person).flatMap(({ id, period }) => {
    const pay = payOf(state, person, period);
    if (!pay) return [];
    const lines = (list: readonly PayLine[]) =>
      Object.fromEntries(list.map(({ label, amount }) => [label.ar, pay.currency === 'USD' ? amount / 100 : amount]));
    const [year, month] = period.split('-').map(Number);
    return {
      id,
      user_id: person.id,
      period_year: year ?? 0,
      period_month: month ?? 0,
      primary_currency: pay.currency,
      earnings: lines(pay.earnings),
      deductions: lines(pay.deductions),
      notes: null,
      status: 'published' as const,
    };
  });
}

const monthNo = ({ period_year: year, period_month: month }: Pick<Slip, 'period_year' | 'period_month'>) =>
  year * 12 + month;

/** Newest first. */
const slipsFor = (state: State, person: Person): Slip[] =>
  [
    ...issuedSlips(state, person),
    ...[...slipsOf(state).values()].filter(({ user_id }) => user_id === person.id),
  ].toSorted((a, b) => monthNo(b) - monthNo(a));

const isOnPayroll = ({ founder }: Person) => !founder;

function employeeOf(state: State, id: unknown): Person {
  const person = state.people.get(String(id));
  return person && isOnPayroll(person) ? person : refuse(404, 'not_found');
}

const rowOf = (state: State, person: Person, more?: Json): Json => ({
  ...more,
  id: person.id,
  full_name: person.name.ar,
  job_role: person.job.ar,
  department: person.team?.ar ?? null,
  employee_no: `T-${person.no}`,
  ...(salariesOf(state).get(person.id) ?? { base_salary: baseSalaryOf(person), base_currency: 'IQD' }),
});

const isCurrency = (value: unknown): value is Currency => value === 'IQD' || value === 'USD';

function linesOf(value: unknown): Lines {
  const lines = Object.entries((value ?? {}) as Json);
  const isRight = ([label, amount]: [string, unknown]) => label.trim() && Number.isFinite(amount) && Number(amount) > 0;
  return lines.every(isRight) ? (Object.fromEntries(lines) as Lines) : refuse(422, 'invalid_amount');
}

function contentOf({ primary_currency: currency, earnings, deductions, notes }: Json) {
  const [earned, taken] = [linesOf(earnings), linesOf(deductions)];
  if (!isCurrency(currency)) return refuse(422, 'invalid_currency');
  if (Object.keys(earned).length === 0) refuse(422, 'earnings_required');
  return {
    primary_currency: currency,
    earnings: earned,
    deductions: taken,
    notes: typeof notes === 'string' ? notes : null,
  };
}

function draftOf(state: State, id: string): Slip {
  const slip = slipsOf(state).get(id);
  if (slip?.status === 'draft') return slip;
  const isIssued =
    slip ?? [...state.people.values()].some((person) => issuedSlips(state, person).some((each) => each.id === id));
  return isIssued ? refuse(409, 'payslip_published') : refuse(404, 'not_found');
}

function put(state: State, slip: Slip): Slip {
  slipsOf(state).set(slip.id, slip);
  return slip;
}

export const salaryRoutes = [
  forHr('GET', '/employees', ({ state, query }) => {
    const wanted = (query.get('q') ?? '').trim().toLowerCase();
    return [...state.people.values()]
      .filter(({ name, no }) => `${name.ar}\n${name.en}\nt-${no}`.toLowerCase().includes(wanted))
      .filter(isOnPayroll)
      .map((person) => rowOf(state, person, { latest_payslip: slipsFor(state, person)[0] ?? null }));
  }),
  forHr('GET', '/employees/:id', ({ state }, id) => {
    const person = employeeOf(state, id);
    return rowOf(state, person, { payslips: slipsFor(state, person) });
  }),
  forHr('POST', '/employees/:id/salary', ({ state, body }, id) => {
    const { base_salary: amount, base_currency: currency } = body;
    const person = employeeOf(state, id);
    const isAmount = typeof amount === 'number' && amount >= 0;
    if ((amount !== null && !isAmount) || !isCurrency(currency)) return refuse(422, 'invalid_amount');
    salariesOf(state).set(person.id, { base_salary: isAmount ? amount : null, base_currency: currency });
    return rowOf(state, person);
  }),
  forHr('POST', '/payslips', ({ state, body }) => {
    const person = employeeOf(state, body['user_id']);
    const month = { period_year: Number(body['period_year']), period_month: Number(body['period_month']) };
    if (!(month.period_year > 2000 && month.period_month >= 1 && month.period_month <= 12))
      refuse(422, 'invalid_month');
    if (slipsFor(state, person).some((slip) => monthNo(slip) === monthNo(month))) refuse(409, 'payslip_exists');
    return put(state, { id: randomUUID(), user_id: person.id, ...month, ...contentOf(body), status: 'draft' });
  }),
  forHr('POST', '/payslips/:id', ({ state, body }, id) => {
    const slip = draftOf(state, id);
    return put(state, { ...slip, ...contentOf({ ...slip, ...body }) });
  }),
  forHr('POST', '/payslips/:id/publish', ({ state }, id) => put(state, { ...draftOf(state, id), status: 'published' })),
  forHr('POST', '/payslips/:id/delete', ({ state }, id) => void slipsOf(state).delete(draftOf(state, id).id)),
];
