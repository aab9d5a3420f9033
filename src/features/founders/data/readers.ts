import { type JsonRecord, numberOf, recordOf, recordOrNull, trimmedOf } from '@/core/feature/parse';
import { baghdadParts } from '@/core/format/dates';
import { type BilingualName, pick } from '@/core/format/names';

// What the area's answers need beyond the readers of `core/feature/parse`. None of them fails.

/** The company's two stores, as they stand in every answer. */
export const STORES = ['10', '20'] as const;
export type Store = (typeof STORES)[number];

/** Null for what is no count; the board's counters show 0 then. */
export function count(value: unknown): number | null {
  const number = numberOf(value);
  return number !== null && number >= 0 ? Math.round(number) : null;
}

const DAY_FIRST = /^\d{4}-\d{2}-\d{2}/;

/** The day that a text begins with: an instant is cut, not moved to Baghdad. */
export const ymd = (value: unknown): string | null => DAY_FIRST.exec(trimmedOf(value) ?? '')?.[0] ?? null;

/** A moment as the server wrote it. */
export function iso(value: unknown): string | null {
  const text = trimmedOf(value);
  return text && baghdadParts(text) ? text : null;
}

export function storeOf(value: unknown): Store | null {
  const text = typeof value === 'number' ? String(value) : trimmedOf(value);
  return STORES.find((store) => store === text) ?? null;
}

/** A number counts as its digits. */
export const idOf = (value: unknown): string | null => (Number.isFinite(value) ? String(value) : trimmedOf(value));

/** A list, bare or under the first of these members that is there; null when that is no list. */
export function listIn(body: unknown, ...members: readonly string[]): unknown[] | null {
  const given = members.map((name) => recordOf(body)[name]).find((value) => value !== null && value !== undefined);
  const list = Array.isArray(body) ? body : given;
  return Array.isArray(list) ? list : null;
}

export type PerStore<Value> = Readonly<Partial<Record<Store, Value>>>;

export function perStore<Value>(value: unknown, read: (of: JsonRecord) => Value | null): PerStore<Value> {
  const entries = STORES.flatMap((store) => {
    const of = recordOrNull(recordOf(value)[store]);
    const found = of && read(of);
    return found === null ? [] : [[store, found] as const];
  });
  return Object.fromEntries(entries);
}

/** A person, a pharmacy, a brand or a region. */
export interface Named {
  readonly name: string;
  readonly name_ar: string | null;
}

export function named(value: unknown, field = 'name'): Named | null {
  const record = recordOf(value);
  const name = trimmedOf(record[field]);
  return name ? { name, name_ar: trimmedOf(record[`${field}_ar`]) } : null;
}

/** For the app's own rules of names: `firstName`, `initials`. */
export const wordsIn = ({ name, name_ar: arabic }: Named): BilingualName => ({ ar: arabic ?? '', en: name });

export const nameIn = (named_: Named, lang: string): string => pick(wordsIn(named_), lang);
