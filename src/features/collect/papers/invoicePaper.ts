/*
 * Draws one invoice as an HTML page in the ledger layout and shares it as a PDF named after its
 * number. Facts stand above a table of the invoice's lines, and three bands close it with the
 * amount, the paid part and the rest.
 */
import { dmy } from '@/core/format/days';
import { fmt } from '@/ui/looks/collect/collectText';
import { sharePaperPdf } from '@/ui/paper/paperOutput';

import type { InvoiceData } from '../data/accountReads';
import { balancesAsOf, bandRow, cellsRow, type Fact, ledgerHead, ledgerPage } from './ledgerPage';

const invoicePdfName = (no: string): string => `INV-${no}.pdf`;

/** `asOf` is the day on which the server gave the data. */
export function invoicePdfHtml({ invoice, lines }: InvoiceData, now: string, asOf: string): string {
  // `now` must begin with YYYY-MM-DD, since its first ten characters serve as today.
  const facts: Fact[] = [
    ['العميل', invoice.name],
    ['رقم العميل', invoice.cust_acc],
    ['تاريخ الفاتورة', dmy(invoice.date)],
    ['آخر يوم للتسديد', dmy(invoice.end_date)],
    ...balancesAsOf(asOf, now.slice(0, 10)),
  ];
  // A band's label spans five columns and its sum takes the sixth, so the 5 has to change with the
  // number of heads.
  const rows = [
    ...lines.map(({ item, batch, expiry, qty, bonus, value_iqd }) =>
      cellsRow([item, batch ?? '', dmy(expiry), fmt(qty), fmt(bonus), fmt(value_iqd)]),
    ),
    bandRow('sum', 'قيمة الفاتورة', 5, [fmt(invoice.amount_iqd)]),
    bandRow('sum', 'المسدد', 5, [fmt(invoice.paid_iqd)]),
    bandRow('group', 'المتبقي', 5, [fmt(invoice.remaining_iqd)]),
  ];
  const heads = ['المادة', 'الوجبة', 'الصلاحية', 'الكمية', 'البونص', 'القيمة'];
  return ledgerPage(ledgerHead(`فاتورة ${invoice.no}`, now, ''), facts, heads, [30, 18, 14, 10, 10, 18], rows);
}

export const shareInvoicePdf = (data: InvoiceData, now: string, asOf: string) =>
  sharePaperPdf(invoicePdfHtml(data, now, asOf), invoicePdfName(data.invoice.no));
