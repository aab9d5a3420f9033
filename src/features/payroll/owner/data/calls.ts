/*
 * Sends the owner's payroll requests and sorts their answers into results that a screen can tell
 * apart. Reads and actions both go through `requestPage`, which parses the page and may refresh
 * the home card's cache on the way. A read lets its errors through, while an action turns them
 * into a refusal or a kind of error. The export stands apart, since its answer holds a link and
 * not a page.
 */
import { putRead } from '@/core/feature/cachedQuery';
import { type Failure, failureOf } from '@/core/feature/failureOf';
import { recordOf } from '@/core/feature/parse';
import { employeeTurn } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';
import { isSafeLink } from '@/core/net/safeLinks';
import { queryClient } from '@/core/storage/queryCache';
import { openLink } from '@/platform/links/openLink';

import { OWNER_PAYROLL_PATH, payrollPath } from '../../links';
import { type AdjustKind, parsePayroll, type PayrollPage } from './payrollPage';
import { PAYROLL_HOME_KEY, PAYROLL_TIMEOUT } from './usePayrollHome';

/**
 * Each row holds the refusal, the field it concerns and the fault code it needs; a null code
 * accepts whatever code the field has. The order is the priority: when both `reason` and `month`
 * with `not_open` are refused, the result is `not_open`, since its row comes first.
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

export type PayrollCallResult =
  | { readonly page: PayrollPage }
  | { readonly error: 'offline' | 'unavailable' | 'failed' }
  | { readonly refused: Refusal };

/** Null unless the server has refused with a list of fields, be it an empty one. */
export function refusalOf({ status, details, fields }: Pick<Failure, 'status' | 'details' | 'fields'>): Refusal | null {
  // Other statuses are no refusal, even with fields. An empty list passes this check, matches no
  // row and ends as `invalid`.
  if ((status !== 409 && status !== 422) || !Array.isArray(details['fields'])) return null;
  const found = REFUSALS.find(([, name, fault]) =>
    fields.some(({ field, code }) => field === name && (fault ?? code) === code),
  );
  return found?.[0] ?? 'invalid';
}

const gotNoAnswer = ({ code }: Failure) => code === 'network' || code === 'timeout';

/** Today's card shows the newest page of its own month, whoever has asked for it. */
async function requestPage(method: string, path: string, sent?: object): Promise<PayrollPage | null> {
  // Taken before the wait, to be compared after it: if the turn has changed meanwhile, the answer
  // must not enter the cache that now belongs to another turn.
  const turn = employeeTurn();
  const body = await realReadPorts.request(method, path, sent, PAYROLL_TIMEOUT);
  const page = parsePayroll(body);
  // With no readable page in the cache `home` is null, its month matches nothing, and the answer
  // is not stored. So a look at an older month never replaces the card's own month.
  const home = parsePayroll(queryClient.getQueryData([...PAYROLL_HOME_KEY, OWNER_PAYROLL_PATH]));
  if (page && page.month === home?.month && turn === employeeTurn())
    putRead(PAYROLL_HOME_KEY, OWNER_PAYROLL_PATH, body);
  return page;
}

/** For a screen read: throws, and gives null for what cannot be read. */
export const fetchPayroll = (month: string | null) => requestPage('GET', payrollPath(month));

async function act(action: string, body: object): Promise<PayrollCallResult> {
  try {
    const page = await requestPage('POST', `${OWNER_PAYROLL_PATH}/${action}`, body);
    // The request has succeeded here, but its body did not parse, so there is no page to hand on.
    return page ? { page } : { error: 'failed' };
  } catch (error) {
    const failure = failureOf(error);
    // Tested before the general errors, as a refusal carries its own reason, which the screen can
    // tell the owner.
    const refused = refusalOf(failure);
    if (refused) return { refused };
    if (gotNoAnswer(failure)) return { error: 'offline' };
    // Only a 404 counts as `unavailable`; what is left, such as a 409 without a list of fields, is
    // `failed`.
    return { error: failure.status === 404 ? 'unavailable' : 'failed' };
  }
}

export interface Adjustment {
  readonly kind: AdjustKind;
  readonly amount: number;
  readonly reason: string;
}

/** Null takes the row's adjustment away. */
export const adjustPayroll = (month: string, employeeId: string, adjustment: Adjustment | null) =>
  act('adjust', { month, employee_id: employeeId, ...(adjustment ?? { kind: null, amount: 0, reason: '' }) });

/**
 * The fingerprint must be that of the page the owner has seen: it ties the approval to those
 * figures.
 */
export const approvePayroll = (month: string, fingerprint: string) => act('approve', { month, fingerprint });

export const approvePayrollGroup = (month: string, groupId: string, fingerprint: string) =>
  act('approve-group', { month, group_id: groupId, fingerprint });

/** Opens the month's workbook outside the app. */
export async function exportPayroll(month: string): Promise<'opened' | 'offline' | 'failed'> {
  try {
    const { url } = recordOf(
      await realReadPorts.request('POST', `${OWNER_PAYROLL_PATH}/export`, { month }, PAYROLL_TIMEOUT),
    );
    // The check runs first, so a url that it turns down never gets to `openLink`. A false answer
    // from `openLink` is a failure too.
    return isSafeLink(url) && (await openLink(url)) ? 'opened' : 'failed';
  } catch (error) {
    return gotNoAnswer(failureOf(error)) ? 'offline' : 'failed';
  }
}
