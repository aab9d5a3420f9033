import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { isRecord, type JsonRecord, textOf } from '@/core/sync/record';

// Readers of what a server sent. None of them fails: what does not fit is null, or missing from its list. `members` has
// the same for schemas.

export { isRecord, type JsonRecord, recordOf, textOf } from '@/core/sync/record';

/** A text without the blanks around it; null when nothing is left. */
export const trimmedOf = (value: unknown): string | null => (typeof value === 'string' && value.trim()) || null;

export const textOrEmpty = (value: unknown): string => textOf(value) ?? '';

/** 0 counts, so test the result with `??` and not with `||`. */
export const numberOf = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

export const numberOrZero = (value: unknown): number => numberOf(value) ?? 0;

/** Whatever is no plain yes is a no. */
export const flagOf = (value: unknown): boolean => value === true;

/** Yes, no, or null where neither is said. */
export const yesNoOf = (value: unknown): boolean | null => (typeof value === 'boolean' ? value : null);

/** Where a missing record is something else than an empty one. */
export const recordOrNull = (value: unknown): JsonRecord | null => (isRecord(value) ? value : null);

export const oneOf = <Word extends string>(value: unknown, words: readonly Word[]): Word | null =>
  words.find((word) => word === value) ?? null;

/** Several members of a record, each through the same reader: `membersOf(client, textOf, ['name', 'area'])`. */
export function membersOf<Name extends string, Value>(
  record: JsonRecord,
  read: (value: unknown) => Value,
  names: readonly Name[],
): Readonly<Record<Name, Value>> {
  const members = {} as Record<Name, Value>;
  for (const name of names) members[name] = read(record[name]);
  return members;
}

/** Every entry that `parse` can read, in order. */
export function listOf<Entry>(value: unknown, parse: (entry: unknown) => Entry | null | undefined): Entry[] {
  return Array.isArray(value) ? value.flatMap((entry) => parse(entry) ?? []) : [];
}

/** The same where each entry has to be a record. */
export const recordsOf = <Entry>(value: unknown, parse: (record: JsonRecord) => Entry | null | undefined): Entry[] =>
  listOf(value, (entry) => (isRecord(entry) ? parse(entry) : null));

/** A name or a title in both languages. Older answers have one text for both. */
export function wordsOf(value: unknown): BilingualName | null {
  if (typeof value === 'string') return value.trim() ? { ar: value, en: value } : null;
  const { ar, en } = (value ?? {}) as { readonly ar?: unknown; readonly en?: unknown };
  const words = { ar: textOf(ar) ?? '', en: textOf(en) ?? '' };
  return words.ar.trim() || words.en.trim() ? words : null;
}

/** An amount in the smallest unit of its currency. */
export function moneyOf(value: unknown): Money | null {
  const { amount, currency } = (value ?? {}) as Readonly<Record<string, unknown>>;
  return numberOf(amount) !== null && textOf(currency) ? (value as Money) : null;
}

/** A day as 2026-03-05. */
export const dayOf = (value: unknown): string | null => (typeof value === 'string' && dayParts(value) ? value : null);
