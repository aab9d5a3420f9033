/*
 * Measures what one typed letter costs in the notes of a running visit, with 10 and with 300
 * products on offer. Each size gets its own server, app and page, brought by visitWith to the same
 * point with the cursor in the notes. The keys are then typed in turns, and the count of letters
 * is checked before the medians are reported.
 */
import { type Browser, chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter, press } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { clientIdOf } from '../../server/company/clientId';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

/** Timed inside the page, until the work that the key caused is done. */
const TYPE_A_KEY = `(async () => {
  const start = performance.now();
  document.execCommand('insertText', false, 'a');
  await new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = resolve;
    port2.postMessage(0);
  });
  return performance.now() - start;
})()`;

/** A phone in a running visit, with the cursor in its notes. */
async function visitWith(browser: Browser, size: number) {
  const server = await startServer({ port: 0 });
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const products = Array.from({ length: size }, (_, n) => ({ sku_code: `P-${n}`, name: `Product ${n}` }));
  // The staged list answers up to 99 requests, so a repeated fetch still gets this size.
  server.controls.fail({ path: '/field/products', status: 200, body: { products }, times: 99 });
  const page = await browser.newPage(SCREEN);
  await page.goto(app.url);
  await enter(page, '07701000103');
  await page.evaluate(`tarvoRouter.push('/crm/call/${clientIdOf(27)}')`);
  await press(page, 'ابدأ الزيارة');
  await press(page, 'اختر منتجات');
  // Product 9 exists in both sizes; with 300 products the pattern also matches 90 to 99, hence
  // first().
  await page
    .getByRole('checkbox', { name: /Product 9/ })
    .first()
    .click();
  await press(page, 'تم');
  // The picker must be gone before the click below can put the cursor in the notes, where
  // insertText types.
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByRole('textbox', { name: 'شنو صار بالزيارة؟' }).click();
  return { page, times: [] as number[], stop: () => Promise.all([app.close(), server.close()]) };
}

export async function figures(): Promise<Figure[]> {
  const browser = await chromium.launch(LAUNCH);
  // Filled one by one, so that if the second visit fails to open, the first is still stopped in
  // the finally block.
  const phones: Awaited<ReturnType<typeof visitWith>>[] = [];
  try {
    for (const size of [10, 300]) phones.push(await visitWith(browser, size));
    // by turns, so that whatever else the machine does slows both
    for (let key = 0; key < 100; key++) {
      for (const { page, times } of phones) times.push(await page.evaluate<number>(TYPE_A_KEY));
    }
    for (const { page } of phones) {
      // One letter per key, so 100 keys must leave exactly 100 characters.
      if ((await page.locator('textarea:focus').inputValue()).length !== 100) throw new Error('keys were lost');
    }
    const medians = phones.map(({ times }) => median(times));
    return pair('ms', ['a key in the notes, 10 products', '300 products'], medians);
  } finally {
    await browser.close();
    await Promise.all(phones.map(({ stop }) => stop()));
  }
}
