import type { Page } from 'playwright-core';

const QUIET_MS = 150;

/** Gives a function that waits until the page has had all its answers. */
export function followRequests(page: Page): () => Promise<void> {
  const open = new Set<unknown>();
  let movedAt = 0;
  page.on('request', (request) => request.url().includes('/servers/') && open.add(request));
  const end = (request: unknown) => open.delete(request) && (movedAt = Date.now());
  page
    .on('requestfinished', end)
    .on('requestfailed', end)
    .on('load', () => open.clear());
  return async () => {
    const since = Date.now();
    const isQuiet = () => open.size === 0 && Date.now() - Math.max(movedAt, since) >= QUIET_MS;
    while (!isQuiet() && Date.now() - since < 5000) await page.waitForTimeout(25);
  };
}

/** From the root of the tab, so that earlier pages do not pile up. */
export async function goTo(page: Page, address: string): Promise<void> {
  await page.evaluate('tarvoRouter.canDismiss() && tarvoRouter.dismissAll(); new Promise(requestAnimationFrame)');
  await page.evaluate(`tarvoRouter.navigate(${JSON.stringify(address)})`);
}
