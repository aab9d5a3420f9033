import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

export interface Approver {
  readonly id: string;
  readonly name: BilingualName;
  readonly job: BilingualName | null;
}

/** Who decides about free samples, and who else could. */
export interface SampleApprovers {
  readonly approvers: readonly Approver[];
  readonly candidates: readonly Approver[];
}

/** Employees by their ids. */
export interface ApproversChange {
  readonly add: readonly string[];
  readonly remove: readonly string[];
}

/** Answers the new list. */
export const approversWrite = (change: ApproversChange): OnlineWrite => ({
  method: 'POST',
  path: '/sample-approvers',
  body: change,
  repeat: 'harmless',
});

function approverOf(value: unknown): Approver | null {
  const { employee_id: id, name: names, job_title: job } = recordOf(value);
  const [known, name] = [textOf(id), wordsOf(names)];
  return known && name ? { id: known, name, job: wordsOf(job) } : null;
}

/** Null for an answer without the list. */
export function parseSampleApprovers(body: unknown): SampleApprovers | null {
  const { approvers, candidates } = recordOf(body);
  if (!Array.isArray(approvers)) return null;
  return { approvers: listOf(approvers, approverOf), candidates: listOf(candidates, approverOf) };
}
