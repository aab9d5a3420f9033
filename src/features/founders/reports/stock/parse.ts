import { type JsonRecord, numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';

import { idOf, type Store, storeOf, ymd } from '../../data/readers';
import { envelope, type ReportEnvelope } from '../../report-wire/envelope';

export interface StockItem {
  readonly item_no: string;
  readonly item_name: string;
  readonly store: Store;
}

export interface RunoutItem extends StockItem {
  readonly days_left: number | null;
  readonly next_po_days: number | null;
  readonly next_po_qty: number | null;
  readonly next_po_overdue: boolean;
}

interface ExpiringBatch extends StockItem {
  readonly batch: string | null;
  readonly qty_left: number | null;
  readonly sell_by: string | null;
  readonly exp_date: string | null;
}

interface OverstockItem extends StockItem {
  readonly on_hand: number | null;
  readonly days_cover: number | null;
}

export interface StockReport extends ReportEnvelope {
  readonly runout: readonly RunoutItem[];
  readonly expiry: readonly ExpiringBatch[];
  readonly overstock: readonly OverstockItem[];
}

const items = <More extends object>(value: unknown, more: (row: JsonRecord) => More): (StockItem & More)[] =>
  recordsOf(value, (row) => {
    const [no, store] = [idOf(row['item_no']), storeOf(row['store'])];
    return no && store ? { item_no: no, item_name: trimmedOf(row['item_name']) ?? no, store, ...more(row) } : null;
  });

export function parseStock(body: unknown): StockReport | null {
  const report = recordOrNull(body);
  return (
    report && {
      ...envelope(report),
      runout: items(report['runout'], (row) => ({
        days_left: numberOf(row['days_left']),
        next_po_days: numberOf(row['next_po_days']),
        next_po_qty: numberOf(row['next_po_qty']),
        next_po_overdue: row['next_po_overdue'] === true,
      })),
      expiry: items(report['expiry'], (row) => ({
        batch: idOf(row['batch']),
        qty_left: numberOf(row['qty_left']),
        sell_by: ymd(row['sell_by']),
        exp_date: ymd(row['exp_date']),
      })),
      overstock: items(report['overstock'], (row) => ({
        on_hand: numberOf(row['on_hand']),
        days_cover: numberOf(row['days_cover']),
      })),
    }
  );
}
