import type { BilingualName } from '@/core/format/names';
import type { InvalidField } from '@/core/sync/pull/readState';

import { isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from './parse';

// What the outbox keeps of a change that the server did not take.

/** `final:conflict` is `conflict`: the word before the colon is for the queue alone. */
export const errorCode = (lastError: string | null | undefined): string | null =>
  lastError?.replace(/^(final|transient|parked):/, '') || null;

function fieldOf(entry: unknown): InvalidField | null {
  const { field, code, index } = recordOf(entry);
  if (typeof field !== 'string' || typeof code !== 'string') return null;
  return Number.isInteger(index) && (index as number) >= 0 ? { field, code, index: index as number } : { field, code };
}

/** The fields that the server found fault with. */
export function parseFieldErrors(refusal: unknown): readonly InvalidField[] {
  const { fields, details } = recordOf(refusal);
  return listOf(Array.isArray(fields) ? fields : recordOf(details)['fields'], fieldOf);
}

/** The item as the server has it, when somebody else was faster. */
export interface ConflictCurrent {
  readonly status: string;
  readonly version: number | null;
  readonly decided_by: { readonly name: BilingualName; readonly employee_id: string | null } | null;
  readonly decided_at: string | null;
}

export function parseConflictCurrent(conflict: unknown): ConflictCurrent | null {
  const { status, version, decided_by: by, decided_at: at } = recordOf(conflict);
  if (typeof status !== 'string') return null;
  const name = isRecord(by) ? wordsOf(by['name']) : null;
  return {
    status,
    version: numberOf(version),
    decided_by: name && { name, employee_id: textOf(recordOf(by)['employee_id']) },
    decided_at: textOf(at),
  };
}
