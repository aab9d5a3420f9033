import { dayOf, type JsonRecord, listOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import type { FlagTier } from './flagReason';

/** A visit, or a whole day, that the server's rules find doubtful. */
export interface VisitFlag {
  readonly flag_id: string;
  readonly employee_id: string;
  readonly rep_name: BilingualName | null;
  readonly rule_code: string | null;
  /** The server's own verdict; without one the rule's tier counts. */
  readonly tier: FlagTier | null;
  readonly evidence: JsonRecord;
  readonly explanation: string | null;
  readonly business_day: string | null;
  readonly visit_ids: readonly string[];
  /** Paired with `visit_ids` by position. */
  readonly client_names: readonly (BilingualName | null)[];
}

export function parseFlag(value: unknown): VisitFlag | null {
  const flag = recordOf(value);
  const [id, employee, names] = [textOf(flag['flag_id']), textOf(flag['employee_id']), flag['client_names']];
  if (!id || !employee) return null;
  return {
    flag_id: id,
    employee_id: employee,
    rep_name: wordsOf(flag['rep_name']),
    rule_code: textOf(flag['rule_code']),
    tier: oneOf(flag['tier'], ['strong', 'review']),
    evidence: recordOf(flag['evidence']),
    explanation: textOf(flag['explanation']),
    business_day: dayOf(flag['business_day']),
    visit_ids: listOf(flag['visit_ids'], textOf),
    client_names: Array.isArray(names) ? names.map(wordsOf) : [],
  };
}
