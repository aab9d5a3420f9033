import { dmy } from '@/core/format/days';
import { grouped } from '@/core/format/numbers';
import { bdi, esc, safeImg } from '@/ui/paper/html';
import { printPaper, sharePaperPdf } from '@/ui/paper/paperOutput';
import { row, shell } from '@/ui/paper/shell';

import { pctText } from './data/amounts';
import { isolateWritten } from './data/sayer';

export interface Discount {
  readonly id: string | number;
  readonly customer?: string | null;
  readonly cust_acc: string;
  /** The collector's name. */
  readonly by?: string | null;
  readonly at: string;
  readonly owed_iqd: number;
  readonly paying_iqd: number;
  readonly current_pct: number;
  readonly wanted_pct: number;
  readonly approved_pct?: number | null;
  readonly discount_iqd: number;
  readonly remaining_after_iqd: number;
  readonly note?: string | null;
  readonly decided_by?: string | null;
  readonly decided_at?: string | null;
  readonly owner_note?: string | null;
}

export interface DiscountPaper {
  readonly discount: Discount;
  /** A picture in a data address. */
  readonly signature: string | null;
  /** The owner's name. */
  readonly approver: string | null;
}

export const OWNER_BOX = `
.owner{width:60%;min-height:160px;padding:12px;border:1px solid #C9C9C9;break-inside:avoid}
.owner .role{color:#E30613;font-weight:700}
.owner .who{font-size:15px;font-weight:700;margin-top:6px}
.owner img{display:block;max-height:80px;max-width:240px;margin-top:8px}
.owner .none{color:#888;margin-top:8px}
.owner .said{margin-top:10px;padding-top:8px;border-top:1px dashed #C9C9C9}`;

const amount = (dinars: number): string => bdi(`${grouped(dinars)} د.ع`);

type Decision = Pick<Discount, 'decided_by' | 'decided_at' | 'owner_note'>;

export function approvalBox(
  role: string,
  decision: Decision,
  { signature, approver }: Omit<DiscountPaper, 'discount'>,
): string {
  const image = safeImg(signature);
  const { decided_by: decidedBy, decided_at: decidedAt, owner_note: note } = decision;
  return [
    `<div class="owner"><div class="role">${role}</div>`,
    `<div class="who">${esc(approver ?? decidedBy)}</div><div>${bdi(dmy(decidedAt))}</div>`,
    image ? `<img src="${image}" alt="">` : '<div class="none">بدون توقيع محفوظ</div>',
    note ? `<div class="said"><b>ملاحظة:</b> ${esc(isolateWritten(note))}</div>` : '',
    '</div>',
  ].join('');
}

export const discountPaperName = ({ discount: { id } }: DiscountPaper): string => `DISC-${id}.pdf`;

/** Only for a request that was approved: the paper says so. */
export function discountPaperHtml(paper: DiscountPaper, stamp: string): string {
  const { discount } = paper;
  const approved = pctText(discount.approved_pct ?? discount.wanted_pct);
  const rows = [
    row('العميل', esc(discount.customer)),
    row('رقم العميل', bdi(discount.cust_acc)),
    row('المحصل', esc(discount.by)),
    row('تاريخ الطلب', bdi(dmy(discount.at))),
    row('إجمالي المطلوب من العميل', amount(discount.owed_iqd)),
    row('مبلغ التسديد', amount(discount.paying_iqd), 'big'),
    row('الخصم الحالي', bdi(pctText(discount.current_pct))),
    row('الخصم المطلوب', bdi(pctText(discount.wanted_pct))),
    row('الخصم الموافق عليه', `${bdi(approved)} — ${amount(discount.discount_iqd)}`, 'big good'),
    row('المتبقي بعد التسديد والخصم', amount(discount.remaining_after_iqd)),
  ];
  const note = discount.note ? `<p><b>ملاحظة المحصل:</b> ${esc(isolateWritten(discount.note))}</p>` : '';
  const body = `<table class="box">${rows.join('')}</table>${note}${approvalBox('موافقة المالك', discount, paper)}`;
  return shell('موافقة خصم تسديد', `DISC-${discount.id}`, body, stamp, OWNER_BOX);
}

export const shareDiscountPaper = (paper: DiscountPaper, printedAt: string) =>
  sharePaperPdf(discountPaperHtml(paper, printedAt), discountPaperName(paper));
export const printDiscountPaper = (paper: DiscountPaper, printedAt: string) =>
  printPaper(discountPaperHtml(paper, printedAt));
