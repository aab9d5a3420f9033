/*
 * Measures how long the founders' task tab takes to show its first row, with 50 and with 1,000
 * tasks. Each round refills the server, loads the page afresh and runs openTasks inside it, with
 * the two sizes by turns. One page and one sign-in serve the whole run.
 */
import { chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 5;

/** Runs in the page: the time from the tap on the tab until the first task is drawn. */
function openTasks(): Promise<number> {
  // The function is sent to the page as source, so it may use only what it declares and the page's
  // globals.
  const start = performance.now();
  document.querySelectorAll<HTMLElement>('[role="tab"]')[2]?.click();
  return new Promise((resolve) => {
    requestAnimationFrame(function look(): void {
      const row = document.querySelector('[role="button"][aria-label^="مهمة 1"]');
      // A row can be in the document before it has a size, so presence alone does not end the
      // wait; the check repeats once a frame.
      if (row && row.getBoundingClientRect().height > 0) resolve(performance.now() - start);
      else requestAnimationFrame(look);
    });
  });
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  const lists = [50, 1000].map((tasks) => ({ tasks, times: [] as number[] }));
  try {
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000190');
    for (let round = 0; round < ROUNDS; round++) {
      for (const { tasks, times } of lists) {
        // The fill comes before the load, so that the page fetches the new number of tasks.
        await fetch(`${server.url}/__control/founders/fill`, { method: 'POST', body: JSON.stringify({ tasks }) });
        await page.goto(`${app.url}/founders`);
        // Waits until the home screen is up, which keeps loading out of the tap's time.
        await page.getByRole('link', { name: 'كل المهام' }).waitFor();
        times.push(await page.evaluate(openTasks));
      }
    }
  } finally {
    await Promise.all([browser.close(), app.close(), server.close()]);
  }
  return pair(
    'ms',
    ["the founders' first rows of 50 tasks", "the founders' first rows of 1,000"],
    lists.map(({ times }) => median(times)),
  );
}
