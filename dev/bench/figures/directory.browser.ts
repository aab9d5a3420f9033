/*
 * Counts how many colleague rows a real browser page holds for a directory filled with 2,000
 * people. A local server and the built app are started, a user enters, and the directory is opened
 * through the app's own router. The figure sets the server's total beside the rows mounted.
 */
import { chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, pair } from '../measure';

/** How many rows of a long directory are in the page. */
export async function figures(): Promise<Figure[]> {
  const server = await startServer({ port: 0 });
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  try {
    await fetch(`${server.url}/__control/directory/fill`, { method: 'POST', body: '{"count":2000}' });
    // Read back from the server's state, since the collection may hold more than the 2,000 asked
    // for.
    const all = server.state.collections.list('directory', '').length;
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000103');
    await page.evaluate('tarvoRouter.navigate("/directory")');
    // Waits for a text whose only ASCII digits are the full total.
    await page
      .getByText(new RegExp(`^\\D*${all}\\D*$`))
      .first()
      .waitFor();
    await page.waitForTimeout(2000); // the list fills its window in batches
    const mounted = await page.getByRole('button', { name: /، فريق / }).count();
    return pair('rows', ['colleagues', 'mounted'], [all, mounted]);
  } finally {
    await browser.close();
    await app.close();
    await server.close();
  }
}
