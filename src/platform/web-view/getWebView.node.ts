import type { PageView } from './port';

let view: PageView | null = null;

/** Tests: what stands in for the view; null, as at first, is a phone without one. */
export function setWebView(next: PageView | null): void {
  view = next;
}

export const getWebView = (): PageView | null => view;
