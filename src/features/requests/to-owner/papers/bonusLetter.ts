import { bdi, esc, safeImg } from '@/ui/paper/html';
import { TARVO_LOGO_PNG } from '@/ui/paper/logoPng';
import { sheetStyle, signs } from '@/ui/paper/sheetStyle';

import { arSubject, BONUS_ROWS, type BonusV2, baghdadStamp, itemGroups, pct } from '../../data/bonusV2';
import type { BonusPaper } from '../data/bonusRecords';
import { said } from './paperParts';

const STYLE = `
body{font:13px/1.75 'Geeza Pro','Noto Naskh Arabic',Arial,Tahoma,sans-serif;color:#1C1C1F}
.top{display:flex;justify-content:space-between;align-items:flex-end;padding-bottom:12px;border-bottom:1px solid #CFCDD4;color:#555;font-size:12px}
.top img{width:118px}
h1{margin:22px 0 10px;font-size:19px;line-height:1.5;color:#B3121F}
.dear{font-weight:700;font-size:14px}
.text{margin:8px 0;white-space:pre-line;text-align:justify}
table{width:100%;border-collapse:collapse;margin:14px 0}
th,td{border:1px solid #CFCDD4;padding:6px 10px;text-align:start}
thead th{background:#2B2A33;color:#fff;font-weight:700}
.n{text-align:center;white-space:nowrap}
.new{color:#B3121F;font-weight:700}
h2{margin:16px 0 0;font-size:14px;break-after:avoid}
.items{margin-top:6px}
.items th,.items td{padding:2px 10px}
.items .n{width:44px}
.items tr:nth-child(2),.items tr:nth-child(3),.items tbody tr:last-child{break-before:avoid}
.frame{break-before:avoid;break-inside:avoid;margin:14px 0;padding:8px 12px;border:1px solid #CFCDD4;border-radius:6px;background:#FAFAFB}
.box{flex:1;padding:12px 14px;border:1px solid #CFCDD4;border-radius:6px}
.role{display:flex;justify-content:space-between;align-items:center;color:#666;font-weight:700}
.who{margin-top:4px;font-size:15px;font-weight:700}
.small{color:#555;font-size:12px}
.pill{padding:0 12px;border-radius:12px;background:#E6F4EA;color:#1B6443;font-size:12px}
.marks{display:flex;align-items:center;gap:10px;margin-top:8px}
.signature{flex:1;display:flex;align-items:center;justify-content:center;height:78px;border:1px dashed #B5B3BC;color:#777}
.signature img{max-height:72px;max-width:190px}
.stamp{width:96px;height:96px}
.said{margin-top:6px;white-space:pre-line}
.foot{text-align:center}`;

const CHANNELS = { invoice: 'الطلبيات المباشرة', vendaro: 'طلبيات فيندارو' } as const;
const ALL_ITEMS = ['', 'جميع مواد الشركة', 'جميع مواد الشركتين'];

const para = (reason: string | null): string =>
  (reason ?? '')
    .split(/(?:\r?\n){2,}/)
    .map((part) => part.trim())
    .filter(Boolean)
    .map((part) => `<div class="text">${esc(part)}</div>`)
    .join('');

function table({ rows }: BonusV2): string {
  const lines = BONUS_ROWS.flatMap((channel) => {
    const row = rows[channel];
    if (!row) return [];
    const current = row.current === null ? 'لا يوجد' : bdi(pct(row.current));
    return `<tr><td><b>${CHANNELS[channel]}</b></td><td class="n">${current}</td><td class="n new">${bdi(pct(row.proposed))}</td></tr>`;
  });
  return `<table><thead><tr><th>البند</th><th class="n">البونص الحالي</th><th class="n">البونص المقترح</th></tr></thead><tbody>${lines.join('')}</tbody></table>`;
}

const brandLatin = ({ name }: BonusV2['brands'][number]): string => bdi(name);

function scope(change: BonusV2, startsOn: string | null): string {
  const start = startsOn ? `يبدأ من: <b>${bdi(startsOn)}</b>` : '';
  if (change.scope === 'all') {
    const { brands } = change;
    const items = ALL_ITEMS[brands.length] || 'جميع مواد الشركات';
    const line = `الشركات: <b>${brands.map(brandLatin).join('، ')}</b> · المواد: <b>${items}</b>`;
    return `<div class="frame">${line}${start && ` · ${start}`}</div>`;
  }
  const groups = itemGroups(change).map(({ brand, items }) => {
    const rows = items.map(({ name }, i) => `<tr><td class="n">${i + 1}</td><td>${bdi(name)}</td></tr>`).join('');
    return (
      `<h2>المواد المشمولة (${bdi(items.length)} مواد): ${brandLatin(brand)}</h2>` +
      `<table class="items"><thead><tr><th class="n">#</th><th>المادة</th></tr></thead><tbody>${rows}</tbody></table>`
    );
  });
  return groups.join('') + (start && `<div class="frame">${start}</div>`);
}

function applicant({ requester, request }: BonusPaper): string {
  const title = requester?.title ? `<div>${esc(requester.title)}</div>` : '';
  return `<div class="box"><div class="role">مقدم الطلب</div><div class="who">${esc(requester?.name ?? request.by)}</div>${title}
<div class="small">أُرسل من تطبيق طارفو: ${bdi(baghdadStamp(request.at))}</div></div>`;
}

function approval({ approver_full: fullName, approver, signature, stamp, request }: BonusPaper): string {
  const signed = safeImg(signature);
  const stamped = safeImg(stamp);
  return `<div class="box"><div class="role">اعتماد الإدارة<span class="pill">تمت الموافقة</span></div>
<div class="who">${esc(fullName ?? approver ?? request.decided_by)}</div>
<div class="small">تاريخ ووقت الاعتماد: ${bdi(baghdadStamp(request.decided_at))}</div>
<div class="marks"><div class="signature">${signed ? `<img src="${signed}" alt="">` : 'بدون توقيع محفوظ'}</div>${
    stamped ? `<img class="stamp" src="${stamped}" alt="">` : ''
  }</div>
${request.owner_note ? `<div class="said">${said('ملاحظة:', request.owner_note)}</div>` : ''}</div>`;
}

/** The letter of a bonus change, as it was asked for and approved. */
export function bonusV2PaperHtml(paper: BonusPaper): string {
  const { at, reason, v2, starts_on: startsOn } = paper.request;
  const subject = v2 ? esc(arSubject(v2)) : '';
  return `<!doctype html>
<html lang="ar" dir="rtl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=800">
<title>${subject}</title>
<style>${sheetStyle(paper.number, '14mm', '252mm')}${STYLE}</style>
</head>
<body>
<div class="sheets">
<div class="top"><div>رقم الوثيقة: ${bdi(paper.number)}<br>التاريخ: ${bdi(baghdadStamp(at).slice(0, 10))}</div><img src="${TARVO_LOGO_PNG}" alt="TARVO"></div>
<h1>الموضوع: ${subject}</h1>
<div class="dear">السيد زورن المحترم،</div>
${para(reason)}
${v2 ? table(v2) + scope(v2, startsOn) : ''}
${signs(applicant(paper), approval(paper))}
</div>
<div class="foot">وثيقة صادرة من نظام طارفو بعد اعتماد الإدارة الإلكتروني · الصفحة تُنشأ تلقائياً بعد الموافقة</div>
</body>
</html>`;
}
