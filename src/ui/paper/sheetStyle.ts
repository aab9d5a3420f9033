/** For a text between quotes in a style sheet: it can end neither the quotes nor the sheet. */
const cssText = (text: string): string =>
  text.replace(/[^A-Za-z0-9/_-]/gu, (sign) => `\\${sign.codePointAt(0)?.toString(16)} `);

/**
 * What holds the sheets of a signed paper together: each ends with the `foot`, the paper's number and its place among the
 * others, and `sheets` holds everything above. A web view that cannot repeat a padding on every sheet would print text over
 * the foot; it prints the foot once, and `height` (the room on a sheet) keeps it at the end of a short paper.
 */
export const sheetStyle = (number: string, margin: string, height: string): string => `
@page{size:A4;margin:${margin};@bottom-center{content:"${cssText(number)}  ·  " counter(page) " / " counter(pages);white-space:pre;direction:ltr;vertical-align:top;padding-top:1mm;font:9px Arial,sans-serif;color:#777}}
*{box-sizing:border-box;-webkit-print-color-adjust:exact;print-color-adjust:exact}
html,body{margin:0}
body{background:#fff;overflow-wrap:anywhere}
bdi{unicode-bidi:isolate}
tr{break-inside:avoid}
.closing{margin-top:22px;break-before:avoid}
.closing>div{display:inline-flex;width:100%;gap:16px;vertical-align:top}
.foot{margin-top:20px;padding-top:5px;border-top:1px solid #C9C9C9;color:#666;font-size:10.5px;break-before:avoid}
@media screen{body{padding:28px}}
@media print{.sheets{min-height:${height};padding:0 2px}
@supports (box-decoration-break:clone){.sheets{min-height:0;padding-bottom:11mm;box-decoration-break:clone}.foot{position:fixed;left:0;right:0;bottom:0}}}`;

/**
 * The boxes that are signed, side by side. They take the last lines along to a new sheet, since nobody signs an empty one.
 * They stand in one line of text, which no printer cuts: where it cannot obey both, it gives up `break-inside` first.
 */
export const signs = (...boxes: readonly string[]): string => `<div class="closing"><div>${boxes.join('')}</div></div>`;
