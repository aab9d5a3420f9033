import type { Language } from '@/core/lang/i18n';

import { fontFaceCss, PDF_FONTS, type PdfFont } from './fontFace';
import { esc } from './html';
import { TARVO_LOGO_SVG } from './logoSvg';

export const PDF_COLORS = {
  red: '#EE212C',
  ink: '#17181B',
  grey: '#58595B',
  sky: '#B5D3DD',
  offWhite: '#F7F7F5',
  hair: '#E4E4E1',
  ok: '#1B6443',
  bad: '#A8030E',
  // for the series of charts
  erbil: '#8C7656',
  trust: '#1F6E8C',
} as const;

export interface ReportTile {
  readonly label: string;
  readonly value: string;
  readonly note?: string | null;
  readonly tone?: 'up' | 'down' | null;
}

type TableRow = readonly (string | null)[];

export interface ReportTable {
  readonly head: readonly string[];
  readonly rows: readonly TableRow[];
  readonly totals: readonly TableRow[];
}

export interface ReportPage {
  readonly lang: Language;
  readonly fonts?: readonly PdfFont[];
  readonly brand: string;
  /** When the report was made, as text. */
  readonly madeAt: string;
  readonly title: string;
  readonly period?: string | null;
  readonly tiles: readonly ReportTile[];
  /** HTML, as `sectionHtml` and its neighbours make it. */
  readonly sections: readonly string[];
  readonly footer: string;
}

const tileHtml = ({ label, value, note, tone }: ReportTile): string => {
  const line = note ? `<div class="${tone ? `tn ${tone}` : 'tn'}">${esc(note)}</div>` : '';
  return `<div class="tile"><div class="tl">${esc(label)}</div><div class="tv">${esc(value)}</div>${line}</div>`;
};

export const tilesHtml = (tiles: readonly ReportTile[]): string =>
  tiles.length > 0 ? `<div class="tiles">${tiles.map(tileHtml).join('')}</div>` : '';

const rowHtml = (cells: TableRow, cell: 'td' | 'th', look = ''): string =>
  `<tr${look}>${cells.map((text) => `<${cell}>${esc(text)}</${cell}>`).join('')}</tr>`;

/** A table without rows is left out, totals and all. */
export function tableHtml({ head, rows, totals }: ReportTable): string {
  if (rows.length === 0) return '';
  const body = [...rows.map((row) => rowHtml(row, 'td')), ...totals.map((row) => rowHtml(row, 'td', ' class="tot"'))];
  return `<table><thead>${rowHtml(head, 'th')}</thead><tbody>${body.join('')}</tbody></table>`;
}

/** `body` is HTML and goes in as it is: whoever builds it has escaped its texts. */
export const sectionHtml = (title: string, body: string): string =>
  body && `<section><h2>${esc(title)}</h2>${body}</section>`;

export const noteHtml = (text: string | null | undefined): string => (text ? `<p class="note">${esc(text)}</p>` : '');

const { red, ink, grey, sky, offWhite, hair, ok, bad } = PDF_COLORS;

const styleOf = (lang: Language): string => `
@page{size:A4;margin:16mm 14mm}
*{box-sizing:border-box}
html,body{margin:0}
body{font-family:${PDF_FONTS[lang]};color:${ink};font-size:11pt;line-height:1.45;background:#fff;
  -webkit-print-color-adjust:exact;print-color-adjust:exact}
.band{display:flex;align-items:center;justify-content:space-between;gap:12px;padding:10px 14px;background:${offWhite};
  border-radius:10px;border-bottom:3px solid ${red}}
.logo svg{display:block;height:34px;width:auto}
.meta{color:${grey};font-size:9pt;text-align:end}
h1{font-weight:700;font-size:22pt;margin:18px 0 2px}
.period{color:${grey};font-size:10.5pt;margin:0 0 14px}
.tiles{display:grid;grid-template-columns:repeat(3,1fr);gap:8px;margin:6px 0 18px}
.tile{background:${offWhite};border-radius:10px;padding:10px 12px;border-inline-start:3px solid ${sky}}
.tl,.tn{color:${grey};font-size:9pt}
.tv{font-weight:700;font-size:16pt}
.tn.up{color:${ok}}
.tn.down{color:${bad}}
section{margin-top:16px;break-inside:avoid}
section:has(tr:nth-child(20)){break-inside:auto}
h2{break-after:avoid;font-weight:700;font-size:12.5pt;margin:0 0 8px;padding-bottom:4px;border-bottom:1px solid ${hair}}
.chart{margin:4px 0 8px}
.chart svg{display:block}
.chart text{font-family:${PDF_FONTS[lang]}}
.ax{font-size:9.5px;fill:${grey}}
.bv{font-size:9.5px;font-weight:700;fill:${ink}}
table{width:100%;border-collapse:collapse;font-size:9.5pt;font-variant-numeric:tabular-nums}
tr{break-inside:avoid}
th{background:${ink};color:#fff;font-weight:600;padding:6px 8px;text-align:start}
td{padding:5px 8px;border-bottom:1px solid ${hair};text-align:start}
th:not(:first-child),td:not(:first-child){text-align:end}
tbody tr:nth-child(even){background:#FBFBFA}
tbody tr.tot{font-weight:700;background:${sky}33}
tr.tot td{border-top:2px solid ${ink}}
.note{color:${grey};font-size:9pt;margin:6px 0 0}
footer{break-before:avoid;display:flex;justify-content:space-between;gap:12px;margin-top:22px;padding-top:6px;
  border-top:1px solid ${hair};color:${grey};font-size:8.5pt}`;

/** The whole document of an A4 report. It needs nothing from outside: fonts, logo and charts are in it. */
export function pageHtml({
  lang,
  fonts = [],
  brand,
  madeAt,
  title,
  period,
  tiles,
  sections,
  footer,
}: ReportPage): string {
  return `<!doctype html>
<html lang="${lang}" dir="${lang === 'ar' ? 'rtl' : 'ltr'}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>${fontFaceCss(fonts)}${styleOf(lang)}</style>
</head>
<body>
<div class="band"><div class="logo" dir="ltr">${TARVO_LOGO_SVG}</div><div class="meta">${esc(brand)}<br>${esc(madeAt)}</div></div>
<h1>${esc(title)}</h1>
${period ? `<div class="period">${esc(period)}</div>` : ''}
${tilesHtml(tiles)}
${sections.join('\n')}
<footer><span>${esc(`${brand} · ${title}`)}</span><span>${esc(footer)}</span></footer>
</body>
</html>`;
}
