/*
 * Compares a tap on a "+" when the board behind the page has 10 representatives and when it has
 * 300. Each board gets its own server, app and browser context, while the browser is shared.
 * `openBoard` fills the board, counts its mounted rows and opens one person; `step` then runs
 * inside the two pages by turns. The rows mounted on the large board are reported as well.
 */
import { type Browser, chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter, press } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 4;

/** Runs in the page: the time from each tap on a "+" until the figures are drawn and laid out again. */
async function step(): Promise<number[]> {
  const plus = [...document.querySelectorAll<HTMLElement>('[role="button"]')].find(
    ({ innerText }) => innerText === '+',
  );
  const field = plus?.parentElement?.querySelector('input');
  if (!plus || !field) throw new Error('there is no stepper');
  const times: number[] = [];
  // The taps are not taken back: 4 rounds of 25 raise the same figure by 100 on each board.
  for (let tap = 0; tap < 25; tap++) {
    await new Promise(requestAnimationFrame);
    const [before, start] = [field.value, performance.now()];
    plus.click();
    await Promise.resolve();
    // Forces the layout, so that it falls inside the measured time.
    field.getBoundingClientRect();
    times.push(performance.now() - start);
    // An empty field counts as 0 and must show 1 after the tap. A value that is not a plain number
    // becomes NaN, which equals nothing, so it throws too.
    if (Number(field.value) !== Number(before) + 1) throw new Error('the step was not drawn');
  }
  return times;
}

/** One person's page over a board of so many representatives. */
async function openBoard(browser: Browser, added: number) {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const body = JSON.stringify({ reps: added });
  // The board is filled before the app is opened, so that the page meets it at its full length.
  await fetch(`${server.url}/__control/targets/fill`, { method: 'POST', body });
  const page = await (await browser.newContext(SCREEN)).newPage();
  await page.goto(app.url);
  await enter(page, '07701000101');
  await page.goto(`${app.url}/targets`);
  const rows = page.getByRole('button', { name: /منتجات/ });
  await rows.first().waitFor();
  await page.waitForTimeout(2000); // the list fills its window in batches
  // Counted while the board is still in front, before the press opens the person.
  const mounted = await rows.count();
  await press(page, /سارة حسن.*منتجات/);
  await page.getByRole('textbox').first().waitFor();
  return { page, mounted, times: [] as number[], close: () => Promise.all([app.close(), server.close()]) };
}

/** A team of 10 and one of 300. */
export async function figures(): Promise<Figure[]> {
  const browser = await chromium.launch(LAUNCH);
  // Both numbers come on top of four who are there already: 6 makes 10, and 296 makes 300.
  const boards = [await openBoard(browser, 6), await openBoard(browser, 296)];
  try {
    for (let round = 0; round < ROUNDS; round++) {
      for (const { page, times } of boards) times.push(...(await page.evaluate(step)));
    }
  } finally {
    await browser.close();
    await Promise.all(boards.map(({ close }) => close()));
  }
  return [
    ...pair('rows', ['representatives on a board', 'mounted'], [300, boards[1]?.mounted ?? NaN]),
    ...pair(
      'ms',
      ['a step of a figure, on a board of 10', 'a step of a figure, on a board of 300'],
      boards.map(({ times }) => median(times)),
    ),
  ];
}
