import { isRecord, listOf, numberOf, recordOf, trimmedOf } from '@/core/feature/parse';
import { sumOf } from '@/core/format/sumOf';

export interface DispensedSummary {
  readonly totalUnits: number;
  /** The most units first. */
  readonly items: readonly { readonly name: string; readonly qty: number }[];
}

/** Whoever notes a sample without a count has given one. */
function unitsOf(value: unknown): number {
  const units = typeof value === 'string' ? Number(value) : (numberOf(value) ?? 0);
  return Number.isFinite(units) && units > 0 ? units : 1;
}

/** Adds what one visit gave. Older visits hold a list, newer ones a record by product. */
function aggregateSamples(units: Map<string, number>, given: unknown): void {
  const samples: readonly (readonly [unknown, unknown])[] = Array.isArray(given)
    ? given.filter(isRecord).map(({ product, name, qty }) => [trimmedOf(product) ?? name, qty])
    : Object.entries(recordOf(given));
  for (const [label, qty] of samples) {
    const name = trimmedOf(label);
    if (name) units.set(name, (units.get(name) ?? 0) + unitsOf(qty));
  }
}

export function parseDispensed(body: unknown): DispensedSummary | null {
  if (!Array.isArray(body)) return null;
  const units = new Map<string, number>();
  for (const visit of listOf(body, recordOf)) aggregateSamples(units, visit['samples_given']);
  const items = [...units].map(([name, qty]) => ({ name, qty })).toSorted((a, b) => b.qty - a.qty);
  return { totalUnits: sumOf(items, ({ qty }) => qty), items };
}
