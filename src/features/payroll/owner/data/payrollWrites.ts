/*
 * Describes the owner's payroll writes as data and names the reasons for which the server refuses
 * them. Nothing is sent here: each write carries `payrollRoad`, which does the sending and
 * refreshes the home card from the answer. `refusalOf` then reads a failure of such a write.
 */
import type { Failure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';

import { OWNER_PAYROLL_PATH } from '../../links';
import type { AdjustKind } from './payrollPage';
import { payrollRoad } from './payrollRoad';

export interface Adjustment {
  readonly kind: AdjustKind;
  readonly amount: number;
  readonly reason: string;
}

/** Each answers the whole page. */
const write = (action: string, body: object): OnlineWrite => ({
  method: 'POST',
  path: `${OWNER_PAYROLL_PATH}/${action}`,
  body,
  repeat: 'harmless',
  via: payrollRoad,
});

export const payrollWrites = {
  /** Null takes the row's adjustment away. */
  adjust: (month: string, employeeId: string, adjustment: Adjustment | null) =>
    write('adjust', { month, employee_id: employeeId, ...(adjustment ?? { kind: null, amount: 0, reason: '' }) }),
  // The fingerprint comes from the page on screen, so the approval holds for the figures that the
  // owner has seen.
  approve: (month: string, fingerprint: string) => write('approve', { month, fingerprint }),
  approveGroup: (month: string, groupId: string, fingerprint: string) =>
    write('approve-group', { month, group_id: groupId, fingerprint }),
};

/**
 * Refusal, field and needed fault code, in order of priority. Null takes any code on the field.
 */
const REFUSALS = [
  ['payslip_exists', 'employee_id', 'payslip_exists'],
  ['not_open', 'month', 'not_open'],
  ['changed', 'fingerprint', 'changed'],
  ['signature_required', 'signature', 'required'],
  ['amount', 'amount', null],
  ['reason', 'reason', null],
] as const;

export type Refusal = (typeof REFUSALS)[number][0] | 'invalid';

/** Null unless the server has refused with a list of fields, be it an empty one. */
export function refusalOf({ status, details, fields }: Pick<Failure, 'status' | 'details' | 'fields'>): Refusal | null {
  // Null leaves the failure to be treated as a general one.
  if ((status !== 409 && status !== 422) || !Array.isArray(details['fields'])) return null;
  const found = REFUSALS.find(([, name, fault]) =>
    fields.some(({ field, code }) => field === name && (fault ?? code) === code),
  );
  // Fields that fit no row still mean a refusal: `month` with a code other than `not_open` gives
  // `invalid`.
  return found?.[0] ?? 'invalid';
}
