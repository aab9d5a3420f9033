import { isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { photoVField } from '@/ui/people/photoVField';

import { parseRouteStep } from './approvalRows';

export interface BrandOption {
  readonly id: string;
  readonly name: BilingualName;
}

export interface LeaveBalance {
  readonly type: string;
  readonly total_days: number | null;
  readonly remaining_days: number | null;
  readonly used_days: number | null;
  readonly pending_days: number | null;
}

function brandOf(value: unknown): BrandOption | null {
  const { id, name } = recordOf(value);
  const [key, words] = [textOf(id), wordsOf(name)];
  return key && words ? { id: key, name: words } : null;
}

function balanceOf(value: unknown): LeaveBalance | null {
  const balance = recordOf(value);
  const type = textOf(balance['type']);
  if (!type) return null;
  return {
    type,
    total_days: numberOf(balance['total_days']),
    remaining_days: numberOf(balance['remaining_days']),
    used_days: numberOf(balance['used_days']),
    pending_days: numberOf(balance['pending_days']),
  };
}

/** Who is the first to decide on a claim: `none`, `manager`, or the country manager. */
function claimRouteOf(value: unknown) {
  const { first, approver } = recordOf(value);
  return { first: textOf(first), approver: wordsOf(recordOf(approver)['name']) };
}

function openRequestOf(value: unknown) {
  const { id, status, route } = recordOf(value);
  const [key, state] = [textOf(id), textOf(status)];
  return key && state ? { id: key, status: state, route: listOf(route, parseRouteStep) } : null;
}

function todayOf(value: unknown) {
  const { leave_balance: balances, open_requests: open, hr_queue: queue, payslip_ready: payslip } = recordOf(value);
  return {
    leave_balance: listOf(balances, balanceOf),
    open_requests: listOf(open, openRequestOf),
    /** What has waited for HR for two days or more. */
    hr_queue: { overdue_2d: numberOf(recordOf(queue)['overdue_2d']) ?? 0 },
    payslip_ready: isRecord(payslip)
      ? { period: textOf(payslip['period']), payslip_id: textOf(payslip['payslip_id']) }
      : null,
  };
}

/** What the request screens and the list of services read of the bootstrap. */
export function parseServicesBootstrap(body: unknown) {
  const { employee, today, counts, ...served } = recordOf(body);
  const { supported_mutations: mutations, served_capabilities: capabilities } = served;
  if (!isRecord(employee)) return null;
  const approver = wordsOf(recordOf(employee['personal_approver'])['name']);
  return {
    employee: {
      employee_id: textOf(employee['employee_id']),
      name: wordsOf(employee['name']),
      job_title: wordsOf(employee['job_title']),
      team: { name: wordsOf(recordOf(employee['team'])['name']) },
      employee_code: textOf(employee['employee_code']),
      role_code: textOf(employee['role_code']),
      is_owner: employee['is_owner'] === true,
      is_hr: employee['is_hr'] === true,
      is_manager: employee['is_manager'] === true,
      photo_url: textOf(employee['photo_url']),
      photo_v: photoVField(employee['photo_v']),
      brands: listOf(employee['brands'], brandOf),
      /** Decides alone on all that the employee asks for. */
      personal_approver: approver && { name: approver },
      claim_route: claimRouteOf(employee['claim_route']),
    },
    today: todayOf(today),
    counts: { approvals_waiting: numberOf(recordOf(counts)['approvals_waiting']) },
    supported_mutations: listOf(mutations, textOf),
    served_capabilities: listOf(capabilities, textOf),
  };
}

export type ServicesBootstrap = NonNullable<ReturnType<typeof parseServicesBootstrap>>;

export const supportsType = (data: ServicesBootstrap | null, mutation: string): boolean =>
  data?.supported_mutations.includes(mutation) ?? false;

export const brandOptions = (data: ServicesBootstrap | null): readonly BrandOption[] => data?.employee.brands ?? [];

export const hasBrand = (data: ServicesBootstrap | null): boolean => brandOptions(data).length > 0;

/** With one brand there is nothing to choose. */
export const soleBrand = (data: ServicesBootstrap | null): string | null => {
  const brands = brandOptions(data);
  return brands.length === 1 ? (brands[0]?.id ?? null) : null;
};
