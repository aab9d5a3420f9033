/*
 * Times a tap on a rating in a form of 5 questions and in one of 40. A single signed-in page
 * serves both, and the forms take turns. Before each measurement `openForm` asks the server for a
 * new cycle and goes to its form, so `rate` does not meet the ratings of an earlier round.
 */
import { chromium, type Page } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 4;

/** Runs in the page: the time from each tap until the form is drawn and laid out again. */
async function rate(): Promise<number[]> {
  // At most 25 taps on either form, so that the longer one does not bring more of them in a round.
  const steps = [...document.querySelectorAll<HTMLElement>('[role="radio"]')].slice(0, 25);
  const times: number[] = [];
  for (const step of steps) {
    await new Promise(requestAnimationFrame);
    const start = performance.now();
    step.click();
    await Promise.resolve();
    // Forces the layout, so that it falls inside the measured time.
    step.getBoundingClientRect();
    times.push(performance.now() - start);
    if (step.ariaChecked !== 'true') throw new Error('the rating was not drawn');
  }
  return times;
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  const forms = [5, 40].map((questions) => ({ questions, times: [] as number[] }));
  // Must keep step with the server, which gets one request for a new cycle before each form. It is
  // raised before it is used, so the first form opened is `r2` and the next `r3`.
  let cycle = 1;
  async function openForm(page: Page, questions: number): Promise<void> {
    await fetch(`${server.url}/__control/review360/newCycle`, { method: 'POST', body: JSON.stringify({ questions }) });
    await page.goto(`${app.url}/review360/form/r${++cycle}-1003-1002`);
    // A trial click waits until the radio can be clicked but does not click it, so the form is
    // ready and still unrated.
    await page.getByRole('radio').first().click({ trial: true });
  }
  try {
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000103');
    for (let round = 0; round < ROUNDS; round++) {
      for (const { questions, times } of forms) {
        await openForm(page, questions);
        times.push(...(await page.evaluate(rate)));
      }
    }
  } finally {
    await Promise.all([browser.close(), app.close(), server.close()]);
  }
  return pair(
    'ms',
    ['a rating on a form of 5 questions', 'a rating on a form of 40'],
    forms.map(({ times }) => median(times)),
  );
}
