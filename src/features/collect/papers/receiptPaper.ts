/*
 * Draws a receipt as a narrow HTML page for a 58 or 80 mm roll, and prints it or shares it as a
 * PDF. The words and their order come from receiptLines; sizes, markup and the height of the page
 * are added here. Both ways out take the same HTML and page size, with 80 mm where no width is
 * given.
 */
import { bdi, esc } from '@/ui/paper/html';
import { TARVO_LOGO_PNG } from '@/ui/paper/logoPng';
import { printPaper, sharePaperPdf } from '@/ui/paper/paperOutput';

import type { CollectReceipt } from '../data/accountReads';
import { isolateWritten } from '../data/sayer';
import { cellsRow } from './ledgerPage';
import { type PaperWidth, receiptLines, type ReceiptRow } from './receiptLines';

/**
 * Used both for the paper's width in the styles and for the viewport, so the two agree.
 */
const PAPER_PX = { 58: 181, 80: 272 } as const;
const SIZES = {
  58: { body: 11, padding: '8px 6px 12px', logo: 70, title: 14, number: 12, big: 13.5, table: 10.5, footer: 9.5 },
  80: { body: 12.5, padding: '12px 10px 16px', logo: 96, title: 16, number: 14, big: 16, table: 12, footer: 10.5 },
} as const;
/**
 * An inch has 72 points and 25.4 mm. An 80 mm roll thus becomes 227 points wide and a 58 mm roll
 * 164.
 */
const POINTS_PER_MM = 2.835;
const CUT = '<div class="cut"></div>';

/**
 * A dense receipt has a table font one pixel smaller and less padding in its cells: on 80 mm the
 * font goes from 12 to 11 and the padding from 3 to 1.
 */
function styleOf(paper: PaperWidth, isDense: boolean): string {
  const size = SIZES[paper];
  return `@page{size:${paper}mm auto;margin:0}
*{box-sizing:border-box;-webkit-print-color-adjust:exact;print-color-adjust:exact}
body{margin:0;font:${size.body}px/1.45 Arial,"Geeza Pro","Noto Naskh Arabic",Tahoma,sans-serif;color:#000}
.paper{width:${PAPER_PX[paper]}px;margin:0 auto;padding:${size.padding};background:#fff;overflow-wrap:break-word}
header,footer{text-align:center}header img{width:${size.logo}px}
h1{margin:4px 0 0;font-size:${size.title}px}.no{font-size:${size.number}px;font-weight:700;letter-spacing:.3px}
.cut{border-top:1.5px dashed #000;margin:8px 0}
.kv{display:flex;justify-content:space-between;gap:8px;padding:2px 0}.kv span{flex:none}.kv bdi{font-weight:600;text-align:left}
.big{padding:5px 0;font-size:${size.big}px;font-weight:700}.big bdi{font-weight:700}
table{width:100%;border-collapse:collapse;font-size:${size.table - Number(isDense)}px}
th{padding:3px 0;border-bottom:1px solid #000;text-align:right}td{padding:${isDense ? 1 : 3}px 0}
th:last-child,td:last-child{text-align:left}footer{margin-top:2px;font-size:${size.footer}px}`;
}

function receiptHtml(r: CollectReceipt, { paper = 80 }: { paper?: PaperWidth } = {}): string {
  const { title, facts, heads, items, totals, footer, isDense } = receiptLines(r);
  // Facts and totals share this, and only a row marked `big` gets the larger type.
  const rows = (all: readonly ReceiptRow[]) =>
    all
      .map(({ label, value, big }) => `<div class="kv${big ? ' big' : ''}"><span>${label}</span>${bdi(value)}</div>`)
      .join('');
  // Each entry is one section, and CUT goes only between them. A receipt without a note gives a
  // falsy entry, which is filtered out before the join so that no two cut lines meet. The note is
  // isolated before it is escaped, so that isolateWritten sees the text as it was typed.
  const blocks = [
    `<header><img src="${TARVO_LOGO_PNG}" alt="TARVO"><h1>${title}</h1><div class="no">${bdi(r.pay_no)}</div></header>`,
    rows(facts),
    `<table><tr>${heads.map((head) => `<th>${head}</th>`).join('')}</tr>${items.map(cellsRow).join('')}</table>`,
    rows(totals),
    r.note && `<div>${esc(isolateWritten(r.note))}</div>`,
    `<footer>${footer.join('<br>')}</footer>`,
  ];
  return `<!DOCTYPE html><html dir="rtl" lang="ar"><head><meta charset="utf-8"><meta name="viewport" content="width=${PAPER_PX[paper]},initial-scale=1"><style>${styleOf(paper, isDense)}</style></head><body><div class="paper">${blocks.filter(Boolean).join(CUT)}</div></body></html>`;
}

/** Generous: the font is the phone's, and a page that is too short pushes the footer onto a second one. */
const noteHeight = (note: string): number => 28 + 14 * Math.ceil(note.length / 25);

/**
 * The height is reckoned from the content, since a roll has no fixed length. Three items, a
 * discount and a note of 60 characters give 400 + 51 + 16 + 70 = 537. A new section or a larger
 * font needs more room here too.
 */
const receiptPageSize = ({ items, discount_iqd, note }: CollectReceipt, paper: PaperWidth = 80) => ({
  width: Math.round(paper * POINTS_PER_MM),
  height: 400 + 17 * items.length + (discount_iqd > 0 ? 16 : 0) + (note ? noteHeight(note) : 0),
});

const receiptPdfName = ({ pay_no }: CollectReceipt): string => `${pay_no}.pdf`;

/**
 * The page has no margins of its own; the space at the edges is the padding of `.paper`.
 */
const pageOf = (r: CollectReceipt, paper: PaperWidth) => ({
  ...receiptPageSize(r, paper),
  margins: { vertical: 0, horizontal: 0 },
});

export const shareReceiptPdf = (r: CollectReceipt, paper: PaperWidth = 80) =>
  sharePaperPdf(receiptHtml(r, { paper }), receiptPdfName(r), pageOf(r, paper));
export const printReceipt = (r: CollectReceipt, paper: PaperWidth = 80) =>
  printPaper(receiptHtml(r, { paper }), pageOf(r, paper));
