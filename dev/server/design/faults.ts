import { trimmedOf } from '@/core/feature/parse';

import { type FieldError, refuseFields } from '../http/refuse';

/** The fields that have a code. */
export const faults = (codes: Readonly<Record<string, string | false | null | undefined>>): FieldError[] =>
  Object.entries(codes).flatMap(([field, code]) => (code ? { field, code } : []));

/** Refuses when any of them has one. */
export function demand(...lists: readonly (readonly FieldError[])[]): void {
  if (lists.some((list) => list.length > 0)) refuseFields(lists.flat());
}

export function lengthFault(value: unknown, least: number, most: number): string | null {
  const { length } = Array.from(trimmedOf(value) ?? '');
  return length < least ? 'too_short' : length > most ? 'too_long' : null;
}
