import { createHash } from 'node:crypto';

import { perState, type State } from '../area';
import { nowOf } from '../company/calendar';
import { storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { notify } from '../inbox/notify';
import { type Person, personOf } from '../people';
import { baghdadDay, isoAt, monthAt } from '../sampleTime';
import { baseSalaryOf, entryOf, isPaid, line, type Pay, type PayLine, payOf, totalOf } from './pay';

interface Payslip {
  readonly id: string;
  readonly person: Person;
  readonly period: string;
  readonly revision: number;
  readonly issued_at: string;
  readonly void: boolean;
  readonly received_at: string | null;
}

const payslipsOf = perState(() => new Map<string, Payslip>());
const payslipId = ({ no }: Person, period: string) => `ps-${no}-${period}`;

export const hasPayslip = (state: State, person: Person, period: string): boolean =>
  payslipsOf(state).has(payslipId(person, period));

/** The collection names a payslip, and never an amount. */
function put(state: State, payslip: Payslip, at = state.now()): void {
  const { person, ...item } = payslip;
  payslipsOf(state).set(item.id, payslip);
  state.collections.put('payslips', person.id, item.id, item, { at });
}

function issue(state: State, person: Person, period: string, issued_at: string, more?: Partial<Payslip>): Payslip {
  const id = payslipId(person, period);
  const payslip = { id, person, period, revision: 0, issued_at, void: false, received_at: null, ...more };
  put(state, payslip, Date.parse(issued_at));
  return payslip;
}

/** Samples are counted when they are first asked for, and stay as they are from then on. */
function fixedPay(state: State, { person, period }: Payslip): Pay {
  return (entryOf(state, person, period).fixed ??= payOf(state, person, period) ?? refuse(404, 'not_found'));
}

function tell(state: State, { id, person, period, revision }: Payslip): void {
  const params = { month: period, revision };
  notify(state, person.id, { kind: 'payslip.ready', category: 'payroll', entity_ref: `payslip:${id}`, params });
}

export function publishPayslip(state: State, person: Person, period: string): void {
  const payslip = issue(state, person, period, nowOf(state));
  fixedPay(state, payslip);
  tell(state, payslip);
}

/** HR adds a bonus that was forgotten: the payslip keeps its id, and gets another revision and PDF. */
export function correctPayslip(state: State, id: string, bonus = 25_000): void {
  const old = payslipsOf(state).get(id) ?? refuse(404, 'not_found');
  const pay = fixedPay(state, old);
  const earnings = [...pay.earnings, ...line('performance_bonus', bonus)];
  entryOf(state, old.person, old.period).fixed = { ...pay, earnings, net: pay.net + bonus };
  const corrected = { ...old, revision: old.revision + 1, received_at: null };
  put(state, corrected);
  tell(state, corrected);
}

export const APPROVED_MONTHS = [-1, -2, -3] as const;
export const issuedAt = (state: State, shift: number): string => isoAt(state, -3 + 30 * (shift + 1), '16:40');

export function seedPayslips(state: State): void {
  const [old, oldIssue] = [monthAt(state, -4), issuedAt(state, -4)];
  issue(state, personOf(state, 1007), old, oldIssue, { void: true });
  const maryam = personOf(state, 1045);
  issue(state, maryam, old, oldIssue, { received_at: oldIssue });
  entryOf(state, maryam, old).fixed = {
    currency: 'USD',
    base: 83_950,
    earnings: line('basic_salary', 83_950),
    deductions: line('social_security', 4198),
    net: 79_752,
  };
  for (const shift of APPROVED_MONTHS.toReversed()) {
    const [period, at] = [monthAt(state, shift), issuedAt(state, shift)];
    for (const person of state.people.values()) {
      if (isPaid(person, period)) issue(state, person, period, at, { received_at: shift < -1 ? at : null });
    }
  }
}

/** Newest first, without withdrawn ones. */
export const payslipsFor = (state: State, { id }: Person): Payslip[] =>
  [...payslipsOf(state).values()]
    .filter((payslip) => payslip.person.id === id && !payslip.void)
    .toSorted((a, b) => b.period.localeCompare(a.period));

const major = ({ currency }: Pay, minor: number) => (currency === 'USD' ? minor / 100 : minor);
const payDateOf = ({ issued_at }: Payslip) => baghdadDay(Date.parse(issued_at));

function storePdf(state: State, { id, person, period, revision }: Payslip, pay: Pay) {
  const figure = (minor: number) =>
    major(pay, minor).toLocaleString('en', { minimumFractionDigits: pay.currency === 'USD' ? 2 : 0 });
  const text = [
    `Payslip ${period}, ${person.name.en}`,
    ...pay.earnings.map(({ label, amount }) => `${label.en}: ${figure(amount)}`),
    ...pay.deductions.map(({ label, amount }) => `${label.en}: -${figure(amount)}`),
    `Net pay: ${pay.currency} ${figure(pay.net)}`,
  ];
  const [fileId, bytes] = [`${id}-r${revision}`, samplePdf(text.join('\n'))];
  storeFile(state, { id: fileId, mime: 'application/pdf', bytes, readers: [person.id] });
  return { pdf_file_id: fileId, pdf_sha256: createHash('sha256').update(bytes).digest('hex') };
}

function bodyOf(state: State, payslip: Payslip) {
  const { person: _, ...item } = payslip;
  const pay = fixedPay(state, payslip);
  const twins = (name: string, minor: number) => ({ [name]: major(pay, minor), [`${name}_minor`]: minor });
  const wire = ({ code, label, amount, reason }: PayLine) => ({
    code,
    label,
    ...twins('amount', amount),
    reason: reason ? { ar: reason, en: reason } : null,
  });
  return {
    ...item,
    currency: pay.currency,
    pay_date: payDateOf(payslip),
    payment_method: payslip.person.team ? 'bank_transfer' : 'cash',
    note: payslip.revision > 0 ? { ar: 'انضافت مكافأة الأداء', en: 'The performance bonus was added' } : null,
    earnings: pay.earnings.map(wire),
    deductions: pay.deductions.map(wire),
    ...twins('gross', totalOf(pay.earnings)),
    ...twins('total_deductions', totalOf(pay.deductions)),
    ...twins('net', pay.net),
    ...storePdf(state, payslip, pay),
  };
}

function own(state: State, person: Person, id: string): Payslip {
  const payslip = payslipsOf(state).get(id);
  return payslip?.person.id === person.id ? payslip : refuse(404, 'not_found');
}

export const payslipRoutes = [
  signedIn('GET', '/payslips/summary', ({ state, caller: { person } }) => {
    const months = payslipsFor(state, person).map((payslip) => {
      const pay = fixedPay(state, payslip);
      return { payslip_id: payslip.id, period: payslip.period, net: major(pay, pay.net), pay_date: payDateOf(payslip) };
    });
    return { body: { base_salary: baseSalaryOf(person), months } };
  }),
  signedIn('GET', '/payslips/:id', ({ state, caller }, { id }) => ({
    body: bodyOf(state, own(state, caller.person, id)),
  })),
  signedIn('POST', '/payslips/:id/received', ({ state, caller }, { id }) => {
    const payslip = own(state, caller.person, id);
    if (payslip.void) refuse(409, 'conflict');
    const received_at = payslip.received_at ?? nowOf(state);
    if (!payslip.received_at) put(state, { ...payslip, received_at });
    return { body: { received_at } };
  }),
];
