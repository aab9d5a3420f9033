/*
 * Builds the HTML of a printable report from plain values. Callers first make section bodies with
 * `tableHtml` and `noteHtml`, wrap them with `sectionHtml`, and pass the finished strings to
 * `pdfDocument`, which adds the styles, the head band, the tiles and the footer. Empty parts
 * become empty strings on the way, so a section without content leaves no heading behind. Texts
 * lose their isolate characters first, as direction is marked in the HTML and the styles instead.
 */
import { stripIsolates } from '@/core/format/bidi';
import { baghdadDay, clock } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { fontFaceCss, PDF_FONTS, type PdfFont } from '@/ui/paper/fontFace';
import { bdiHtml, esc } from '@/ui/paper/html';
import { TARVO_LOGO_SVG } from '@/ui/paper/logoSvg';
import { PDF_COLORS } from '@/ui/paper/reportPage';

import { DASH } from './paperText';

// Every text is given as it is, and escaped here. Only the bodies of sections are HTML.

export interface PaperColumn {
  readonly label: string;
  readonly num?: boolean;
  /** Not wrapped. */
  readonly nw?: boolean;
  /** The lines after the first are small and grey. */
  readonly stack?: boolean;
  /** In percent. It counts when every column has one. */
  readonly w?: number;
}

type Line = string | null | false;
/**
 * Null and false let a caller write a condition in place of a line; such lines are dropped before
 * drawing.
 */
export type CellValue = Line | readonly Line[];

export interface ReportTile {
  readonly label: string;
  readonly value: string;
  /**
   * `plain` draws the same tile as no tone at all.
   */
  readonly tone?: 'amber' | 'plain';
}

export interface Paper {
  readonly ctx: ViewContext;
  readonly title: string;
  readonly subtitle: string | null;
  readonly tiles: readonly ReportTile[];
  /**
   * Finished HTML, put in as it stands and in this order, so plain text must go through the
   * helpers below first.
   */
  readonly sections: readonly string[];
  readonly fonts: readonly PdfFont[];
}

const bare = (text: string): string => esc(stripIsolates(text));
const marked = (ctx: ViewContext, text: string): string => bdiHtml(stripIsolates(text), ctx.lang);

/**
 * Gives the attribute with its leading space, or an empty string: a column with both marks gets `
 * class="n nw"`. Heads and cells share it, so they line up.
 */
function classOf({ num, nw }: PaperColumn): string {
  const names = [num && 'n', nw && 'nw'].filter(Boolean).join(' ');
  return names && ` class="${names}"`;
}

function cellHtml(ctx: ViewContext, column: PaperColumn, value: CellValue | undefined): string {
  // `flat` treats a single line and a list alike. Blank lines go before positions are counted: for
  // `['', 'note']` in a stacked column "note" moves up to first place and is drawn at full size.
  const lines = [value].flat().flatMap((line) => (line && stripIsolates(line).trim()) || []);
  if (lines.length === 0) return `<span class="dash">${DASH}</span>`;
  // Numbers get no direction of their own, as the `td.n` style sets them left to right. `stack`
  // has no effect here.
  if (column.num) return lines.map(esc).join('<br>');
  return lines
    .map((line, at) => `<div${column.stack && at > 0 ? ' class="s"' : ''} dir="auto">${marked(ctx, line)}</div>`)
    .join('');
}

export function tableHtml(
  ctx: ViewContext,
  columns: readonly PaperColumn[],
  rows: readonly (readonly CellValue[])[],
): string {
  // The empty string makes `sectionHtml` leave out the heading too.
  if (rows.length === 0) return '';
  const widths = columns.map(({ w }) => `<col style="width:${w}%">`).join('');
  // One column without a width, or with 0, turns the fixed layout off for the whole table, and
  // `widths` is then not used.
  const start = columns.every(({ w }) => w) ? `<table class="fx"><colgroup>${widths}</colgroup>` : '<table>';
  const head = columns.map((column) => `<th${classOf(column)}>${bare(column.label)}</th>`).join('');
  // Cells are matched to columns by position. A row that is too short gets a dash in the missing
  // places, and values beyond the last column are not drawn.
  const cells = (row: readonly CellValue[]) =>
    columns.map((column, at) => `<td${classOf(column)}>${cellHtml(ctx, column, row[at])}</td>`).join('');
  return `${start}<thead><tr>${head}</tr></thead><tbody>${rows.map((row) => `<tr>${cells(row)}</tr>`).join('')}</tbody></table>`;
}

export function tilesHtml(ctx: ViewContext, tiles: readonly ReportTile[]): string {
  // The label is plain escaped text; the value also gets direction marks, since it may mix
  // scripts.
  const tile = ({ label, value, tone }: ReportTile) =>
    `<div class="tile${tone === 'amber' ? ' warn' : ''}"><div class="tl">${bare(label)}</div><div class="tv">${marked(ctx, value)}</div></div>`;
  return tiles.length > 0 ? `<div class="tiles">${tiles.map(tile).join('')}</div>` : '';
}

