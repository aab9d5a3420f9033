import { isRecord, numberOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { useCachedRead } from '@/core/feature/useCachedRead';

/** The owner's cash on hand, in whole dinars. */
export interface Cashbox {
  readonly amount: number;
  readonly asOf: string | null;
}

const CASHBOX_KEY = ['owner', 'cashbox'] as const;

function parseCashbox(body: unknown): Cashbox | null {
  if (!isRecord(body)) return null;
  const { amount: sent, as_of: asOf } = body;
  const amount = numberOf(typeof sent === 'string' ? Number(sent) : sent);
  return amount === null ? null : { amount, asOf: typeof asOf === 'string' ? asOf : null };
}

const get = (path: string) => realReadPorts.request('GET', path, undefined, { timeoutMs: 20_000 });

/** Null until it is known, and for whoever the server does not tell. */
export const useCashbox = (enabled: boolean): Cashbox | null =>
  useCachedRead(CASHBOX_KEY, '/owner/cashbox', { parse: parseCashbox, enabled, staleTime: 600_000, get }).data ?? null;
