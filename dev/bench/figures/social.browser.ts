/*
 * Times a letter typed into the caption of a post, in Chromium, beside one picture and then beside
 * twenty. The clock runs inside the page, so the trips between Node and the browser are not
 * counted. Both measurements use the same form, so the second adds 19 pictures to the one already
 * there and goes on with the same caption.
 */
import { chromium, type Page } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter, press } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { samplePhoto } from '../../server/core/samplePhoto';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

/** Runs in the page: the time from each letter until the form is drawn and laid out again. */
async function type(): Promise<number[]> {
  const field = document.querySelector('textarea');
  if (!field) throw new Error('there is no caption');
  const times: number[] = [];
  for (let n = 0; n < 80; n++) {
    await new Promise(requestAnimationFrame);
    const start = performance.now();
    field.setRangeText('a');
    // `setRangeText` fires no event of its own, so the form would not hear of the letter without
    // this one.
    field.dispatchEvent(new Event('input', { bubbles: true }));
    await Promise.resolve();
    // Asking for the box forces the layout now, inside the measured time, instead of at the next
    // frame.
    field.getBoundingClientRect();
    times.push(performance.now() - start);
    if (!document.body.textContent.includes(`${field.value.length} / 63,206`))
      throw new Error('the letter was not counted');
  }
  return times;
}

async function letterWith(page: Page, added: number, tiles: number): Promise<number> {
  await press(page, 'إضافة');
  // The wait has to begin before the press, or the chooser could open unnoticed.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'اختر صورة من التلفون')]);
  await chooser.setFiles(
    Array.from({ length: added }, (_, n) => ({ name: `${n}.png`, mimeType: 'image/png', buffer: samplePhoto(n) })),
  );
  // Waits for the last tile's own button: `tiles` includes those from before, so 19 added to 1
  // gives 20, and `nth(19)` is the twentieth.
  await page
    .getByRole('button', { name: /^حذف \S*\d/ })
    .nth(tiles - 1)
    .waitFor();
  await page.evaluate(type); // warms up
  return median(await page.evaluate(type));
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  try {
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000125');
    await page.goto(`${app.url}/social/new`);
    await page.getByRole('radio', { name: /غاستيرا/ }).click();
    await press(page, 'التالي');
    await page.getByText('كاروسيل').click();
    const times = [await letterWith(page, 1, 1), await letterWith(page, 19, 20)];
    return pair('ms', ['a letter of a caption beside 1 tile', 'beside 20 tiles'], times);
  } finally {
    await Promise.all([browser.close(), app.close(), server.close()]);
  }
}
