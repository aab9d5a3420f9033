/*
 * Puts a receipt into titles, labels and formatted values without any markup. The facts come
 * first, then one row for each paid invoice, then the totals and the footer. Whoever draws it
 * decides only on the layout.
 */
import { baghdadDay, clock, dmy } from '@/core/format/days';
import { fmt } from '@/ui/looks/collect/collectText';

import type { CollectReceipt } from '../data/accountReads';

export type PaperWidth = 58 | 80;

export interface ReceiptRow {
  readonly label: string;
  readonly value: string;
  readonly big?: boolean;
}

/**
 * A payment at 21:30 UTC falls on the next day in Baghdad, so the day is not simply cut from the
 * text.
 */
const receiptTime = (at: string): string => `${dmy(baghdadDay(at))} · ${clock(at)}`;

/** All that a receipt says, always in Arabic. The paper and the printer's ticket both draw this, so they cannot differ. */
export function receiptLines(r: CollectReceipt) {
  const facts: ReceiptRow[] = [
    { label: 'التاريخ', value: receiptTime(r.at) },
    { label: 'استلمنا من', value: r.customer ?? '' },
    { label: 'رقم العميل', value: r.cust_acc },
    { label: 'المستلم', value: r.collector ?? '' },
    { label: 'طريقة الدفع', value: 'نقد' },
  ];
  // The discount has a row only when it is above zero.
  const totals: ReceiptRow[] = [
    { label: 'المجموع', value: fmt(r.total_iqd) },
    ...(r.discount_iqd > 0 ? [{ label: 'الخصم', value: fmt(r.discount_iqd) }] : []),
    { label: 'المبلغ المستلم', value: `IQD ${fmt(r.received_iqd)}`, big: true },
    { label: 'المتبقي على العميل', value: fmt(r.remaining_after_iqd) },
  ];
  // Each item has four cells in the order of `heads`. The dense look begins with the seventh
  // invoice.
  return {
    title: 'وصل قبض',
    facts,
    heads: ['الفاتورة', 'التاريخ', 'النوع', 'المبلغ'],
    items: r.items.map(({ no, date, full, amount_iqd }) => [no, dmy(date), full ? 'كامل' : 'جزء', fmt(amount_iqd)]),
    totals,
    footer: ['العراق - بغداد', 'شكراً لتعاملكم'],
    isDense: r.items.length > 6,
  };
}
