import { putRead, type ReadKey } from '@/core/feature/cachedQuery';
import { baghdadDay } from '@/core/format/days';
import { sumOf } from '@/core/format/sumOf';
import { pathOf } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';

import { parseAccount, parseMore, parseReceipt } from './accountReads';
import { COLLECT_QUERY_ROOT } from './cachedRead';
import { parseHome } from './homeReads';

/** Changes what is shown, if it is there; `next` gives null for what has the payment already. Answers whether it did. */
function change<Data>(
  parts: readonly string[],
  path: string,
  parse: (body: unknown) => Data | null,
  next: (data: Data) => Data | null,
): boolean {
  const key: ReadKey = [COLLECT_QUERY_ROOT, ...parts];
  const query = queryClient.getQueryCache().find({ queryKey: [...key, path], exact: true });
  const data = parse(query?.state.data);
  const changed = data && next(data);
  if (!query || !changed) return false;
  const { dataUpdatedAt } = query.state;
  putRead(key, path, changed, { copy: false });
  query.setState({ dataUpdatedAt }); // "today" and the days left are still counted from then
  return true;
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
  let overdue = 0;

  const isNew = change(['account', cust_acc], path, parseAccount, ({ account, invoices, ...rest }) => {
    if (account.open_iqd - total_iqd !== remaining_after_iqd) return null;
    overdue = sumOf(invoices, (invoice) => ((invoice.days_left ?? 0) < 0 ? paidOn(invoice) : 0));
    const left = invoices.map((invoice) => ({
      ...invoice,
      paid_iqd: invoice.paid_iqd + paidOn(invoice),
      remaining_iqd: invoice.remaining_iqd - paidOn(invoice),
    }));
    return {
      ...rest,
      account: { ...account, open_iqd: remaining_after_iqd },
      invoices: left.filter(({ remaining_iqd }) => remaining_iqd > 0),
    };
  });
  change(['more', cust_acc], `${path}/more`, parseMore, ({ receipts, ...rest }) =>
    receipts.some(({ id }) => id === receipt.id) ? null : { ...rest, receipts: [receipt, ...receipts] },
  );
  if (!isNew) return;
  change(['home'], '/collect/home', parseHome, (home) => ({
    ...home,
    open_iqd: home.open_iqd - total_iqd,
    overdue_iqd: home.overdue_iqd - overdue,
    collected_today_iqd: home.collected_today_iqd + received_iqd,
    collected_month_iqd: home.collected_month_iqd + received_iqd,
    days: home.days.map(({ date, collected_iqd }) => ({
      date,
      collected_iqd: collected_iqd + (date === baghdadDay(at) ? received_iqd : 0),
    })),
  }));
}
