import { isolateRuns } from '@/core/format/bidi';
import type { Instant } from '@/core/format/dates';
import { baghdadDay, dayDiff } from '@/core/format/days';
import { formatNumber } from '@/core/format/numbers';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, msg, text } from '../../copy/copy';
import { monthYear } from '../../copy/dates';
import { numText } from '../../copy/figures';
import type { Store } from '../../data/readers';
import { type HeadlineVM, MISSING } from '../frame/headline';
import type { RunoutItem, StockItem, StockReport } from './parse';

export const STOCK_SEGMENTS = ['runout', 'expiry', 'overstock'] as const;
export type StockSegment = (typeof STOCK_SEGMENTS)[number];

interface StockRow {
  readonly key: string;
  readonly name: string;
  readonly store: Store;
}

export interface RunoutRowVM extends StockRow {
  /** How long it lasts, and when the next shipment comes, in percent of one scale. */
  readonly fill: number;
  readonly marker: number | null;
  /** It is gone before more comes. */
  readonly urgent: boolean;
  readonly left: FoundersCopy;
  readonly right: FoundersCopy;
  readonly rightBad: boolean;
}

export interface StockVM {
  readonly counts: Readonly<Record<StockSegment, number>>;
  readonly runout: readonly RunoutRowVM[];
  readonly expiry: readonly (StockRow & {
    readonly batch: string | null;
    readonly qty: string;
    readonly sellBy: string;
    readonly soon: boolean;
  })[];
  readonly overstock: readonly (StockRow & { readonly onHand: string; readonly cover: FoundersCopy })[];
}

const RUNOUT_SCALE_DAYS = 45;
const SELL_SOON_DAYS = 60;

function shipmentCopy({ next_po_days: days, next_po_overdue: isLate }: RunoutItem, lang: string): FoundersCopy {
  if (days !== null && days >= 0) return counted(lang, 'shipment_in', Math.round(days));
  return msg(isLate || days !== null ? 'shipment_overdue' : 'no_shipment');
}

function runoutRow(item: RunoutItem, lang: string): Omit<RunoutRowVM, keyof StockRow> {
  const { days_left: left, next_po_days: next, next_po_overdue: isLate } = item;
  const days = left ?? 0;
  const scale = Math.max(RUNOUT_SCALE_DAYS, days, next ?? 0);
  return {
    fill: (Math.max(0, days) / scale) * 100,
    marker: next === null ? null : (next / scale) * 100,
    urgent: next === null || days < next,
    left: left === null ? msg('stock_days_unknown') : counted(lang, 'days_of_stock', Math.round(left)),
    right: shipmentCopy(item, lang),
    rightBad: isLate && next === null,
  };
}

const headOf = (item: StockItem, last: string | number, lang: string): StockRow => ({
  key: `${item.item_no}-${item.store}-${last}`,
  name: isolateRuns(item.item_name, lang),
  store: item.store,
});

export function stockVM({ runout, expiry, overstock }: StockReport, lang: string, now: Instant): StockVM {
  const today = baghdadDay(now);
  return {
    counts: { runout: runout.length, expiry: expiry.length, overstock: overstock.length },
    runout: runout.map((item, at) => ({ ...headOf(item, at, lang), ...runoutRow(item, lang) })),
    expiry: expiry.map((item, at) => ({
      ...headOf(item, `${item.batch ?? ''}-${at}`, lang),
      batch: item.batch,
      qty: numText(item.qty_left, lang),
      sellBy: monthYear(lang, item.sell_by) ?? '—',
      soon: item.sell_by !== null && dayDiff(today, item.sell_by) <= SELL_SOON_DAYS,
    })),
    overstock: overstock.map((item, at) => ({
      ...headOf(item, at, lang),
      onHand: numText(item.on_hand, lang),
      cover: item.days_cover === null ? MISSING : counted(lang, 'n_days', Math.round(item.days_cover)),
    })),
  };
}

/** What is gone first. */
function firstOut(runout: readonly RunoutItem[], lang: string): FoundersCopy | null {
  const [first] = runout
    .flatMap(({ item_name: item, days_left: days }) => (days === null ? [] : [{ item, days }]))
    .toSorted((a, b) => a.days - b.days);
  if (!first) return null;
  const days = counted(lang, 'n_days', Math.max(0, Math.round(first.days)));
  return msg('hl_first_out', { item: isolateRuns(first.item, lang), days });
}

export function stockHeadline({ runout, expiry, overstock }: StockReport, lang: string): HeadlineVM {
  const number = (count: number) => text(formatNumber(count, lang));
  const late = runout.filter(({ next_po_overdue: isLate }) => isLate).length;
  return {
    label: msg('hl_stock'),
    value: number(runout.length),
    sub: firstOut(runout, lang),
    tiles: [
      { label: msg('seg_expiry_label'), value: number(expiry.length), tone: expiry.length > 0 ? 'warn' : null },
      { label: msg('seg_overstock_label'), value: number(overstock.length) },
      { label: msg('hl_late_shipments'), value: number(late), tone: late > 0 ? 'down' : null },
    ],
  };
}
