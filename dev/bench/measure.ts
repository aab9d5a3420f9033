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

export const print = (label: string, value: string): void => console.log(`${label.padEnd(58)}${value.padStart(12)}`);
export const ms = (time: number): string => `${time < 0.1 ? time.toFixed(4) : time.toFixed(2)} ms`;
