import { reporter } from '@/platform/reporter/reporter';

import { isPhoneRuntime } from './vaultPorts';

const counts = new Map<string, number>();

/** Counts a rare event of the vault, such as a file that was evicted, for the crash reports to tell. */
export function emitVaultCounter(name: string): void {
  counts.set(name, (counts.get(name) ?? 0) + 1);
  if (isPhoneRuntime()) reporter.breadcrumb({ category: 'vault', message: name, level: 'info' });
}

/** How often each event has happened in this process. */
export const vaultCounters = (): Record<string, number> => Object.fromEntries(counts);
