import { searchIncludes } from '@/core/format/search';

import { SOON_DAYS } from './daysPill';

export interface DebtFilters {
  readonly from?: string | null;
  readonly to?: string | null;
  readonly salesman?: readonly number[] | null;
  readonly q?: string | null;
  readonly age_min?: number | null;
  readonly age_max?: number | null;
  readonly amount_min?: number | null;
  readonly province?: string | null;
  readonly brand?: string | null;
  readonly cust_dep?: string | null;
}

/** The filters that are set: a zero, an empty text and an empty list are not. */
export function cleanFilters(filters: DebtFilters): DebtFilters {
  const { from, to, salesman, q, age_min, age_max, amount_min, province, brand, cust_dep } = filters;
  const all = {
    from,
    to,
    salesman: salesman?.length ? [...salesman] : null,
    q: q?.trim(),
    age_min,
    age_max,
    amount_min,
    province,
    brand,
    cust_dep,
  };
  return Object.fromEntries(Object.entries(all).filter(([, value]) => value));
}

export interface ListedAccount {
  readonly name: string;
  readonly cust_acc: string;
  readonly province?: string | null;
  readonly open_iqd: number;
  readonly oldest_days: number;
  readonly min_days_left: number | null;
  /** Invoices near their last day, and past it. */
  readonly near_end: number;
  readonly overdue: number;
}

/** The account `age` days after it was counted. Of its last days only the nearest is known. */
export function countedOn<Account extends ListedAccount>(account: Account, age: number): Account {
  const { min_days_left: last, oldest_days, near_end, overdue } = account;
  const left = last === null ? null : last - age;
  const hasPassed = (days: number) => Number(last !== null && last >= days && last - age < days);
  return {
    ...account,
    min_days_left: left,
    oldest_days: oldest_days + age,
    near_end: near_end + hasPassed(SOON_DAYS + 1) - hasPassed(0),
    overdue: overdue + hasPassed(0),
  };
}

export type AccountMode = 'all' | 'near' | 'over';

export function filterAccounts<Account extends ListedAccount>(
  accounts: readonly Account[],
  mode: AccountMode,
  text: string,
): Account[] {
  return accounts.filter(({ near_end, overdue, name, cust_acc, province }) => {
    if ((mode === 'near' && !(near_end > 0)) || (mode === 'over' && !(overdue > 0))) return false;
    return [name, cust_acc, province ?? ''].some((word) => searchIncludes(word, text));
  });
}

type Comparison = (a: ListedAccount, b: ListedAccount) => number;

const byAmount: Comparison = (a, b) => b.open_iqd - a.open_iqd;
const byAge: Comparison = (a, b) => b.oldest_days - a.oldest_days || byAmount(a, b);
const daysLeft = ({ min_days_left }: ListedAccount): number => min_days_left ?? Number.MAX_SAFE_INTEGER;
const byLastDay: Comparison = (a, b) => daysLeft(a) - daysLeft(b) || byAmount(a, b);

/** By the amount, by the oldest debt ("old"), or by the nearest last day ("due"). */
export const sortAccounts = <Account extends ListedAccount>(accounts: readonly Account[], order: string): Account[] =>
  accounts.toSorted({ amount: byAmount, old: byAge }[order] ?? byLastDay);
