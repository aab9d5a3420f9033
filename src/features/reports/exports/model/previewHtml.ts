/*
 * Builds a complete HTML page as text to show the sheets of a workbook. Each sheet becomes a
 * button and a pane, tied together by the same index in data-i, and the script in the page shows
 * the pane whose index matches the tapped button. Sheet names, cell texts and the note pass
 * through esc before they enter the markup.
 */
import type { Language } from '@/core/lang/i18n';
import { esc } from '@/ui/paper/html';

import type { PreviewSheet } from '../data/readSheets';

/**
 * Tells a figure by its whole text: a sign or an opening bracket at most, then a digit, then
 * digits and separators, and one closing bracket or percent sign at most. (1,250) and -3.5% match,
 * while 12 pcs does not.
 */
const FIGURE = /^[-+−(]?\d[\d,.\s]*[)%]?$/;

/**
 * The rule for .pane[hidden] is needed because display:flex on .pane would otherwise override the
 * hidden attribute. min-height:0 lets a pane shrink to the screen, so that .scroll does the
 * scrolling and the header cells can stick to its top.
 */
const STYLE = `
html,body{height:100%;margin:0}
body{display:flex;flex-direction:column;font:13px system-ui,"Noto Sans Arabic",sans-serif;color:#17181b;background:#fff}
.tabs{flex:none;display:flex;gap:6px;padding:8px;overflow-x:auto;border-bottom:1px solid #e9e2d7}
.tabs button{flex:none;min-height:36px;padding:0 14px;border:0;border-radius:18px;background:#f1ece4;color:inherit;font:inherit}
.tabs .on{background:#E30613;color:#fff}
.pane{flex:1;min-height:0;display:flex;flex-direction:column}
.pane[hidden]{display:none}
.scroll{flex:1;min-height:0;overflow:auto}
table{border-collapse:separate;border-spacing:0}
th,td{max-width:260px;padding:7px 10px;overflow:hidden;text-overflow:ellipsis;white-space:nowrap;text-align:start}
th{position:sticky;top:0;background:#efeff0;font-weight:700}
.n{text-align:right;font-variant-numeric:tabular-nums}
tbody tr:nth-child(even){background:#faf8f5}
.note{flex:none;margin:0;padding:8px 10px;border-top:1px solid #e9e2d7;color:#54555b;font-size:12px}`;

/** Old phones run it too, so it keeps to what browsers knew in 2020. */
const SCRIPT = `
const tabs = document.querySelectorAll('.tabs button');
tabs.forEach((tab) => tab.addEventListener('click', () => {
  tabs.forEach((each) => each.classList.toggle('on', each === tab));
  document.querySelectorAll('.pane').forEach((pane) => { pane.hidden = pane.dataset.i !== tab.dataset.i; });
}));`;

/**
 * Each cell takes its direction from its own text, so Arabic and Latin cells can stand in one
 * table.
 */
const cellsOf = (cells: readonly string[], tag: 'th' | 'td'): string =>
  cells
    .map((text) => {
      // Header cells are never treated as figures. Trimming is for the test alone, and the cell
      // prints its text untouched.
      const isFigure = tag === 'td' && FIGURE.test(text.trim());
      return `<${tag} dir="auto"${isFigure ? ' class="n"' : ''}>${esc(text)}</${tag}>`;
    })
    .join('');

function paneOf({ rows, truncated }: PreviewSheet, at: number, note: string): string {
  // The first row is the header. A sheet without rows has none, and its pane stays without a
  // table.
  const [head, ...body] = rows;
  const lines = body.map((cells) => `<tr>${cellsOf(cells, 'td')}</tr>`).join('');
  const table = head ? `<table><thead><tr>${cellsOf(head, 'th')}</tr></thead><tbody>${lines}</tbody></table>` : '';
  const foot = truncated ? `<p class="note">${esc(note)}</p>` : '';
  // Only the first pane starts out visible, in step with the button that starts with the class
  // `on`.
  return `<section class="pane" data-i="${at}"${at > 0 ? ' hidden' : ''}><div class="scroll">${table}</div>${foot}</section>`;
}

/** One page with a tab for each sheet. It needs nothing from outside. `note` stands below a sheet that was cut. */
export function previewHtml(sheets: readonly PreviewSheet[], lang: Language, note: string): string {
  // The position ties a button to its pane and not the name, so two sheets of the same name do not
  // clash.
  const tabs = sheets.map(
    ({ name }, at) => `<button type="button" data-i="${at}"${at === 0 ? ' class="on"' : ''}>${esc(name)}</button>`,
  );
  // A single sheet gets no tab bar. The script then finds no buttons and does nothing.
  return `<!doctype html>
<html dir="${lang === 'ar' ? 'rtl' : 'ltr'}" lang="${lang}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>${STYLE}</style>
</head>
<body>
${tabs.length > 1 ? `<nav class="tabs">${tabs.join('')}</nav>` : ''}
${sheets.map((sheet, at) => paneOf(sheet, at, note)).join('\n')}
<script>${SCRIPT}</script>
</body>
</html>`;
}
