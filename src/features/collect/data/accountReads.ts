import { useMemo } from 'react';
import { z } from 'zod';

import { callApi } from '@/core/feature/callApi';
import { recordOf } from '@/core/feature/parse';
import { parserOf } from '@/core/feature/schema';
import { lenient, lenientList, parseWith } from '@/core/feature/schema';
import type { CachedRead } from '@/core/feature/useCachedRead';
import { useNow } from '@/core/feature/useNow';
import { toLatinDigits } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { withQuery } from '@/core/net/paths';

import { countedOn, type DebtFilters } from './accountList';
import { useCollectRead } from './cachedRead';
import { daysOld } from './daysPill';
import { getAccount } from './getAccount';
import {
  code,
  figure,
  flag,
  figureOrZero,
  mainList,
  maybeFigure,
  maybeText,
  MINUTE,
  pathWith,
  textOrEmpty,
} from './members';

const Expiry = lenient(z.object({ level: code, vendaro_qty: figureOrZero, soonest: textOrEmpty }));

const Row = z.object({
  cust_acc: code,
  name: textOrEmpty,
  province: maybeText,
  salesman: maybeText,
  open_iqd: figure,
  count: figureOrZero,
  /** Null when none of its invoices has a last day. */
  min_days_left: maybeFigure,
  oldest_days: figureOrZero,
  oldest_date: maybeText,
  near_end: figureOrZero,
  overdue: figureOrZero,
  rating: maybeText,
  expiry: Expiry,
  aging: z.array(figureOrZero).catch([]),
  lat: maybeFigure,
  lng: maybeFigure,
});
export type AccountRow = z.output<typeof Row>;

const InvoiceSchema = z.object({
  key: code,
  no: code,
  date: textOrEmpty,
  year: maybeText,
  type: maybeFigure,
  due_date: maybeText,
  end_date: maybeText,
  /** Null for what has no last day, such as an opening balance. */
  days_left: maybeFigure,
  amount_iqd: figureOrZero,
  paid_iqd: figureOrZero,
  remaining_iqd: figure,
  claim_iqd: figureOrZero,
  is_paid: flag,
  bucket: figureOrZero,
  driver: maybeText,
  salesman: maybeText,
  salesman_no: maybeFigure,
  cust_acc: textOrEmpty,
  name: textOrEmpty,
  expiry: Expiry,
  report: lenient(z.object({ id: maybeFigure, status: code, at: textOrEmpty, new_date: maybeText, in_time: flag })),
});
export type Invoice = z.output<typeof InvoiceSchema>;

const Rating = z.object({ level: maybeText, override: lenient(z.object({ level: code, reason: textOrEmpty })) });
const AccountSchema = z.object({
  kind: code,
  /** False for somebody who looks at another collector's account. */
  can_collect: z.boolean().catch(true),
  account: z.object({
    cust_acc: code,
    name: textOrEmpty,
    salesman: maybeText,
    province: maybeText,
    client_id: maybeText,
    open_iqd: figure,
    rating: lenient(Rating),
    blacklist: maybeText,
  }),
  invoices: mainList(InvoiceSchema),
});
export type AccountData = z.output<typeof AccountSchema>;

const Entry = z.object({ id: code, at: textOrEmpty, status: maybeText, amount_iqd: maybeFigure, note: maybeText });
export type AccountEntry = z.output<typeof Entry>;
const entries = lenientList(Entry);

export const SoldLine = z.object({
  item_no: code,
  item: textOrEmpty,
  batch: maybeText,
  expiry: maybeText,
  level: maybeText,
  qty: figureOrZero,
  bonus: figureOrZero,
  value_iqd: figureOrZero,
});
const InvoiceAnswer = z.object({
  invoice: InvoiceSchema,
  can_collect: z.boolean().catch(true),
  lines: lenientList(SoldLine),
  payments: entries,
  claims: entries,
  reminders: entries,
  returns: entries,
});
export type InvoiceData = z.output<typeof InvoiceAnswer>;

