import { isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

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

/** What the request screens read of the bootstrap. */
export function parseServicesBootstrap(body: unknown) {
  const { employee, today, supported_mutations: mutations, served_capabilities: capabilities } = recordOf(body);
  if (!isRecord(employee)) return null;
  const approver = wordsOf(recordOf(employee['personal_approver'])['name']);
  return {
    employee: {
      name: wordsOf(employee['name']),
      job_title: wordsOf(employee['job_title']),
      role_code: textOf(employee['role_code']),
      brands: listOf(employee['brands'], brandOf),
      /** Decides alone on all that the employee asks for. */
      personal_approver: approver && { name: approver },
    },
    today: { leave_balance: listOf(recordOf(today)['leave_balance'], balanceOf) },
    supported_mutations: listOf(mutations, textOf),
    served_capabilities: listOf(capabilities, textOf),
  };
}

export type ServicesBootstrap = NonNullable<ReturnType<typeof parseServicesBootstrap>>;

export const supportsType = (data: ServicesBootstrap | null, mutation: string): boolean =>
  data?.supported_mutations.includes(mutation) ?? false;

export const brandOptions = (data: ServicesBootstrap | null): readonly BrandOption[] => data?.employee.brands ?? [];
