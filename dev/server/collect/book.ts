import { type State, perState } from '../area';

// What collectors add to the company's ledger. The debts and payments themselves are the company's.

interface Entry {
  readonly id: number;
  readonly acc: string;
  readonly at: string;
  readonly note: string | null;
}
export interface Claim extends Entry {
  readonly no: string;
  readonly amount_iqd: number;
}
export interface Reminder extends Entry {
  readonly key: string | null;
  readonly repeat_days: number | null;
}
export interface Receipt extends Omit<Entry, 'acc'> {
  readonly cust_acc: string;
  readonly pay_no: string;
  readonly discount_iqd: number;
  readonly received_iqd: number;
  readonly items: readonly { readonly no: string; readonly full: boolean }[];
  status: 'pending' | 'reverted';
}

export const bookOf = perState(() => ({
  lastId: 1000,
  receipts: [] as Receipt[],
  claims: [] as Claim[],
  reminders: [] as Reminder[],
  visits: [] as (Entry & { readonly by: string; readonly outcome: string })[],
  ratings: new Map<string, { level: string; reason: string }>(),
  blacklist: new Map<string, { state: 'proposed' | 'listed'; by: string; reason: string }>(),
  phones: new Map<string, { phone: string; wrong: boolean }[]>(),
  /** Accounts that went to another salesman. */
  moved: new Map<string, string>(),
  /** New last days, by the invoice's number. */
  extended: new Map<string, string>(),
}));

export const nextId = (state: State): number => ++bookOf(state).lastId;
export const textIn = (value: unknown): string | null => (typeof value === 'string' && value.trim()) || null;
export const isWhole = (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0;
export const paymentId = (receipt: number, invoice: string): string => `c-${receipt}-${invoice}`;
