import type { CollectTone } from '@/ui/looks/collect/collectColors';

import type { ExpiryInvoice } from './homeReads';
import { compareText } from './money';

export interface ExpirySummary {
  readonly level: string;
  readonly soonest: string;
}

/** The worst first. A level that is not known ranks before them all. */
const LEVELS = ['expired', 'm3', 'm6'];

export const expiryTone = (level: string): CollectTone => (level === 'm6' ? 'amber' : 'red');
export const expiryKey = (level: string): string => `collect.exp_${level}`;
export const lineExpiryKey = (level: string) => (level === 'expired' ? 'exp_line_expired' : 'exp_line_soon');

export function worstExpiry(rows: readonly { readonly expiry?: ExpirySummary | null }[]) {
  const all = rows.flatMap(({ expiry }) => expiry ?? []);
  const [level] = all.map((each) => each.level).toSorted((a, b) => LEVELS.indexOf(a) - LEVELS.indexOf(b));
  const [soonest = ''] = all.map((each) => each.soonest).toSorted();
  return level ? { level, count: all.length, soonest } : null;
}

export const sortExpiry = (invoices: readonly ExpiryInvoice[]): ExpiryInvoice[] =>
  invoices.toSorted((a, b) => compareText(a.soonest, b.soonest) || b.remaining_iqd - a.remaining_iqd);

export const redCount = (invoices: readonly ExpiryInvoice[]): number =>
  invoices.filter(({ level }) => level !== 'm6').length;
