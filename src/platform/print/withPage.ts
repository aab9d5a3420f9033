import type { PaperPage } from './port';

/**
 * Writes the size and the margins into the document: Android's printer takes them from there and from nowhere else. They
 * stand first, so that a page rule of the document's own wins.
 */
export function withPage(html: string, { width, height, margins }: PaperPage): string {
  const margin = margins ? `margin:${margins.vertical}pt ${margins.horizontal}pt` : '';
  const rule = `<style>@page{size:${width}pt ${height}pt;${margin}}</style>`;
  return /<head[^>]*>/i.test(html) ? html.replace(/<head[^>]*>/i, (head) => head + rule) : rule + html;
}
