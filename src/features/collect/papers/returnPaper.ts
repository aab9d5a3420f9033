/*
 * Draws the paper of a goods return in the shared shell, then prints it or shares it as a PDF. A
 * boxed table names the customer, the invoice and the collector, lists the returned goods and ends
 * with their sum. The collector's note and the approval box follow.
 */
import { dmy } from '@/core/format/days';
import { fmt } from '@/ui/looks/collect/collectText';
import { bdi, esc } from '@/ui/paper/html';
import { printPaper, sharePaperPdf } from '@/ui/paper/paperOutput';
import { row, shell } from '@/ui/paper/shell';

import type { ReturnPaper } from '../data/requestReads';
import { isolateWritten } from '../data/sayer';
import { approvalBox, OWNER_BOX } from '../discountPaper';

/**
 * A return that has no number takes its id as the file name.
 */
const returnPaperName = ({ return: { ret_no, id } }: ReturnPaper): string => `${ret_no || id}.pdf`;

function returnPaperHtml({ return: r, approver, signature }: ReturnPaper, printedAt: string): string {
  // Gives finished markup for a count and its value, so the lines and the sum read alike.
  const goods = (pieces: number, value: number) => `${bdi(fmt(pieces))} قطعة — ${bdi(`${fmt(value)} د.ع`)}`;
  // `row` is handed markup, so plain values pass through `esc` or `bdi` first.
  const rows = [
    row('العميل', esc(r.customer)),
    row('رقم العميل', bdi(r.cust_acc)),
    row('الفاتورة', `${bdi(r.inv_no)} · ${bdi(dmy(r.inv_date))}`),
    row('المحصل', `${esc(r.by)} · ${bdi(dmy(r.at))}`),
    ...r.lines.map(({ item, batch, pieces, value_iqd }) =>
      row('المادة', `${bdi(item)} ${bdi(batch)}: ${goods(pieces, value_iqd)}`),
    ),
    row('مجموع المرتجع', goods(r.pieces, r.value_iqd), 'big good'),
  ];
  // Without a note the whole paragraph is left out, label included.
  const note = r.note ? `<p><b>ملاحظة المحصل:</b> ${esc(isolateWritten(r.note))}</p>` : '';
  const body = `<table class="box">${rows.join('')}</table>${note}${approvalBox('الموافقة', r, { approver, signature })}`;
  return shell('سند مرتجع', r.ret_no, body, printedAt, OWNER_BOX);
}

export const shareReturnPaper = (paper: ReturnPaper, printedAt: string) =>
  sharePaperPdf(returnPaperHtml(paper, printedAt), returnPaperName(paper));
export const printReturnPaper = (paper: ReturnPaper, printedAt: string) =>
  printPaper(returnPaperHtml(paper, printedAt));
