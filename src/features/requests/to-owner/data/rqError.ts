/*
 * Maps a failed request to the key of the text that explains it. errorKeyOf takes status, code and
 * details from a BffError, fieldErrors flattens the details into a list, and rqErrorKey picks the
 * key from all three. Anything that is not a BffError gets the generic text.
 */
import { isRecord, listOf } from '@/core/feature/parse';
import { isBffError } from '@/core/net/BffError';

import type { RqKey } from '../formats';

interface RqFieldError {
  /** Empty when the server named none. */
  readonly field: string;
  readonly code: string;
}

const fieldError = (entry: unknown): RqFieldError | null => {
  // Without a text as its code an entry cannot be matched to a message, so it is dropped.
  if (!isRecord(entry) || typeof entry['code'] !== 'string') return null;
  return { field: typeof entry['field'] === 'string' ? entry['field'] : '', code: entry['code'] };
};

/** The faults in the details of a refusal, wherever they lie. */
export function fieldErrors(details: unknown): RqFieldError[] {
  const found = listIn(details);
  return listOf(found, fieldError);
}

function listIn(details: unknown): readonly unknown[] {
  if (Array.isArray(details)) return details;
  if (!isRecord(details)) return [];
  const fields = listIn(details['fields']);
  // `errors` is searched only when `fields` yields nothing. The search is recursive, so a list in
  // `{ fields: { errors: [...] } }` is found too.
  return fields.length ? fields : listIn(details['errors']);
}

/**
 * The order is the priority: the first pair whose word is among the codes wins, whatever the order
 * of the faults.
 */
const BY_CODE: readonly (readonly [string, RqKey])[] = [
  ['already_approved', 'err_month_approved'],
  ['target_not_achieved', 'err_not_achieved'],
  ['already_requested', 'err_already_requested'],
  ['empty', 'err_team_empty'],
];

/** `samples/already_approved` is the code `already_approved`. */
const lastWord = (code: string): string => code.slice(code.lastIndexOf('/') + 1);

/** The text for a change that failed. */
export function rqErrorKey(status: number, code: string, errors: readonly RqFieldError[] = []): RqKey {
  if (status === 0) return 'err_offline';
  const codes = new Set([code, ...errors.map((error) => error.code)].map(lastWord));
  const known = BY_CODE.find(([word]) => codes.has(word));
  if (known) return known[1];
  // Known words come first, so a 409 with already_requested gets its own text and not the general
  // one for a conflict.
  if (status === 409 || code === 'invalid_transition') return 'err_changed';
  return status === 422 || code === 'validation_failed' ? 'err_check' : 'err_generic';
}

export const errorKeyOf = (error: unknown): RqKey =>
  isBffError(error) ? rqErrorKey(error.status, error.code, fieldErrors(error.details)) : 'err_generic';
