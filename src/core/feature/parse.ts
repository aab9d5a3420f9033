import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { textOf } from '@/core/sync/record';

// Readers of what a server sent. None of them fails: what does not fit is null, or missing from its list.

export { isRecord, type JsonRecord, recordOf, textOf } from '@/core/sync/record';

/** A text without the blanks around it; null when nothing is left. */
export const trimmedOf = (value: unknown): string | null => (typeof value === 'string' && value.trim()) || null;

/** 0 counts, so test the result with `??` and not with `||`. */
export const numberOf = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

export const oneOf = <Word extends string>(value: unknown, words: readonly Word[]): Word | null =>
  words.find((word) => word === value) ?? null;

/** Every entry that `parse` can read, in order. */
export function listOf<Entry>(value: unknown, parse: (entry: unknown) => Entry | null | undefined): Entry[] {
  return Array.isArray(value) ? value.flatMap((entry) => parse(entry) ?? []) : [];
}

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
