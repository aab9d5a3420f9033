import { dmy } from '@/core/format/days';

import { bdi, esc } from './html';
import { TARVO_LOGO_PNG } from './logoPng';

/** The office's number at the foot of its papers: a setting of the build. */
const OFFICE_PHONE = process.env.EXPO_PUBLIC_OFFICE_PHONE ?? '07700000000';

// Printers cut off what touches the margin. The foot stands at the end of the sheet, however short the text is.
const STYLE = `
@page{size:A4;margin:12mm 10mm}
*{box-sizing:border-box;-webkit-print-color-adjust:exact;print-color-adjust:exact}
html,body{margin:0}
body{font-family:Arial,'Geeza Pro','Noto Naskh Arabic',Tahoma,sans-serif;font-size:13px;color:#000;background:#fff}
bdi{unicode-bidi:isolate}
@media screen{body{padding:28px}}
@media print{body{padding:0 1mm}.body{min-height:222mm}}
.head{display:flex;align-items:center;justify-content:space-between;padding-bottom:10px;border-bottom:2px solid #E30613}
.head>img,.head>i{width:120px}
.name{text-align:center}
h1{font-size:22px;margin:0 0 4px}
.number{font-size:15px;font-weight:700}
.badge{display:inline-block;margin-top:6px;padding:2px 12px;border:1px solid #1B6443;border-radius:12px;color:#1B6443;font-weight:700}
.box{width:100%;border-collapse:collapse;margin:16px 0}
.box th,.box td{border:1px solid #C9C9C9;padding:7px 10px;text-align:start}
.box th{width:40%;background:#F0F0F0;font-weight:700}
.box .big th,.box .big td{font-size:16px;font-weight:700}
.box .good td{color:#1B6443;font-weight:700}
.foot{display:flex;justify-content:space-between;margin-top:24px;padding-top:6px;border-top:1px solid #C9C9C9;color:#666;font-size:10.5px}`;

/** One line of a `box` table. `value` is HTML; "good" prints it in the green of an approval. */
export const boxRow = (label: string, value: string, look: '' | 'big' | 'good' | 'big good' = ''): string =>
  `<tr class="${look}"><th>${esc(label)}</th><td>${value}</td></tr>`;

interface ApprovalPage {
  readonly title: string;
  readonly number: string;
  /** HTML. */
  readonly body: string;
  /** Rules for what only this paper has. */
  readonly style?: string;
  /** The moment of the print, from `baghdadNow`. */
  readonly stamp: string;
}

/** The A4 paper of something that was approved, always in Arabic. */
export function approvalPage({ title, number, body, style = '', stamp }: ApprovalPage): string {
  const [day, time = ''] = stamp.split('T');
  return `<!doctype html>
<html lang="ar" dir="rtl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=800">
<style>${STYLE}${style}</style>
</head>
<body>
<div class="head">
<img src="${TARVO_LOGO_PNG}" alt="TARVO">
<div class="name"><h1>${esc(title)}</h1><div class="number">${bdi(number)}</div><div class="badge">موافق عليه</div></div>
<i></i>
</div>
<div class="body">${body}</div>
<div class="foot"><span>${bdi(`Tel:${OFFICE_PHONE}`)}</span><span>العراق - بغداد</span><span>${bdi(`Print Date: ${dmy(day)} ${time}`)}</span></div>
</body>
</html>`;
}
