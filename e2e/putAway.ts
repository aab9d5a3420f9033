import type { Page } from 'playwright-core';

/** The phone lies in a pocket for so many minutes, which pass at once. */
export const putAway = (page: Page, minutes: number): Promise<void> =>
  page.evaluate((ms) => {
    const now = Date.now.bind(Date);
    function show(state: DocumentVisibilityState): void {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state });
      document.dispatchEvent(new Event('visibilitychange'));
    }
    show('hidden');
    Date.now = () => now() + ms;
    show('visible');
  }, minutes * 60_000);
