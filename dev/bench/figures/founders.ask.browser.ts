/*
 * Measures a key typed into the assistant's composer below a thread of one answer and one of 30.
 * Both threads are created on the server first, then opened in turns over five rounds. Each visit
 * gives one median from typeKeys, and the figure is the median of those.
 */
import { chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 5;
/**
 * Also the exact length the composer must have afterwards, so it has to start empty on each visit.
 */
const KEYS = 20;

/** Runs in the page: what a key costs until the page is laid out again, without the wait for a frame. */
async function typeKeys(keys: number): Promise<number> {
  const input = [...document.querySelectorAll('textarea')].at(-1)!;
  // React puts its own value setter on the element to track changes; going through the prototype's
  // setter lets the input event count as a real change.
  const setValue = Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')!.set!;
  const times: number[] = [];
  for (let key = 0; key < keys; key++) {
    const start = performance.now();
    setValue.call(input, `${input.value}x`);
    input.dispatchEvent(new Event('input', { bubbles: true }));
    // React draws in a microtask
    await Promise.resolve();
    // Reading a box forces the pending layout now, so its cost falls inside the time.
    document.body.getBoundingClientRect();
    times.push(performance.now() - start);
    await new Promise(requestAnimationFrame);
  }
  if (input.value.length !== keys) throw new Error('the composer has not taken the keys');
  // The function is sent to the page as source and cannot reach the imported median; for 20 keys
  // it takes index 10.
  return times.toSorted((a, b) => a - b)[keys >> 1]!;
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  const threads = [1, 30].map((questions) => ({ questions, times: [] as number[] }));
  try {
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000190');
    for (const { questions } of threads) {
      await fetch(`${server.url}/__control/founders/longThread`, {
        method: 'POST',
        body: JSON.stringify({ questions }),
      });
    }
    for (let round = 0; round < ROUNDS; round++) {
      for (const { questions, times } of threads) {
        await page.goto(`${app.url}/founders/ask/t-long-${questions}`);
        // Buttons count from 0, so this waits for the last answer's button.
        await page
          .getByRole('button', { name: 'هذا الجواب' })
          .nth(questions - 1)
          .waitFor();
        times.push(await page.evaluate(typeKeys, KEYS));
      }
    }
  } finally {
    await Promise.all([browser.close(), app.close(), server.close()]);
  }
  return pair(
    'ms',
    ['a key typed below one answer of the assistant', 'a key typed below 30 answers'],
    threads.map(({ times }) => median(times)),
  );
}
