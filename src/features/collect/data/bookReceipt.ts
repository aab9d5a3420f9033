import { putRead, type ReadKey } from '@/core/feature/cachedQuery';
import { baghdadDay, dayDiff } from '@/core/format/days';
import { sumOf } from '@/core/format/sumOf';
import { pathOf } from '@/core/net/paths';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { writeCached } from '@/core/storage/readCache';
import { isoTime } from '@/core/storage/vault';

import { type AccountRow, type Invoice, parseAccount, parseAccounts, parseMore, parseReceipt } from './accountReads';
import { COLLECT_QUERY_ROOT } from './cachedRead';
import { daysLeftOn, SOON_DAYS } from './daysPill';
import { worstExpiry } from './expiry';
import { type AttentionItem, parseHome } from './homeReads';
import { bucketSums } from './money';

/**
 * Changes what is shown and its offline copy, if it is there. `next` gives the same for what has the payment already, and null
 * where nobody can tell; `day` is when the answer was counted.
 */
function change<Data>(
  parts: readonly (string | null)[],
  path: string,
  parse: (body: unknown) => Data | null,
  next: (data: Data, day: string) => Data | null,
): Data | null {
  const key: ReadKey = [COLLECT_QUERY_ROOT, ...parts];
  const query = queryClient.getQueryCache().find({ queryKey: [...key, path], exact: true });
  const data = parse(query?.state.data);
  const { dataUpdatedAt = 0 } = query?.state ?? {};
  const changed = data && next(data, baghdadDay(dataUpdatedAt));
  if (!query || !changed) return null;
  putRead(key, path, changed, { copy: false });
  query.setState({ dataUpdatedAt }); // "today" and the days left are still counted from then
  writeCached(getOfflineOwner(), `${COLLECT_QUERY_ROOT}:${path}`, changed, isoTime(dataUpdatedAt), true);
  return changed;
}

/** The account in the list, by the invoices that it still owes. */
function rowOf(row: AccountRow, invoices: readonly Invoice[], day: string): AccountRow {
  const left = invoices.flatMap((invoice) => daysLeftOn(day, invoice) ?? []);
  const [oldest_date = null] = invoices.flatMap(({ date }) => date || []).toSorted();
  const worst = worstExpiry(invoices);
  return {
    ...row,
    count: invoices.length,
    min_days_left: left.length > 0 ? Math.min(...left) : null,
    near_end: left.filter((days) => days >= 0 && days <= SOON_DAYS).length,
    overdue: left.filter((days) => days < 0).length,
    oldest_date,
    oldest_days: dayDiff(oldest_date ?? day, day),
    expiry: worst && row.expiry && { ...row.expiry, level: worst.level, soonest: worst.soonest },
    aging: bucketSums(invoices),
  };
}

/** What asks for a visit; null when no invoice that it speaks of is left. */
function attentionOf(item: AttentionItem, invoices: readonly Invoice[], day: string): AttentionItem | null {
  const { kind, no: named } = item;
  if (kind !== 'due_today' && kind !== 'near_end') return item;
  const daysOf = (invoice: Invoice) => daysLeftOn(day, invoice) ?? 0;
  const isNear = (days: number) => days > 0 && days <= SOON_DAYS;
  const due = invoices.filter((invoice) => (kind === 'due_today' ? invoice.no === named : isNear(daysOf(invoice))));
  if (due.length === 0) return null;
  const amount_iqd = sumOf(due, ({ remaining_iqd }) => remaining_iqd);
  return { ...item, count: due.length, days_left: Math.min(...due.map(daysOf)), amount_iqd };
}

/**
 * Puts a payment into the figures that are shown. The server's own follow, but not when the signal goes right after it: the
 * invoice would stand there as owed, and the money would be missing from the day's total.
 */
export function bookReceipt(answer: unknown): void {
  const receipt = parseReceipt(answer);
  if (!receipt) return;
  const { at, cust_acc, total_iqd, received_iqd, remaining_after_iqd } = receipt;
  const path = pathOf('/collect/accounts', cust_acc);
  const paid = new Map(receipt.items.map(({ key, amount_iqd }) => [key, amount_iqd]));
  const paidOn = ({ key }: { key: string }) => paid.get(key) ?? 0;
  /** As they stood before the payment; none when the account has been read since. */
  let before: readonly Invoice[] = [];

  const owed = change(['account', cust_acc], path, parseAccount, (data) => {
    const { account, invoices } = data;
    if (account.open_iqd === remaining_after_iqd) return data;
    if (account.open_iqd - total_iqd !== remaining_after_iqd) return null;
    const left = invoices.map((invoice) => ({
      ...invoice,
      paid_iqd: invoice.paid_iqd + paidOn(invoice),
      remaining_iqd: invoice.remaining_iqd - paidOn(invoice),
    }));
    before = invoices;
    return {
      ...data,
      account: { ...account, open_iqd: remaining_after_iqd },
      invoices: left.filter(({ remaining_iqd }) => remaining_iqd > 0),
    };
  })?.invoices;
  change(['more', cust_acc], `${path}/more`, parseMore, (more) =>
    more.receipts.some(({ id }) => id === receipt.id) ? more : { ...more, receipts: [receipt, ...more.receipts] },
  );
  if (owed)
    change(['accounts', null], '/collect/accounts', parseAccounts, ({ accounts, ...rest }, day) => ({
      ...rest,
      accounts: accounts.flatMap((row) => {
        if (row.cust_acc !== cust_acc) return [row];
        return owed.length > 0 ? [rowOf({ ...row, open_iqd: remaining_after_iqd }, owed, day)] : [];
      }),
    }));
  change(['home'], '/collect/home', parseHome, (home, day) => {
    // after a lost answer it may have been read again while the account was not
    if (Date.parse(home.as_of ?? '') >= Date.parse(at)) return home;
    if (home.is_behind || !home.as_of || !owed || before.length === 0) return { ...home, is_behind: true };
    const isOverdue = (invoice: Invoice) => (daysLeftOn(day, invoice) ?? 0) < 0;
    return {
      ...home,
      attention: home.attention.flatMap((item) =>
        item.cust_acc === cust_acc ? (attentionOf(item, owed, day) ?? []) : item,
      ),
      open_iqd: home.open_iqd - total_iqd,
      overdue_iqd: home.overdue_iqd - sumOf(before.filter(isOverdue), paidOn),
      collected_today_iqd: home.collected_today_iqd + received_iqd,
      collected_month_iqd: home.collected_month_iqd + received_iqd,
      days: home.days.map(({ date, collected_iqd }) => ({
        date,
        collected_iqd: collected_iqd + (date === baghdadDay(at) ? received_iqd : 0),
      })),
    };
  });
}