/**
 * An empty title or body gives an empty string, which adds nothing when the sections are joined.
 */
export const sectionHtml = (title: string, body: string): string =>
  title && body && `<section><h2>${bare(title)}</h2>${body}</section>`;

export const noteHtml = (ctx: ViewContext, text: string): string => text && `<p class="note">${marked(ctx, text)}</p>`;

/**
 * These fill the style sheet below. There `thead` is a header group, so a table that runs over
 * pages repeats its head, and rows and tiles avoid being split by a page break. Number columns sit
 * on the side opposite to the text: left in Arabic, right otherwise.
 */
const { red, ink, grey, offWhite, hair } = PDF_COLORS;

// a line's own direction follows its text, so its side has to be named
const rules = ({ lang }: ViewContext): string => `
@page{size:A4;margin:14mm 12mm}
*{box-sizing:border-box;-webkit-print-color-adjust:exact;print-color-adjust:exact}
body{margin:0;font-family:${PDF_FONTS[lang]};font-size:10.5pt;line-height:1.6;color:${ink};background:#fff}
.band{display:flex;justify-content:space-between;align-items:center;padding-bottom:8px;border-bottom:3px solid ${red}}
.logo svg{display:block;height:32px;width:auto}
.meta{color:${grey};font-size:9.5pt;text-align:end}
h1{margin:12px 0 0;font-size:22pt;line-height:1.4}
.sub{margin:0;color:${grey};font-size:11pt}
.tiles{display:grid;grid-template-columns:repeat(3,1fr);gap:8px;margin:12px 0}
.tile{padding:6px 10px;background:${offWhite};border-inline-start:4px solid ${red};break-inside:avoid}
.tile.warn{border-color:#C98A1B}
.tl{color:${grey};font-size:9.5pt}
.tv{font-size:15pt;font-weight:700;font-variant-numeric:tabular-nums;white-space:nowrap}
h2{margin:16px 0 6px;padding:3px 10px;font-size:13pt;background:${offWhite};border-inline-start:4px solid ${ink};break-after:avoid}
table{width:100%;border-collapse:collapse;font-size:10pt}
.fx{table-layout:fixed}
thead{display:table-header-group}
th{padding:4px 6px;color:${grey};font-size:9pt;text-align:start;border-bottom:2px solid ${ink}}
tr{break-inside:avoid}
td{padding:4px 6px;vertical-align:top;overflow-wrap:anywhere;border-bottom:1px solid ${hair}}
tbody tr:nth-child(even){background:#FAFAF8}
td div{text-align:${lang === 'ar' ? 'right' : 'left'}}
.s{color:${grey};font-size:9pt}
.dash{color:#B5B5B0}
.nw{white-space:nowrap}
.nw .s{white-space:normal}
.n{text-align:${lang === 'ar' ? 'left' : 'right'};font-variant-numeric:tabular-nums;white-space:nowrap}
td.n{direction:ltr;unicode-bidi:isolate}
.note{color:${grey};font-size:10.5pt}
footer{break-before:avoid;display:flex;justify-content:space-between;margin-top:18px;padding-top:6px;border-top:1px solid ${hair};color:${grey};font-size:9.5pt}`;

/** A whole A4 paper of the field reports. Its sections run on over the pages. */
export function pdfDocument({ ctx, title, subtitle, tiles, sections, fonts }: Paper): string {
  // Stands in the band at the top and again in the footer.
  const brand = bare(ctx.t('field.pdf_brand'));
  // The time comes from `ctx.now` and not from the device at this moment, so the same context
  // gives the same stamp. The trim removes the space left over if either part is empty.
  const madeAt = ctx.t('field.pdf_made_at', { n1: `${baghdadDay(ctx.now)} ${clock(ctx.now)}`.trim() });
  // The language sets the direction of the whole page, and the logo keeps its own left-to-right
  // box within it. A null or empty subtitle leaves out its paragraph.
  return `<!DOCTYPE html><html lang="${ctx.lang}" dir="${ctx.lang === 'ar' ? 'rtl' : 'ltr'}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><style>${fontFaceCss(fonts)}${rules(ctx)}</style></head><body>
<div class="band"><div class="logo" dir="ltr">${TARVO_LOGO_SVG}</div><div class="meta">${brand}<br>${marked(ctx, madeAt)}</div></div>
<h1>${marked(ctx, title)}</h1>${subtitle ? `<p class="sub">${marked(ctx, subtitle)}</p>` : ''}
${tilesHtml(ctx, tiles)}${sections.join('')}
<footer><span>${brand}</span><span>${bare(ctx.t('field.pdf_footer'))}</span></footer></body></html>`;
}
