import { createOfflineDb } from '@/core/storage/offlineDb';
import type { Vault } from '@/core/storage/vault';
import { createDatabases } from '@/platform/db/wasm/engine';
import { createFiles } from '@/platform/files/memoryFiles';

/** An encrypted database of its own. */
export async function openVault(): Promise<Vault> {
  const databases = await createDatabases(new Map(), () => undefined);
  const files = createFiles(new Map(), () => undefined);
  const key = '0123456789abcdef'.repeat(4);
  const db = createOfflineDb({ databases, files, dbKey: () => key, viewAsDb: () => null, now: Date.now });
  return { ...db, owner: () => '7', now: Date.now };
}

export const median = (times: readonly number[]): number =>
  times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

export function timeOf(work: () => void): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

export interface Figure {
  readonly label: string;
  readonly value: number;
  readonly unit: 'ms' | 'a second' | 'MB' | 'rows';
  /** What it is compared with. Both were taken by turns in one run, so their ratio holds on any machine. */
  readonly against?: number;
}

/** Two figures, the second with its ratio to the first. */
export function pair(unit: Figure['unit'], labels: [string, string], [base = NaN, value = NaN]: number[]): Figure[] {
  return [
    { label: labels[0], value: base, unit },
    { label: labels[1], value, unit, against: base },
  ];
}
