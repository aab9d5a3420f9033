import { perState, type State } from '../area';
import { sum } from '../company/by';
import { daysIn, spanOf, within } from '../company/calendar';
import { leaveOf } from '../company/leave';
import { isFieldStaff, type Person, type Words } from '../people';

export interface PayLine {
  readonly code: string;
  readonly label: Words;
  readonly amount: number;
  readonly reason?: string;
}

/** One employee's month, in the smallest unit of its currency. */
export interface Pay {
  readonly currency: 'IQD' | 'USD';
  readonly base: number;
  readonly earnings: readonly PayLine[];
  readonly deductions: readonly PayLine[];
  readonly net: number;
}

export interface Adjustment {
  readonly kind: 'deduct' | 'set_net';
  readonly amount: number;
  readonly reason: string;
}

/** What HR and the owner have done to one employee's month. */
interface Entry {
  bonus: number;
  adjustment: Adjustment | null;
  /** A published month is no longer counted anew. */
  fixed: Pay | null;
}

const BASE: Readonly<Record<string, number>> = {
  medical_rep: 900_000,
  pharmacy_line_rep: 900_000,
  office_staff: 750_000,
  wholesale_collector: 750_000,
  pharmacy_collector: 750_000,
  graphic_designer: 1_100_000,
  hr: 1_100_000,
  warehouse_manager: 1_100_000,
  team_leader: 1_300_000,
  supervisor: 1_600_000,
  product_manager: 1_600_000,
  country_manager: 3_200_000,
};
const TRANSPORT = 150_000;
/** Karrar has left. */
const UNPAID = 1060;

const LABELS = {
  basic_salary: { ar: 'الراتب الأساسي', en: 'Basic salary' },
  transport_allowance: { ar: 'مخصصات النقل', en: 'Transport allowance' },
  performance_bonus: { ar: 'مكافأة الأداء', en: 'Performance bonus' },
  social_security: { ar: 'الضمان الاجتماعي', en: 'Social security' },
  unpaid_leave: { ar: 'إجازة بدون راتب', en: 'Unpaid leave' },
  owner_deduction: { ar: 'استقطاع من المالك', en: 'Deduction by the owner' },
  owner_addition: { ar: 'إضافة من المالك', en: 'Addition by the owner' },
} as const;

/** None for an amount that is not above zero. */
export const line = (code: keyof typeof LABELS, amount: number, reason?: string): PayLine[] =>
  amount > 0 ? [{ code, label: LABELS[code], amount, reason }] : [];
export const totalOf = (lines: readonly PayLine[]): number => sum(lines, ({ amount }) => amount);

const entriesOf = perState(() => new Map<string, Entry>());

export function entryOf(state: State, { id }: Person, month: string): Entry {
  const entry = entriesOf(state).get(`${id}/${month}`) ?? { bonus: 0, adjustment: null, fixed: null };
  entriesOf(state).set(`${id}/${month}`, entry);
  return entry;
}

export const baseSalaryOf = ({ no, role }: Person): number | null => (no === UNPAID ? null : (BASE[role] ?? null));

export const isPaid = (person: Person, month: string): boolean =>
  baseSalaryOf(person) !== null && person.startedOn <= spanOf(month).to;

/** Days of approved leave in the month, of the kinds that pass. */
export function leaveDays(state: State, { id }: Person, month: string, isOfKind: (kind: string) => boolean): number {
  const own = leaveOf(state).filter(({ employee, approved, kind }) => employee === id && approved && isOfKind(kind));
  return daysIn(spanOf(month)).filter((day) => own.some((leave) => within(day, leave))).length;
}

/** The one pay list: payslips, their PDFs, the owner's page and HR all read it. Null for who is not paid that month. */
export function payOf(state: State, person: Person, month: string): Pay | null {
  if (!isPaid(person, month)) return null;
  const { bonus, adjustment, fixed } = entryOf(state, person, month);
  if (fixed) return fixed;

  const days = daysIn(spanOf(month));
  const employed = days.filter((day) => day >= person.startedOn).length / days.length;
  const share = (amount: number) => Math.round((amount * employed) / 1000) * 1000;
  const base = share(baseSalaryOf(person) ?? 0);
  const unpaid = leaveDays(state, person, month, (kind) => kind === 'unpaid');
  const earned = [
    ...line('basic_salary', base),
    ...line('transport_allowance', isFieldStaff(person) ? share(TRANSPORT) : 0),
    ...line('performance_bonus', bonus),
  ];
  const taken = [
    ...line('social_security', Math.round(base * 0.05)),
    ...line('unpaid_leave', Math.round((base / 30) * unpaid)),
  ];
  const before = totalOf(earned) - totalOf(taken);
  const net = adjustment?.kind === 'set_net' ? adjustment.amount : before - (adjustment?.amount ?? 0);
  return {
    currency: 'IQD',
    base,
    earnings: [...earned, ...line('owner_addition', net - before, adjustment?.reason)],
    deductions: [...taken, ...line('owner_deduction', before - net, adjustment?.reason)],
    net,
  };
}