const Receipt = z.object({
  id: figure,
  pay_no: code,
  at: code,
  cust_acc: code,
  customer: maybeText,
  collector: maybeText,
  total_iqd: figure,
  discount_iqd: figureOrZero,
  received_iqd: figure,
  remaining_after_iqd: figure,
  note: maybeText,
  status: textOrEmpty,
  items: z.array(z.object({ key: code, no: code, date: textOrEmpty, full: flag, amount_iqd: figure })),
});
export type CollectReceipt = z.output<typeof Receipt>;

const names = lenientList(z.object({ id: code, name: code }));
const DebtsAnswer = z.object({
  accounts: mainList(Row),
  total_iqd: figure,
  aging: z.array(figureOrZero).catch([]),
  options: lenient(z.object({ provinces: names, salesmen: names, brands: names })),
});
export type DebtsData = z.output<typeof DebtsAnswer>;

export const parseAccounts = parserOf(z.object({ as_of: maybeText, accounts: mainList(Row) }));
export const parseAccount = parserOf(AccountSchema);
const parseInvoice = parserOf(InvoiceAnswer);
const parseDebts = parserOf(DebtsAnswer);
export const parseReceipt = (body: unknown) => parseWith(Receipt, recordOf(body)['receipt'] ?? body);
const parseContacts = parserOf(z.object({ phones: mainList(z.object({ phone: code, wrong: flag })) }));
export const parseMore = parserOf(
  z.object({
    receipts: lenientList(
      z.object({ id: figure, pay_no: textOrEmpty, at: textOrEmpty, received_iqd: figure, status: maybeText }),
    ),
    claims: entries,
    reminders: entries,
  }),
);

const ACCOUNTS = '/collect/accounts';

/** The phone may have the answer for days: its accounts count their days to today. */
function useCountedToday<Data extends { readonly accounts: readonly AccountRow[] }>(
  read: CachedRead<Data>,
): CachedRead<Data> {
  const { data } = read;
  const age = daysOld(baghdadDay(useNow()), read);
  const today = useMemo(
    () => data && { ...data, accounts: data.accounts.map((account) => countedOn(account, age)) },
    [data, age],
  );
  return { ...read, data: today };
}

export const useCollectAccounts = (salesman: number | null) =>
  useCountedToday(
    useCollectRead(['accounts', salesman], withQuery(ACCOUNTS, { s: salesman }), { parse: parseAccounts }),
  );

export const useCollectAccount = (acc: string) =>
  useCollectRead(['account', acc], pathWith(ACCOUNTS, acc), { parse: parseAccount, get: getAccount });

export const useAccountMore = (acc: string) =>
  useCollectRead(['more', acc], pathWith(ACCOUNTS, acc, 'more'), { parse: parseMore, staleTime: MINUTE });

export const useContacts = (acc: string) =>
  useCollectRead(['contacts', acc], pathWith(ACCOUNTS, acc, 'contacts'), { parse: parseContacts, staleTime: MINUTE });

export const useCollectInvoice = (key: string) =>
  useCollectRead(['invoice', key], pathWith('/collect/invoices', key), { parse: parseInvoice });

export const useReceipt = (id: number | null) =>
  useCollectRead(['receipt', id], pathWith('/collect/receipts', id), { parse: parseReceipt, staleTime: MINUTE });

export const MIN_SEARCH = 2;

export function useCollectSearch(text: string) {
  const q = toLatinDigits(text).trim();
  const path = q.length >= MIN_SEARCH ? withQuery('/collect/search', { q }) : null;
  return useCountedToday(useCollectRead(['search', q], path, { parse: parseAccounts, copy: false, staleTime: MINUTE }));
}

/** On a phone the whole answer to a POST has to be there by then, and this one is long. */
const DEBTS_TIMEOUT_MS = 60_000;

/** A read by POST: it changes nothing, so it makes no other read stale. */
export const useCollectDebts = (filters: DebtFilters) =>
  useCountedToday(
    useCollectRead(['debts', filters], '/collect/debts', {
      parse: parseDebts,
      copy: false,
      get: (path) => callApi('POST', path, filters, { timeoutMs: DEBTS_TIMEOUT_MS }),
    }),
  );
