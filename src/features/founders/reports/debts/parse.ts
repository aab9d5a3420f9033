/*
 * Turns the body of a debts answer into a typed report, or null when it is no record at all. The
 * common head comes from `envelope`, and each part of the report is read on its own, so one bad
 * part doesn't spoil the others. A figure that can't be read becomes null instead of 0, which lets
 * the view tell unknown from nothing owed.
 */
import { membersOf, numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { count, idOf, type PerStore, perStore, type Store, storeOf, ymd } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

/** By how many days a debt is late. */
export const AGING_BANDS = ['d0_30', 'd31_60', 'd61_90', 'd90p'] as const;
/**
 * The order of the list is also that of the segments in the bar, the legend and the rows on paper.
 */
export type AgingBand = (typeof AGING_BANDS)[number];
/**
 * Null marks a band whose figure is unknown.
 */
export type Aging = Readonly<Record<AgingBand, number | null>>;

interface DebtToChase {
  readonly customer: string;
  /** Its account in the ERP. */
  readonly cust_acc: string | null;
  /**
   * Null when the row names no known store; the debt is still listed.
   */
  readonly store: Store | null;
  readonly amount_iqd: number;
  readonly days_overdue: number | null;
  /**
   * The screen words null as no payment, and the paper prints a dash.
   */
  readonly last_payment: string | null;
}

export interface StoppedCustomers {
  /**
   * The server's own count, which need not match the number of rows. The view falls back on the
   * rows when this is null.
   */
  readonly count: number | null;
  /** What they bought in the quarter before. */
  readonly prev_quarter_iqd: number | null;
  readonly rows: readonly {
    readonly customer: string;
    readonly store: Store | null;
    readonly last_order: string | null;
    readonly prev_quarter_iqd: number | null;
  }[];
}

export interface DebtsReport extends ReportEnvelope {
  readonly stores: PerStore<{ readonly owed_iqd: number | null; readonly customers: number | null }>;
  readonly aging: PerStore<Aging>;
  readonly chase: readonly DebtToChase[];
  readonly old: { readonly count: number | null; readonly amount_iqd: number | null } | null;
  readonly stopped: StoppedCustomers | null;
}

function parseStopped(value: unknown): StoppedCustomers | null {
  const stopped = recordOrNull(value);
  return (
    stopped && {
      count: count(stopped['count']),
      prev_quarter_iqd: numberOf(stopped['prev_quarter_iqd']),
      rows: recordsOf(stopped['rows'], (row) => {
        const customer = trimmedOf(row['customer']);
        // A null drops the row from the list, as nobody could tell whose it is.
        if (!customer) return null;
        return {
          customer,
          store: storeOf(row['store']),
          last_order: ymd(row['last_order']),
          prev_quarter_iqd: numberOf(row['prev_quarter_iqd']),
        };
      }),
    }
  );
}

export function parseDebts(body: unknown): DebtsReport | null {
  const report = recordOrNull(body);
  if (!report) return null;
  // An empty record still gives an object with two nulls; only a value that is no record gives
  // null.
  const old = recordOrNull(report['old']);
  return {
    ...envelope(report),
    stores: perStore(report['stores'], (store) => ({
      owed_iqd: numberOf(store['owed_iqd']),
      customers: count(store['customers']),
    })),
    aging: perStore(report['aging'], (store) => membersOf(store, numberOf, AGING_BANDS)),
    chase: recordsOf(report['chase'], (row) => {
      const [customer, amount] = [trimmedOf(row['customer']), numberOf(row['amount_iqd'])];
      // An amount of 0 passes; just a missing one drops the debt.
      if (!customer || amount === null) return null;
      return {
        customer,
        cust_acc: idOf(row['cust_acc']),
        store: storeOf(row['store']),
        amount_iqd: amount,
        days_overdue: numberOf(row['days_overdue']),
        last_payment: ymd(row['last_payment']),
      };
    }),
    old: old && { count: count(old['count']), amount_iqd: numberOf(old['amount_iqd']) },
    stopped: parseStopped(report['stopped']),
  };
}
