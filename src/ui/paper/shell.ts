import { dmy } from '@/core/format/days';

import { bdi, esc } from './html';
import { TARVO_LOGO_PNG } from './logoPng';
import { sheetStyle } from './sheetStyle';

/** The office's number at the foot of its papers: a setting of the build. */
const OFFICE_PHONE = process.env.EXPO_PUBLIC_OFFICE_PHONE ?? '07700000000';

const STYLE = `
body{font:13px/1.5 Arial,'Geeza Pro','Noto Naskh Arabic',Tahoma,sans-serif;color:#000}
p{margin:14px 0;line-height:1.8;white-space:pre-line}
.head{display:flex;align-items:center;justify-content:space-between;padding-bottom:10px;border-bottom:2px solid #E30613}
.head>img,.head>i{flex:none;width:120px}
.name{text-align:center}
h1{font-size:22px;margin:0}
.number{font-size:15px;font-weight:700}
.badge{display:inline-block;margin-top:4px;padding:1px 16px;border:1px solid #1B6443;border-radius:12px;color:#1B6443;font-weight:700}
.box{width:100%;border-collapse:collapse;margin:16px 0}
.box th,.box td{border:1px solid #C9C9C9;padding:7px 10px;text-align:start}
.box th{width:40%;background:#F0F0F0;font-weight:700}
.box .big th,.box .big td{font-size:16px;font-weight:700}
.box .good td{color:#1B6443;font-weight:700}
.foot{display:flex;justify-content:space-between}
.foot>span{flex:1;white-space:nowrap}
.foot>:nth-child(2){text-align:center}
.foot>:last-child{text-align:end}`;

/** One line of a `box` table. `value` is HTML; "good" prints it in the green of an approval. */
export const row = (label: string, value: string, look: '' | 'big' | 'good' | 'big good' = ''): string =>
  `<tr class="${look}"><th>${esc(label)}</th><td>${value}</td></tr>`;

/**
 * The A4 paper of something that was approved, always in Arabic. `body` is HTML, `stamp` the moment of the print from
 * `baghdadNow`, and `style` has the rules for what only this paper has.
 */
export function shell(title: string, number: string, body: string, stamp: string, style = ''): string {
  const [day, time = ''] = stamp.split('T');
  return `<!doctype html>
<html lang="ar" dir="rtl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=800">
<title>${esc(title)}</title>
<style>${sheetStyle(number, '12mm 10mm', '256mm')}${STYLE}${style}</style>
</head>
<body>
<div class="sheets">
<div class="head">
<img src="${TARVO_LOGO_PNG}" alt="TARVO">
<div class="name"><h1>${esc(title)}</h1><div class="number">${bdi(number)}</div><div class="badge">موافق عليه</div></div>
<i></i>
</div>
${body}
</div>
<div class="foot"><span>${bdi(`Tel:${OFFICE_PHONE}`)}</span><span>العراق - بغداد</span><span>${bdi(`Print Date: ${dmy(day)} ${time}`)}</span></div>
</body>
</html>`;
}
