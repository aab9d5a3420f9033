import type { PaperPage } from './port';

/**
 * Writes the size and the margins into the document: Android's printer takes them from there and from nowhere else. They
 * stand first, so that a page rule of the document's own wins.
 */
export function withPage(html: string, { width, height, margins }: PaperPage): string {
  const sides = margins && [margins.top, margins.right, margins.bottom, margins.left].map((side) => `${side}pt`);
  const rule = `<style>@page{size:${width}pt ${height}pt;${sides ? `margin:${sides.join(' ')}` : ''}}</style>`;
  return /<head[^>]*>/i.test(html) ? html.replace(/<head[^>]*>/i, (head) => head + rule) : rule + html;
}
